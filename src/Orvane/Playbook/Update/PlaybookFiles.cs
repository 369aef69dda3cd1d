using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>One user's playbook on the device: the overview, and a file for each version of a play.</summary>
sealed class PlaybookFiles(string userId)
{
    /// <summary>A file that says: nothing else here is to be believed while the service can be asked.</summary>
    const string Outdated = "outdated";

    readonly string folder = FileUtility.FolderOf(userId);
    readonly string plays = FileUtility.FolderOf(userId, FileUtility.PlaysFolder);
    readonly string progressions = FileUtility.FolderOf(userId, FileUtility.ProgressionsFolder);

    static IFileStore Data => World.Current.Outside.Data;

    public bool HasOverview => FileUtility.FileExists(Config.OverviewFilename, folder);
    public Task<string> LoadOverview() => FileUtility.LoadFileAsync(Config.OverviewFilename, folder);
    public Task SaveOverview(string text) => FileUtility.WriteFileAsync(text, Config.OverviewFilename, folder);

    public bool AreOutdated => Data.Exists($"{folder}/{Outdated}");

    public void SetUpToDate() => Data.Delete($"{folder}/{Outdated}");

    /// <summary>Has every user's plays downloaded anew. The files stay until then: the next update may fail, or there may be no connection.</summary>
    public static void OutdateAll()
    {
        foreach (string name in Data.List("").Where(name => name.EndsWith("/" + UserData.FileName, StringComparison.Ordinal)))
        {
            string user = name[..name.IndexOf('/')];
            Data.Write($"{user}/{Outdated}", []);
            World.Current.Outside.Cache.DeleteFolder($"{user}/{FileUtility.PlayPreviewsFolder}");
        }
    }

    public bool Has(PlayInfo play) => FileUtility.FileExists(FileUtility.PlayVersionFileName(play.Id, play.LastModified), plays);

    /// <summary>The documents of exactly these versions; one that cannot be read is left out.</summary>
    public Task<JsonElement[]> Load(PlayInfo[] wanted) => Load([.. wanted.Select(play => FileUtility.PlayVersionFileName(play.Id, play.LastModified))]);

    /// <summary>Word for word as the service sent it.</summary>
    public Task Save(PlayData play, JsonElement document) =>
        FileUtility.WriteFileAsync(JsonMarshal.GetRawUtf8Value(document).ToArray(), FileUtility.PlayVersionFileName(play), plays);

    /// <summary>The newest version that the device has, when the wanted one cannot be had.</summary>
    public async Task<JsonElement?> LoadAnyVersion(PlayInfo play)
    {
        string beginning = $"{plays}/{FileStores.SafeName(play.Id + "-")}";
        IReadOnlyList<string> names = Data.List(plays);
        IEnumerable<double> versions = names.Where(name => name.StartsWith(beginning, StringComparison.Ordinal))
            .Select(name => Version(name[beginning.Length..])).OfType<double>();
        JsonElement[] readable = await Load([.. versions.OrderDescending().Select(version => FileUtility.PlayVersionFileName(play.Id, version))]);
        return readable.Length > 0 ? readable[0] : null;
    }

    /// <summary>Deletes what belongs to plays that left the playbook and to older versions of those that are there.</summary>
    public Task RemoveOthers(IEnumerable<PlayData> current)
    {
        HashSet<string> names = [.. current.Select(play => FileStores.SafeName(FileUtility.PlayVersionFileName(play)))];
        IFileStore data = Data;
        return World.Current.Jobs.Run(() =>
        {
            foreach (string name in data.List(plays).Concat(data.List(progressions)))
                if (!names.Contains(name[(name.LastIndexOf('/') + 1)..])) data.Delete(name);
        });
    }

    Task<JsonElement[]> Load(string[] names)
    {
        IFileStore data = Data;
        return World.Current.Jobs.Run(() => names.SelectMany(name => Read(data, $"{plays}/{FileStores.SafeName(name)}")).ToArray());
    }

    static IEnumerable<JsonElement> Read(IFileStore data, string name)
    {
        try { return data.Read(name) is { } content ? [JsonElement.Parse(content)] : []; }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException) { return []; }
    }

    static double? Version(string text) => double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double version)
        ? version : null;
}
