using System.Globalization;
using System.Text;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// The users' own files: records, playbooks and progress among the data, previews in the cache. Writes of one file follow one
/// another, and a crash leaves the old content or the new one.
/// </summary>
public sealed class FileUtility
{
    public const string PlayPreviewsFolder = "previews";
    public const string PlaysFolder = "plays";
    public const string ProgressionsFolder = "progressions";

    public const int PreviewWidth = 500, PreviewHeight = 350;

    readonly Dictionary<string, Task> writing = [];

    static IFileStore Data => World.Current.Outside.Data;
    static IFileStore Cache => World.Current.Outside.Cache;

    /// <summary>A user's folder, or one inside it. Ids come from outside: whatever they hold, they make one safe name.</summary>
    public static string FolderOf(string userId, string inside = "") =>
        inside.Length == 0 ? FileStores.SafeName(userId) : $"{FileStores.SafeName(userId)}/{inside}";

    public static bool FileExists(string fileName, string folder) => Data.Exists(NameOf(fileName, folder));

    public static Task WriteFileAsync(string content, string fileName, string folder) => WriteFileAsync(Encoding.UTF8.GetBytes(content), fileName, folder);
    public static Task WriteFileAsync(byte[] content, string fileName, string folder) => Write(Data, NameOf(fileName, folder), content);

    public static async Task<string> LoadFileAsync(string fileName, string folder)
    {
        string name = NameOf(fileName, folder);
        return await Read(Data, name) is { } content ? Encoding.UTF8.GetString(content) : throw new FileNotFoundException($"There is no file {name}.");
    }

    public static string PlayPreviewStoragePath() => FolderOf(Globals.GetLastUserId(), PlayPreviewsFolder);

    /// <summary>A changed play gets a new name, and with it new files.</summary>
    public static string PlayVersionFileName(PlayData play) => PlayVersionFileName(play.Id, play.LastModified);

    public static string PlayVersionFileName(string playId, double lastModified) => $"{playId}-{lastModified.ToString("G15", CultureInfo.InvariantCulture)}";

    public static string PlayPreviewImageFileName(PlayData play) => FileStores.SafeName(PlayVersionFileName(play).Replace("*", "") + ".tex");

    public static string PlayPreviewImageFullPath(PlayData play) => $"{PlayPreviewStoragePath()}/{PlayPreviewImageFileName(play)}";

    public static Task SavePlayPreviewImageAsync(PlayData play, PixelImage image, CancellationToken cancel = default) =>
        Write(Cache, PlayPreviewImageFullPath(play), image.Pixels, cancel);

    /// <summary>Nothing when the play has no preview yet, or one that cannot be used.</summary>
    public static async Task<PixelImage?> LoadPlayPreviewImageAsync(PlayData play, CancellationToken cancel = default)
    {
        byte[]? pixels = await Read(Cache, PlayPreviewImageFullPath(play), cancel);
        return pixels?.Length == PreviewWidth * PreviewHeight * 4 ? new PixelImage(PreviewWidth, PreviewHeight, pixels) : null;
    }

    /// <summary>Deletes the previews of plays that have left the playbook, and of older versions.</summary>
    public static Task RemoveOtherPlayPreviewsAsync(IEnumerable<PlayData> plays)
    {
        IFileStore cache = Cache;
        string folder = PlayPreviewStoragePath();
        HashSet<string> current = [.. plays.Select(PlayPreviewImageFullPath)];
        return World.Current.Jobs.Run(() =>
        {
            foreach (string name in cache.List(folder))
                if (!current.Contains(name)) cache.Delete(name);
        });
    }

    static string NameOf(string fileName, string folder) => $"{folder}/{FileStores.SafeName(fileName)}";

    static async Task<byte[]?> Read(IFileStore files, string name, CancellationToken cancel = default)
    {
        await Settled(name);
        return await World.Current.Jobs.Run(() => files.Read(name), cancel);
    }

    static async Task Write(IFileStore files, string name, byte[] content, CancellationToken cancel = default)
    {
        Dictionary<string, Task> writing = World.Current.Get<FileUtility>().writing;
        Task before = Settled(name);
        Task write = WriteAfter(before);
        writing[name] = write;
        try
        {
            await write;
        }
        finally
        {
            if (writing.GetValueOrDefault(name) == write) writing.Remove(name);
        }

        async Task WriteAfter(Task before)
        {
            await before;
            await World.Current.Jobs.Run(() => files.Write(name, content), cancel);
        }
    }

    /// <summary>Ends when nobody writes the file any more. That a write failed is its own caller's business.</summary>
    static async Task Settled(string name)
    {
        if (World.Current.Get<FileUtility>().writing.TryGetValue(name, out Task? write))
            await write.Ended();
    }
}
