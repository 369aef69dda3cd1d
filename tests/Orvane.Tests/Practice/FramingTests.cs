/*
 * Checks what the practice cameras show: who stands in the way, how large the player is, whether
 * the ball stays in sight and which buttons appear. Each test makes a PracticeField, mostly opens
 * a window of a given size on its world, and chooses a view. Begin then brings a role to the
 * start, or Practise plays the whole run. Positions are projected with the main camera's ToScreen,
 * where Z is the distance ahead and Y grows upwards. OpenWindow works on World.Current, so the
 * field has to exist first.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Gallery.Pages;

namespace Orvane.Tests;

public sealed class FramingTests
{
    /// <summary>The ball may be out of sight for a moment, while the camera steps back from it.</summary>
    const float BallOutOfSight = 0.02f;

    /// <summary>Metres a second. Who steers by what they see gets lost when it flies faster.</summary>
    const float FastestCamera = 25;

    /// <summary>Whoever gets the pass may run past the controls.</summary>
    const float ReceiverCovered = 0.02f;

    /// <summary>
    /// The point 1.2 m above the feet that stands for a player when sight is tested. One and a half
    /// times it, 1.8 m, serves as the top of the head.
    /// </summary>
    static readonly Vector3 Chest = new(0, 1.2f, 0);

    /// <summary>In basketball a defender stands an arm's length away.</summary>
    [Fact]
    public void Nobodys_back_hides_the_player_whose_eyes_are_chosen()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        field.Store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        foreach (PlayerData role in field.Play.Players.GetPlayers())
        {
            field.Store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
            World.Current.Frames.Step();
            Dictionary<string, Transform> players = field.Store.appState.WorldObjectsState.PlayerTransformForId;
            Vector3 way = FromCamera(players[role.Id]);
            // Looks for anybody nearer to the camera and within 15 degrees of the line to the
            // player. The player is in the list too, but is not nearer than themselves.
            Assert.DoesNotContain(players.Values, each => FromCamera(each).Length() < way.Length() && Angles.Between(way, FromCamera(each)) < 15);
        }

        Vector3 FromCamera(Transform player) => (player.Position - field.Store.appState.CameraValuesState.CameraPosition).Flat();
    }

    /// <summary>In a stack all of them stand in line with the thrower.</summary>
    [Fact]
    public void Nobody_starts_behind_the_back_of_somebody_else()
    {
        // PlayNamed runs before this constructor does, so its own field is already disposed when
        // this one is made.
        using var field = new PracticeField(SPORTS.ULTIMATE, PlayNamed(SPORTS.ULTIMATE, "Vertical Stack Read"));
        OpenWindow(1280, 720);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.DRIVE);
        foreach (PlayerData role in field.Play.Players.GetPlayers())
        {
            Begin(field, role);
            Camera camera = field.Store.appState.CameraState.MainCamera!;
            Vector3 user = field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Position, seen = camera.ToScreen(user + Chest);
            // Somebody hides the chest when they are nearer, their feet are below it, their head
            // is above it, and they are less than 0.2 m to the side at their own distance. At 100
            // pixels a metre that is 20 pixels.
            Assert.DoesNotContain(field.Store.appState.WorldObjectsState.PlayerTransformForId, other =>
                other.Key != role.Id && camera.ToScreen(other.Value.Position) is var feet && camera.ToScreen(other.Value.Position + 1.5f * Chest) is var head
                && feet.Z < seen.Z && feet.Y < seen.Y && head.Y > seen.Y && MathF.Abs(feet.X - seen.X) < 0.2f * camera.PixelsPerMetre(feet.Z));
        }
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.DRIVE, true, "Sprint Face Screen")]
    [InlineData(CAMERA_VIEWS.DRIVE, false, "Sprint Face")]
    [InlineData(CAMERA_VIEWS.PRACTICE_FIRST, true, "Sprint Screen")]
    public void Whoever_has_no_ball_sees_only_buttons_that_do_something(CAMERA_VIEWS view, bool isAttacker, string expected)
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        OpenWindow(1280, 720);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, view);
        // Both teams have a player with the label 2, so the team has to be asked for as well.
        Begin(field, field.Play.Players.GetPlayers().First(player => player.TeamIsOffense == isAttacker && player.Label == "2"), 2);
        // The push and the step after it take the player out of the start position, so the buttons
        // are those of a moving player.
        field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
        World.Current.Frames.Step();
        // The names are filtered in the order of this array, so the expected text does not depend
        // on the order of objects in the scene.
        Assert.Equal(expected, string.Join(' ', new[] { "Sprint", "Pass", "Face", "Shoot", "Screen" }
            .Where(name => World.Current.Scenes.Objects(alsoInactive: false).Any(each => each.Name == name + "Button"))));
    }

    [Fact]
    public void Defenders_have_their_man_before_their_eyes_when_they_start()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, PlayNamed(SPORTS.BASKETBALL, "Horns Lob"));
        OpenWindow(1280, 720);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        List<PlayerData> players = field.Play.Players.GetPlayers();
        foreach (PlayerData role in players.Where(player => !player.TeamIsOffense))
        {
            Begin(field, role);
            // A defender's man is the attacker with the same label.
            Transform man = field.Store.appState.WorldObjectsState.PlayerTransformForId[players.First(player => player.TeamIsOffense && player.Label == role.Label).Id];
            Vector3 seen = field.Store.appState.CameraState.MainCamera!.ToScreen(man.Position + Chest);
            // Z above zero means in front of the camera. Without it, a man behind the camera could
            // still have an X inside the window.
            Assert.True(seen.Z > 0 && seen.X is > 0 and < 1280, $"{role.Label} has their man at {seen}");
        }
    }

    /// <param name="smallest">The player's height as a part of the picture's.</param>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.DRIVE, 1280, 720, 0.09f)]
    [InlineData(SPORTS.BASKETBALL, CAMERA_VIEWS.DRIVE, 1280, 720, 0.13f)]
    [InlineData(SPORTS.SOCCER, CAMERA_VIEWS.DRIVE, 1280, 720, 0.06f)]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.DRIVE, 720, 1280, 0.04f)]
    [InlineData(SPORTS.BASKETBALL, CAMERA_VIEWS.DRIVE, 720, 1280, 0.055f)]
    [InlineData(SPORTS.SOCCER, CAMERA_VIEWS.DRIVE, 405, 720, 0.03f)]
    [InlineData(SPORTS.BASKETBALL, CAMERA_VIEWS.BROADSIDE, 1280, 720, 0.1f)]
    [InlineData(SPORTS.SOCCER, CAMERA_VIEWS.BROADSIDE, 640, 360, 0.05f)]
    [InlineData(SPORTS.SOCCER, CAMERA_VIEWS.BROADSIDE, 405, 720, 0.03f)]
    public void Who_runs_sees_their_own_player_large_enough_and_the_ball(SPORTS sport, CAMERA_VIEWS view, int width, int height, float smallest)
    {
        using var field = new PracticeField(sport, 0);
        OpenWindow(width, height);
        // Counted over both roles together, so the allowed shares apply to the sum of their steps.
        int steps = 0, lost = 0, covered = 0;
        (Vector3 Place, Vector3 Direction)? before = null;
        // Takes the first two players with a catch to make, in the order of the play.
        foreach (PlayerData role in field.Play.Players.GetPlayers().Where(Catches).Take(2))
        {
            field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, view);
            var legs = new Follower(field.Store);
            // The next run starts with the camera elsewhere, and that jump must not be measured as
            // speed.
            before = null;
            // An empty text means that the run ended without a fault, so the athlete has to
            // succeed while the picture is checked.
            Assert.Equal("", field.Practise(role, () =>
            {
                legs.Steer();
                // Looks only after the first second of the play, when the camera has had time to
                // settle behind the player.
                if (field.Store.appState is { TimeState.AnimationTime: > 1, ControlledPlayersState.CurrentFocusedPlayer: { } user } state) Look(state, user.Transform.Position);
            }));
        }

        // A share of the steps and not a fixed number: 1000 steps allow 20 without the ball.
        Assert.InRange(lost, 0, BallOutOfSight * steps);
        Assert.InRange(covered, 0, ReceiverCovered * steps);

        bool Catches(PlayerData player) => field.Play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).OfType<PlayerReceiveTimingData>().Any();

        void Look(OrvaneState state, Vector3 user)
        {
            Camera camera = state.CameraState.MainCamera!;
            Vector3 feet = camera.ToScreen(user);
            Assert.True(IsSeen(feet), $"{user} is out of the picture.");
            // Height in pixels at the player's distance, divided by the height of the picture: 72
            // pixels of 720 give 0.1. The upper limit keeps the player from filling the view.
            Assert.InRange(AthleteMeasures.PlayerHeight * camera.PixelsPerMetre(feet.Z) / height, smallest, 0.3f);
            steps++;
            (Vector3 place, Vector3 direction) = before ?? (camera.Transform.Position, camera.Transform.Forward);
            // The limit is for one step, so the speed is multiplied by its length. The first look
            // compares the camera with itself and passes.
            Assert.InRange(Vector3.Distance(place, camera.Transform.Position), 0, FastestCamera * (float)PracticeField.Step);
            Assert.InRange(Angles.Between(direction, camera.Transform.Forward), 0, 0.1f);
            // The place moves on with each look, but the direction stays that of the first one. A
            // camera that turned a little at every step would therefore be caught as well.
            before = (camera.Transform.Position, direction);
            // Counts steps in which a control lies over the receiver's chest. A receiver outside
            // the picture is not counted.
            if (Receiver(state) is { } receiver && camera.ToScreen(receiver + Chest) is var chest && IsSeen(chest)
                && World.Current.Get<Pointers>().FindHit(new Vector2(chest.X, chest.Y)) is { IsUi: true }) covered++;
            if (!IsSeen(camera.ToScreen(state.WorldObjectsState.BallTransformForType[BallType.Controllable]!.Position))) lost++;
        }

        // There is a receiver only while the user has the ball and a target, otherwise null.
        Vector3? Receiver(OrvaneState state) =>
            state.ControlledInstantsState.PlayerInfoForId.Values.FirstOrDefault() is { IsCarrier: true, Target: { } target } ? target.Transform.Position : null;

        // X and Y alone are not enough, because points behind the camera are projected too.
        bool IsSeen(Vector3 place) => place.Z > 0 && place.X > 0 && place.X < width && place.Y > 0 && place.Y < height;
    }

    /// <summary>A tall window shows this role's play from a direction of its own.</summary>
    [Fact]
    public void Each_try_begins_with_the_same_picture_and_up_on_the_stick_is_away_from_it()
    {
        // Calls in each try that push the stick straight up before the Follower takes over.
        const int Pushes = 10;
        using var field = new PracticeField(SPORTS.SOCCER, 0);
        OpenWindow(405, 720);
        World.Current.Frames.Step();
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.BROADSIDE);
        List<(Vector3 Place, Vector3 Direction)> first = [];
        // The second round plays the same role on the same field, so anything left over from the
        // first would show in its opening picture.
        for (int i = 0; i < 2; i++)
        {
            var legs = new Follower(field.Store);
            (Vector3 User, Vector3 Direction)? before = null;
            int frames = 0;
            field.Practise(field.Play.Players.GetPlayers().First(player => player.Label == "RCB"), () =>
            {
                Transform camera = field.Store.appState.CameraState.MainCamera!.Transform;
                Vector3? user = field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer?.Transform.Position;
                // True at the second call, when the camera has taken its place for the try. The
                // counter is 2 afterwards, so the pushes below cover the counts 2 to 11, which is
                // ten calls.
                if (frames++ == 1) first.Add((camera.Position, camera.Forward));
                // Measures the step that the push of the call before has made. Without a place
                // from before, or without movement, there is no direction to compare.
                if (user - before?.User is { } step && step != Vector3.Zero) Assert.InRange(Angles.Between(step, camera.Forward.Flat()), 0, 5);
                if (frames is > 1 and < 2 + Pushes)
                {
                    before = user is { } place ? (place, camera.Forward) : null;
                    field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
                    return;
                }

                // Cleared only after the check above, so the step of the last push is still tested
                // but those of the Follower are not.
                before = null;
                legs.Steer();
            });
        }

        // A heading around 270 degrees would mean that the tall window got no direction of its
        // own.
        Assert.NotInRange(Angles.Heading(first[0].Direction), 265, 275);
        // Compared exactly, with no tolerance: the second try has to repeat place and direction to
        // the last digit.
        Assert.Equal(first[0], first[1]);
    }

    /// <summary>
    /// Finds the number by which PracticeField takes a play. It loads a field of its own just to
    /// read the names, and gives -1 for a name that is not there.
    /// </summary>
    static int PlayNamed(SPORTS sport, string name)
    {
        using var field = new PracticeField(sport, 0);
        return field.Store.appState.ConfigState.Config.PlaysById.Values.Select(play => play.Name).ToList().IndexOf(name);
    }

    /// <summary>Up to where the first step starts the run.</summary>
    static void Begin(PracticeField field, PlayerData role, int tier = 1)
    {
        // The order matters: practice has to be open before tier and player are chosen, and
        // confirming uses both choices.
        field.Store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        field.Store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        for (int i = 0; i < 3; i++) World.Current.Frames.Step();
    }

    static void OpenWindow(int width, int height)
    {
        // Camera and controls are added before the resize, so that they are there when the window
        // gets its size.
        World.Current.Scenes.Permanent.Add(CameraController.InGameShared());
        World.Current.Scenes.Permanent.Add(InputControls.Screen());
        World.Current.Screen.Resize(new Vector2(width, height), 1);
    }
}
