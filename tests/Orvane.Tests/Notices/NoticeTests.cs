/*
 * Drives alerts, toast messages and the loading veil with simulated keys and gamepads and checks
 * what gets through to the play behind them. The constructor puts the world into play mode and
 * adds the input handlers and screens before a test body runs. The tests post notices with
 * store.Dispatch, send input or let time pass through hand, and read the outcome from the state or
 * the scene.
 */
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class NoticeTests : StoreFixture
{
    public NoticeTests()
    {
        Content.Register(world);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        foreach (SceneObject part in (SceneObject[])[KeyToGamepadInputHandler.InGameShared(), TraditionalGamepadHandler.InGameShared(),
            AlertWarningUIController.Screen(), LoadingWheelController.Screen()]) world.Scenes.Permanent.Add(part);
        hand.Wait(0.1f);
    }

    bool IsPlaying => !state.GameSpeedState.Paused;

    [Fact]
    public void An_alert_is_answered_without_a_mouse_and_the_play_behind_it_hears_nothing()
    {
        bool wasPlaying = IsPlaying;
        // The last way moves the focus on and back before Space, the key that toggles the play
        // when no alert is up, so a leaked key would show in IsPlaying.
        foreach (Action answer in (Action[])[() => hand.Hit(Key.Enter), () => hand.Hit(Key.Escape), () => hand.Use(pad => pad with { South = true }, 0.2f),
            () => hand.Use(pad => pad with { East = true }, 0.2f), () => { hand.Hit(Key.Tab); hand.Hit(Key.Tab, KeyModifiers.Shift); hand.Hit(Key.Space); }])
        {
            store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo("Saved", "", "Recording"));
            hand.Wait(0.1f);
            answer();
            Assert.False(state.UIState.AlertWarningState.Visible());
            Assert.Equal(wasPlaying, IsPlaying);
        }

        // With the alert gone the same key must toggle the play; otherwise the equalities above
        // would also hold if no input arrived at all.
        hand.Hit(Key.Space);
        Assert.NotEqual(wasPlaying, IsPlaying);
    }

    [Fact]
    public void Long_details_are_read_to_their_end_without_a_mouse_while_the_button_stays_in_sight()
    {
        store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo("Not saved", string.Join('\n', Enumerable.Range(0, 200)), "Recording"));
        hand.Wait(0.1f);
        SceneObject alert = hand.Find("AlertWarning"), button = hand.Find("Continue");
        ScrollView details = alert.GetBelow<ScrollView>()!;
        Assert.InRange(button.Get<UiRect>()!.PixelArea.Y, 24, 100);
        Assert.InRange(details.View.PixelArea.Y, button.Get<UiRect>()!.PixelArea.Top, 720);

        // Position.Y is 1 at the top and 0 at the end, and each way to read must cover the whole
        // distance alone, which is why Home comes first in each round.
        foreach (Action read in (Action[])[() => hand.Hit(Key.End), () => Again(() => hand.Hit(Key.PageDown)), () => Again(() => hand.Hit(Key.Down)),
            () => Again(() => hand.Use(pad => pad with { Pad = -System.Numerics.Vector2.UnitY })), () => hand.Use(pad => pad with { RightStick = -System.Numerics.Vector2.UnitY }, 5)])
        {
            hand.Hit(Key.Home);
            hand.Wait(1);
            Assert.Equal(1, details.Position.Y);
            read();
            hand.Wait(1);
            Assert.Equal(0, details.Position.Y);
        }

        static void Again(Action step)
        {
            for (int i = 0; i < 100; i++) step();
        }
    }

    [Fact]
    public void A_message_that_follows_another_stays_as_long()
    {
        world.Scenes.Permanent.Add(ToastMessageUIController.Screen());
        foreach (string text in (string[])["Microphone on", "Microphone off"])
        {
            // The second text is checked 1.8 s after its own post but 3.6 s after the first, so it
            // is still opaque only if its time starts afresh.
            store.Dispatch(ACTIONS.TOAST_POST_MESSAGE, text);
            hand.Wait(1.8f);
        }

        ToastMessage toast = hand.Find("Toast").Get<ToastMessage>()!;
        Assert.Equal(("Microphone off", 1f), (toast.ToastText.Text, toast.Fade.Opacity));
    }

    [Fact]
    public void Keys_do_not_go_through_the_loading_veil()
    {
        store.Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, "Loading");
        (bool wasPlaying, var place) = (IsPlaying, state.CameraValuesState.CameraPosition);
        hand.Hit(Key.Space);
        hand.Hold(Key.W, 0.2f);
        hand.Use(pad => pad with { South = true });
        Assert.Equal((wasPlaying, place), (IsPlaying, state.CameraValuesState.CameraPosition));

        // The same key moves the camera once the veil is released, which proves that the veil held
        // it back before.
        store.Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        hand.Hold(Key.W, 0.2f);
        Assert.NotEqual(place, state.CameraValuesState.CameraPosition);
    }
}
