using System.Numerics;
using Engine;

namespace Orvane;

public enum RUN_MODES { AUTH, DEMO, MARKETPLACE, NO_OVERRIDE_FROM_EDITOR }

/// <summary>Constants and small look-ups that many parts of the program share.</summary>
public static partial class Globals
{
    /// <summary>The size in which every screen is laid out; the window scales it.</summary>
    public static readonly Vector2 CANVAS_RESOLUTION = Engine.Ui.Canvas.Reference;

    public static RUN_MODES GetRunMode() => Run.Mode;
    public static void SetRunMode(RUN_MODES mode) => Run.Mode = mode;
    public static bool IsAuthMode() => Run.Mode == RUN_MODES.AUTH;
    public static bool IsDemoMode() => Run.Mode == RUN_MODES.DEMO;
    public static bool IsMarketplaceMode() => Run.Mode == RUN_MODES.MARKETPLACE;
    public static void SetToDemoMode() => Run.Mode = RUN_MODES.DEMO;
    public static void SetToAuthMode() => Run.Mode = RUN_MODES.AUTH;

    public static void SetToAuthMode(string playlistId, string playId)
    {
        (Run.AutoloadPlaylistId, Run.AutoloadPlayId) = (playlistId, playId);
        SetToAuthMode();
    }

    /// <summary>The play to open at the start, if one was asked for together with its playlist.</summary>
    public static string? GetAutoloadPlay() =>
        string.IsNullOrEmpty(Run.AutoloadPlaylistId) || string.IsNullOrEmpty(Run.AutoloadPlayId) ? null : Run.AutoloadPlayId;

    public static void SetToMarketplaceMode(string playId) => (Run.MarketplacePlayId, Run.Mode) = (playId, RUN_MODES.MARKETPLACE);
    public static string? GetMarketplacePlayId() => Run.MarketplacePlayId;

    public static string GetSportAsString(SPORTS sport) => sport switch
    {
        SPORTS.BASKETBALL => "Basketball",
        SPORTS.ULTIMATE => "Ultimate",
        SPORTS.SOCCER => "Soccer",
        _ => throw new ArgumentOutOfRangeException(nameof(sport), sport, null),
    };

    public static string GetBuildTypeAsString(BUILD_TYPES type) => type switch
    {
        BUILD_TYPES.BETA => "Beta",
        BUILD_TYPES.PRODUCTION => "Production",
        BUILD_TYPES.LOCAL_DEV => "LocalDev",
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public static string GetURLKeyFromSport(SPORTS sport) => GetSportAsString(sport).ToLowerInvariant();
    public static string GetURLSportKey() => GetURLKeyFromSport(Configurator.Sport);

    /// <summary>Whether there is somebody to sign in to.</summary>
    public static bool HasService => World.Current.Get<Addresses>().Service != null;

    /// <summary>The web service's root, without a slash at the end.</summary>
    public static string GetBaseURL() => World.Current.Get<Addresses>().Service?.ToString().TrimEnd('/') ?? "https://service.example";

    public static bool IsDribbleSport(SPORTS sport) => sport is SPORTS.BASKETBALL or SPORTS.SOCCER;

    /// <summary>Width and length of the field in metres.</summary>
    public static Vector2 GetFieldDimensionsBySport() => Venue.For(Configurator.Sport).DrawnSize;

    static RunChoice Run => World.Current.Get<RunChoice>();

    sealed class RunChoice
    {
        public RUN_MODES Mode = RUN_MODES.AUTH;
        public string? MarketplacePlayId, AutoloadPlayId, AutoloadPlaylistId;
    }
}
