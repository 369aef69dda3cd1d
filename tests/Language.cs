using System.Globalization;
using System.Runtime.CompilerServices;

namespace Tests;

static class Language
{
    /// <summary>Tests write numbers into files and texts; what they mean must not depend on the developer's machine.</summary>
    [ModuleInitializer]
    internal static void BeTheSameEverywhere() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
}
