/*
 * Drives play, practice and quiz with a headset by changing the simulated head and hand poses,
 * stick and buttons, then reading the app's state. Room supplies the world, the store and the
 * helpers that enter a sport, press things and step time. One test goes through watching,
 * practising and answering in each sport, with Run doing the walking and Answer the choosing. The
 * other two load a particular play and check an answer given on the field and the place where the
 * user is put.
 */
using System.Numerics;
using Engine;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>What an athlete does with a headset on, by nothing but their hands.</summary>
public sealed class WalkTests : Room
{
    /// <summary>
    /// The stages build on each other: leaving the grades has to lead back to PLAY_MODE before the
    /// quiz can be opened from there.
    /// </summary>
    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void A_play_is_watched_a_role_practised_and_a_question_answered(SPORTS sport)
    {
        Enter(sport);
        // The button toggles, so a play that is already running is paused first. Otherwise the
        // next press would stop it, and the check for a running play would fail.
        if (!state.GameSpeedState.Paused) Press("PlayPauseButtonContainer");
        Press("PlayPauseButtonContainer");
        Assert.False(state.GameSpeedState.Paused);

        Press("Practice Play");
        Assert.Equal((ACTIVE_MODES.PRACTICE_MODE_SETUP, CAMERA_VIEWS.PRACTICE_FIRST), (state.ActiveModeState.ActiveMode, state.CameraState.CameraView));
        Press("GO");
        StepUntil(() => state.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE);
        Run();
        StepUntil(() => state.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible());
        Assert.True(state.UIState.VRMenuState.Visibility.IsVisible());
        // ExitButton is looked up below GradeResults, so that a button of the same name elsewhere
        // is not taken for it.
        Press(hand.Find("GradeResults").Find("ExitButton")!);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);

        Press("Quiz Playlist");
        Press("PlayPauseButtonContainer");
        StepUntil(() => state.UIState.QuestionsUIState.Stage == STAGE.SHOW_PROMPT);
        Answer(state.UIState.QuestionsUIState.CurrentQuestion!.Question);
        Press("Submit");
        Assert.Equal(STAGE.SHOW_ANSWER, state.UIState.QuestionsUIState.Stage);
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    [Fact]
    public void A_place_on_the_field_is_an_answer()
    {
        Enter(SPORTS.BASKETBALL);
        PlayData play = state.ConfigState.Config.PlaysById.Values.First(static play => play.Name.Contains("SLOB"));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play.Id);
        store.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        // The cast to RegionChoice below holds only for a question of this type, so the quiz runs
        // on until one is current.
        StepUntil(() => state.UIState.QuestionsUIState.CurrentQuestion?.Question.QuestionType == QUESTION_TYPE.REGION_BLIND_CHOICE);
        Vector3 place = ((RegionChoice)state.UIState.QuestionsUIState.CurrentQuestion!.Question.Choices[0]).Data.Position.Flat();
        // The choice is only a position, while Press wants a name or an object. A bare object one
        // unit below that position gives the hand something to aim at.
        SceneObject spot = world.Scenes.Permanent.Add(new SceneObject("spot") { Transform = { LocalPosition = place - Vector3.UnitY } });
        PressMenuButton();
        Press(spot);
        PressMenuButton();
        Press("Submit");
        Assert.Equal(STAGE.SHOW_ANSWER, state.UIState.QuestionsUIState.Stage);
    }

    [Fact]
    public void Who_is_brought_to_a_disc_on_the_side_line_does_not_end_up_behind_the_boards()
    {
        // Both players wait at 60 along the field for the whole 6 seconds, the thrower at 0 across
        // and the catcher at 20. The disc stays with player 1 throughout.
        Enter(SPORTS.ULTIMATE);
        string thrower = Sketch.Player("1", Sketch.Wait(0, 6, 0, 60)), catcher = Sketch.Player("2", Sketch.Wait(0, 6, 20, 60));
        const string Disc = """{"t":0,"duration":6,"type":"CARRIER","playerId":"1"}""";
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option($"{thrower},{catcher}", Disc, end: 6)));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        Steps(0.1f);
        // The head's position is relative to the rig, so it has to go through the rig's transform
        // before it can be compared with places on the field.
        Vector3 user = Find("OrvaneVrRig").Transform.PointToWorld(head.Position);
        // This allows 5 either way of the thrower's 60. Across, the user may stand anywhere from
        // the thrower's 0 to the gap of the boards.
        Assert.InRange(user.Z, 55, 65);
        Assert.InRange(user.X, 0, Venue.For(SPORTS.ULTIMATE).Boards.Gap.X);
    }

    /// <summary>The user looks to the left and walks that way, then changes hands and buttons.</summary>
    void Run()
    {
        // The head turns a quarter to the left and the rig does not, so ahead is the rig's
        // negative X. A stick pushed forward must follow the gaze; going by the rig's own forward
        // would fail the check of direction.
        head = head with { Rotation = Angles.FromEuler(0, -90, 0) };
        Steps(0.1f);
        Transform player = state.ControlledPlayersState.CurrentFocusedPlayer!.Transform;
        Vector3 start = player.Position, ahead = Find("OrvaneVrRig").Transform.DirectionToWorld(-Vector3.UnitX);
        left = left with { Stick = new Vector2(0, 1), AimPosition = new Vector3(-0.4f, 1.4f, 0.5f) };
        Steps(1);
        Assert.Equal(left.AimPosition, Find("LeftHand").Transform.LocalPosition);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, state.PracticeModeState.PracticeModeSubState);
        Assert.False(state.UIState.VRMenuState.Visibility.IsVisible());
        // A dot product above 0.99 allows about 8 degrees between the way walked and the way
        // looked.
        Assert.True(Vector3.Dot(Vector3.Normalize(player.Position - start), ahead) > 0.99f);

        // Two buttons that mean the same are one.
        right = right with { Primary = true };
        // Primary comes up in the same step in which Secondary goes down. Sprint has to stay
        // pressed across that change.
        Steps(0.1f);
        right = right with { Primary = false, Secondary = true };
        Steps(0.1f);
        Assert.True(state.PlayerInputState.SprintIsPressed);
        (left, right) = (left with { Stick = Vector2.Zero }, right with { Secondary = false });
        Steps(0.1f);
        Assert.Equal((false, Vector3.Zero), (state.PlayerInputState.SprintIsPressed, state.PlayerInputState.PlayerMoveBy));
    }

    /// <summary>
    /// A choice of players is answered on the field, one press for each id, so a choice with two
    /// ids takes two presses. Other choices are pressed by the text that ToString gives, which must
    /// match what the menu shows.
    /// </summary>
    void Answer(QuestionData question)
    {
        foreach (Choice choice in question.Choices.Where(static choice => choice.IsCorrect))
        {
            if (choice is PlayerChoice players)
                foreach (string id in players.PlayerIDs) Press(state.WorldObjectsState.PlayerTransformForId[id]!.Object);
            else Press(choice.ToString()!);
        }
    }
}
