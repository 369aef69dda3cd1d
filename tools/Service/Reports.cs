using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Orvane.Service;

/// <summary>What users watched, practised and answered: kept as it came in, to be looked at.</summary>
public sealed partial class Reports(Store store)
{
    const string Folder = "reports";

    sealed record Report(string UserId, string Mutation);

    /// <summary>The mutations that a user sent, the oldest first.</summary>
    public IReadOnlyList<string> Of(Account user) =>
        [.. store.List(Folder).Select(name => store.Read<Report>(name)!).Where(report => report.UserId == user.Id).Select(report => report.Mutation)];

    public JsonObject? Take(Account sender, string query)
    {
        if (Mutation().Match(query) is not { Success: true } match) return null;
        string time = DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fffffff", CultureInfo.InvariantCulture);
        store.Write($"{Folder}/{time}-{Guid.NewGuid():N}.json", new Report(sender.Id, query));
        return new JsonObject { [match.Groups[1].Value] = new JsonObject { ["successful"] = true, ["messages"] = new JsonArray() } };
    }

    [GeneratedRegex(@"^\s*mutation\s*\{\s*(\w+)")]
    private static partial Regex Mutation();
}
