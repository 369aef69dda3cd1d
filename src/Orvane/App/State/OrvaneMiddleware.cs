using Engine;
using Kelvo;

namespace Orvane;

public abstract class OrvaneMiddleware : Middleware<OrvaneState, OrvaneAction>;

public sealed class OrvaneMiddlewares
{
    /// <summary>
    /// Every action passes them in this order. What one of them keeps back or answers with another action, those behind it never hear of:
    /// the rules of plays come before the modes, since nobody gets to a screen that they refuse. All outlive a reset of the store, and with
    /// them what they remember.
    /// </summary>
    readonly OrvaneMiddleware[] inOrder =
    [
        new ErrorHandlingMiddleware(),
        new GameSystemMiddleware(),
        new SetModeMiddleware(),
        new RouteMiddleware(),
        new ProgressionsMiddleware(),
        new HardwareMiddleware(),
        new ConfigMiddleware(),
        new CameraPresetsMiddleware(),
        new JoystickSensitivityMiddleware(),
        new PreviousActionsMiddleware(),
        new PracticeModeMiddleware(),
        new QuestionsMiddleware(),
        new LoginMiddleware(),
        new AnalyticsMiddleware(),
        new UsageDataMiddleware(),
        new PlayPreviewMiddleware(),
        new TeamConfigurationMiddleware(),
        new ScoutingReportsMiddleware(),
        new NetworkingSetupMiddleware(),
        new NetworkingMiddleware(),
        new ReportFetching(),
        new FeedbackDelivery(),
    ];

    public static IReadOnlyList<OrvaneMiddleware> all => World.Current.Get<OrvaneMiddlewares>().inOrder;

    public static T Get<T>() where T : OrvaneMiddleware => all.OfType<T>().Single();
}
