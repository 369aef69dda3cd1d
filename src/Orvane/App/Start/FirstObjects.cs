/*
 * Supplies objects without a screen of their own to two scenes; the attribute on each factory
 * names the scene and an order, in which the store's -100 comes ahead of the loader's -90.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What the first scene holds beside its screens, and where the others begin.</summary>
static class FirstObjects
{
    [SceneContent(SceneState.InitialSceneName, order: -100)]
    public static SceneObject Store() =>
        new("Store", new OrvaneStoreBehaviour(), new LoggerInitialization(), new VRStatusUpdater(), new ApplicationBehaviours());

    [SceneContent(SceneState.InitialSceneName, order: -90)]
    public static SceneObject Start()
    {
        // LoadInitialData dispatches as soon as it awakes, into the store that the object above
        // creates.
        var start = new SceneObject("Start", new LoadInitialData(), new SceneComponent());
        if (World.Current.Outside.Device.IsDevelopment) start.Add(new UIClickDepthReporter());
        return start;
    }

    [SceneContent(SceneState.GameSharedSceneName, order: -100)]
    public static SceneObject GameShared() => new("GameShared", new GameSharedRoot(), new RoutePresenter());
}
