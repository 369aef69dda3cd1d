/*
 * Drives quizzes through the whole program with simulated clicks, keys and waits, and checks the
 * quiz state in the store as well as what is on screen. A test opens a playbook with OpenPlaybook,
 * starts a quiz, lets AwaitQuestion step frames until a prompt stands, answers, and mostly ends in
 * AwaitResults. The store, world and hand come from the fixture and are shared by the helpers.
 * Where a test changes the window size before the program starts or installs the Paintbox, it does
 * so before its first OpenPlaybook, since that call loads the scenes.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>Quizzes taken as a person takes them, from the playbook to the results and back.</summary>
public sealed class TakingQuizzesTests : StoreFixture
{
    /// <summary>
    /// The tests run on the shipped assets, so the play names, player names, ids and grades below
    /// depend on that content and change with it.
    /// </summary>
    public TakingQuizzesTests() : base(new Outside { Assets = DiskFiles.Shipped }) { }

    QuestionsUIState quiz => state.UIState.QuestionsUIState;
    /// <summary>
    /// Can be read only while a question stands. After Continue the current question is null and
    /// this throws.
    /// </summary>
    QuestionData question => quiz.CurrentQuestion!.Question;

    [Fact]
    public void A_play_is_quizzed_from_the_playbook_to_the_results_and_again()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Double Down");
        // The play is mirrored and its defense hidden beforehand, so that the quiz has settings to
        // override and, on leaving, to put back.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, false);
        hand.Click("Play Quiz");
        Assert.True(hand.Sees("StartHint"));
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        Assert.False(hand.Sees("StartHint"));
        // While a question stands, paths are hidden, the play is unmirrored and the defense is
        // shown, whatever was set before.
        Assert.Equal((false, false, true), Shown());

        Assert.False(hand.Find("Submit").Get<Button>()!.IsInteractable, "nothing is chosen yet");
        hand.Click("Curl First Screen");
        hand.Click("Submit");
        Assert.Equal((STAGE.SHOW_ANSWER, true), (quiz.Stage, quiz.SubmissionIsCorrect));
        Assert.True(state.GameSpeedState.Paused);
        hand.Click("Continue");
        Assert.Null(quiz.CurrentQuestion);

        AwaitQuestion();
        hand.Wait(1.5f);
        // The second click on the same player takes the first one back, which leaves Submit
        // disabled again.
        for (int i = 0; i < 2; i++) hand.Click("Answer Defense Player (5)");
        Assert.False(hand.Find("Submit").Get<Button>()!.IsInteractable, "the answer was taken back");
        hand.Click("Answer Defense Player (5)");
        hand.Click("Submit");
        Assert.False(quiz.SubmissionIsCorrect);
        Assert.Equal(2, Markers().Count());
        hand.Click("Continue");
        // One right answer out of two gives 50.
        AwaitResults(50);
        // The rows are compared in order: the first question was right, the second wrong.
        Assert.Equal([Globals.Colors.CorrectDark, Globals.Colors.IncorrectDark],
            Find.ComponentsInAllScenes<QuestionBreakdownSubController>().Select(row => row.Verdict.Color));
        // The list has two entries, and this quiz fills only the first. The other stays null,
        // which is not the same as a score of 0.
        Assert.Equal([50, null], state.ConfigState.PlayProgressionsById["pp12619"].QuizScore);

        hand.Click("Retry");
        // Retry rewinds to time 0 and stays paused, so the quiz has to be started by hand once
        // more.
        Assert.Equal((0, true, false), (state.TimeState.AnimationTime, state.GameSpeedState.Paused, hand.Sees("QuizResults")));
        Assert.True(hand.Sees("StartHint"));
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        hand.Click("ExitButton");
        // Both ways to the exit dialog are tried: by button, then declined, and by Escape, then
        // confirmed.
        hand.Click("Keep Going");
        hand.Hit(Key.Escape);
        hand.Click("End Quiz");
        // Ending early leads to the results too. No answer was submitted in this second round, so
        // the grade is 0 and the answers are empty.
        AwaitResults(0);
        Assert.Empty(quiz.CurrentQuiz!.Answers);
        hand.Click("ExitButton");
        Assert.Equal((STAGE.NONE, ACTIVE_MODES.PLAY_MODE), (quiz.Stage, state.ActiveModeState.ActiveMode));
        Assert.Empty(Markers());
        // Leaving restores the mirrored play and the hidden defense from before the quiz, and the
        // paths are visible again.
        Assert.Equal((true, true, false), Shown());

        (bool Paths, bool Mirrored, bool Defense) Shown() =>
            (state.ActivePlayState.OverlaysSettings.PathsAreVisible, state.ActivePlayState.ActivePlay!.IsMirrored, state.ActivePlayState.ShowDefense);
    }

    [Fact]
    public void No_tool_of_the_play_lies_over_the_players_of_a_quiz()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Double Down");
        hand.Click("Watch Play");
        // Both tools are opened while the play is watched. The check that they are seen keeps the
        // later one from passing merely because they never appeared.
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, DRAW_MODE.WORLD);
        store.Dispatch(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE);
        hand.Wait(1);
        Assert.Equal((true, true), (hand.Sees("DrawPalette"), hand.Sees("ScreenRecordingMenu")));
        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        hand.Click("Play Quiz");
        hand.Wait(1);
        Assert.Equal((false, false), (hand.Sees("DrawPalette"), hand.Sees("ScreenRecordingMenu")));
        hand.Hit(Key.Escape);
        hand.Click("End Quiz");
        AwaitResults(0);
        hand.Click("ExitButton");
        hand.Wait(1);
        // The quiz only hides the palette. The draw mode chosen before it is still in force
        // afterwards.
        Assert.True(hand.Sees("DrawPalette"));
    }

    [Fact]
    public void Where_one_play_is_watched_no_other_begins_a_quiz()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        // Collects where the Watch button lies for each play. Equal positions fall together in the
        // set, so a single entry means that the button never moved, whether or not a quiz button
        // stands beside it. Otherwise a tap meant for watching one play could hit the quiz button
        // of the next.
        var places = new HashSet<Vector2>();
        foreach ((string play, bool hasQuiz) in ((string, bool)[])[("Shell Drill", false), ("SLOB", true), ("Horns Lob", false)])
        {
            hand.Click(play);
            // The panel gets a moment to lay itself out before positions are read.
            hand.Wait(0.2f);
            Assert.Equal(hasQuiz, hand.Sees("Play Quiz"));
            places.Add(hand.Find("WatchPlay").Get<UiRect>()!.PixelArea.Min);
        }

        Assert.Single(places);
    }

    [Fact]
    public void The_results_say_where_the_right_place_was()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("SLOB");
        hand.Click("Play Quiz");
        // The quiz is ended before its first question, yet the results still list that question
        // with its right answer.
        hand.Hit(Key.Escape);
        hand.Click("End Quiz");
        AwaitResults(0);
        // OfType drops the nulls that Get yields for objects without the component, and Single
        // demands exactly one row.
        Assert.EndsWith("Region on court, on the right, 4 m from the far end line",
            world.Scenes.Objects().Select(each => each.Get<QuestionBreakdownSubController>()).OfType<QuestionBreakdownSubController>().Single().correctAnswerText.Text);
    }

    [Fact]
    public void A_quiz_can_be_taken_with_keys_alone()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Quiz this Playlist");
        hand.Hit(Key.Escape);
        Assert.True(hand.Sees("End Quiz"), "there is a way out before the first question");
        // The second Escape closes the dialog again, so that Space reaches the play and starts it.
        hand.Hit(Key.Escape);
        hand.Hit(Key.Space);
        AwaitQuestion();
        hand.Wait(0.5f);
        // Opening and closing the exit dialog must give the selection back to the control that had
        // it, or somebody without a pointer would lose their place.
        Control? before = world.Get<Focus>().Selected;
        hand.Hit(Key.Escape);
        hand.Hit(Key.Escape);
        Assert.Equal(before!, world.Get<Focus>().Selected);
        // Tab moves on until the wanted player is selected, 30 times at most. If the player is
        // never reached, the loop ends quietly and the check of the submitted id below fails
        // instead.
        for (int i = 0; i < 30 && world.Get<Focus>().Selected?.Object.Name != "Answer Defense Player (PG)"; i++) hand.Hit(Key.Tab);
        AnswerAndGoOn();
        // A player answer is kept as a list of ids, here with one entry.
        Assert.Equal(["aut:b01"], (List<string>)quiz.CurrentQuiz!.Answers.Values.Single());

        AwaitQuestion();
        hand.Wait(0.5f);
        // This question asks for a place. Holding an arrow key moves the aim, and Space sets the
        // answer there without submitting it.
        hand.Hold(Key.Right, 0.3f);
        hand.Hit(Key.Space);
        Vector3 first = (Vector3)quiz.Answers![0]!;
        hand.Hold(Key.Right, 0.3f);
        AnswerAndGoOn();
        // The answer can be moved before it is submitted. Both places are compared on screen, and
        // the later one must lie more than 100 pixels to the right.
        Assert.True(SeenAt((Vector3)quiz.CurrentQuiz!.Answers.Values.Single()).X > SeenAt(first).X + 100);

        // Enter must at least leave an answer chosen. If the prompt still stands after that, a
        // second Enter submits, and a last one leaves the explanation.
        void AnswerAndGoOn()
        {
            hand.Hit(Key.Enter);
            Assert.True(Answering.HasAnswer(question, quiz.Answers!));
            if (quiz.Stage == STAGE.SHOW_PROMPT) hand.Hit(Key.Enter);
            Assert.Equal(STAGE.SHOW_ANSWER, quiz.Stage);
            hand.Hit(Key.Enter);
            Assert.Equal(STAGE.NONE, quiz.Stage);
        }
    }

    [Fact]
    public void Keys_begin_at_a_player_who_is_in_the_picture()
    {
        OpenPlaybook(SPORTS.SOCCER);
        hand.Click("Switch of Play");
        hand.Click("Play Quiz");
        hand.Click("Start Quiz");
        hand.Hit(Key.Space);
        AwaitQuestion();
        hand.Wait(0.5f);
        // No Tab comes before Enter, so an answer can only come from the control that was selected
        // at the start, which therefore has to be one that can be chosen.
        hand.Hit(Key.Enter);
        Assert.True(Answering.HasAnswer(question, quiz.Answers!));
    }

    [Fact]
    public void After_a_wrong_answer_the_right_one_is_shown_as_right()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        Ask("Double Down");
        TextChoice[] texts = [.. question.Choices.Cast<TextChoice>()];
        string right = texts.First(choice => choice.IsCorrect).Text, wrong = texts.First(choice => !choice.IsCorrect).Text;
        hand.Click(wrong);
        hand.Click("Submit");
        // The tick belongs to the right answer, even though the other one was clicked.
        Assert.Equal((true, false), (IsTicked(right), IsTicked(wrong)));

        // These two steps end the first quiz and close its results, so that the playbook can be
        // opened for the second play.
        store.Dispatch(ACTIONS.QUIZ_EARLY_EXIT_END);
        store.Dispatch(ACTIONS.IN_PLAY_QUIZ_CLOSE);
        OpenPlaybook(SPORTS.BASKETBALL);
        Ask("SLOB");
        // The place is turned into pixels with the camera as it stands, so the camera gets time to
        // arrive first.
        hand.Wait(1.5f);
        // Four metres beside the middle of the region is far enough to count as wrong.
        hand.Click(SeenAt(((RegionChoice)question.Choices[0]).Data.Position + new Vector3(4, 0, 0)));
        hand.Click("Submit");
        Assert.False(quiz.SubmissionIsCorrect);
        // The mesh may be translucent, so its alpha is set to 1 and only the colour itself is
        // compared.
        Assert.Equal(Globals.Colors.CorrectLight, Find.ComponentsInAllScenes<RegionAnswer>().Single().mesh.Materials[0].Color.WithAlpha(1));

        void Ask(string play)
        {
            hand.Click(play);
            hand.Click("Play Quiz");
            hand.Click("PlayPauseButtonContainer");
            AwaitQuestion();
        }

        bool IsTicked(string answer) => hand.Find(answer).GetBelow<GradeWidget>()!.check.Object.IsActive;
    }

    [Fact]
    public void Many_long_answers_can_all_be_read_and_chosen()
    {
        const string Sentence = "Curl tight around the first screen and look for the ball over the inside shoulder, before the defender recovers.";
        Paintbox.Install(world);
        OpenPlaybook(SPORTS.BASKETBALL);
        // Twelve choices, of which only the last is right. That one, "Choice 11", becomes the long
        // sentence, and the explanation is emptied.
        string asked = Quizbook.Text("a", 3, string.Join(",", Enumerable.Repeat("false", 11).Append("true"))).Replace("Choice 11", Sentence).Replace("Because.", "");
        // The same question is asked twice, at 3 and at 5 seconds, so that there is a next
        // question to scroll back for.
        store.Dispatch(ACTIONS.LOAD_CONFIG, Quizbook.Of(("a", [Quizbook.Option(asked, asked.Replace("\"t\":3", "\"t\":5"))])));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, "a");
        store.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        AwaitQuestion();
        hand.Wait(0.5f);
        Label text = hand.Find(Sentence).GetBelow<Label>()!;
        Vector2 room = text.Object.Get<UiRect>()!.Size;
        // Shapes the sentence anew at the width of its label. It fits if nothing is cut off and
        // the height needed is no more than the label has.
        ITextLayout shown = world.Find<ITextShaper>()!.Shape(Sentence, text.Style, room.X, isPlain: true);
        Assert.True(!shown.IsCut && shown.Size.Y <= room.Y);
        hand.Click(Sentence);
        hand.Click("Submit");
        Assert.True(quiz.SubmissionIsCorrect);
        Assert.Equal("a?", hand.Find("Prompt").Get<Label>()!.Text); // there is no explanation to take its place

        hand.Click("Continue");
        AwaitQuestion();
        // Position 1 is the top of the list. The last of twelve answers was chosen before, so a
        // scroll position carried over would hide the first answers.
        Assert.True(hand.Find("TextAnswers").Parent!.Get<ScrollView>()!.Position.Y == 1, "The next question begins with its first answers.");
    }

    [Fact]
    public void Who_submits_just_when_the_time_is_up_still_gets_the_explanation()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Quiz this Playlist");
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        // The place of the button is noted while it is still there, since the click below has to
        // land on that spot after the stage has changed.
        Vector2 submit = hand.Find("Submit").Get<UiRect>()!.PixelArea.Center;
        // Nothing is chosen, so it is the clock that ends the question.
        Assert.True(world.Frames.StepUntil(() => quiz.Stage == STAGE.SHOW_ANSWER));
        // A click and an Enter that come just too late must not skip the explanation. A second
        // later, Continue works as usual.
        hand.Click(submit);
        hand.Hit(Key.Enter);
        Assert.Equal(STAGE.SHOW_ANSWER, quiz.Stage);
        hand.Wait(1);
        hand.Click("Continue");
        Assert.Equal(STAGE.NONE, quiz.Stage);
    }

    [Fact]
    public void No_time_runs_out_while_another_menu_is_open()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Quiz this Playlist");
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        hand.Click("ExitButton");
        float before = quiz.TimeRemaining;
        hand.Wait(5);
        // Compared without tolerance: five seconds in the dialog must not cost any time at all.
        Assert.Equal(before, quiz.TimeRemaining);
        hand.Click("Keep Going");
        hand.Wait(1);
        Assert.Equal(before - 1, quiz.TimeRemaining, 0.2f);

        // The machine slept for a minute.
        var time = (CountedTime)world.Clock.Source;
        (double step, time.Step) = (time.Step, 60);
        world.Frames.Step();
        time.Step = step;
        // One frame of 60 seconds may take only a fraction of a second from the time left. With 20
        // seconds left, 19.3 would still pass and a timed-out question would not.
        Assert.Equal(before - 1, quiz.TimeRemaining, 0.7f);
    }

    [Fact]
    public void A_question_is_framed_anew_when_the_window_is_resized()
    {
        OpenPlaybook(SPORTS.ULTIMATE);
        hand.Click("Quiz this Playlist");
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        hand.Wait(0.2f);
        // The pose the camera is heading for is compared, not the one it has reached, so the test
        // need not wait for the movement to end.
        CameraShift.Pose wide = world.Get<CameraShift>().Target;
        Vector2 window = world.Screen.Size;
        Resize(new Vector2(405, 720));
        Assert.NotEqual(wide, world.Get<CameraShift>().Target);
        Resize(window);
        // Back at the first size, exactly the first pose must come out: the framing follows from
        // the window and does not build on the pose before.
        Assert.Equal(wide, world.Get<CameraShift>().Target);

        void Resize(Vector2 size)
        {
            world.Screen.Resize(size, 1);
            hand.Wait(0.2f);
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 360)]
    [InlineData(405, 720)]
    public void The_hint_how_to_start_lies_between_the_controls(int width, int height)
    {
        // The window gets its size before the program is loaded, so that the layout starts out
        // with it.
        world.Screen.Resize(new Vector2(width, height), 1);
        OpenPlaybook(SPORTS.SOCCER);
        hand.Click("Quiz this Playlist");
        hand.Wait(0.5f);
        Assert.True(hand.Sees("StartHint"));
        Rect hint = hand.Find("StartHint").Get<UiRect>()!.PixelArea;
        foreach (string controls in (string[])["LeftJoystick", "RightJoystick", "WASDKeys", "BottomControls"])
            Assert.True(hint.Intersect(hand.Find(controls).Get<UiRect>()!.PixelArea).IsEmpty, controls);
    }

    [Fact]
    public void Who_leaves_for_the_playbook_gets_there_past_the_results()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        hand.Click("Quiz this Playlist");
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        hand.Click("SelectPlaybookButton");
        hand.Click("End Quiz");
        hand.Wait(0.5f);
        // The first leave led to the results. Escape there goes on to the playbook that was asked
        // for, not back to the play.
        hand.Hit(Key.Escape);
        Assert.True(hand.Sees("PlaybookCanvas") && !hand.Sees("QuizResults"));
        // Only one play of the playlist has progress, because the quiz ended before the others
        // were reached.
        Assert.Equal(["pp14609"], state.ConfigState.PlayProgressionsById.Keys);
    }

    [Fact]
    public void A_refresh_that_takes_the_next_play_away_leads_to_the_results()
    {
        OpenPlaybook(SPORTS.BASKETBALL);
        Load("a", "b");
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, "list");
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
        world.Frames.Step();
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        AwaitQuestion();
        // While the question of "a" stands, the config is replaced by one with neither "a" nor
        // "b". The standing question can still be answered, but there is no next play.
        Load("c");
        // Choice 0 is the right one by default in Quizbook.Text, so the one question asked gives
        // 100.
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, 0);
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        hand.Click("Continue");
        AwaitResults(100);
        hand.Click("Retry");
        // Neither play of this quiz exists any longer, so Retry has nothing to start and the
        // results stay.
        Assert.Equal(STAGE.RESULTS, quiz.Stage);

        void Load(params string[] plays) =>
            store.Dispatch(ACTIONS.LOAD_CONFIG, Quizbook.Of([.. plays.Select(play => (play, new[] { Quizbook.Option(Quizbook.Text("q", 2)) }))]));
    }

    [Fact]
    public void Several_options_are_chosen_before_their_quizzes()
    {
        OpenPlaybook(SPORTS.ULTIMATE);
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, DRAW_MODE.WORLD);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, "ult-stacks");
        hand.Click("Vertical Stack Read");
        hand.Click("Play Quiz");
        hand.Click("Open Under");
        // With no option chosen, the quiz cannot be started.
        Assert.False(hand.Find("Start Quiz").Get<Button>()!.IsInteractable);
        // All options are switched on and one is then taken out, which leaves 0 and 2.
        hand.Click("AllOptionsToggle");
        hand.Click("Deep Strike");
        hand.Click("Start Quiz");
        hand.Click("PlayPauseButtonContainer");
        AwaitQuestion();
        // The active play shows option 0 and the next quiz is option 2, so option 1 is passed
        // over.
        Assert.Equal((0, 2), (state.ActivePlayState.ActivePlay!.PlayOption, quiz.ActiveTest!.PeekNextQuiz(state.ConfigState.Config)!.OptionNumber));
        Assert.False(state.UIState.PlayDrawerState.ShouldDraw, "A pen that was out would draw where a tap is to answer.");
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE, 640, 360)]
    [InlineData(SPORTS.SOCCER, 405, 720)]
    [InlineData(SPORTS.BASKETBALL, 1280, 720)]
    public void Everything_that_is_asked_about_can_be_tapped_in_every_window(SPORTS sport, int width, int height)
    {
        world.Screen.Resize(new Vector2(width, height), 1);
        Paintbox.Install(world);
        OpenPlaybook(sport);
        // Failures are gathered and reported together, so one run names all the questions that
        // cannot be answered, not just the first.
        var failures = new List<string>();
        // The loop runs over a copy, so a change to the plays while quizzes are taken cannot break
        // the enumeration.
        foreach (PlayData play in state.ConfigState.Config.PlaysById.Values.ToArray())
        {
            foreach (int option in play.OptionsWithQuestions())
            {
                // A failed assertion is an exception too. Catching it here lets the next option
                // still be tried.
                try { Answer(play, option); }
                catch (Exception e) { failures.Add($"{play} {option} {quiz.CurrentQuestion?.Question.Prompt}: {e.Message}"); }
                // Runs after a failure as well, or the next option would start with this quiz
                // still open.
                store.Dispatch(ACTIONS.QUIZ_EARLY_EXIT_END);
                store.Dispatch(ACTIONS.IN_PLAY_QUIZ_CLOSE);
            }
        }
        Assert.True(failures.Count == 0, string.Join("\n", failures));

        void Answer(PlayData play, int option)
        {
            store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play.Id);
            store.Dispatch(ACTIONS.LEARN_PANEL_SET_OPTION, option);
            store.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
            store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
            for (int left = play.PlayOptions[option].QuestionsTimings.Count; left > 0; left--)
            {
                AwaitQuestion();
                hand.Wait(1.5f);
                failures.AddRange(Hidden().Select(name => $"{play}: {question.Prompt} {name} is hidden"));
                // A question can have several right choices, and all of them must be tapped for
                // the submission to be correct.
                foreach (Choice choice in question.Choices.Where(choice => choice.IsCorrect)) Tap(choice);
                Assert.True(Answering.HasAnswer(question, quiz.Answers!), $"{play}: {question.Prompt}");
                hand.Click("Submit");
                Assert.True(quiz.SubmissionIsCorrect, $"{play}: {question.Prompt}");
                hand.Click("Continue");
            }
        }
    }

    /// <summary>Whom the question names, but nobody sees. Both teams may have a player of that name.</summary>
    IEnumerable<string> Hidden()
    {
        const float BarelyCovered = 5;
        Camera camera = world.Get<CameraSet>().OfWindow!;
        // The free area runs from the top of the window to the menu and 5 pixels into it. With the
        // menu at 620, a label may reach down to 625.
        var free = new Rect(0, 0, world.Screen.Size.X, hand.Find("StandardMenu").Get<UiRect>()!.PixelArea.Y + BarelyCovered);
        return from label in world.Scenes.Objects().Select(each => each.Get<FieldLabel>()).OfType<FieldLabel>()
            where label.Object.IsActive && Regex.IsMatch(question.Prompt, $@"\b{label.Text}\b")
            group label.AreaIn(camera) ?? default by label.Text into areas
            where !areas.Any(area => free.Contains(area.Min) && free.Contains(area.Max))
            select areas.Key;
    }

    void Tap(Choice choice)
    {
        switch (choice)
        {
            case TextChoice text: hand.Click(text.Text); break;
            case PlayerChoice players:
                // The button on a player is named after the object in the world, not after the id:
                // "Defense Player (5)" is tapped as "Answer Defense Player (5)".
                foreach (string id in players.PlayerIDs) hand.Click($"Answer {state.WorldObjectsState.PlayerTransformForId[id].Object.Name}");
                break;
            case RegionChoice region:
                hand.Click(SeenAt(region.Data.Position));
                break;
        }
    }

    /// <summary>
    /// Gives the pixel where a place on the field appears and drops the depth. The result holds
    /// only for the camera as it is now, so a moving camera must have come to rest first.
    /// </summary>
    Vector2 SeenAt(Vector3 place)
    {
        Vector3 seen = world.Get<CameraSet>().OfWindow!.ToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>
    /// The first call in a test loads the program, with the sport set beforehand. Later calls find
    /// the shared scene loaded and only open the play menu again.
    /// </summary>
    void OpenPlaybook(SPORTS sport)
    {
        Configurator.Sport = sport;
        if (world.Scenes.Find(SceneState.GameSharedSceneName) == null)
        {
            world.Get<StartOptions>().OpensDemoPlay = true;
            Content.Register(world);
            world.Scenes.LoadNow(SceneState.InitialSceneName);
            Assert.True(world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton")));
        }

        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        hand.Wait(0.2f);
    }

    void AwaitQuestion() => Assert.True(world.Frames.StepUntil(() => quiz.Stage == STAGE.SHOW_PROMPT), "nothing is asked");

    /// <summary>
    /// Waits until the results stand, then 2.5 seconds more before the grade is read. The grade is
    /// compared as text, so 50 must appear as "50".
    /// </summary>
    void AwaitResults(int grade)
    {
        Assert.True(world.Frames.StepUntil(() => quiz.Stage == STAGE.RESULTS));
        hand.Wait(2.5f);
        Assert.Equal($"{grade}", Find.ComponentsInAllScenes<QuizResultsSubController>().Single().GradeText);
    }

    static IEnumerable<PlayerSelectIndicator> Markers() => Find.ComponentsInAllScenes<PlayerSelectIndicator>();
}
