namespace Orvane;

public static class Texts
{
    /// <summary>The beginning of a text that is longer, marked as such.</summary>
    public static string CutTo(this string text, int length) => text.Length <= length ? text : text[..length] + " ...";
}
