using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>Takes out of a text for a log or a report what is the user's own affair: e-mail addresses and access tokens.</summary>
public static partial class Discretion
{
    public const string Hidden = "(hidden)";

    public static string Hide(string text) => Private().Replace(text, Hidden);

    /// <summary>A token begins with the letters into which every JSON object turns.</summary>
    [GeneratedRegex("""[^\s"'<>\\:,;=()]+@[^\s"'<>\\:,;()]+\.\w+|eyJ[\w-]+\.[\w-]+\.[\w-]*""")]
    private static partial Regex Private();
}
