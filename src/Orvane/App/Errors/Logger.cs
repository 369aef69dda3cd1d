using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>
/// What the program has to say: always in its own log, and from <see cref="Info"/> upwards also as a report to its makers while
/// the user permits that. Texts that are not written here are arguments, never the format.
/// </summary>
[StackTraceHidden]
public static class Logger
{
    const int LongestInfo = 1500, LongestWarning = 1200, LongestFailure = 3000, ReportedActions = 20;

    static Log Console => World.Current.Log;
    static bool IsDevelopment => World.Current.Outside.Device.IsDevelopment;

    public static void Initialize() => Log("Current Sport: {0}", Configurator.GetCurrentSportAsString());

    /// <summary>For developers: silent in a production build that is not run by one.</summary>
    public static void Log(string format, params ReadOnlySpan<object?> args)
    {
        if (IsDevelopment || Configurator.BuildType != BUILD_TYPES.PRODUCTION) Console.Message(Format(format, args));
    }

    public static void Info(string format, params ReadOnlySpan<object?> args)
    {
        string message = Format(format, args);
        Console.Message(message);
        Report(ReportLevel.Information, $"{message.CutTo(LongestInfo)}\n\nRecent Actions \n{RecentActions()}");
    }

    public static void Warn(string format, params ReadOnlySpan<object?> args) => Tell(ReportLevel.Warning, Console.Warning, Format(format, args));
    public static void Error(string format, params ReadOnlySpan<object?> args) => Tell(ReportLevel.Error, Console.Error, Format(format, args));

    /// <summary>Reports what stands in the log already.</summary>
    internal static void ReportFailure(string message) => Report(ReportLevel.Error, $"{message.CutTo(LongestFailure)}\n\nRecent Actions \n{RecentActions()}");

    /// <summary>What helps to understand a report, in this order.</summary>
    public static OrderedDictionary<string, string?> GatherDebuggingInfo()
    {
        World world = World.Current;
        DeviceFacts device = world.Outside.Device;
        OrvaneState? state = world.Find<OrvaneStore>()?.appState;
        PlayData? play = state?.ActivePlayState.ActivePlay;

        var info = new OrderedDictionary<string, string?>
        {
            { "play-time", Number(world.Clock.RealSeconds) },
            { "system-time", world.Outside.Calendar.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss:fff", CultureInfo.InvariantCulture) },
        };
        if (state != null) info.Add("uid", state.ConfigState.CurrentUserData?.Id);
        info.Add("configurator-build-type", Configurator.BuildType.ToString());
        info.Add("configurator-sport", Configurator.Sport.ToString());
        info.Add("product-name", device.ProductName);
        info.Add("app-version", device.Version);
        info.Add("build-manifest", BuildManifest.IsManifestPresent());
        info.Add("Device-Uid", device.DeviceId);
        info.Add("Device-Model", device.Platform);
        info.Add("Device-Name", device.DeviceName);
        info.Add("OS", device.SystemName);
        info.Add("active-mode", state?.ActiveModeState.ActiveMode.ToString());
        info.Add("current-scene", state?.SceneState.ActiveScene.ToString());
        info.Add("active-play-id", play?.Id);
        info.Add("active-play-name", play?.Name);
        info.Add("active-play-time", Number(state?.TimeState.AnimationTime ?? 0));
        return info;

        static string Number(double value) => value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Developers get no reports: they read at once what would stand there.</summary>
    static void Tell(ReportLevel level, Action<string> write, string message)
    {
        write(message);
        if (IsDevelopment)
        {
            write($"Stack Trace {Stack()}");
            write($"DebugInfo: {string.Join('\n', GatherDebuggingInfo())}");
            write($"Recent Actions: {RecentActions()}");
            return;
        }

        Report(level, $"{message.CutTo(LongestWarning)}\n\nStack Trace: \n{Stack().CutTo(LongestWarning)}" +
            $"\n\nBuild Manifest \n{BuildManifest.GetManifestContents()}\n\nRecent Actions \n{RecentActions()}");

        static string Stack() => new StackTrace(true).ToString();
    }

    static void Report(ReportLevel level, string text)
    {
        // The stored choice counts: the state may not have been loaded yet.
        if (IsDevelopment || !StorageManager.GetValue(SETTINGS.PERMISSIONS_REPORT_ERRORS, true)) return;
        World.Current.Get<ErrorReports>().Send(level, text, GatherDebuggingInfo());
    }

    static string RecentActions() =>
        World.Current.Find<OrvaneStore>() == null ? "" : OrvaneMiddlewares.Get<PreviousActionsMiddleware>().ToString(ReportedActions);

    /// <summary>Secrets go before anything is cut: half a password is one too.</summary>
    static string Format(string format, ReadOnlySpan<object?> args) =>
        KnownSecrets.HideIn(args.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, args));
}
