/*
 * Checks that text made by plain formatting stays the same under any of the given cultures, while
 * numbers and sorting for a reader follow the user's. Cultures belong to the running thread, so
 * the test puts them back even when it fails.
 */
using System.Globalization;

namespace Engine.Tests;

public class UserLanguageTests
{
    /// <summary>These have a minus sign, a calendar, an order of letters of their own.</summary>
    [Theory]
    [InlineData("sv-SE", "0,5")]
    [InlineData("th-TH", "0.5")]
    [InlineData("en-US", "0.5")]
    public void Only_what_is_made_for_reading_follows_the_users_language(string language, string half)
    {
        (CultureInfo written, CultureInfo read) = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
        CultureInfo.CurrentCulture = new CultureInfo(language);
        try
        {
            UserLanguage.KeepForReading();
            Assert.Equal("-1 0.5 2026", $"{-1} {0.5} {new DateTime(2026, 5, 9):yyyy}");
            Assert.Equal(half, 0.5.ToString(UserLanguage.Current));
            // Swedish has Å after Z, the other two languages sort it with A.
            Assert.Equal(language == "sv-SE" ? ["Zon", "Åttan"] : ["Åttan", "Zon"], new[] { "Zon", "Åttan" }.Order(UserLanguage.ByName));
        }
        finally
        {
            (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (written, read);
            // This default reaches beyond the thread whose cultures were put back above.
            CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        }
    }
}
