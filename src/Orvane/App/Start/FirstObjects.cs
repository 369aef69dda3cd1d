using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What the first scene holds beside its screens, and where the others begin.</summary>
static class FirstObjects
{
    [SceneContent(SceneState.InitialSceneName, order: -100)]
    public static SceneObject Store() => new("Store", new OrvaneStoreBehaviour(), new LoggerInitialization(), new VRStatusUpdater(), new ApplicationBehaviours());

    [SceneContent(SceneState.InitialSceneName, order: -90)]
    public static SceneObject Start() => new("Start", new LoadInitialData(), new SceneComponent());

    /// <summary>The ground under the sign-in screens.</summary>
    [SceneContent(SceneState.LoginSceneName, order: -100)]
    public static SceneObject LoginGround() => new SceneObject("Ground", new Canvas()).Holding(Plate(Theme.Ink0).Fill());

    [SceneContent(SceneState.GameSharedSceneName, order: -100)]
    public static SceneObject GameShared() => new("GameShared", new GameSharedRoot(), new RoutePresenter());
}
