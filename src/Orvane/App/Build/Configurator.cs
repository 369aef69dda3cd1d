using System.Reflection;
using Engine;

namespace Orvane;

public enum SPORTS { BASKETBALL, ULTIMATE, SOCCER }

public enum BUILD_TYPES { BETA, PRODUCTION, LOCAL_DEV }

/// <summary>Which sport and which service this copy of the program is for. A build sets the defaults; a world can choose others before it starts.</summary>
public static class Configurator
{
    public static SPORTS Sport { get => Chosen.Sport; set => Chosen.Sport = value; }
    public static BUILD_TYPES BuildType { get => Chosen.BuildType; set => Chosen.BuildType = value; }
    public static string VersionNumber => World.Current.Outside.Device.Version;

    public static BUILD_TYPES GetBuildType() => BuildType;
    public static SPORTS GetCurrentSport() => Sport;
    public static string GetVersionNumber() => VersionNumber;
    public static string GetBuildTypeAsString() => Globals.GetBuildTypeAsString(BuildType);
    public static string GetCurrentSportAsString() => Globals.GetSportAsString(Sport);
    public static string GetURLSportKey() => Globals.GetURLKeyFromSport(Sport);
    public static string GetLocalHostIP() => "localhost";
    public static string GetLocalHostPort() => ":4002";
    public static void WebGLSetBuildType(BUILD_TYPES type) => BuildType = type;

    /// <summary>The sport that this build is for, known before any world is.</summary>
    public static SPORTS BuiltForSport => BuiltFor("Sport", SPORTS.ULTIMATE);

    /// <summary>Settings, plays and the sign-in of one sport must not meet those of another, nor those of one service another's.</summary>
    public static string BuiltForFolder => Globals.GetURLKeyFromSport(BuiltForSport) + BuiltForType switch
    {
        BUILD_TYPES.BETA => "-beta",
        BUILD_TYPES.LOCAL_DEV => "-local",
        _ => "",
    };

    /// <summary>The name of the brand that this build shows.</summary>
    public static string BuiltForBrand => BuiltFor("Brand") ?? "orvane";

    public static BUILD_TYPES BuiltForType => BuiltFor("BuildType", BUILD_TYPES.PRODUCTION);

    static Choice Chosen => World.Current.Get<Choice>();

    sealed class Choice
    {
        public SPORTS Sport = BuiltForSport;
        public BUILD_TYPES BuildType = BuiltForType;
    }

    internal static bool IsBuiltWith(string entry) => string.Equals(BuiltFor(entry), "yes", StringComparison.OrdinalIgnoreCase);

    static T BuiltFor<T>(string key, T fallback) where T : struct, Enum =>
        Enum.TryParse(BuiltFor(key)?.Replace("LocalDev", "LOCAL_DEV"), ignoreCase: true, out T found) ? found : fallback;

    /// <summary>What Club.targets wrote into this build.</summary>
    internal static string? BuiltFor(string key) =>
        typeof(Configurator).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().FirstOrDefault(each => each.Key == key)?.Value;
}
