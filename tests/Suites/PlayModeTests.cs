/*
 * Plays a drill in watch mode and checks what the user's taps, drawings and menus do to the store.
 * Scenarios enter either through the demo, which clears the progressions, or by signing in and
 * choosing from the playbook. Input goes through named buttons where there are some; players and
 * points of the court are hit with the pointer, for which Tap and OnScreen find the target.
 * Outcomes that need frames to come about are waited for, the others are asserted directly after
 * the input.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>What somebody does while a play runs: follow a player, draw, see it to its end, bring the playbook up to date.</summary>
public sealed class PlayModeTests : BaseTestSuite
{
    [Scenario]
    public void PlayModePlayerCanBeTappedSelected()
    {
        OpenDemoAndPlay("Shell Drill", WATCH_PLAY);
        PlayerCharacter player = Player("Offense Player (PG)");
        Tap(player);
        Assert.Equal(CAMERA_VIEWS.THIRD, appState.CameraState.CameraView);
        Assert.Equal((player.ID, player.Label), (appState.ActivePlayState.ActivePlayerId, appState.ActivePlayState.ActivePlayerLabel));
    }

    [Scenario]
    public void Camera1stPersonWhilePlayerModelsSwap() => SwapModels(CAMERA_VIEWS.FIRST);

    [Scenario]
    public void Camera3rdPersonWhilePlayerModelsSwap() => SwapModels(CAMERA_VIEWS.THIRD);

    [Scenario]
    public void PlayModeDrawingsSpawnCorrectly()
    {
        OpenDemoAndPlay("Shell Drill", WATCH_PLAY);
        Assert.Equal(DRAW_MODE.NONE, appState.UIState.PlayDrawerState.DrawingMode);
        Press("ExpandDrawerButton");
        PressText("Court");
        // Whoever takes the pen has the field free.
        Wait.Until(() => Find.SceneObjectWithName("PlayToolsDrawer") == null);
        Assert.Equal(DRAW_MODE.WORLD, appState.UIState.PlayDrawerState.DrawingMode);
        Assert.True(appState.UIState.PlayDrawerState.ShouldDraw && appState.ActiveModeState.ModeAllowsCourtVisuals());

        // Both points lie on the line from the player to the nearest goal, a quarter and three
        // quarters along it. With the player at 0 and the goal at 8 they would be at 2 and 6.
        Vector3 player = Player("Offense Player (PG)").Object.Transform.Position, goal = GoalManager.Instance!.GetClosestGoalToPoint(player).Position;
        hand.Click(OnScreen(Vector3.Lerp(player, goal, 0.25f)));
        // The click alone already makes a drawing. Waiting for it keeps the count of 2 below tied
        // to the drag.
        Wait.Until(() => appState.DrawingsState.Drawings.Count == 1);
        hand.Drag(OnScreen(Vector3.Lerp(player, goal, 0.25f)), OnScreen(Vector3.Lerp(player, goal, 0.75f)));
        Wait.Until(() => appState.DrawingsState.Drawings.Count == 2);
    }

    [Scenario]
    public void ProgressionPlayWatched()
    {
        OpenDemoAndPlay("Shell Drill", WATCH_PLAY);
        string play = appState.ActivePlayState.ActivePlay!.Id;
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, appState.ActiveModeState.ActiveMode);
        // The play must have no entry beforehand, or the one found at the end would not show that
        // this viewing made it.
        Assert.False(appState.ConfigState.PlayProgressionsById.ContainsKey(play));
        Press("PlayPauseButtonContainer");
        Wait.Until(() => appState.TimeState.PlayComplete);
        AssertProgress(play, isWatched: true);
    }

    [Scenario]
    public void ConfigRefreshAfterPlayerBasedViewing()
    {
        LoginAsUsernamePassword(Accounts.BasketballDemo);
        SelectPlayAndLearnFromPlayMode("Simple Flex", WATCH_PLAY, fromPlaybook: true);
        Tap(Player("Offense Player (1)"));
        Assert.Equal(CAMERA_VIEWS.THIRD, appState.CameraState.CameraView);
        Press("SelectPlaybookButton");
        Assert.Equal(ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, appState.ActiveModeState.ActiveMode);
        Press("RefreshPlaysButton");
        // Asserted without a wait: the refresh has to be listed by the time Press returns.
        // Otherwise the wait for an empty list could pass before the refresh had begun.
        Assert.NotEmpty(appState.LoadingState.NotificationTrayProcesses);
        Wait.Until(() => appState.LoadingState.NotificationTrayProcesses.Count == 0);
        Press("ExitButton");
        // Closing the playbook leads back to the play, but the view that followed the tapped
        // player has given way to the free one.
        Assert.Equal((ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.FREE), (appState.ActiveModeState.ActiveMode, appState.CameraState.CameraView));
    }

    [Scenario]
    public void CourtItemsRender()
    {
        LoginAsUsernamePassword(Accounts.AppTesting);
        // After signing in the playbook is already open, so the button that would open it is not
        // pressed.
        SelectPlayAndLearnFromPlayMode("Court Items", WATCH_PLAY, fromPlaybook: true);
        Press("PlayPauseButtonContainer");
        Wait.Until(() => Find.ComponentInAllScenes<CourtItem>() != null);
        Wait.Seconds(3);
    }

    /// <summary>
    /// Sets the view first and then changes the models twice, ending with "Men". Only the view is
    /// compared, which must outlast both changes.
    /// </summary>
    void SwapModels(CAMERA_VIEWS view)
    {
        OpenDemoAndPlay("Shell Drill", WATCH_PLAY);
        Press("CameraModeButton");
        PressText(view.ViewToString());
        Press("SettingsButton");
        PressText("Women");
        PressText("Men");
        Assert.Equal(view, appState.CameraState.CameraView);
    }

    /// <summary>
    /// The lookup gives null while the object or its PlayerCharacter is missing, so the wait covers
    /// both.
    /// </summary>
    static PlayerCharacter Player(string name) => Wait.ForObject(() => Find.SceneObjectWithName(name)?.GetBelow<PlayerCharacter>());

    void Tap(PlayerCharacter player) => hand.Click(player.Object.GetBelow<PlayerEventsComponent>()!.Object);

    /// <summary>
    /// The point is right for the camera as it stands during the call, so it is worked out just
    /// before the pointer uses it. The depth in Z is dropped.
    /// </summary>
    Vector2 OnScreen(Vector3 place)
    {
        Vector3 seen = world.Get<CameraSet>().OfWindow!.ToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }
}
