using Engine;

namespace Orvane;

/// <summary>What the build says of itself: a file of properties that may come with the program.</summary>
public static class BuildManifest
{
    const string FileName = "build-manifest.json";

    public static string IsManifestPresent() => Read() == null ? "No Manifest" : "Manifest Present";

    public static string GetManifestContents() =>
        Read() is { } manifest ? ParseManifest(manifest) : $"Manifest Doesn't Exist. Running Locally? {World.Current.Outside.Device.IsDevelopment}";

    /// <summary>A line for each property.</summary>
    public static string ParseManifest(string unparsed) => string.Concat(unparsed.Split(',').Select(property =>
        $"\t{property.Replace("\"", "").Replace(":", " : ").Replace("{", "").Replace("}", "")}\n"));

    static string? Read() => World.Current.Outside.Assets.ReadText(FileName) is { Length: > 0 } text ? text : null;
}
