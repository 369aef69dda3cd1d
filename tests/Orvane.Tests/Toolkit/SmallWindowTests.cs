/*
 * Opens the demo play in windows of several sizes and checks that its controls stay large enough,
 * uncovered and within view. OpenPlay brings up the play, UsableControls collects what can be
 * pressed, and HitAt asks the pointer system what a press at a control would really reach.
 * Rectangles are compared in pixels, so each test waits after a change until layout and movement
 * have settled. Most window sizes are set through world.Screen, before or after the play opens.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class SmallWindowTests : StoreFixture
{
    public SmallWindowTests() : base(new Outside { Assets = DiskFiles.Shipped }) => Content.Register(world);

    [Theory]
    [InlineData(1280, 720, 44)]
    [InlineData(640, 360, 28)]
    [InlineData(400, 720, 28)]
    [InlineData(720, 1280, 33)]
    public void A_play_can_be_used_in_any_window(int width, int height, float least)
    {
        OpenPlay();
        // The window changes while the play is shown.
        world.Screen.Resize(new Vector2(width, height), 1);
        hand.Wait(0.5f);

        Control[] controls = UsableControls();
        // The lower bound keeps the loop from passing on a screen where hardly any control was
        // found.
        Assert.InRange(controls.Length, 7, 100);
        foreach (Control control in controls)
        {
            Rect area = control.Object.Get<UiRect>()!.PixelArea;
            Assert.True(area.Height >= least, $"{control.Object} is {area.Height} pixels high.");
            Assert.True(HitAt(control) == control.Object, $"{control.Object} at {area} is covered by {HitAt(control)}.");
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 360)]
    [InlineData(400, 720)]
    public void A_toast_covers_nothing_that_one_presses(int width, int height)
    {
        OpenPlay();
        world.Screen.Resize(new Vector2(width, height), 1);
        // The steps build on each other, as nothing is closed between them: first the bare play,
        // then the networking menu, then Escape, then the settings.
        foreach (Action open in (Action[])[() => { }, () => NetworkingMenuUIController.Open(store.Dispatch), () => hand.Hit(Key.Escape), () => hand.Click("SettingsButton")])
        {
            store.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Disconnected");
            open();
            hand.Wait(0.5f);
            // In the settings menu the message is posted again once the menu has had half a second
            // to open, so the toast measured below was posted over the open menu.
            if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.SETTINGS_MENU_ACTIVE) store.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Disconnected");
            hand.Wait(0.5f);
            Rect toast = hand.Find("Toast").Get<UiRect>()!.PixelArea;
            Assert.True(hand.Sees("Toast") && toast is { Y: >= 0, X: >= 0 } && toast.Top <= height);
            // With a dialog open the others cannot be pressed.
            foreach (Control control in UsableControls().Where(control => HitAt(control) == control.Object))
                Assert.True(toast.Intersect(control.Object.Get<UiRect>()!.PixelArea).IsEmpty, $"The toast lies on {control.Object}.");
        }
    }

    [Fact]
    public void The_play_s_name_can_be_read_when_the_whiteboard_opens()
    {
        Paintbox.Install(world);
        OpenPlay();
        hand.Click("ExpandDrawerButton");
        hand.Click("WhiteboardToggle");
        hand.Wait(0.5f);
        // The message must really have been posted, or the empty overlap checked next would prove
        // nothing.
        Assert.True(hand.Find("Toast").Get<ToastMessage>()!.MessagePosted);
        Assert.True(hand.Find("Toast").Get<UiRect>()!.PixelArea.Intersect(hand.Find("PlaylistText").Get<UiRect>()!.PixelArea).IsEmpty);
    }

    [Fact]
    public void A_basketball_team_is_seen_whole_where_one_chooses_whom_to_play()
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        world.Screen.Resize(new Vector2(1024, 700), 1);
        OpenPlay();
        hand.Click("PracticeModeButtonPlay");
        hand.Wait(0.5f);
        PlayerSelectButton[] players = [.. hand.Find("PlayerSelectSubContainer").GetAllBelow<PlayerSelectButton>()];
        Assert.Equal(10, players.Length);
        // A player whose right edge lies beyond that of the scroll view around it would be cut
        // off.
        Assert.All(players, player => Assert.InRange(
            player.Object.Get<UiRect>()!.PixelArea.Right, 0, player.Object.GetAbove<ScrollView>()!.Object.Get<UiRect>()!.PixelArea.Right));
    }

    [Fact]
    public void Small_controls_are_large_enough_for_fingers()
    {
        // In pixels. Half of it less one is 13, so a control must still be hit 13 pixels above and
        // 13 below its centre, whatever height it is drawn with.
        const float Finger = 28;
        world.Screen.Resize(new Vector2(400, 720), 1);
        OpenPlay();
        var missed = new List<string>();
        foreach (Action open in (Action[])[() => hand.Click("SettingsButton"), () => hand.Click("PracticeModeButtonPlay"), () => store.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT)])
        {
            open();
            hand.Wait(1);
            // Controls that are covered at their centre are left out, since a dialog may lie over
            // them; only those that can be pressed are judged by their edges.
            missed.AddRange(from control in UsableControls()
                where HitAt(control) == control.Object && (HitAt(control, Finger / 2 - 1) != control.Object || HitAt(control, 1 - Finger / 2) != control.Object)
                select $"{state.ActiveModeState.ActiveMode} {control.Object} {control.Object.Get<UiRect>()!.PixelArea.Height}");
            hand.Hit(Key.Escape);
            hand.Wait(0.5f);
        }

        Assert.Empty(missed);
    }

    /// <summary>
    /// The option must be set before the scene loads. The startup menu can be the active mode by
    /// then, and it is left through its ExitButton so that the play's own controls can be reached.
    /// </summary>
    void OpenPlay()
    {
        world.Get<StartOptions>().OpensDemoPlay = true;
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("BottomControls"));
        hand.Wait(1);
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.STARTUP_MENU_ACTIVE) hand.Click("ExitButton");
    }

    /// <summary>
    /// The pointer may meet a label or picture inside a control, so the search climbs to the
    /// nearest Control above the hit. The result is null where nothing is hit or no control lies
    /// above it.
    /// </summary>
    SceneObject? HitAt(Control control, float above = 0) => world.Get<Pointers>().FindHit(control.Object.Get<UiRect>()!.PixelArea.Center + new Vector2(0, above))?.Object.GetAbove<Control>()?.Object;

    /// <summary>
    /// Objects without a Control yield null, which OfType drops before IsUsable is read.
    /// </summary>
    Control[] UsableControls() =>
        [.. world.Scenes.Objects(alsoInactive: false).Select(each => each.Get<Control>()).OfType<Control>().Where(control => control.IsUsable)];
}
