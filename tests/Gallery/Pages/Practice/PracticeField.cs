using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>A field with a demo play on it, on which roles are practised.</summary>
sealed class PracticeField : IDisposable
{
    const int Longest = 5000;

    /// <summary>Seconds: a slow machine's.</summary>
    public const double Step = 1 / 20.0;

    readonly World world;
    readonly World.Scope scope;

    public PracticeField(SPORTS sport, int number, double step = Step)
    {
        world = new World(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime(step) });
        scope = world.Enter();
        Configurator.Sport = sport;
        Orvane.Content.Register(world);
        foreach (SceneObject each in (SceneObject[])[PlayerContainer.InSportScene(), new SceneObject("balls", new BallContainer()), TimeController.InGameShared(), PracticeModeController.InGameShared()])
            world.Scenes.Permanent.Add(each);
        Store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        Store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        Store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, Store.appState.ConfigState.Config.PlaysById.Keys[number]);
        world.Frames.Step();
    }

    public OrvaneStore Store => OrvaneStore.Instance;
    public PlayData Play => Store.appState.ActivePlayState.ActivePlay!;

    /// <summary>Puts camera, controls and hints before it, as large as the usual window.</summary>
    /// <returns>The line that says what to do next, and the arrow.</returns>
    public SceneObject OpenWindow()
    {
        SceneObject hints = PracticeHint.Screen();
        foreach (SceneObject each in (SceneObject[])[CameraController.InGameShared(), InputControls.Screen(), hints]) world.Scenes.Permanent.Add(each);
        world.Screen.Resize(new Vector2(1280, 720), 1);
        world.Frames.Step();
        return hints;
    }

    /// <summary>Waits for the grades of the run that has ended.</summary>
    public PlayerTestPerformance Grades()
    {
        if (!world.Frames.StepUntil(() => Store.appState.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible()))
            throw new InvalidOperationException("The run is not graded.");
        return Store.appState.PracticePerformanceState.PlayerPerformance!;
    }

    /// <summary>Plays a role to the end; says what went wrong, or nothing.</summary>
    /// <param name="play">Pushes sticks and buttons for the next frame.</param>
    public string Practise(PlayerData role, Action play, int tier = 1)
    {
        // Nobody starts another run without closing the grades of the last, which slowed down when it failed.
        if (Store.appState.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible()) Store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_QUIT);
        Store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        Store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        Store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
        Store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        for (int i = 0; i < Longest; i++)
        {
            play();
            world.Frames.Step();
            PracticeModeState run = Store.appState.PracticeModeState;
            if (run.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.FINISHED) continue;
            return run.FailReason == PRACTICE_FAIL_TYPES.NONE ? "" : $"{run.FailReason} at {Store.appState.TimeState.AnimationTime:0.00}";
        }

        return $"no end: {Store.appState.PracticeModeState.PracticeModeSubState} at {Store.appState.TimeState.AnimationTime:0.00}";
    }

    public void Dispose()
    {
        scope.Dispose();
        world.Dispose();
    }
}
