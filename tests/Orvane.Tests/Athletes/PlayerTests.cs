/*
 * Loads one small play with three players into a store and checks the bodies that stand in the
 * scene for them. The constructor does the setup for each test: two players on offense, "1" who
 * runs and "2" who waits, and a running defender "9". Many tests then dispatch actions, step
 * frames where needed, and measure bones, materials or active objects found through `Player`.
 * Those about visibility write to the state directly and ask `Shown`, which calculates the display
 * settings without drawing anything.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class PlayerTests : StoreFixture
{
    /// <summary>
    /// C# runs this initialiser before the base class's constructor, so it cannot use `world` or
    /// `store`; the container is added to the world in the constructor's body.
    /// </summary>
    readonly SceneObject players = PlayerContainer.InSportScene();

    /// <summary>
    /// xUnit makes a new instance for each test case, so what a test does to the store or the scene
    /// does not reach the next.
    /// </summary>
    public PlayerTests() : base(new Outside { Assets = DiskFiles.Shipped })
    {
        Content.Register(world);
        world.Scenes.Permanent.Add(players);
        // Player "1" has three facings that join without a gap: until 2, for 0.1, and then to the
        // end at 8. The very short one in the middle is what the test of turning relies on.
        string option = Sketch.Option(
            Sketch.Player("1", Sketch.Move(0, 4, (5, 3), (5, 23)) + "," + Sketch.Wait(4, 4, 5, 23), facings: Face(0, 2, -180) + "," + Face(2, 0.1f, -60) + "," + Face(2.1f, 5.9f, 60))
            + "," + Sketch.Player("2", Sketch.Wait(0, 8, 9, 3)) + "," + Sketch.Player("9", Sketch.Move(1, 5, (12, 30), (20, 10))), end: 8);
        // Gives the player labelled C a colour of their own by editing the document's text. If the
        // label were written otherwise, nothing would be replaced and the colour check for player
        // "2" would fail.
        string play = Sketch.Document(option).Replace("\"label\":\"C\"", "\"label\":\"C\",\"colorOverride\":\"#AA00AA\"");
        // The play has to be in the store before it can be loaded by its id.
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, new PlayData(Sketch.Json(play)));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        world.Frames.Step();
    }

    /// <summary>Documents count headings from the other end of the field.</summary>
    static string Face(float t, float duration, float angle) =>
        $$"""{"t":{{t}},"duration":{{duration}},"type":"FIXED","fromAngle":{{angle}},"toAngle":{{angle}}}""";

    /// <summary>
    /// Looks the body up at each call and does not keep it, because a change of models puts another
    /// object in its place.
    /// </summary>
    SceneObject Player(string id) => state.WorldObjectsState.PlayerTransformForId["aut:" + id].Object;

    [Fact]
    public void AMomentLooksTheSameHoweverTheClockCameThere()
    {
        Vector3[] Feet() => [.. new[] { "1", "2", "9" }.SelectMany(id => new[] { "toes.L", "toes.R", "hand.L" }.Select(bone =>
            Player(id).GetBelow<Animator>()!.Bones.ObjectOf(bone).Transform.Position))];
        // Steps the clock by at most 1/45 s and shortens a step when less remains. The action has
        // to move the clock towards `time`, or the loop does not end.
        void To(float time, ACTIONS how)
        {
            while (MathF.Abs(time - state.TimeState.AnimationTime) > 0.001f)
                store.Dispatch(how, MathF.Min(MathF.Abs(time - state.TimeState.AnimationTime), 1 / 45f));
        }

        To(3, ACTIONS.TIME_UPDATE);
        Vector3[] played = Feet();
        // Leaves the moment first, so that the second jump has to build the picture at 3 again.
        store.Dispatch(ACTIONS.TIME_SET_TIME, 1f);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 3f);
        Vector3[] scrubbed = Feet();
        // Rewinding moves the clock back by twice the step it is given. The 0.8 s from here to 3
        // are 18 moves of 2/45 s, so the rewind arrives at 3 without overshooting.
        To(3.8f, ACTIONS.TIME_UPDATE);
        To(3, ACTIONS.QUESTION_TIME_REWIND);
        Assert.All(played.Zip(scrubbed).Concat(played.Zip(Feet())), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.01f));
    }

    [Fact]
    public void ACameraInSomebodysFaceDoesNotSeeItFromInside()
    {
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        // The camera is put 20 cm beside the head of player "2". Player "9" must still be drawn,
        // so it is not enough to hide everybody.
        Look(from: Player("2").GetBelow<Animator>()!.Bones.ObjectOf("head").Transform.Position + new Vector3(0.2f, 0, 0));
        Assert.Equal((false, true), (IsDrawn("2"), IsDrawn("9")));
        Look(from: new Vector3(0, 2, 0));
        Assert.True(IsDrawn("2"));

        // Steps many frames after the move, so that the camera and the drawing have time to
        // follow.
        void Look(Vector3 from)
        {
            store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, from));
            for (int i = 0; i < 100; i++) world.Frames.Step();
        }

        bool IsDrawn(string id) => Player(id).GetAllBelow<SkinVisual>().Any(mesh => mesh.IsEnabled);
    }

    [Fact]
    public void MirroringAPausedPlayTurnsItsPlayersBodiesAtOnce()
    {
        Vector3[] Feet() => [.. new[] { "1", "9" }.SelectMany(id => new[] { "toes.L", "toes.R" }.Select(bone =>
            Player(id).GetBelow<Animator>()!.Bones.ObjectOf(bone).Transform.Position))];
        store.Dispatch(ACTIONS.TIME_SET_TIME, 1.3f);
        // The feet are read right after this, with no frame and no movement of the clock between.
        // The jump away and back then gives the picture they should have had already.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        Vector3[] mirrored = Feet();
        store.Dispatch(ACTIONS.TIME_SET_TIME, 3f);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 1.3f);
        Assert.All(mirrored.Zip(Feet()), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.01f));
    }

    [Fact]
    public void AFootStaysWhereItCameDownWhileThePlayerRuns()
    {
        Animator animator = Player("9").GetBelow<Animator>()!;
        SceneObject toes = animator.Bones.ObjectOf("toes.L");
        float far = 0;
        Vector3? down = null;
        store.Dispatch(ACTIONS.TIME_SET_TIME, 2f);
        // Ninety steps of 1/45 s are two seconds, from 2 to 4.
        for (int i = 0; i < 90; i++)
        {
            store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
            world.Frames.Step();
            // Toes above 3.5 cm end the contact. The first low sample after that sets `down`, with
            // a distance of 0, and later ones are measured from it, so a slow drift adds up and is
            // noticed where a comparison of neighbouring frames would miss it.
            if (toes.Transform.Position.Y > 0.035f) down = null;
            else far = MathF.Max(far, Vector3.Distance((down ??= toes.Transform.Position).Flat(), toes.Transform.Position.Flat()));
        }

        Assert.InRange(far, 0, 0.02f);
    }

    [Fact]
    public void PlayersTurnAtAHumanPaceAndHaveComeAsFarAfterAJumpOfTheClock()
    {
        // The play has this one spin round from one moment to the next.
        float Heading(float time)
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            return Player("1").Transform.Euler.Y;
        }

        // A document's angle plus 180 is the heading: -180 gives 0 here and 60 gives 240 below.
        // Taking the difference first keeps 359.99 and 0 from looking far apart.
        Assert.Equal(0, Angles.Difference(0, Heading(1.5f)), 1);
        Assert.Equal(0, Angles.Difference(240, Heading(2.6f)), 1);
        // Called only to set the clock back to before the turn, so that it can be played through.
        Heading(1.5f);
        float last = Player("1").Transform.Euler.Y, fastest = 0;
        while (state.TimeState.AnimationTime < 2.1f)
        {
            store.Dispatch(ACTIONS.TIME_UPDATE, 0.02f);
            // Arguments are evaluated from left to right, so the first `last` is still the old
            // heading when the second argument stores the new one.
            fastest = MathF.Max(fastest, MathF.Abs(Angles.Difference(last, last = Player("1").Transform.Euler.Y)) / 0.02f);
        }

        // The lower bound proves that there was a turn at all. The upper one allows about 10
        // degrees for each step of 0.02 s.
        Assert.InRange(fastest, 200, 510);
        // The turn is not over yet at this time, and a jump to it must find the player equally far
        // round.
        Assert.Equal(last, Heading(state.TimeState.AnimationTime), 2);
    }

    [Fact]
    public void EverybodyIsAsTallAsThePlaySaysWhoeverTheyLookLike()
    {
        // The height of a body whose scale is 1. Times the scale of the bone, it has to give the
        // height in the player's data, to within 2 cm.
        const float Model = 1.866f;
        Assert.All(new[] { "1", "2", "9" }, id => Assert.Equal(
            state.PlayerDataState.PlayerDataById["aut:" + id].Height,
            Model * Player(id).GetBelow<Animator>()!.Bones.ObjectOf("scale").Transform.LocalScale.Y, 0.02f));
    }

    [Fact]
    public void ATapOnAPlayerSelectsThem()
    {
        // The scene needs a camera from which the player can be hit and a canvas; the frame after
        // them runs before the click.
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera()) { Transform = { LocalPosition = new Vector3(-9, 1, -5) } });
        world.Scenes.Permanent.Add(new SceneObject("screen", new Canvas()));
        world.Frames.Step();
        hand.Click(Player("2"));
        Assert.Equal("aut:2", state.ActivePlayState.ActivePlayerId);
    }

    [Fact]
    public void ANewBodyTakesOverFromTheOldOne()
    {
        // Kept from before the change, to show below that the old body is switched off and no
        // longer the one found for the player.
        SceneObject man = Player("1");
        Assert.Equal("Offense Player (pg)", man.Name);
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_PLAYER_MODELS, (int)MODEL_TYPE.MIXED));
        world.Frames.Step();

        // Every other one is a woman, by the order of the play's players.
        Assert.NotSame(man, Player("1"));
        Assert.False(man.IsActive);
        // Bodies that were replaced may remain among the children, so only active ones count: one
        // for each of the three players.
        Assert.Same(Player("2"), players.Children.Single(each => each.IsActive && each.Name == "Offense Player (C)"));
        Assert.Equal(3, players.Children.Count(each => each.IsActive));
    }

    /// <summary>
    /// Letters that differ enough from the cloth keep their colour, as white on blue or red on
    /// blue. Near-white on white turns black, and black on a very dark cloth turns white.
    /// </summary>
    [Theory]
    [InlineData("1F6FD0", "FFFFFF", 0xFFFFFF)]
    [InlineData("FFFFFF", "F4F4F4", 0x000000)]
    [InlineData("101820", "000000", 0xFFFFFF)]
    [InlineData("1F4FB0", "C61A24", 0xC61A24)]
    public void LettersStandOutOnEveryJersey(string cloth, string letters, uint shown)
    {
        TeamConfigurationState.Jersey home = new() { Label = "Home" }, away = new() { Label = "Away" };
        home.SetColors(cloth, cloth, letters);
        away.SetColors("2E7D32", "2E7D32", "FFFFFF");
        var team = new TeamConfigurationState.Team("team");
        team.AddJersey(home);
        team.AddJersey(away);
        // The team has to be stored first, since the two actions after it pick its jerseys by
        // label. Home then goes to players "1" and "2", Away to "9".
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        store.Dispatch(ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL, "Home");
        store.Dispatch(ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL, "Away");
        Assert.Equal(Color.FromRgb(shown), Paint("1", "number_back_1"));
        Assert.Equal((Color.FromRgb(Convert.ToUInt32(cloth, 16)), Color.FromRgb(0x2E7D32)), (Paint("1", "clothes"), Paint("9", "clothes")));

        // Whom the coach marked with a colour of their own keeps it.
        Assert.Equal(Color.FromRgb(0xAA00AA), Paint("2", "clothes"));

        Color Paint(string id, string part) => Player(id).GetBelow<Figure>()!.MaterialOf(part).Color;
    }

    [Fact]
    public void TheWhiteboardPaintsAPlayerFlatAndGivesTheColorsBack()
    {
        // `Body` reads the meshes anew at each call and leaves out the numbers' materials.
        // `Distinct` folds shared materials into one, so `Assert.Single` shows that the whole body
        // is painted with the same one.
        Figure figure = Player("1").GetBelow<Figure>()!;
        Material[] Body() =>
            [.. figure.Meshes.SelectMany(mesh => mesh.Materials).Where(each => !each.Name.StartsWith("number", StringComparison.Ordinal)).Distinct()];
        Material[] own = Body();
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Material flat = Assert.Single(Body());
        // The team's colour is in the emission while the base colour is black, so the paint shows
        // the same colour whatever the light.
        Assert.Equal((Color.Black, state.PlayerDataState.PlayerDataById["aut:1"].TeamJerseyColor), (flat.Color, flat.Emission));
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        // The very materials from before have to come back, in the same order.
        Assert.Equal(own, Body());
    }

    /// <summary>
    /// With player "1" active, hiding the defense strips "9" down to path and label but leaves "1"
    /// whole. The first-person view drops only the active player's meshes, the third-person view
    /// adds a focus, and the flat view trades meshes and shadow for a circle.
    /// </summary>
    [Theory]
    [InlineData("9", CAMERA_VIEWS.FREE, true, "meshes overlays shadow path label")]
    [InlineData("9", CAMERA_VIEWS.FREE, false, "path label")]
    [InlineData("1", CAMERA_VIEWS.FREE, false, "meshes overlays shadow path label")]
    [InlineData("1", CAMERA_VIEWS.FIRST, true, "overlays shadow path label")]
    [InlineData("1", CAMERA_VIEWS.THIRD, true, "meshes overlays shadow path label focus")]
    [InlineData("2", CAMERA_VIEWS.TWO_D, true, "overlays path label circle")]
    public void EachViewShowsItsPartsOfAPlayer(string id, CAMERA_VIEWS view, bool showsDefense, string expected)
    {
        state.ActivePlayState.ActivePlayerId = "aut:1";
        state.ActivePlayState.ShowDefense = showsDefense;
        state.CameraState.CameraView = view;
        PlayerDisplaySettings shown = Shown(id);
        (bool Shows, string Part)[] parts =
        [
            (shown.ShowMeshes, "meshes"), (shown.ShowOverlays, "overlays"), (shown.ShowShadow, "shadow"), (shown.ShowPath, "path"), (shown.ShowLabel, "label"),
            (shown.ShowFocus, "focus"), (shown.ShowCircle, "circle"), (shown.ShowScreen, "screen"), (shown.ShowInfluence, "influence"),
        ];
        Assert.Equal(expected, string.Join(" ", parts.Where(part => part.Shows).Select(part => part.Part)));
    }

    [Fact]
    public void NamesLieOnTheirTokensAlsoBeforeTheCameraIsAboveThem()
    {
        PlayerOverlays marks = Player("1").GetBelow<PlayerOverlays>()!;
        // The label is measured directly after the action, with no frame stepped, so it has to
        // come down to the token at once.
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        Assert.InRange(marks.PlayerLabelRichText.Transform.Position.Y, 0, marks.TokenRadius);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
        Assert.True(marks.PlayerLabelRichText.Transform.Position.Y > marks.TokenRadius);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void PracticeDrawsTeammatesRoutesOnlyWhereItsSetupSaysSo(int tier, bool expected)
    {
        state.ActiveModeState.ActiveMode = ACTIVE_MODES.PRACTICE_MODE;
        state.PracticeModeState.DifficultyTier = tier;
        // Makes sure that the paths are switched on in general, so that the missing one at tier 3
        // comes from the practice setup.
        Assert.True(state.ActivePlayState.OverlaysSettings.PathsAreVisible);
        Assert.Equal(expected, Shown("2").ShowPath);
    }

    [Theory]
    [InlineData(ACTIVE_MODES.PRACTICE_MODE_SETUP)]
    [InlineData(ACTIVE_MODES.PRACTICE_MODE)]
    public void PracticeWithoutDefenseHasNoDefendersButTheOneWhomTheUserTakes(ACTIVE_MODES mode)
    {
        state.ActiveModeState.ActiveMode = mode;
        state.ActivePlayState.ShowDefense = false;
        state.ActivePlayState.ActivePlayerId = "aut:1";
        Assert.Equal((true, false), (Shown("1").ShowMeshes, Shown("9").ShowMeshes));
        // The same defender appears as soon as they are the active player, though the defense is
        // still hidden.
        state.ActivePlayState.ActivePlayerId = "aut:9";
        Assert.True(Shown("9").ShowMeshes);
    }

    [Fact]
    public void WhoPractisesThroughTheirOwnEyesSeesTheGhostAndNotThemselves()
    {
        state.ActiveModeState.ActiveMode = ACTIVE_MODES.PRACTICE_MODE;
        state.CameraState.CameraView = CAMERA_VIEWS.PRACTICE_FIRST;
        state.ActivePlayState.ActivePlayerId = "aut:1";
        // The type is changed on a clone, because the stored data still has to serve as the
        // ghost's.
        PlayerData ghost = state.PlayerDataState.PlayerDataById["aut:1"], own = ghost.Clone();
        own.SetPlayerType(PlayerIdType.CONTROLLED);
        Assert.True(Shown("1", ghost, isGhost: true).ShowMeshes);
        Assert.False(Shown("1", own).ShowMeshes);
    }

    /// <summary>
    /// Uses the stored data unless a test passes its own, which lets one player be asked about both
    /// as ghost and as themselves.
    /// </summary>
    PlayerDisplaySettings Shown(string id, PlayerData? player = null, bool isGhost = false) => PlayerDisplaySettings.Calculate(
        state.AllPlayerInstantsState.InstantForId["aut:" + id], player ?? state.PlayerDataState.PlayerDataById["aut:" + id], isGhost,
        state.ActiveModeState, state.ActivePlayState, state.PracticeModeState, state.CameraState, state.NetworkState);
}
