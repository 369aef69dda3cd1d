using System.Globalization;

namespace Engine;

/// <summary>
/// The user's language puts names in order, and writes what is made for reading: dates, the sign in 0.5.
/// All else is written the same everywhere, since files, the service and other devices read it.
/// </summary>
public static class UserLanguage
{
    public static CultureInfo Current => CultureInfo.CurrentUICulture;
    public static StringComparer ByName => StringComparer.Create(Current, CompareOptions.None);

    /// <summary>For the whole program, before it writes anything.</summary>
    public static void KeepForReading()
    {
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.CurrentCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }
}
