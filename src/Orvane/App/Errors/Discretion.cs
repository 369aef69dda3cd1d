using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>Takes out of a text for a log or a report what is the user's own affair: e-mail addresses and access tokens.</summary>
public static partial class Discretion
{
    public const string Hidden = "(hidden)";

    public static string Hide(string text) => Private().Replace(Secret().Replace(text, $"$1{Hidden}"), Hidden);

    /// <summary>
    /// Whatever is called a token, a password or an invitation, as JSON, a header or an address has it. Where it is an object or a
    /// list, all that follows goes too.
    /// </summary>
    [GeneratedRegex("""((?:token|jwt|passw|secret|invit)[\w-]{0,100}\\*"?\s*[:=]\s*)(?:[[{].*|\\+"[^"\\]*|"(?:[^"\\]|\\.)*"?|[^\s,;&}\]]+)""",
        RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Secret();

    /// <summary>
    /// Of an address a part may be hidden already, when it is a password or an invitation, too. It begins where its word does: sought
    /// from each letter of a long one, it would take seconds. A token begins with the letters into which every JSON object turns, and the first
    /// of its parts is short.
    /// </summary>
    [GeneratedRegex("""(?<![^\s"'<>\\:,;=()]|\(hidden\))@*(?:[^\s"'<>\\:,;=()@]|\(hidden\))+@(?:[^\s"'<>\\:,;()]|\(hidden\))*(?:\.\w+|\(hidden\))|eyJ[\w-]{1,4000}\.[\w-]+\.[\w-]*""")]
    private static partial Regex Private();
}
