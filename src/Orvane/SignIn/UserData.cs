/*
 * Models the user's record and the answer that brings it, together with two built-in users that
 * need no service. Read turns JSON into these types through UserFormat.Options, which ignores the
 * case of names and tolerates values of an unexpected kind. Members may therefore be null even
 * after a successful read, and the ToString methods allow for that.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane;

/// <summary>What the service knows of the signed-in user. It is also kept on the device, member for member as it came.</summary>
public sealed class UserData
{
    public const string DemoId = "demo_user";
    public const string WebGlId = "webgl_user";
    public const string FileName = "userdata";

    /// <summary>
    /// An id written as the number 42 is read as the text "42".
    /// </summary>
    public string? Id { get; set; }
    public string? Type { get; set; }
    /// <summary>
    /// Anything other than an object, such as an empty list, gives null instead of failing the
    /// whole record.
    /// </summary>
    [JsonConverter(typeof(UserFormat.OrNothing<UserAttributes>))]
    public UserAttributes? Attributes { get; set; }
    /// <summary>
    /// Null when the JSON has no such member or null; another value that is no list gives an empty
    /// one.
    /// </summary>
    public List<TeamConfigurations>? TeamConfigurations { get; set; }

    /// <summary>
    /// Builds a new object at each access, so a change to one does not show in the next.
    /// </summary>
    public static UserData Demo => BuiltIn(DemoId);
    public static UserData WebGL => BuiltIn(WebGlId);

    /// <summary>
    /// Gives null for the JSON literal null, and throws a JsonException when the text is not valid
    /// JSON.
    /// </summary>
    public static T? Read<T>(string json) where T : class => JsonSerializer.Deserialize<T>(json, UserFormat.Options);

    public override string ToString()
    {
        var text = new StringBuilder($"{Id}, {Type}\n\tAttributes: {Attributes}\n");
        if (TeamConfigurations != null) text.Append("\tTeamConfigs:\n\t").AppendJoin("\n\t", TeamConfigurations);
        return text.ToString();
    }

    /// <summary>
    /// Texts are empty and lists exist, so callers meet no null there; Credentials stays null.
    /// </summary>
    static UserData BuiltIn(string id) => new()
    {
        Id = id,
        Type = "",
        Attributes = new() { DisplayFirst = "", DisplayLast = "", Sports = [Configurator.GetCurrentSportAsString().ToLowerInvariant()], Teams = [] },
        TeamConfigurations = [],
    };
}

public sealed class UserAttributes
{
    public string? DisplayFirst { get; set; }
    public string? DisplayLast { get; set; }
    public List<string>? Sports { get; set; }
    public List<string>? Teams { get; set; }
    [JsonConverter(typeof(UserFormat.OrNothing<UserCredentials>))]
    public UserCredentials? Credentials { get; set; }

    public string FullName() => $"{DisplayFirst} {DisplayLast}";

    public override string ToString()
    {
        var text = new StringBuilder($"{FullName()}\n\tCredentials: {Credentials}\n");
        if (Sports != null) text.Append("\tSports: ").AppendJoin(", ", Sports).Append('\n');
        if (Teams != null) text.Append("\tTeams: ").AppendJoin(", ", Teams);
        return text.ToString();
    }
}

public sealed class UserCredentials
{
    public string? Email { get; set; }

    public override string? ToString() => Email;
}

/// <summary>The answer to a login or registration.</summary>
public sealed class UserAuth
{
    public string? AuthToken { get; set; }
    public UserData? Data { get; set; }

    /// <summary>Goes into logs, so the token stays out of it.</summary>
    public override string ToString() => $"AuthToken: {Discretion.Hidden}\n\tData: {Data}";
}
