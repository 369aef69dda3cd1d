/*
 * Brings the loaded scenes in line with the store's ActiveScene. DidAwake and Render call Switch,
 * which starts SwitchUntilSettled unless it is running already. That loop shows the wanted scene
 * through Run, which holds the loading wheel and deals with failure, and then looks again at what
 * is wanted.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Loads and unloads scenes until those that the state wants are there. One switch runs at a time; what was wanted meanwhile
/// and is not any more is skipped.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class SceneComponent : OrvaneComponent<SceneComponent.Props>
{
    /// <summary>
    /// True while SwitchUntilSettled runs. A Switch call in that time starts nothing and is not
    /// lost, since the loop reads Wanted again.
    /// </summary>
    bool isSwitching;

    public struct Props
    {
        public SceneState SceneState;
        public VRState VRState;
    }

    /// <summary>
    /// Read from the store and not from the props, so that the loop sees the newest wish after an
    /// await.
    /// </summary>
    SCENES Wanted => OrvaneStore.Instance.appState.SceneState.ActiveScene;

    protected override void DidAwake() => Switch();

    protected override IReadOnlyList<Element> Render()
    {
        if (props.SceneState.ActiveScene != oldProps.SceneState.ActiveScene) Switch();
        else if (!props.VRState.UsingVR && !isSwitching) Unload(SceneState.VRSceneName);
        return NoChildren;
    }

    void Switch()
    {
        if (!isSwitching) World.Jobs.Forget(SwitchUntilSettled(), "scene switch");
    }

    async Task SwitchUntilSettled()
    {
        // Set before the first await, so that it holds by the time Switch returns.
        isSwitching = true;
        try
        {
            // The null makes the first round certain. If LOGIN is wanted once SPORT is shown,
            // another round follows; a change to LOGIN and back meanwhile causes none.
            for (SCENES? there = null; there != Wanted;)
            {
                there = Wanted;
                if (props.VRState.UsingVR) await Load(SceneState.VRSceneName);
                // TERMS matches neither branch and leaves the loaded scenes as they are.
                if (there == SCENES.SPORT) await Run($"Loading {Configurator.GetCurrentSportAsString()} {Terminology.Current.Court}", ShowSport, there.Value);
                else if (there == SCENES.LOGIN) await Run("Initializing", ShowLogin, there.Value);
            }
        }
        finally
        {
            isSwitching = false;
            // Render leaves the VR scene alone during a switch, so VR that was turned off
            // meanwhile is caught up with here.
            if (!props.VRState.UsingVR) Unload(SceneState.VRSceneName);
        }
    }

    async Task Run(string description, Func<Task> show, SCENES scene)
    {
        Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, description);
        try
        {
            await show();
        }
        catch (Exception exception)
        {
            Logger.Error("The scene {0} could not be loaded:\n{1}", scene, exception);
            // Behind the error screen the store would not hear what follows.
            await World.Jobs.Until(() => OrvaneStore.Instance.appState.ActiveModeState.ActiveMode != ACTIVE_MODES.ERROR);
            Dispatch(ACTIONS.ALERT_POST, new AlertInfo("This part of the program could not be loaded. Please try again.", exception.Message, "Loading failed"));
            // The loop then finds LOGIN wanted and shows it. Nothing is sent when login itself
            // failed or something else is wanted by now.
            if (scene != SCENES.LOGIN && Wanted == scene) Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.LOGIN);
            return;
        }
        finally
        {
            // Runs after success and failure alike, so each request of the wheel is matched by one
            // release.
            Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        }

        Dispatch(ACTIONS.SYSTEM_SCENE_LOADED);
    }

    async Task ShowSport()
    {
        string name = SceneState.SceneNameBySport[Configurator.Sport];
        Scene sport = await Load(name);
        await Load(SceneState.GameSharedSceneName);
        // Login goes only after both loads, so it stays if one of them fails.
        Unload(SceneState.LoginSceneName);
        Logger.Log("Main sport scene loaded: {0}", name);
        World.Scenes.Active = sport;
        // Behind the loading wheel nobody notices; a moment later it would hold up the play.
        GC.Collect();
    }

    async Task ShowLogin()
    {
        Unload(SceneState.GameSharedSceneName);
        Unload(SceneState.SceneNameBySport[Configurator.Sport]);
        World.Scenes.Active = await Load(SceneState.LoginSceneName);
    }

    /// <summary>
    /// A scene that is already there is handed back and not loaded twice.
    /// </summary>
    async Task<Scene> Load(string name) => World.Scenes.Find(name) ?? await World.Scenes.Load(name);

    void Unload(string name)
    {
        if (World.Scenes.Find(name) is { } scene) World.Scenes.Unload(scene);
    }
}
