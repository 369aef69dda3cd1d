/*
 * Plays through what a user with a headset can do: jump, turn, point, press, draw and type. The
 * constructor enters the field and pauses the play, so that time moves only where a test wants it.
 * A test then changes a device, steps some frames and reads the state or the transform of the rig.
 * The user stands at rig.PointToWorld(head.Position) and not at the rig's own position, so places
 * are compared through the head. PressMenuButton puts the screens away where they would be in the
 * way.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane.Tests;

/// <summary>Somebody with a headset stands on the field during a play.</summary>
public sealed class RoomTests : Room
{
    public RoomTests()
    {
        Enter(SPORTS.ULTIMATE);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
    }

    [Fact]
    public void A_jump_ends_where_the_arc_does_and_looks_where_the_stick_points()
    {
        const float Aside = 40;
        // The head is turned by 40 within the rig, so the rig has to make up only the rest of the
        // final heading.
        head = head with { Rotation = Angles.FromEuler(0, Aside, 0) };
        PressMenuButton();
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, new Vector3(-18, 0, 40)));
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.VR, Vector3.Zero));
        right = right with { Stick = new Vector2(0, 1) };
        Steps(0.2f);
        Assert.Equal((true, HAND.RIGHT), (state.VRState.CurrentTeleport.Teleporting, state.VRState.CurrentTeleport.Hand));
        // The stick goes aside only after the jump has begun, because a push to the side from rest
        // would turn the user instead.
        right = right with { Stick = new Vector2(1, 0) };
        Steps(0.1f);
        Vector3 aimed = state.VRState.CurrentTeleport.Destination;
        // The user starts at 40, so the arc reaches 4 to 10 ahead.
        Assert.InRange(aimed.Z, 44, 50);

        // Letting go of the stick carries out the jump.
        right = right with { Stick = Vector2.Zero };
        Steps(0.1f);
        Assert.False(state.VRState.CurrentTeleport.Teleporting);
        Transform rig = Find("OrvaneVrRig").Transform;
        Assert.True(Vector3.Distance(aimed, rig.PointToWorld(head.Position).Flat()) < 0.01f);
        // A stick to the right means a view towards 90, so with the head at 40 the rig ends near
        // 50.
        Assert.Equal(90, rig.Euler.Y + Aside, 12f);
    }

    [Theory]
    [InlineData(1, 30)]
    [InlineData(-1, 330)]
    public void A_stick_that_is_pushed_aside_turns_the_user_that_way(float push, float heading)
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.VR, Vector3.Zero));
        right = right with { Stick = new Vector2(push, 0) };
        Steps(0.2f);
        // The stick is held for several frames but turns the user by one step of 30. A turn to the
        // left may read as -30, which becomes 330 here.
        Assert.Equal(heading, (Find("OrvaneVrRig").Transform.Euler.Y + 360) % 360, 0.1f);
    }

    [Fact]
    public void Whoever_jumps_at_the_border_stays_before_it_and_can_turn_round()
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, new Vector3(-18, 0, 100)));
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.VR, Vector3.Zero));
        Transform rig = Find("OrvaneVrRig").Transform;
        // The first push jumps forward from 100 and ends at 103. The second points back: the user
        // stays at 103 and only the view turns, from +Z to -Z.
        foreach (Vector2 push in new[] { new Vector2(0, 1), new Vector2(0, -1) })
        {
            right = right with { Stick = push };
            Steps(0.2f);
            right = right with { Stick = Vector2.Zero };
            Steps(0.2f);
            Assert.Equal(103, rig.PointToWorld(head.Position).Z, 0.2f);
            Assert.Equal(push.Y, rig.Forward.Z, 0.1f);
        }
    }

    /// <summary>
    /// Each row gives the start, the end of the arc and the expected place, in an area from (-10,
    /// -20) to (10, 20). In the third row the start is 10 outside, and the target (-6, 40) is
    /// brought to the nearest place, (-6, 20). In the last row the start is only 0.5 over the
    /// border, so the jump ends right there at x 2, where the nearest place to the target would
    /// have x 8.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, 10, 4, 10)] // inside
    [InlineData(0, 0, 0, 40, 0, 20)] // on the way over the border
    [InlineData(0, 30, -6, 40, -6, 20)] // from outside, as near as it gets
    [InlineData(0, 30, -6, 10, -6, 10)] // and back in
    [InlineData(2, 20.5f, 8, 40, 2, 20)] // with an arm over the border
    public void A_jump_ends_as_near_to_the_end_of_its_arc_as_one_can_stand(float fromX, float fromZ, float toX, float toZ, float x, float z) =>
        Assert.Equal(new Vector3(x, 0, z), TeleportLocomotion.ComputeDestination(
            new Vector3(toX, 0, toZ), new Vector3(fromX, 0, fromZ), (new Vector3(-10, 0, -20), new Vector3(10, 0, 20))));

    [Fact]
    public void A_hand_that_moves_while_it_aims_takes_the_arc_along()
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, new Vector3(-18, 0, 40)));
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.VR, Vector3.Zero));
        right = right with { Stick = new Vector2(0, 1) };
        Steps(0.2f);
        Vector3 ahead = state.VRState.CurrentTeleport.Destination;
        // The hand turns by 45 and rises by 1 while the stick is still held.
        right = right with { AimRotation = Angles.FromEuler(0, 45, 0), AimPosition = right.AimPosition + Vector3.UnitY };
        Steps(0.2f);
        Vector3 aside = state.VRState.CurrentTeleport.Destination;
        Assert.True(aside.X > ahead.X + 3, $"{ahead}, then {aside}");
        Assert.Equal(right.AimPosition, Find("RightHand").Transform.LocalPosition);

        right = right with { Stick = Vector2.Zero };
        Steps(0.2f);
        // The jump has to end at the latest destination and not at the one where the aiming began.
        Assert.True(Vector3.Distance(aside, Find("OrvaneVrRig").Transform.PointToWorld(head.Position).Flat()) < 0.01f);
    }

    [Fact]
    public void A_player_who_runs_into_the_user_does_not_take_the_beam()
    {
        PressMenuButton();
        string[] ids = [.. state.WorldObjectsState.PlayerTransformForId.Keys.Take(2)];
        SceneObject near = state.WorldObjectsState.PlayerTransformForId[ids[0]]!.Object, far = state.WorldObjectsState.PlayerTransformForId[ids[1]]!.Object;
        Transform rig = Find("OrvaneVrRig").Transform;
        // The hand is placed inside the nearer player, and hand positions are relative to the rig.
        // The beam must pass over the body in which it starts.
        right = right with { AimPosition = rig.PointToLocal(near.Transform.Position + Vector3.UnitY) };
        Steps(0.1f);
        PointAt(far);
        SceneObject? target = Find("RightHand").Get<HandRay>()!.Target;
        Assert.NotNull(target);
        Assert.False(target.IsWithin(near));
    }

    [Fact]
    public void In_the_free_camera_a_trigger_that_chooses_somebody_does_not_sink_the_user()
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
        Steps(0.5f);
        Transform rig = Find("OrvaneVrRig").Transform;
        float height = rig.Position.Y;
        Press(state.WorldObjectsState.PlayerTransformForId.Values.First()!.Object);
        // A trigger that hits a player chooses him and must not move the camera as well.
        Assert.Equal(height, rig.Position.Y, 0.001f);

        // Now the hand points steeply upwards, where nobody is hit, and the same trigger lowers
        // the user.
        right = right with { AimRotation = Angles.FromEuler(-80, 0, 0) };
        Steps(0.1f);
        right = right with { Trigger = 1 };
        Steps(0.1f);
        Assert.True(rig.Position.Y < height - 0.3f);
    }

    [Fact]
    public void Whoever_is_far_from_a_play_that_opens_is_brought_to_the_ball_and_sees_the_others()
    {
        // The restart opens the play anew, and the pause holds it at its beginning while places
        // are measured.
        store.Dispatch(ACTIONS.BOTTOM_MENU_RESTART);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        Steps(0.1f);
        Transform rig = Find("OrvaneVrRig").Transform;
        string id = BallInstantDataUtils.GetCarrierId(state.BallTimeBasedState.CurBallInstant())!;
        Vector3 holder = state.WorldObjectsState.PlayerTransformForId[id]!.Position;
        Vector3 others = state.ActivePlayState.ActivePlay!.PlayTiming.FindPlayerCenterPoint(0);
        Assert.InRange(FromBall(), 3, 6);
        // A product above 0.9 means that the view is within about 26 degrees of the middle of the
        // players.
        Assert.True(Vector3.Dot(rig.Forward, Vector3.Normalize(others - User())) > 0.9f);

        // At 9 from the ball the user is left alone, and at 30 they are brought nearer.
        foreach ((float away, bool stays) in new[] { (9f, true), (30f, false) })
        {
            store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, holder + new Vector3(0, 0, away)));
            Steps(0.1f);
            float before = FromBall();
            store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
            Steps(0.1f);
            // The distances are compared exactly, as a user who may stay must not be moved at all.
            Assert.Equal(stays, FromBall() == before);
        }

        Vector3 User() => rig.PointToWorld(head.Position).Flat();
        float FromBall() => Vector3.Distance(User(), holder);
    }

    [Fact]
    public void Screens_that_were_put_away_come_back_with_a_message_a_question_and_an_error()
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo("Something has happened.", "", "News"));
        Expect();
        Press("Continue");
        // The message has brought the screens back, so they are put away again before the next
        // case.
        PressMenuButton();
        Assert.False(state.UIState.VRMenuState.Visibility.IsVisible());

        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        StepUntil(() => state.UIState.QuestionsUIState.Stage == QuestionsUIState.QUESTION_STAGE.SHOW_PROMPT);
        Expect();

        PressMenuButton();
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        Expect();
        Press("Continue");
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);

        // The quad of the menu is above the ground only while the screens are shown; the steps
        // give it time to get there.
        void Expect()
        {
            Steps(0.3f);
            Assert.True(Find("MenuWorldQuad").Transform.Position.Y > 0);
        }
    }

    [Fact]
    public void Both_hands_have_buttons_for_the_play()
    {
        PressMenuButton();
        float start = state.TimeState.AnimationTime;
        // The grip of the right hand moves the play forwards although it is paused, and that of
        // the left hand moves it back.
        right = right with { Grip = 1 };
        Steps(0.5f);
        float ahead = state.TimeState.AnimationTime;
        Assert.True(ahead > start);
        (left, right) = (left with { Grip = 1 }, right with { Grip = 0 });
        Steps(0.2f);
        // The way back takes 0.2 after 0.5 forwards, so the time must have dropped without passing
        // the start.
        Assert.InRange(state.TimeState.AnimationTime, start, ahead - 0.01f);
        left = left with { Grip = 0 };
        Steps(0.1f);

        int speed = state.GameSpeedState.PlaybackSpeedIndex;
        left = left with { Secondary = true };
        Steps(0.1f);
        Assert.NotEqual(speed, state.GameSpeedState.PlaybackSpeedIndex);
        // The left button changes the speed and leaves the play paused; the right one sets it
        // going.
        Assert.True(state.GameSpeedState.Paused);
        right = right with { Secondary = true };
        Steps(0.1f);
        Assert.False(state.GameSpeedState.Paused);
    }

    [Fact]
    public void A_stick_scrolls_the_list_that_its_hand_points_at()
    {
        // The content is 5000 high, far more than fits, so there is something to scroll.
        SceneObject content = Make.Scrolling(Make.Column(0, default, Make.Box().Sized(300, 5000)).Fitted()).Fill();
        world.Scenes.Permanent.Add(new SceneObject("Long", new Canvas { Order = ScreenOrder.Developer }).Holding(content));
        // The list needs some frames for its layout before it can be pointed at or has a range.
        Steps(0.2f);
        ScrollView list = content.GetBelow<ScrollView>()!;
        PointAt(list.Object);
        Assert.True(list.Range.Y > 0);
        float before = list.Offset.Y;
        right = right with { Stick = new Vector2(0, -1) };
        Steps(0.5f);
        Assert.InRange(list.Offset.Y - before, 50, 600);
    }

    [Fact]
    public void A_line_is_drawn_on_the_ground()
    {
        PressMenuButton();
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, 1);
        right = right with { AimRotation = Angles.FromEuler(20, 0, 0) };
        Steps(0.1f);
        right = right with { Trigger = 1 };
        for (int i = 0; i < 10; i++)
        {
            // The hand sweeps from 0 to 27 degrees in steps of 3 with the trigger held, so the
            // line gets a point for nearly every step.
            right = right with { AimRotation = Angles.FromEuler(20, 3 * i, 0) };
            Steps(0.1f);
        }

        right = right with { Trigger = 0 };
        Steps(0.1f);
        Assert.True(Assert.Single(state.DrawingsState.Drawings).LinePositions.Count > 8);
    }

    [Fact]
    public void A_text_is_typed_on_the_keyboard_in_the_room_by_pointing_and_by_dipping_a_controller_into_a_key()
    {
        store.Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT);
        Steps(0.5f);
        Press("WriteFeedbackButton");
        Steps(0.5f);
        TextField field = hand.Find("FeedbackContent").Get<TextField>()!;
        // SHIFT holds for one letter, so "O" is large and "p" small. The first ACCENT changes the
        // O before it into Ó, the second finds no accent for p, and BACK removes the x.
        foreach (string key in new[] { "h", "SHIFT", "O", "ACCENT", "p", "ACCENT", "x", "BACK" }) Press(key);
        Assert.Equal("hÓp", field.Text);

        SceneObject keyboard = Find("VRKeyboard");
        Transform rig = Find("OrvaneVrRig").Transform;
        // The centre of the key is counted from a corner of the screen, but the keyboard's own
        // coordinates start at its middle, so half of its size is taken off.
        var i = hand.Find("i").Get<UiRect>()!.PixelArea.Center / 1.5f - keyboard.Get<UiRect>()!.Size / 2;
        // The controller goes from before the keyboard to just behind its face and back out, which
        // must type the letter exactly once.
        foreach (float depth in new[] { -0.05f, 0.01f, -0.05f })
        {
            left = left with { AimPosition = rig.PointToLocal(keyboard.Transform.PointToWorld(new Vector3(i, 0)) + keyboard.Transform.Forward * depth) };
            Steps(0.1f);
        }

        Assert.Equal("hÓpi", field.Text);
        Press("Done");
        Assert.False(keyboard.IsActive);
    }

    /// <summary>
    /// The display stands at x 5. Only x 6 lies further out on that side, so only there does it
    /// come between the user and the field.
    /// </summary>
    [Theory]
    [InlineData(2, false)] // on the field
    [InlineData(6, true)] // behind the display
    [InlineData(-30, false)] // beyond the field
    public void The_display_beside_the_field_hides_nothing_from_somebody_behind_it(float x, bool isClear) =>
        Assert.Equal(isClear, VRTV.StandsBetween(new Vector3(5, 3, 50), new Vector3(x, 0, 50), new Vector2(37, 100)));

    [Fact]
    public void A_hand_that_pointed_at_the_display_is_free_when_that_goes()
    {
        PressMenuButton();
        PointAt(Find("TVQuad"));
        Assert.True(state.UIState.VRMenuState.PointerOnMenu);
        // The hand keeps its aim while the user steps behind the display, which then goes. The
        // pointer must be given free without any movement of the hand.
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, new Vector3(6.5f, 0, 50)));
        Steps(0.2f);
        Assert.False(state.UIState.VRMenuState.PointerOnMenu);
    }

    [Fact]
    public void While_the_headset_lies_on_the_desk_the_window_shows_what_somebody_sees_who_stands_there()
    {
        Transform rig = Find("OrvaneVrRig").Transform;
        Assert.Equal(0, rig.Position.Y);
        // A default device is not present and has no height. The rig stood at 0 because the
        // headset added the height of the head, so now the rig itself has to rise to that of
        // somebody standing.
        head = default;
        Steps(0.1f);
        Assert.InRange(rig.Position.Y, 1.5f, 1.8f);
    }

    [Fact]
    public void Whoever_loses_the_headset_goes_on_in_the_window()
    {
        world.Input.LoseHeadset("The battery is empty.");
        Steps(0.5f);
        Assert.Equal((false, CAMERA_VIEWS.FREE, Routes.Empty), (state.VRState.UsingVR, state.CameraState.CameraView, state.RouteState.CurrentRoute));
        Assert.Null(world.Scenes.Find(SceneState.VRSceneName));
        // The camera of the window must no longer take its place from a head.
        Assert.Equal(HeadOrigin.None, world.Get<CameraSet>().OfWindow?.Head);
        Assert.Contains(world.Scenes.Objects(alsoInactive: false), each => each.Get<Label>()?.Text == "The battery is empty.");
        // These are clicks in the window, because Press aims a controller and no more controller
        // states are handed in.
        hand.Click("Continue");
        hand.Click("SelectPlaybookButton");
        Assert.Equal(ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
    }
}
