/*
 * Checks how numbers are turned into text: table figures get fixed widths so that their points
 * line up, and localized numbers keep to plain digits.
 */
using System.Globalization;

namespace Orvane.Tests;

public sealed class TextsTests
{
    /// <summary>
    /// A comma before three digits is dropped as a thousands separator, so "1,234" becomes 1234.0,
    /// but "1,5" and "0,345" pass through unsplit.
    /// </summary>
    [Theory]
    [InlineData("12", "<mono=0.65em>12<mono=0.25em>.<mono=0.65em>0")]
    [InlineData("12.34", "<mono=0.65em>12<mono=0.25em>.<mono=0.65em>3")]
    [InlineData("1,234", "<mono=0.65em>1234<mono=0.25em>.<mono=0.65em>0")]
    [InlineData("1,5", "<mono=0.65em>1,5")]
    [InlineData("0,345", "<mono=0.65em>0,345")]
    [InlineData("-", "<mono=0.65em>-")]
    [InlineData("2/3", "<mono=0.65em>2/3")]
    public void Numbers_of_a_table_line_up_at_their_point(string stat, string text) => Assert.Equal(text, Texts.ParseStat(stat));

    [Theory]
    [InlineData("en-US", "0.75")]
    [InlineData("tr-TR", "0,75")]
    [InlineData("ar-SA", "0.75")]
    [InlineData("fa-IR", "0.75")]
    public void Numbers_have_only_signs_that_our_letters_can_show(string language, string text)
    {
        // Restored in the finally block, so a failed assertion cannot leak the language into later
        // code.
        CultureInfo before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new CultureInfo(language);
        try { Assert.Equal(text, Texts.Localized(0.75f)); }
        finally { CultureInfo.CurrentUICulture = before; }
    }
}
