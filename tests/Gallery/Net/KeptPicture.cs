using System.Globalization;
using System.Reflection;
using Engine.Paint;
using Engine.Rendering;

namespace Gallery;

/// <summary>
/// A page as it looked when somebody last accepted it. The file's own place says which page and which second,
/// "play/ultimate/1 at 4.webp"; the window was twice as wide and high as the picture.
/// </summary>
public sealed record KeptPicture(string Page, float Seconds, int Width, int Height)
{
    const string Type = ".webp", At = " at ";

    static readonly string project = typeof(KeptPicture).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(each => each.Key == "Project").Value!;

    static string Folder => Path.Combine(project, "Pictures");

    /// <summary>Where the new, the old and their difference lie side by side after a comparison.</summary>
    public static string Differences { get; } = Path.GetFullPath(Path.Combine(project, "../../artifacts/pictures"));

    public string Name => string.Create(CultureInfo.InvariantCulture, $"{Page}{At}{Seconds}");
    public string File => Path.Combine(Folder, Name + Type);

    public static IEnumerable<KeptPicture> All() =>
        Directory.EnumerateFiles(Folder, $"*{Type}", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(Find);

    static KeptPicture Find(string file)
    {
        string[] name = Path.GetRelativePath(Folder, file)[..^Type.Length].Replace('\\', '/').Split(At);
        PixelImage picture = new ImageCodec().Decode(System.IO.File.ReadAllBytes(file));
        return new KeptPicture(name[0], float.Parse(name[1], CultureInfo.InvariantCulture), picture.Width * 2, picture.Height * 2);
    }
}
