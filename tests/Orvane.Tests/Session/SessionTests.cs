/*
 * Tests sessions of a coach and athletes, each a Participant with a whole program, joined by a
 * MemoryNetwork and a StandIn service in one process. A test gathers its people with Host,
 * FindSession or Join, acts through Dispatch or the Hand, lets frames pass with Step or Until, and
 * compares states, often with AssertSame. Add puts a person into the list all, which Step drives
 * and Dispose clears. The list is in order of arrival, and tests use it so: after Host the coach
 * is all[0]. Host comes before FindSession, which waits until the coach is listed.
 */
using System.Net;
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Orvane.Service;
using Xunit;
using static Orvane.NetworkState.NetworkStatus;

namespace Orvane.Tests;

/// <summary>A coach and athletes, each with the whole program, on a network without sockets.</summary>
public sealed partial class SessionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so service, network and people are not shared
    /// between tests.
    /// </summary>
    readonly StandIn service = new();
    readonly MemoryNetwork network = new();
    readonly List<Participant> all = [];

    public void Dispose()
    {
        // People go before the service, because a program that closes while it hosts still takes
        // its session off the service.
        foreach (Participant each in all) each.Dispose();
        service.Dispose();
    }

    /// <summary>
    /// Goes through the ways to get in step with the coach: being there from the start, going on
    /// after a change of one's own, joining late, and playing along.
    /// </summary>
    [Fact]
    public void The_coach_shows_a_play_to_everybody_who_joins()
    {
        Participant coach = Host(), early = Join("Milo");
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 1.5f);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE);
        Draw(coach, new Vector2(1, 2));
        Step();
        AssertSame(coach, early);

        // Who has turned to another option or mirrored the play is back with the coach as soon as it goes on.
        early.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 0);
        early.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 1f);
        Step();
        AssertSame(coach, early);

        Draw(early, new Vector2(5, 5));
        Step();
        Participant late = FindSession("Ines");
        late.Use(hand => hand.Click("Dana Reed"));
        // Nothing is left in front of the play.
        Until(() => late.Play != null && late.Route == "Empty");
        Step();
        AssertSame(coach, early);
        AssertSame(coach, late);
        // One stroke is the coach's and one Milo's, both drawn before Ines came; she has to be
        // given what happened earlier.
        Assert.Equal(2, late.State.DrawingsState.Drawings.Count);
        Assert.All(all, each => Assert.Equal(["Dana", "Ines", "Milo"], each.Names));

        // Whoever plays, plays together.
        coach.Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        // A Step is two frames for everybody, so the play runs for 40 frames here.
        for (int i = 0; i < 20; i++) Step();
        Assert.InRange(coach.Time, 0.5f, 1);
        // While the play runs, each device has a clock of its own and hears of the coach's later,
        // so the times need not be equal, just close.
        Assert.All(all, each => Assert.InRange(each.Time - coach.Time, -0.1f, 0.1f));

        // A device whose clock went astray is soon back.
        early.Dispatch(ACTIONS.TIME_UPDATE, 1f);
        // Makes sure that the clock really is astray; otherwise the check after the 30 steps would
        // prove nothing.
        Assert.True(early.Time > coach.Time + 0.5f);
        for (int i = 0; i < 30; i++) Step();
        Assert.InRange(early.Time - coach.Time, -0.1f, 0.1f);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT);
        // AssertSame compares the times exactly, so the play is paused first.
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
        Step();
        AssertSame(coach, late);
    }

    /// <summary>
    /// A drag holds the play still although it was running. Who joins in between has to learn both:
    /// told of the standstill alone, Ines would stay paused when the coach lets go.
    /// </summary>
    [Fact]
    public void Who_joins_while_the_coach_drags_through_a_running_play_sees_it_run_on()
    {
        Participant coach = Host();
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[1]);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, true);
        Participant late = Join("Ines");
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, false);
        Step();
        Assert.False(late.State.GameSpeedState.Paused);
    }

    /// <summary>
    /// Visible paths would give the answers away, so they disappear for the whole team as long as
    /// the coach is asked, also for somebody who joins during the quiz.
    /// </summary>
    [Fact]
    public void No_path_answers_the_team_while_the_coach_is_quizzed()
    {
        Participant coach = Host(), milo = Join("Milo");
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        Step();
        Assert.True(ShowsPaths(milo));
        coach.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        Step();
        Participant late = Join("Ines");
        Assert.Equal((false, false, false), (ShowsPaths(coach), ShowsPaths(milo), ShowsPaths(late)));
        late.Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
        // No frame has passed since Ines left: her own setting applies again at once.
        Assert.True(ShowsPaths(late));

        // The coach answers all that is asked, and sees the results.
        Until(() =>
        {
            if (coach.State.GameSpeedState.Paused) coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
            coach.Dispatch(ACTIONS.QUESTION_CONTINUE);
            // The condition acts before each Step, lets the play run on and continues past the
            // question, so that the loop ends at the results.
            return coach.State.UIState.QuestionsUIState.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS;
        });
        Step();
        // The results are still open on the coach's device; reaching them is enough to bring the
        // paths back.
        Assert.True(ShowsPaths(milo));
        AssertSame(coach, milo);

        static bool ShowsPaths(Participant who) => who.State.ActivePlayState.OverlaysSettings.PathsAreVisible;
    }

    /// <summary>
    /// Ines arrives with nearly the colour that Milo already has. He keeps his, she gets another,
    /// and every device shows the same colour for the same person.
    /// </summary>
    [Fact]
    public void Everybody_has_a_colour_of_their_own_and_sees_it_like_the_others()
    {
        Participant coach = Host(), milo = Join("Milo"), ines = FindSession("Ines");
        Color taken = ColorOf(coach, "Milo");
        // Moves green by 0.1 towards the middle, so that it stays between 0 and 1: 0.8 becomes
        // 0.7, and 0.3 becomes 0.4.
        ines.Do(() => NetworkState.NetworkIdColor = taken with { G = taken.G > 0.5f ? taken.G - 0.1f : taken.G + 0.1f });
        ines.Use(hand => hand.Click("Dana Reed"));
        Until(() => all.TrueForAll(each => each.Names.Length == 3));
        for (int i = 0; i < 3; i++) Step();
        foreach (string name in coach.Names) Assert.All(all, each => Assert.Equal(ColorOf(coach, name), ColorOf(each, name)));
        Assert.Equal(taken, ColorOf(coach, "Milo"));
        // She came with a distance of about 0.1 to Milo's colour; more than 0.3 shows that she was
        // given a new one.
        Assert.True((taken.ToVector() - ColorOf(coach, "Ines").ToVector()).Length() > 0.3f);

        static Color ColorOf(Participant who, string name) =>
            who.Network.ConnectedPlayersByNetId.Values.Single(user => user.PlayerName == name).IdentifierColor;
    }

    /// <summary>
    /// Takes the way through the menu for leaving, coming back and ending the session, and checks
    /// after each step what the others see.
    /// </summary>
    [Fact]
    public void Everything_can_be_done_from_the_menu_and_who_leaves_is_gone_for_all()
    {
        Participant coach = Host(), milo = Join("Milo"), ines = Join("Ines");
        milo.Use(hand => hand.Click("NetworkingButton"));
        Step();
        Assert.Equal("Client Ines joined", coach.Toast);
        // The coach is called as on the list from which they were chosen.
        Assert.Equal(["Dana Reed", "Milo", "Ines"],
            milo.Use(hand => hand.Find("Entries").Children.Select(row => row.Get<UINetworkedUserSummaryHandler>()?.nameText.Text).OfType<string>().ToArray()));
        Assert.False(milo.Use(hand => hand.Sees("ObserveButton")));
        Assert.True(milo.KeepsScreenOn);
        milo.Use(hand => hand.Click("Leave"));
        // Leaving lets the screen sleep at once, without waiting for a frame.
        Assert.False(milo.KeepsScreenOn);
        Until(() => coach.Toast == "Client Milo disconnected");
        Step();
        // Milo left from the open menu, which goes back to searching, so his status is not NONE.
        Assert.Equal((SEARCHING_FOR_SERVERS, 0), (milo.Status, milo.Network.ConnectedNetworkIds.Count));
        Assert.All([coach, ines], each => Assert.Equal(["Dana", "Ines"], each.Names));

        // They come back from the list that the menu shows, and are nobody's double.
        Until(() => milo.Use(hand => hand.Sees("Dana Reed")));
        milo.Use(hand => hand.Click("Dana Reed"));
        // Waits for Ines's list as well, since she hears of Milo's return from the coach and later
        // than Milo himself.
        Until(() => milo.Status == IS_CONNECTED_CLIENT && ines.Names.Length == 3);
        Assert.All(all, each => Assert.Equal(["Dana", "Ines", "Milo"], each.Names));

        coach.Use(hand => hand.Click("NetworkingButton"));
        // The service hears late that the session is over, and the coach is not offered it meanwhile.
        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, "matches/", TimeSpan.FromSeconds(0.5));
        coach.Use(hand => hand.Click("Stop Hosting"));
        Until(() => all.TrueForAll(each => !each.Status.IsClient()));
        Assert.All([milo, ines], each => Assert.Equal("Your coach has ended the session", each.Toast));
        // The assertion stands in the condition, so it holds before every Step until the service
        // has dropped the session, not just at the end.
        Until(() =>
        {
            Assert.False(coach.Use(hand => hand.Sees("Dana Reed")));
            return service.Matches.Count == 0;
        });
    }

    /// <summary>
    /// A window or question that belongs to a session has to close with it and must not return in
    /// the next one, or when Escape goes back.
    /// </summary>
    [Fact]
    public void Nothing_comes_back_that_the_coach_watched_or_was_asked_before_the_session_ended()
    {
        Participant coach = Host();
        Join("Milo");
        coach.Use(hand => hand.Click("NetworkingButton"));
        Until(() => coach.Use(hand => hand.Sees("ObserveButton")));
        coach.Use(hand => hand.Click("ObserveButton"));
        coach.Use(hand => hand.Click("NetworkingButton"));
        // Opening the menu again ends the watching.
        Assert.Equal(0, coach.Network.ObservedPlayerId);
        coach.Use(hand => hand.Click("Stop Hosting"));
        coach.Use(hand => hand.Hit(Key.Escape));
        Assert.Equal((0, "Empty"), (coach.Network.ObservedPlayerId, coach.Route));

        coach.Use(hand => hand.Click("NetworkingButton"));
        coach.Use(hand => hand.Click("Host a Session"));
        coach.Use(hand => hand.Hit(Key.Escape));
        // For a host, a click on the field opens the question whether to send everybody there.
        // Ending the session has to take it away.
        coach.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("", Vector2.Zero));
        Assert.Equal("Networking/MovePlayer", coach.Route);
        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        Assert.Equal("Empty", coach.Route);
    }

    /// <summary>
    /// Covers what a coach can do with the players' views: look through a camera that copies a
    /// player's, put everybody into one player of the play, and set everybody down at a point of
    /// the field.
    /// </summary>
    [Fact]
    public void The_coach_looks_through_a_players_eyes_and_sends_everybody_to_a_player_and_a_place()
    {
        Participant coach = Host(), milo = Join("Milo");
        coach.Use(hand => hand.Click("NetworkingButton"));
        Until(() => coach.Use(hand => hand.Sees("ObserveButton")));
        coach.Use(hand => hand.Click("ObserveButton"));
        Step();
        // Guests get their ids in order of joining, beginning with 1, so 1 is Milo; 0 means that
        // nobody is watched.
        Assert.Equal(1, coach.Network.ObservedPlayerId);
        // The play's tools lie over the window, and close first.
        coach.Use(hand => hand.Click("ExpandDrawerButton"));
        coach.Use(hand => hand.Click("PathsToggle"));
        coach.Use(hand => hand.Hit(Key.Escape));
        coach.Use(hand => hand.Wait(0.5f));
        Assert.Equal((false, false, 1), (coach.State.UIState.PlayDrawerState.PlayDrawerActive,
            coach.State.ActivePlayState.OverlaysSettings.ShowPaths, coach.Network.ObservedPlayerId));
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        Step();
        // The camera is looked up inside Do, since Find searches the scenes of the World that is
        // entered. The reference is kept and read again after each change of Milo's view.
        Camera eyes = null!;
        coach.Do(() => eyes = Find.ComponentInAllScenes<NetworkedClientAvatar>()!.renderTextureCamera);
        Assert.NotEqual(CameraState.WideLens, eyes.FieldOfView);
        // The lens comes from Milo's device, as FieldOfView is part of the pose that he sends.
        Assert.Equal(milo.State.CameraState.FieldOfView, eyes.FieldOfView);
        milo.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FIRST);
        Step();
        // In first person the watching camera has to leave out exactly the player through whose
        // eyes Milo looks. The shift comes before the &: with VisibleLayers 1011 in binary and a
        // player on layer 2, the result is 10 & 1 = 0, so that player is not drawn.
        Assert.Equal(
            [milo.State.ActivePlayState.ActivePlayerId],
            coach.State.WorldObjectsState.PlayerTransformForId.Where(each => (eyes.VisibleLayers >> each.Value.Object.Layer & 1) == 0).Select(each => each.Key));
        milo.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        Step();
        // Seen from above the picture has no perspective, so its size is compared and not the
        // lens.
        Assert.Equal((true, milo.State.CameraValuesState.OrthographicSize), (eyes.IsOrthographic, eyes.HalfHeight));
        milo.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
        coach.Use(hand => hand.Hit(Key.Escape));
        coach.Use(hand => hand.Hit(Key.Escape));
        Assert.Equal((0, "Empty"), (coach.Network.ObservedPlayerId, coach.Route));

        // The playbook takes the window's place, and that of the menu behind it.
        coach.Use(hand => hand.Click("NetworkingButton"));
        Until(() => coach.Use(hand => hand.Sees("ObserveButton")));
        coach.Use(hand => hand.Click("ObserveButton"));
        coach.Use(hand => hand.Click("SelectPlaybookButton"));
        Assert.Equal((0, VISIBILITY.HIDDEN), (coach.Network.ObservedPlayerId, coach.Network.MenuVisibility));
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);

        // Milo reads in the playbook meanwhile.
        milo.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        string player = coach.Play!.Players.playerIds[2];
        coach.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, player);
        Until(() => coach.Use(hand => hand.Sees("ConfirmButton")));
        coach.Use(hand => hand.Click("ConfirmButton"));
        Step();
        Assert.Equal((player, CAMERA_VIEWS.FIRST, "Empty"), (milo.State.ActivePlayState.ActivePlayerId, milo.State.CameraState.CameraView, coach.Route));

        // Milo opens his own whiteboard first. Being sent somewhere has to take him out of it,
        // which the check for PLAY_MODE_VIEWS.NONE shows further down.
        milo.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        coach.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, player);
        // The question about a player is open, and a click on the field turns it into one about a
        // place.
        coach.Use(hand => hand.Click(new Vector2(440, 480)));
        Assert.Equal("Networking/MovePlayer", coach.Route);
        Until(() => coach.Use(hand => hand.Sees("ConfirmButton")));
        coach.Use(hand => hand.Click("ConfirmButton"));
        Step();
        Assert.Equal((CAMERA_VIEWS.FREE, "Empty"), (milo.State.CameraState.CameraView, coach.Route));
        Vector3 camera = milo.State.CameraValuesState.CameraPosition;
        // Rules out that the next comparison passes with a point that was never set.
        Assert.NotEqual(Vector2.Zero, coach.Network.PlayerMoveToPoint);
        // A point on the field is flat: its Y is the camera's Z.
        Assert.Equal(coach.Network.PlayerMoveToPoint, new Vector2(camera.X, camera.Z));

        Assert.Equal(PLAY_MODE_VIEWS.NONE, milo.State.ActiveModeState.PlayMode);

        // They stand there, and look at whoever has the ball.
        Vector3 thrower = milo.State.PlayerTimeBasedState.PlayerInstantsById
            .Single(each => milo.State.BallTimeBasedState.IsPlayerCarrier(each.Key)).Value.LocationInstant.Location;
        // Turns the forward axis by the camera's rotation, which gives the direction of the look.
        // Its Y is 0 when the look is level, and the camera stands at the eye height of a person.
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(milo.State.CameraValuesState.CameraRotation));
        Assert.InRange(camera.Y, 1.6f, 1.8f);
        Assert.Equal(0, ahead.Y, 3);
        // Heights are left out on both sides, so just the direction over the ground has to lead to
        // the thrower.
        Assert.InRange(Angles.Between(ahead, (thrower - camera).Flat()), 0, 1);
    }

    /// <summary>
    /// Each device draws the others as heads at their cameras. A head that would stand in front of
    /// a player is hidden on that device alone, while the position keeps arriving.
    /// </summary>
    [Fact]
    public void Everybody_is_seen_where_they_are_and_no_head_hides_a_player()
    {
        Participant coach = Host();
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        (string Name, Vector2 Window)[] athletes = [("Milo", new(810, 1080)), ("Ines", new(405, 720)), ("Noa", new(1366, 768))];
        // The windows have different shapes, upright and wide, as the camera and so the head may
        // stand elsewhere for each.
        foreach ((string name, Vector2 window) in athletes) Join(name, window);
        AssertSeen();
        foreach (string play in coach.State.ConfigState.Config.PlaysById.Keys[..6])
        {
            coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);
            AssertSeen();
            foreach (Participant each in all) each.Do(() => Assert.Empty(Hidden(each.State.WorldObjectsState)));
        }

        // Milo goes where the coach sees the first player, and away again.
        Vector3 eye = coach.State.CameraValuesState.CameraPosition;
        // Measured from the coach's camera: the first place lies 60 percent of the way to a point
        // 1.4 above the player's feet, right in the line of sight, so the head must vanish. The
        // second is out of the way, and the head must be back.
        Vector3 player = coach.State.WorldObjectsState.PlayerTransformForId[coach.Play!.Players.playerIds[0]].Position;
        foreach ((Vector3 place, bool isSeen) in new[] { (Vector3.Lerp(eye, player + 1.4f * Vector3.UnitY, 0.6f), false), (new Vector3(3, 2, -5), true) })
        {
            all[1].Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, place));
            AssertSeen();
            coach.Do(() => Assert.Equal(isSeen, HeadAt(place).IsActive));
            coach.Do(() => Assert.Empty(Hidden(coach.State.WorldObjectsState)));
        }

        // High above the field nobody sees the head, but everybody its shadow.
        all[1].Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        AssertSeen();
        // From straight above a head would lie over the field, so it is hidden here too.
        coach.Do(() => Assert.False(HeadAt(all[1].State.CameraValuesState.CameraPosition).IsActive));

        void AssertSeen()
        {
            // 60 Steps are 120 frames, enough for the cameras to come to rest; after that the
            // position has to match exactly.
            for (int i = 0; i < 60; i++) Step();
            // Index counts from 0 and all[1..] leaves out the coach, so the first athlete has the
            // networking id 0 + 1.
            foreach ((int id, Participant athlete) in all[1..].Index())
                Assert.Equal(athlete.State.CameraValuesState.CameraPosition, coach.Network.ConnectedPlayersByNetId[id + 1].Position);
        }

        // Heads are found by place, not by name: the nearest one counts. Call it inside Do, as
        // Find needs the World.
        static SceneObject HeadAt(Vector3 place) =>
            Find.ComponentsInAllScenes<NetworkedClientAvatar>().MinBy(each => Vector3.Distance(each.Transform.Position, place))!.mesh.Object;

        // The players whom a head covers in the window's picture.
        static IEnumerable<string> Hidden(WorldObjectsState objects)
        {
            // This is an iterator, so it runs only while it is read, and World.Current is that of
            // the reader. The callers therefore read it within Do.
            Camera camera = World.Current.Get<CameraSet>().OfWindow!;
            foreach (NetworkedClientAvatar head in Find.ComponentsInAllScenes<NetworkedClientAvatar>().Where(each => each.mesh.Object.IsActive))
            {
                Vector3 place = head.Transform.Position;
                // Z is the depth in front of the camera; a head at 0 or behind it covers nothing.
                if (camera.ToScreen(place) is not { Z: > 0 } onScreen) continue;
                foreach ((string id, Transform player) in objects.PlayerTransformForId.Where(each => each.Key.StartsWith("aut:")))
                {
                    Vector3 chest = camera.ToScreen(player.Position + 1.4f * Vector3.UnitY);
                    // A head counts as 0.35 in radius, turned into pixels at its own depth. With
                    // 100 pixels to the metre that is 35: a nearer head 30 pixels from the chest
                    // covers the player, one at 40 does not.
                    float radius = 0.35f * camera.PixelsPerMetre(onScreen.Z);
                    if (onScreen.Z < chest.Z && Vector2.Distance(new(chest.X, chest.Y), new(onScreen.X, onScreen.Y)) < radius) yield return id;
                }
            }
        }
    }

    /// <summary>
    /// A silence is not an end: while the network is cut for a few frames everybody stays in the
    /// session. It ends when the coach logs out, and also when a host's program closes.
    /// </summary>
    [Fact]
    public void A_session_ends_with_its_coach_and_survives_a_short_silence()
    {
        Participant coach = Host(), milo = Join("Milo");
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        Step();
        network.IsCut = true;
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 2f);
        for (int i = 0; i < 10; i++) Step();
        // Proves that the cut really held the change back.
        Assert.NotEqual(2, milo.Time);
        network.IsCut = false;
        Step();
        // What the coach did during the silence has to arrive after it, without a new connection.
        Assert.Equal((2, IS_CONNECTED_CLIENT), (milo.Time, milo.Status));

        // Milo looks at somebody, while others come and the coach turns to another option.
        milo.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_DOWN);
        string chosen = milo.State.ActivePlayState.ActivePlayerId;
        Join("Ines");
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        Step();
        // The chosen player is Milo's own matter: neither a newcomer nor another option may reset
        // it.
        Assert.Equal((chosen, 1), (milo.State.ActivePlayState.ActivePlayerId, milo.Play!.PlayOption));

        coach.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        Until(() => milo.Status == NONE && service.Matches.Count == 0);
        Assert.Equal(("Your coach has ended the session", 0), (milo.Toast, milo.Network.ConnectedNetworkIds.Count));
        // The jobs have to be finished before the log is read, since a failure in one of them
        // would be written later.
        Until(() => !milo.IsBusy);
        Assert.DoesNotContain(milo.Log, entry => entry.Text.Contains("leaving a session", StringComparison.Ordinal));

        // The next one hosts, and closes the program.
        Participant ines = all[2];
        ines.Dispatch(ACTIONS.NETWORK_HOST_START);
        Until(() => service.Matches.Count == 1 && !ines.IsBusy);
        ines.Dispose();
        // Ines is disposed already, so she leaves the list; Step and Dispose would otherwise reach
        // her again.
        all.Remove(ines);
        // There is no wait here: the session must be off the service by the time Dispose returns.
        Assert.Equal(0, service.Matches.Count);
    }

    /// <summary>
    /// Two losses: after the first the session still exists and Milo returns to it by himself;
    /// after the second it has been replaced, so he is told and has to choose the new one.
    /// </summary>
    [Fact]
    public void Who_loses_the_connection_comes_back_by_themselves_and_is_told_for_good_when_they_cannot()
    {
        Participant coach = Host(), milo = Join("Milo");
        coach.Dispatch(ACTIONS.HOST_OBSERVE, 1);
        Lose();
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        // 600 frames without a service: the device keeps trying and does not give up.
        for (int i = 0; i < 300; i++) Step();
        Assert.Equal(RECONNECTING, milo.Status);
        Assert.NotEqual(coach.Play!.Id, milo.Play?.Id);
        service.Network.IsOnline = true;
        Until(() => milo.Status == IS_CONNECTED_CLIENT && milo.Play?.Id == coach.Play.Id);
        Step();
        AssertSame(coach, milo);
        // The coach who looked through their eyes does so again.
        Assert.NotEqual(1, coach.Network.ObservedPlayerId);
        // Milo comes back under a new id, so the watched id has to change from 1 to one that is
        // connected now.
        Assert.Contains(coach.Network.ObservedPlayerId, coach.Network.ConnectedPlayersByNetId.Keys);

        // The coach hosts anew meanwhile.
        Lose();
        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        service.Network.IsOnline = true;
        coach.Dispatch(ACTIONS.NETWORK_HOST_START);
        // The session that Milo tries to return to is over, though the same coach hosts again. He
        // has to confirm the alert before he gets to the list.
        Until(() => milo.State.UIState.AlertWarningState.Visible());
        milo.Use(hand => hand.Hit(Key.Enter));
        Until(() => milo.Use(hand => hand.Sees("Dana Reed")));
        milo.Use(hand => hand.Click("Dana Reed"));
        Until(() => milo.Status == IS_CONNECTED_CLIENT);

        void Lose()
        {
            // The service goes first. With it still there, Milo could be back before the loss is
            // noticed.
            service.Network.IsOnline = false;
            network.Break();
            Until(() => milo.Status == RECONNECTING);
        }
    }

    /// <summary>
    /// The service stays online, so Milo reconnects alone in the middle of his stroke. The pen
    /// moves on afterwards, and those points must not make his stroke longer than the one that the
    /// coach has.
    /// </summary>
    [Fact]
    public void A_stroke_during_which_the_connection_is_lost_ends_there_for_everybody()
    {
        Participant coach = Host(), milo = Join("Milo");
        milo.Dispatch(ACTIONS.DRAWING_DRAW_START, ("0-0", Vector2.One, Color.White));
        Step();
        network.Break();
        Until(() => milo.Status == RECONNECTING);
        // Waits for the stroke as well, since the drawings are sent to Milo anew when he returns.
        Until(() => milo.Status == IS_CONNECTED_CLIENT && milo.State.DrawingsState.Drawings.Count == 1);
        milo.Dispatch(ACTIONS.DRAWING_DRAW_CONTINUE, ("0-0", new Vector2(4, 4)));
        milo.Dispatch(ACTIONS.DRAWING_DRAW_END, ("0-0", new Vector2(5, 5)));
        Step();
        AssertSameStrokes(coach, milo);
    }

    /// <summary>
    /// The answer to the first request to host comes after the second session has begun. It must
    /// not take the place of the newer session in the list.
    /// </summary>
    [Fact]
    public void Players_find_the_session_that_is_hosted_now_when_the_service_is_slow_with_the_one_before()
    {
        Participant coach = Add("Dana");
        SlowDown("matches");
        coach.Dispatch(ACTIONS.NETWORK_HOST_START);
        GetThrough();
        // The first request is under way by now; the ones that follow are answered at once and
        // overtake it.
        service.Mishaps.Now = Mishap.None;
        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        coach.Dispatch(ACTIONS.NETWORK_HOST_START);
        GetThrough();
        // Sleeps as long as the slow answer takes, so that it has come in before Milo searches.
        Thread.Sleep(service.Mishaps.Delay);
        Participant milo = FindSession("Milo");
        Until(() =>
        {
            // Tries to join whenever exactly one session is listed and no attempt is running. A
            // failed attempt is thus repeated at a later Step.
            if (milo.Network is { JoiningMatch: null, OpenMatches: [var match] }) milo.Dispatch(ACTIONS.NETWORK_JOIN_MATCH, match);
            return milo.Status == IS_CONNECTED_CLIENT;
        });
    }

    /// <summary>
    /// Milo asks to join, logs out while the answer is on its way, and another account signs in on
    /// the same device. The late answer must not pull the new user into the session.
    /// </summary>
    [Fact]
    public void Who_signs_in_next_is_not_in_the_session_that_the_last_user_asked_for()
    {
        Host();
        Participant milo = FindSession("Milo");
        SlowDown("/join");
        milo.Use(hand => hand.Click("Dana Reed"));
        GetThrough();
        milo.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        milo.Do(() => Globals.SetAuthToken(service.Accounts.Tokens.Issue(Participant.AccountOf(service, "Ines").Id)));
        // Sleeps past the delay and then lets the jobs end and 60 frames pass, so the late answer
        // has had every chance to act.
        Thread.Sleep(service.Mishaps.Delay);
        Until(() => !milo.IsBusy);
        for (int i = 0; i < 30; i++) Step();
        Assert.Equal((NONE, null), (milo.Status, milo.Network.CurrentMatch));
    }

    /// <summary>
    /// Without the service nobody can be found, and both sides have to say so for as long as it
    /// lasts: the player's list as well as the host's menu.
    /// </summary>
    [Fact]
    public void Who_is_cut_off_from_the_list_of_sessions_reads_so_until_it_is_back()
    {
        Participant coach = Host(), milo = FindSession("Milo");
        // Kept to tell the old session from the one that is hosted later, since both carry the
        // coach's name.
        SessionMatch first = Assert.Single(milo.Network.OpenMatches);
        service.Network.IsOnline = false;
        Until(() => StatusOf(milo) == "No connection");
        milo.Use(hand => hand.Click("Dana Reed"));
        // The attempt must end by itself; with JoiningMatch null the row can be chosen again.
        Until(() => milo.Network.JoiningMatch == null);
        Assert.Equal("No connection", milo.Toast);

        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        coach.Use(hand => hand.Click("NetworkingButton"));
        coach.Use(hand => hand.Click("Host a Session"));
        const string Unlisted = "Players cannot find this session now";
        Until(() => StatusOf(coach) == Unlisted);
        // 600 frames, so that a message that flickers or gives way during the retries would be
        // noticed.
        for (int i = 0; i < 300; i++) Step();
        Assert.Equal((Unlisted, "No connection"), (StatusOf(coach), StatusOf(milo)));

        service.Network.IsOnline = true;
        // Both sides recover without a click, and the list has to hold the new session, not the
        // one that ended while the service was away.
        Until(() => StatusOf(coach) == "Hosting" && StatusOf(milo) == "Searching..." && milo.Network.OpenMatches is [{ } next] && next != first);
        milo.Use(hand => hand.Click("Dana Reed"));
        Until(() => milo.Status == IS_CONNECTED_CLIENT);

        // It can be lost while the session goes on.
        service.Network.IsOnline = false;
        Until(() => StatusOf(coach) == Unlisted);

        static string StatusOf(Participant who) => who.Use(hand => hand.Find("NetworkingMenu").GetBelow<NetworkingMenuUIController>()!.status_text.Text);
    }

    /// <summary>
    /// Milo has asked to join and hosts before the coach's device could answer. Neither the late
    /// answer nor the end of that session may change that he is a host.
    /// </summary>
    [Fact]
    public void Who_hosts_instead_of_joining_stays_the_host()
    {
        Participant coach = Host(), milo = JoinUnanswered("Milo");
        milo.Use(hand => hand.Click("Host a Session"));
        network.IsCut = false;

        // The session that nobody wants any more ends.
        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        for (int i = 0; i < 150; i++) Step();
        // The one session left is Milo's own; the coach's is gone.
        Assert.Equal((IS_HOSTING, null, 1), (milo.Status, milo.Network.CurrentMatch, service.Matches.Count));
    }

    /// <summary>
    /// The play is taken from Milo's own playbook. After that the coach sends the kinds of action
    /// that refer to the play, and Milo's device has to bear each without a warning in its log.
    /// </summary>
    [Fact]
    public void A_play_that_only_the_coach_has_leaves_the_players_on_an_empty_field()
    {
        Participant coach = Host(), milo = Join("Milo");
        string play = coach.State.ConfigState.Config.PlaysById.Keys[3];
        Assert.True(milo.State.ConfigState.Config.PlaysById.Remove(play));
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        Until(() => milo.Toast == "The coach's play is not on this device");
        Assert.Null(milo.Play);
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 0);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        Draw(coach, Vector2.One);
        coach.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, coach.Play!.Players.playerIds[2]);
        coach.Dispatch(ACTIONS.CONFIRM_PLAYER_ASSIGN);
        Step();
        // The coach places everybody on a field where Milo sees no play, so there is no ball to
        // look at.
        coach.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("1-0", Vector2.One));
        coach.Dispatch(ACTIONS.CONFIRM_PLAYER_MOVE);
        for (int i = 0; i < 60; i++) Step();
        Assert.DoesNotContain(milo.Log, entry => entry.Kind >= LogKind.Warning);
        // The stroke needs no play and has to arrive all the same.
        Assert.Equal((IS_CONNECTED_CLIENT, ACTIVE_MODES.PLAY_MODE, 1),
            (milo.Status, milo.State.ActiveModeState.ActiveMode, milo.State.DrawingsState.Drawings.Count));

        // The next one is on both devices again.
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[2]);
        Step();
        AssertSame(coach, milo);
    }

    /// <summary>
    /// Milo has an older version of the play and Ines has none. Both get the coach's from the
    /// service, and then take over option, stroke and time that the coach set while they were
    /// waiting.
    /// </summary>
    [Fact]
    public void Who_lacks_the_coachs_play_or_has_an_older_version_gets_it_and_joins_in_where_the_coach_is()
    {
        Participant coach = Host(), milo = Join("Milo"), ines = Join("Ines");
        string play = coach.State.ConfigState.Config.PlaysById.Keys[3];
        // The coach has just changed the play, which its playlist calls as before, and loaded the playbook anew.
        string playbook = DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!.Replace("2026-05-12T09:00:00Z", "2026-08-12T09:00:00Z")
            .Replace("\"name\":\"Side Stack Isolation\",\"description\"", "\"name\":\"Copy 2\",\"description\"");
        // The service gets a playbook in which the play is newer and has another name. The coach
        // alone loads it below, so the coach is ahead of the others.
        service.Playbooks.Set("reds", playbook);
        coach.Dispatch(ACTIONS.UPDATE_CONFIG, false);
        Until(() => coach.State.ConfigState.Config.GetPlayWithId(play)!.LastModified > milo.State.ConfigState.Config.GetPlayWithId(play)!.LastModified);
        Until(() => !coach.IsBusy);
        // Removed on Ines's device alone, so she lacks the play while Milo has it in the old
        // version.
        Assert.True(ines.State.ConfigState.Config.PlaysById.Remove(play));

        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, "playbook/", TimeSpan.FromSeconds(0.5));
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        Draw(coach, Vector2.One);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 1.5f);
        Until(() => milo.State.LoadingState.NotificationTrayProcesses.Values.Any(job => job.Description == "Getting your coach’s play"));
        // An old version is not shown in the meantime; the field stays empty.
        Assert.Null(milo.Play);
        // The time was set during the loading, so it has to be kept or sent again until the play
        // is there.
        Until(() => milo.Time == 1.5f && ines.Time == 1.5f);
        Step();
        Assert.All([milo, ines], each => AssertSame(coach, each));
        Assert.All([milo, ines], each => Assert.Equal((coach.Play!.LastModified, coach.Play.Name), (each.Play!.LastModified, each.Play.Name)));
        Assert.Empty(milo.State.LoadingState.NotificationTrayProcesses);

        // Nobody loses the play by loading their playbook anew.
        service.Mishaps.Now = Mishap.None;
        foreach (Participant each in (Participant[])[coach, milo])
        {
            each.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
            Until(() =>
            {
                // Checked before every Step: the play must not vanish or jump to its beginning for
                // a single one while the playbook loads.
                Assert.All([coach, milo], one => Assert.Equal((play, 1.5f), (one.Play?.Id, one.Time)));
                return !each.IsBusy && each.State.ConfigState.IsAuthenticated;
            });
            Step();
            AssertSame(coach, milo);
        }

        // The service has a newer version than the coach: that one has to do, however often the field is cleared.
        service.Playbooks.Set("reds", playbook.Replace("2026-08-12T09:00:00Z", "2026-09-12T09:00:00Z"));
        // Now Milo gets a version that is newer than the coach's. The second refresh shows that he
        // does not lose it again and still ends at the coach's time.
        for (int i = 0; i < 2; i++)
        {
            milo.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
            Until(() => milo.Play?.LastModified > coach.Play!.LastModified && milo.Time == 1.5f);
        }

        Assert.Equal("This is not the coach's version of the play", milo.Toast);
        milo.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "nothing");
        coach.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "");
        Until(() => milo.Play == null);
        // Clearing the field must not bring the message about the version once more, so the text
        // that was posted in between is still the last.
        Assert.Equal("nothing", milo.Toast);
    }

    /// <summary>
    /// Follows one list of strokes through drawing at once, undo, erasing, whiteboards, mirroring
    /// and late arrivals. The counts build on each other, so a new step in the middle changes those
    /// after it.
    /// </summary>
    [Fact]
    public void Everybody_has_the_same_strokes_whatever_happens_while_they_are_drawn()
    {
        Participant coach = Host(), milo = Join("Milo");
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        Step();

        // Somebody joins, and the coach turns to another option, while both draw.
        Touch(coach, ACTIONS.DRAWING_DRAW_START, 1);
        // Both strokes carry the id 0-0 on their own device, and must still be kept apart.
        Touch(milo, ACTIONS.DRAWING_DRAW_START, 11);
        Step();
        Participant ines = Join("Ines");
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        for (int i = 2; i < 6; i++)
        {
            Touch(coach, ACTIONS.DRAWING_DRAW_CONTINUE, i);
            Touch(milo, ACTIONS.DRAWING_DRAW_CONTINUE, 10 + i);
        }

        Touch(coach, ACTIONS.DRAWING_DRAW_END, 6);
        Touch(milo, ACTIONS.DRAWING_DRAW_END, 16);
        Same(2);
        // A start, four moves and an end are six touches; up to three points more are allowed.
        Assert.All(coach.State.DrawingsState.Drawings, stroke => Assert.InRange(stroke.LinePositions.Count, 6, 9));

        // Both draw at once, and the coach takes back the last one.
        Draw(milo, new Vector2(30, 30));
        Draw(coach, new Vector2(20, 20));
        Step();
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        // Two strokes were there and two are added; the undo takes one of the new ones, which
        // leaves 3.
        Same(3);

        // The eraser takes a stroke that is still on its way, and what was erased comes back for all, also for who came later.
        Draw(milo, new Vector2(40, 40));
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        // Milo's stroke has not reached the coach when the eraser is used. The three known strokes
        // go, and his arrives afterwards as the only one.
        Same(1);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        // Undo goes back step by step: first Milo's stroke, the last thing that happened, and with
        // the next call the erasing, which brings the 3 strokes back. Noa came in between and gets
        // them too.
        Same(0);
        Participant noa = Join("Noa");
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        Same(3);

        // A player's own whiteboard changes nothing, the coach's empties it for all.
        noa.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        noa.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        Same(3);
        coach.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Same(0);
        Assert.True(coach.Use(hand => hand.Sees("SessionSign")));
        Draw(coach, Vector2.One);
        Same(1);
        coach.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        // Closing the coach's whiteboard empties the field as well; the strokes from before do not
        // return.
        Same(0);

        // Who has mirrored the play by themselves draws around the same player as everybody else, and sees the others do so.
        milo.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        Draw(milo, new Vector2(2, 3));
        Draw(noa, new Vector2(4, 5));
        Step();
        // Erased and brought back while Milo's play is mirrored, so the strokes also have to
        // survive undo on a device that shows them the other way round.
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        Step();
        // Milo sees mirrored points as long as his play differs from the coach's. Once he turns it
        // back, all points have to agree.
        Assert.NotEqual(Strokes(coach), Strokes(milo));
        milo.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
        Same(2);
        coach.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        Draw(milo, new Vector2(6, 7));
        Join("Lou");
        Same(3);

        void Same(int count)
        {
            // A player's stroke goes to the coach first and from there to the others, so two Steps
            // are given.
            Step();
            Step();
            Assert.Equal(count, coach.State.DrawingsState.Drawings.Count);
            Assert.All(all, each => AssertSameStrokes(coach, each));
        }

        // The start lies at (at, at) and carries the colour; the other touches lie at (at, 3). No
        // frame passes in here.
        static void Touch(Participant who, ACTIONS step, float at) =>
            who.Dispatch(step, step == ACTIONS.DRAWING_DRAW_START ? ("0-0", new Vector2(at), Color.White) : ("0-0", new Vector2(at, 3)));
    }

    /// <summary>
    /// Milo asks to join, closes the menu and begins something of his own before the coach's answer
    /// can come. The answer must not take him away from it.
    /// </summary>
    [Theory]
    [InlineData(ACTIONS.LEARN_PANEL_PRACTICE)]
    [InlineData(ACTIONS.LEARN_PANEL_PLAY_QUIZ)]
    public void Who_does_something_else_before_the_coach_answers_is_left_in_peace(ACTIONS other)
    {
        Participant coach = Host(), milo = JoinUnanswered("Milo");
        milo.Use(hand => hand.Hit(Key.Escape));
        milo.Dispatch(other);
        // Read after the activity has begun, as that is the play he has to keep.
        string? play = milo.Play?.Id;
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        network.IsCut = false;
        for (int i = 0; i < 150; i++) Step();
        // The coach's list has one name, so Milo does not appear there as a guest either.
        Assert.Equal((NONE, null, play, 1), (milo.Status, milo.Network.CurrentMatch, milo.Play?.Id, coach.Names.Length));
    }

    /// <summary>
    /// Clicks the same session three times, before and after the service has answered, and expects
    /// one connection. Then fills the session and lets one more person try.
    /// </summary>
    [Fact]
    public void A_chosen_session_is_joined_once_a_full_one_says_so_and_everybody_sees_their_part()
    {
        Participant coach = Host(), milo = FindSession("Milo");
        network.IsCut = true;
        milo.Use(hand => hand.Click("Dana Reed"));
        Step();
        milo.Use(hand => hand.Click("Joining..."));
        Until(() => milo.Network.CurrentMatch != null);
        milo.Use(hand => hand.Click("Joining..."));
        network.IsCut = false;
        Until(() => milo.Status == IS_CONNECTED_CLIENT);
        for (int i = 0; i < 30; i++) Step();
        Invitation invitation = null!;
        coach.Do(() =>
        {
            KelvoNetworkManager manager = KelvoNetworkComponent.Instance!.networkManager;
            // One guest, though the row was clicked three times.
            Assert.Single(manager.Guests);
            invitation = manager.Invitation!;
        });
        milo.Use(hand => hand.Hit(Key.Escape));
        Step();
        Assert.Equal(("Hosting", "With Coach"), (Sign(coach), Sign(milo)));

        // The camera menu makes way when the coach starts the play.
        milo.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
        Step();
        Assert.Equal(VISIBILITY.HIDDEN, milo.State.CameraPresetsState.CameraViewsMenuVisibility);

        // Milo has one place already, so MostClients - 1 calls without a program behind them fill
        // the session.
        for (int i = 1; i < Matchmaker.MostClients; i++) network.Call(invitation);
        Step();
        Participant ines = FindSession("Ines");
        ines.Use(hand => hand.Click("Dana Reed"));
        Until(() => ines.Toast == "This session is full");
        // Ines's menu searches on, and with no attempt open she can choose again.
        Assert.Equal((SEARCHING_FOR_SERVERS, null), (ines.Status, ines.Network.JoiningMatch));
        Assert.Null(Sign(ines));

        // Null stands for no sign at all, which is what somebody outside a session has.
        static string? Sign(Participant who) => who.Use(hand => hand.Sees("SessionSign") ? hand.Find("SessionSign").GetBelow<Label>()!.Text : null);
    }

    /// <summary>
    /// The list has to name a host by the account, not by what the device says of its user. And one
    /// account hosts one session at a time, the latest.
    /// </summary>
    [Fact]
    public void Nobody_passes_for_the_coach_and_who_hosts_on_a_second_device_ends_the_session_on_the_first()
    {
        Participant coach = Host();
        Participant rogue = Add("Milo");
        rogue.Dispatch(ACTIONS.STORE_USER_DATA, new UserData { Id = "any", Attributes = new() { DisplayFirst = "Dana", DisplayLast = "Dana Reed" } });
        rogue.Dispatch(ACTIONS.NETWORK_HOST_START);
        Until(() => service.Matches.Count == 2);
        Participant ines = FindSession("Ines");
        // The device claims to be Dana's, but its token belongs to Milo's account.
        Assert.True(ines.Use(hand => hand.Sees("Milo Reed")));
        rogue.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        Until(() => service.Matches.Count == 1);

        Participant tablet = Add("Dana");
        tablet.Dispatch(ACTIONS.NETWORK_HOST_START);
        Until(() => coach.Status == NONE);
        Assert.Equal("You are hosting on another device now", coach.Toast);
        // Steps the tablet alone, for 2000 frames, in which it must not be told in turn that
        // another device hosts.
        for (int i = 0; i < 2000; i++) tablet.Step();
        Assert.Equal((IS_HOSTING, 1), (tablet.Status, service.Matches.Count));
    }

    /// <summary>
    /// An error screen interrupts one device while the session goes on. Milo has to catch up with
    /// what the coach did meanwhile, and the coach with who left and who came.
    /// </summary>
    [Fact]
    public void Who_goes_on_after_an_error_is_back_with_the_coach_and_so_are_the_players_when_the_coach_does()
    {
        Participant coach = Host(), milo = Join("Milo"), ines = Join("Ines");
        milo.Dispatch(ACTIONS.DEV_TEST_ERROR);
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 1.5f);
        Draw(coach, new Vector2(1, 2));
        Step();
        milo.Dispatch(ACTIONS.ERROR_CONTINUE);
        Until(() => milo.Play != null);
        Step();
        AssertSame(coach, milo);
        AssertSame(coach, ines);
        Assert.Equal(["Dana", "Ines", "Milo"], milo.Names);

        coach.Dispatch(ACTIONS.DEV_TEST_ERROR);
        ines.Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
        // Join returns once Jona is connected, so guests are let in even while the coach's error
        // is shown.
        Participant late = Join("Jona");
        coach.Dispatch(ACTIONS.ERROR_CONTINUE);
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[2]);
        // Three names are Dana, Jona and Milo: Ines, who left during the error, has to be gone.
        Until(() => late.Play?.Id == coach.Play!.Id && coach.Names.Length == 3);
        AssertSame(coach, late);
        AssertSame(coach, milo);
        Assert.All([coach, milo, late], each => Assert.Equal(["Dana", "Jona", "Milo"], each.Names));
    }

    [Fact]
    public void Nobody_hosts_without_an_account()
    {
        Participant guest = Add("Dana");
        guest.Do(Globals.ClearAuthToken);
        guest.Use(hand => hand.Click("NetworkingButton"));
        guest.Use(hand => hand.Click("Host a Session"));
        // The refusal comes without a Step, and the menu keeps searching, as guests may still look
        // for sessions.
        Assert.Equal((SEARCHING_FOR_SERVERS, "Log in to host a session"), (guest.Status, guest.Toast));
        Assert.True(guest.Use(hand => hand.Find("NetworkingMenu").GetAllBelow<Label>().Any(label => label.Text.StartsWith("Log in to your team"))));
    }

    [Fact]
    public void Who_is_not_signed_in_any_more_is_on_the_way_to_no_session()
    {
        Host();
        Participant milo = FindSession("Milo");
        milo.Do(Globals.ClearAuthToken);
        milo.Use(hand => hand.Click("Dana Reed"));
        Step();
        // One Step is enough for the refusal, and the attempt is cleared, so the row does not stay
        // at joining.
        Assert.Equal((SEARCHING_FOR_SERVERS, null, "This session cannot be reached"), (milo.Status, milo.Network.JoiningMatch, milo.Toast));
    }

    /// <summary>
    /// Tests the limits of a player twice: on their own device, where the store refuses and says
    /// why, and on the coach's, where messages arrive that went past that store.
    /// </summary>
    [Fact]
    public void Players_change_nothing_but_their_own_strokes_and_place()
    {
        Participant coach = Host(), milo = Join("Milo");
        string? play = coach.Play!.Id;
        foreach ((ACTIONS type, object? data, string answer) in new (ACTIONS, object?, string)[]
        {
            (ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 2f, "Only the coach can modify play time"),
            (ACTIONS.BOTTOM_MENU_PLAY_PAUSE, null, "Only the coach can modify play time"),
            (ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3], "Only the coach can load plays"),
            (ACTIONS.PLAY_DRAWER_DRAW_CLEAR, null, "Only the coach can remove Drawings"),
            (ACTIONS.LEARN_PANEL_PRACTICE, null, "There is no practice during a session"),
            (ACTIONS.LEARN_PANEL_PLAY_QUIZ, null, "Only the coach can start a quiz"),
            (ACTIONS.LEARN_PANEL_OPTION_QUIZ, null, "Only the coach can start a quiz"),
            (ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH, null, "Only the coach can load plays"),
        })
        {
            milo.Dispatch(type, data);
            // No frame passes between the action and the check: the answer is given on Milo's
            // device, and the mode stays as it was.
            Assert.Equal((answer, ACTIVE_MODES.PLAY_MODE), (milo.Toast, milo.State.ActiveModeState.ActiveMode));
            Assert.False(milo.State.ActivePlayState.ShowQuestions);
        }

        // The knob goes back to the coach's time.
        Slider scrubber = milo.Use(hand => hand.Find("Scrubber").Get<Slider>()!);
        milo.Use(hand => hand.Click(scrubber.Track!.PixelArea.Center));
        // The coach has not moved the time, so the knob has to be back at 0 after a click in the
        // middle of its track.
        Assert.Equal(0, scrubber.Value);

        // Who asks for another play in the playbook is told on the field, where it can be seen.
        milo.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        milo.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        Assert.Equal((ACTIVE_MODES.PLAY_MODE, play), (milo.State.ActiveModeState.ActiveMode, milo.Play?.Id));

        // A program that was tampered with sends what it likes.
        byte[] pose = Message(new(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData { PlayerName = "Dana" }));
        byte[][] refused =
        [
            Message(new(ACTIONS.HOST_SHOWS_PLAY, new PlayVersion(coach.State.ConfigState.Config.PlaysById.Keys[3], 0))),
            Message(new(ACTIONS.HOST_MOVES_PLAYER, Vector2.One)),
            Message(new(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true)),
            Message(new(ACTIONS.PLAY_DRAWER_DRAW_CLEAR)),
            Message(new(ACTIONS.NETWORK_PRUNE_AVATARS, new List<int>())),
            Message(new(ACTIONS.DRAWING_DRAW_START, ("1-0", new Vector2(float.NaN, 0), Color.White))),
            Message(new(ACTIONS.DRAWING_DRAW_START, (new string('-', 5000), Vector2.One, Color.White))),
            pose[..^1], [.. pose, 0], "nonsense"u8.ToArray(),
        ];
        // Sent through the network manager directly, since Milo's store would refuse most of these
        // as actions.
        foreach (byte[] message in refused) milo.Do(() => KelvoNetworkComponent.Instance!.networkManager.SendToHost(message));
        Step();
        Assert.Equal((play, false, IS_HOSTING), (coach.Play?.Id, coach.Play?.IsMirrored, coach.Status));
        // Each of the ten messages leaves one warning, and a bad one does not stop those after it
        // from being read.
        Assert.Equal(refused.Length, coach.Log.Count(entry => entry.Kind == LogKind.Warning));
        Assert.Equal(["Dana", "Milo"], coach.Names);

        // Nobody draws in the coach's name.
        milo.Do(() => KelvoNetworkComponent.Instance!.networkManager.SendToHost(
            Message(new(ACTIONS.DRAWING_DRAW_START, ("1-0", Vector2.One, Color.White), NetworkState.HostNetworkingId))));
        Step();
        // A stroke is kept under its id and the sender's number. The message claimed the host's
        // number, but the key has 1, that of the connection it came through.
        Assert.Equal(("1-0", 1), Assert.Single(coach.State.DrawingsState.DrawingIds).Key);

        // Nor does anybody go on with the coach's stroke, or fill the field.
        coach.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        coach.Dispatch(ACTIONS.DRAWING_DRAW_START, ("0-0", Vector2.One, Color.White));
        Drawing own = Assert.Single(coach.State.DrawingsState.Drawings);
        SendAll([
            new(ACTIONS.DRAWING_DRAW_CONTINUE, (own.Id, new Vector2(9, 9))), new(ACTIONS.DRAWING_DRAW_START, (own.Id, Vector2.One, Color.White)),
            new(ACTIONS.DRAWING_DRAW_CONTINUE, (own.Id, new Vector2(9, 9))),
        ]);
        // Milo names the coach's stroke by its full id. The count of 1 shows that his start with
        // that id makes no second stroke.
        Assert.Equal((1, 3), (coach.State.DrawingsState.Drawings.Count, own.LinePositions.Count));
        SendAll([new(ACTIONS.DRAWING_DRAW_START, ("long", Vector2.One, Color.White)),
            .. Enumerable.Range(0, 15_000).Select(i => new OrvaneAction(ACTIONS.DRAWING_DRAW_CONTINUE, ("long", new Vector2(i % 50, i % 7))))]);
        // The long stroke comes after the coach's, so it has index 1. Of 15,000 further points it
        // keeps as many as MostPoints allows.
        Assert.Equal(Drawing.MostPoints, coach.State.DrawingsState.Drawings[1].LinePositions.Count);
        SendAll([.. Enumerable.Range(0, 1500).Select(i => new OrvaneAction(ACTIONS.DRAWING_DRAW_START, ($"{i}", Vector2.One, Color.White)))]);
        // 1500 strokes are begun, and the field has to stop taking them somewhere between 100 and
        // 1000.
        Assert.InRange(coach.State.DrawingsState.Drawings.Count, 100, 1000);
        SendAll([.. Enumerable.Range(0, 8_000).Select(i => new OrvaneAction(ACTIONS.DRAWING_DRAW_CONTINUE, ($"{i % 5}", new Vector2(i % 50, i % 7))))]);
        // i % 5 spreads the points over five strokes, so that none needs to reach its own limit.
        // The sum has to stop near 10,000: there is a limit for the whole field too.
        Assert.InRange(coach.State.DrawingsState.Drawings.Sum(stroke => stroke.LinePositions.Count), 9_000, 10_100);

        void SendAll(OrvaneAction[] actions)
        {
            // Twenty messages for each frame of the coach, so they do not all wait at once. Nobody
            // else is stepped, which keeps the thousands of messages quick.
            foreach (OrvaneAction[] some in actions.Chunk(20))
            {
                foreach (OrvaneAction action in some) milo.Do(() => KelvoNetworkComponent.Instance!.networkManager.SendToHost(Message(action)));
                coach.Step();
            }

            // One more frame for what came in last.
            coach.Step();
        }
    }

    /// <summary>
    /// The opposite direction: a guest's device must stand whatever its host sends. Refused
    /// messages are logged, the harmless ones are taken in but must do no damage.
    /// </summary>
    [Fact]
    public void A_host_who_means_harm_breaks_nothing()
    {
        Participant rogue = Host(), milo = Join("Milo");
        string play = milo.State.ConfigState.Config.PlaysById.Keys[3];
        rogue.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);
        Step();
        OrvaneAction[] refused =
        [
            new(ACTIONS.SET_JERSEY_OFFENSE, 99, NetworkState.HostNetworkingId), new(ACTIONS.SET_JERSEY_DEFENSE, -5, NetworkState.HostNetworkingId),
            new(ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE, null, NetworkState.HostNetworkingId), new(ACTIONS.STORE_COURT_AND_SET, null, NetworkState.HostNetworkingId),
            new(ACTIONS.PLAY_DRAWER_DRAW_SET_COLOR, 99, NetworkState.HostNetworkingId),
            // In the athlete's own name, or in another player's.
            new(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData { PlayerName = "Fool" }),
            new(ACTIONS.DRAWING_DRAW_START, ("1-0", Vector2.One, Color.White)),
            new(ACTIONS.HOST_SHOWS_PLAY, new PlayVersion(play, 0), 7),
            new(ACTIONS.NETWORK_PRUNE_AVATARS, Enumerable.Range(0, 1000).ToList(), NetworkState.HostNetworkingId),
        ];
        OrvaneAction[] harmless =
        [
            new(ACTIONS.HOST_ASSIGN_PLAYER, "nobody", NetworkState.HostNetworkingId), new(ACTIONS.HOST_ASSIGN_PLAYER, null, NetworkState.HostNetworkingId),
            new(ACTIONS.SYSTEM_PLAY_SET_OPTION, -3, NetworkState.HostNetworkingId), new(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, 99, NetworkState.HostNetworkingId),
            new(ACTIONS.TIME_SET_TIME, -900f, NetworkState.HostNetworkingId), new(ACTIONS.NETWORK_PRUNE_AVATARS, (List<int>)[-1, -1, 0, 0, 5], NetworkState.HostNetworkingId),
            new(ACTIONS.HOST_MOVES_PLAYER, new Vector2(900_000, -900_000), NetworkState.HostNetworkingId),
        ];
        CAMERA_VIEWS view = milo.State.CameraState.CameraView;
        foreach (OrvaneAction action in refused.Concat(harmless))
        {
            // Goes past the host's own store, which might not send such actions.
            rogue.Do(() => KelvoNetworkComponent.Instance!.networkManager.SendToGuests(Message(action)));
            Step();
            Assert.Equal((IS_CONNECTED_CLIENT, play, ACTIVE_MODES.PLAY_MODE), (milo.Status, milo.Play?.Id, milo.State.ActiveModeState.ActiveMode));
            // HOST_MOVES_PLAYER is the exception, since it is meant to change the camera view.
            if (action.Action != ACTIONS.HOST_MOVES_PLAYER) Assert.Equal(view, milo.State.CameraState.CameraView);
        }

        // Poses from 1000 people who do not exist, under the numbers 10 to 1009. The guest's list
        // has to stay below 31.
        for (int i = 0; i < 1000; i++)
            rogue.Do(() => KelvoNetworkComponent.Instance!.networkManager.SendToGuests(
                Message(new(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData(), i + 10))));
        Step();
        Assert.InRange(milo.Network.ConnectedNetworkIds.Count, 1, 30);
        Assert.DoesNotContain(milo.Log, entry => entry.Kind > LogKind.Warning);
        // At least one line for each refused message, and not more than 1000 in all.
        Assert.InRange(milo.Log.Count(entry => entry.Text.StartsWith("No coach sends")), refused.Length, 1000);
        Vector3 camera = milo.State.CameraValuesState.CameraPosition;
        // The host sent everybody to a point 900,000 away; the camera has to stay within 200 of
        // the origin.
        Assert.InRange(camera.Length(), 0, 200);
    }

    /// <summary>
    /// During a session the coach's jerseys are shown in place of Milo's own, which must be neither
    /// overwritten nor mixed with the coach's teams.
    /// </summary>
    [Fact]
    public void Everybody_wears_the_coachs_jerseys_until_the_session_ends()
    {
        Participant coach = Host(), milo = Add("Milo");
        Color red = new(1, 0, 0), blue = new(0, 0, 1), green = new(0, 1, 0);
        // One has no label, and two teams call theirs the same.
        foreach ((string team, Color color) in new[] { ("Juniors", red), ("Seniors", blue) }) Give(coach, team, color);
        Give(milo, "Juniors", green);
        // Jerseys are numbered through all teams from 1. Give adds a white one and a coloured one
        // per team, so for Milo 2 is green, and for the coach 2 is red and 4 is blue. 0 means
        // none.
        milo.Dispatch(ACTIONS.SET_JERSEY_OFFENSE, 2);
        Assert.Equal(green, milo.State.TeamConfigState.ActiveOffenseJersey?.JerseyColors.Primary);
        coach.Dispatch(ACTIONS.SET_JERSEY_OFFENSE, 1);
        coach.Dispatch(ACTIONS.SET_JERSEY_DEFENSE, 4);
        milo.Use(hand => hand.Click("NetworkingButton"));
        Until(() => milo.Use(hand => hand.Sees("Dana Reed")));
        milo.Use(hand => hand.Click("Dana Reed"));
        Until(() => milo.Status == IS_CONNECTED_CLIENT);
        Step();
        // The white jersey has no label, and Home exists in both teams, so a label alone would not
        // tell the devices which one is worn.
        AssertWorn(Color.White, blue);

        coach.Dispatch(ACTIONS.SET_JERSEY_OFFENSE, 2);
        coach.Dispatch(ACTIONS.SET_JERSEY_DEFENSE, 4);
        Step();
        AssertWorn(red, blue);
        coach.Dispatch(ACTIONS.SET_JERSEY_OFFENSE, 4);
        coach.Dispatch(ACTIONS.SET_JERSEY_DEFENSE, 0);
        Step();
        AssertWorn(blue, null);

        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        Until(() => milo.Status != IS_CONNECTED_CLIENT);
        // Milo's own choice is back as soon as the session is over, and his list still has just
        // his own team.
        AssertWorn(green, null);
        Assert.Equal("Juniors", Assert.Single(milo.State.TeamConfigState.Teams).Id);

        void AssertWorn(Color offense, Color? defense)
        {
            TeamConfigurationState looks = milo.State.TeamConfigState;
            Assert.Equal((offense, defense), (looks.ActiveOffenseJersey?.JerseyColors.Primary, looks.ActiveDefenseJersey?.JerseyColors.Primary));
        }

        static void Give(Participant who, string team, Color color)
        {
            who.Dispatch(ACTIONS.STORE_TEAM_CONFIG, new TeamConfigurationState.Team(team));
            // The unlabelled white jersey comes first in each team, which gives it the odd
            // numbers.
            foreach ((string? label, Color cloth) in new[] { (null, Color.White), ("Home", color) })
                who.Dispatch(ACTIONS.ADD_JERSEY_TO_TEAM, (team, new TeamConfigurationState.Jersey { Label = label, JerseyColors = new(cloth, cloth, cloth, cloth) }));
        }
    }

    /// <summary>
    /// The plain court has no look to send, but has to be announced all the same: otherwise Milo
    /// would keep his own court, or the coach's last one.
    /// </summary>
    [Fact]
    public void Everybody_plays_on_the_coachs_court_also_when_it_is_the_plain_one()
    {
        Participant coach = Host(), milo = Add("Milo");
        GiveCourt(coach, "Night");
        GiveCourt(milo, "Beach");
        milo.Dispatch(ACTIONS.SET_TEAM_COURT, 1);
        milo.Use(hand => hand.Click("NetworkingButton"));
        Until(() => milo.Use(hand => hand.Sees("Dana Reed")));
        milo.Use(hand => hand.Click("Dana Reed"));
        Until(() => milo.Status == IS_CONNECTED_CLIENT);
        // Begins and ends with the plain court, so both are tested: joining on it, and going back
        // to it from another.
        foreach ((int court, string? label) in new[] { (0, null), (1, "Night"), (0, null) })
        {
            coach.Dispatch(ACTIONS.SET_TEAM_COURT, court);
            Until(() => CourtOf(milo) == label);
            Assert.Equal(label, CourtOf(coach));
        }

        coach.Dispatch(ACTIONS.NETWORK_HOST_STOP);
        // His own choice comes back, though he saw three others meanwhile.
        Until(() => CourtOf(milo) == "Beach");

        static string? CourtOf(Participant who) => who.State.TeamConfigState.GetActiveCourt()?.Label;

        // Changes the data of the signed-in user and stores it again, so call it only after the
        // user data is there. Court 0 is the plain one, and the single court given here is 1.
        void GiveCourt(Participant who, string label)
        {
            UserData user = who.State.ConfigState.CurrentUserData!;
            var look = new TeamConfigurationData { AvailableCourts = [new TeamCourt { Label = label, OutlineColor = "#12395B" }] };
            user.TeamConfigurations = [new() { Data = new() { TeamId = "reds", Data = look } }];
            who.Dispatch(ACTIONS.STORE_USER_DATA, user);
            Until(() => who.State.TeamConfigState.HasCustomCourt);
        }
    }

    [Fact]
    public void A_text_ends_in_the_log_of_the_others_and_changes_nothing()
    {
        Participant coach = Host(), milo = Join("Milo");
        OrvaneState before = milo.State;
        coach.Do(() => KelvoNetworkComponent.Instance!.SendHostMessage("Water break"));
        milo.Do(() => KelvoNetworkComponent.Instance!.SendClientMessage("Coming"));
        Step();
        Assert.Contains(milo.Log, entry => entry.Text == "Client Message received: Water break");
        Assert.Contains(coach.Log, entry => entry.Text == "Server Message received: Coming");
        // The same object, not just an equal one: the text has not even led to a new state of the
        // play.
        Assert.Same(before.ActivePlayState, milo.State.ActivePlayState);
    }

    /// <summary>
    /// Passes the answer of a host by hand through writer and reader, as if it had come over the
    /// local network.
    /// </summary>
    [Fact]
    public void A_host_on_the_local_network_is_listed_once_under_the_address_it_answers_from()
    {
        Participant coach = Host(), milo = Add("Milo");
        var writer = new MessageWriter();
        coach.Do(() => writer.WriteDiscoveryResponse(KelvoNetworkComponent.Instance!.networkDiscovery.ProcessRequest(default)!.Value));
        var sender = new IPEndPoint(IPAddress.Parse("10.0.0.5"), 700);
        milo.Do(() =>
        {
            KelvoNetworkDiscovery discovery = KelvoNetworkComponent.Instance!.networkDiscovery;
            // Who does not host gives no answer.
            Assert.Null(discovery.ProcessRequest(default));
            // The same answer comes twice and must be listed once. A message is read from its
            // start, so each turn has a new reader.
            for (int i = 0; i < 2; i++) discovery.ProcessResponse(new MessageReader(writer.Message).ReadDiscoveryResponse(), sender);
        });
        DiscoveryResponse found = Assert.Single(milo.Network.AvailableServers);
        // The host of the address is taken from the sender. The port is 1, from the answer, not
        // 700, from which it was sent.
        Assert.Equal((sender, "10.0.0.5", 1), (found.EndPoint, found.uri.Host, found.uri.Port));
    }

    /// <summary>
    /// The bytes of an action as a device would send them, for tests that send without the store.
    /// </summary>
    static byte[] Message(OrvaneAction action)
    {
        var writer = new MessageWriter();
        writer.WriteOrvaneAction(action);
        return writer.Message.ToArray();
    }

    /// <summary>
    /// Compares everything that the coach decides: play, option, mirroring, time, pause, speed and
    /// strokes. The time has to match exactly, so use it when the play stands still.
    /// </summary>
    void AssertSame(Participant coach, Participant player)
    {
        Assert.Equal((coach.Play?.Id, coach.Play?.PlayOption, coach.Play?.IsMirrored, coach.Time),
            (player.Play?.Id, player.Play?.PlayOption, player.Play?.IsMirrored, player.Time));
        Assert.Equal((coach.State.GameSpeedState.Paused, coach.State.GameSpeedState.PlaybackSpeedIndex),
            (player.State.GameSpeedState.Paused, player.State.GameSpeedState.PlaybackSpeedIndex));
        AssertSameStrokes(coach, player);
    }

    /// <summary>Who drew in the same moment has their own on top.</summary>
    static void AssertSameStrokes(Participant coach, Participant player) => Assert.Equal(Strokes(coach), Strokes(player));

    /// <summary>
    /// One text per stroke with id, colour and points in their order. The strokes are sorted, so
    /// their order on the field does not count, but a single differing point does.
    /// </summary>
    static string[] Strokes(Participant who) =>
        [.. who.State.DrawingsState.Drawings.Select(each => $"{each.Id} {each.Color} {string.Join(' ', each.LinePositions)}").Order()];

    /// <summary>
    /// A whole stroke without a frame in between, so the others know nothing of it until the next
    /// Step. Tests use that to let two things happen at once.
    /// </summary>
    static void Draw(Participant who, Vector2 from)
    {
        who.Dispatch(ACTIONS.DRAWING_DRAW_START, ("1-0", from, Color.White));
        who.Dispatch(ACTIONS.DRAWING_DRAW_CONTINUE, ("1-0", from + Vector2.One));
        who.Dispatch(ACTIONS.DRAWING_DRAW_END, ("1-0", from + Vector2.One));
    }

    Participant Add(string name)
    {
        all.Add(new Participant(service, network, name));
        return all[^1];
    }

    /// <summary>
    /// Hosts through the menu and closes it. It waits for exactly one session on the service, so
    /// nobody else may be hosting when it is called.
    /// </summary>
    Participant Host()
    {
        Participant coach = Add("Dana");
        coach.Use(hand => hand.Click("NetworkingButton"));
        coach.Use(hand => hand.Click("Host a Session"));
        coach.Use(hand => hand.Hit(Key.Escape));
        Until(() => service.Matches.Count == 1);
        Assert.Equal(IS_HOSTING, coach.Status);
        return coach;
    }

    /// <summary>
    /// Stops at the open menu with the coach in the list, so that a test can choose the moment of
    /// joining.
    /// </summary>
    Participant FindSession(string name, Vector2? window = null)
    {
        Participant player = Add(name);
        // Resized before the menu opens, so that everything after it is laid out for this window.
        if (window is { } size) player.Do(() => World.Current.Screen.Resize(size, 1));
        player.Use(hand => hand.Click("NetworkingButton"));
        Until(() => player.Use(hand => hand.Sees("Dana Reed")));
        return player;
    }

    /// <summary>Until the network is whole again the coach's device hears nothing of it.</summary>
    Participant JoinUnanswered(string name)
    {
        Participant player = FindSession(name);
        // Cut after the search and before the click, so that the request reaches the service but
        // not the coach.
        network.IsCut = true;
        player.Use(hand => hand.Click("Dana Reed"));
        // CurrentMatch is set once the service has answered. The caller has to set IsCut back to
        // false for the coach to hear of it.
        Until(() => player.Network.CurrentMatch != null);
        return player;
    }

    Participant Join(string name, Vector2? window = null)
    {
        Participant player = FindSession(name, window);
        player.Use(hand => hand.Click("Dana Reed"));
        Until(() => player.Status == IS_CONNECTED_CLIENT);
        player.Use(hand => hand.Hit(Key.Escape));
        // Lets the coach and the others hear of the newcomer before the test goes on.
        Step();
        return player;
    }

    /// <summary>
    /// Applies to requests that match the text, until Mishaps.Now is set back. Tests that need the
    /// late answer sleep for the same Delay.
    /// </summary>
    void SlowDown(string requests) =>
        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, requests, TimeSpan.FromSeconds(0.5));

    /// <summary>What was asked arrives at the service.</summary>
    void GetThrough()
    {
        // Takes at least 100 ms: time for the request to arrive, but well short of the 500 ms of
        // SlowDown, so the answer is still to come.
        for (int i = 0; i < 10; i++)
        {
            Step();
            Thread.Sleep(10);
        }
    }

    /// <summary>A frame for everybody, and another in which everybody has the news of the first.</summary>
    void Step()
    {
        // People run in the order of the list. What a later one sends reaches an earlier one only
        // in the second round.
        for (int i = 0; i < 2; i++)
            foreach (Participant each in all) each.Step();
    }

    /// <summary>
    /// The condition is asked before the first Step, so one that is already true costs no frame. It
    /// may also act, as it is called once before each Step. After 2000 Steps, which are 4000 frames
    /// for each person, the test fails with the logs of all.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 2000, $"It never came to it. {string.Join('\n', all.SelectMany(each => each.Log).Select(entry => entry.Text))}");
            Step();
        }
    }
}
