using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Orvane;

public static partial class Texts
{
    const string WideCells = "<mono=0.65em>", NarrowCells = "<mono=0.25em>";

    /// <summary>A number of a table with one decimal, in cells of one width, so that a column of them lines up. Other texts stay as they are.</summary>
    public static string ParseStat(string stat)
    {
        bool isNumber = double.TryParse(Thousands().IsMatch(stat) ? stat.Replace(",", "") : stat, NumberStyles.Float, CultureInfo.InvariantCulture, out double value);
        string[] parts = (isNumber ? value.ToString("0.0", CultureInfo.InvariantCulture) : stat).Split('.');
        return parts.Length == 2 ? $"{WideCells}{parts[0]}{NarrowCells}.{WideCells}{parts[1]}" : WideCells + stat;
    }

    /// <summary>A number as the user's language writes it, but for decimal signs of other scripts: our letters have none.</summary>
    public static string Localized(float number) =>
        number.ToString(UserLanguage.Current.NumberFormat is { NumberDecimalSeparator: "," } own ? own : NumberFormatInfo.InvariantInfo);

    /// <summary>A comma before fewer digits may be a decimal sign.</summary>
    [GeneratedRegex(@"^-?[1-9]\d{0,2}(,\d{3})+(\.\d+)?$")]
    private static partial Regex Thousands();

    /// <summary>The beginning of a text that is longer, marked as such.</summary>
    public static string CutTo(this string text, int length) => text.Length <= length ? text : text[..length] + " ...";
}
