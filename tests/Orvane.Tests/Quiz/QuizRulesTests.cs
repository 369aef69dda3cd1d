/*
 * Checks the rules of quizzes by dispatching actions and reading the state: how answers are
 * judged, when the play stops, how grades are worked out and which quiz comes next. Load puts a
 * made-up playlist into the store, Begin goes on to the first question of play "p", Run moves the
 * clock and Answer deals with one question. Where a play has to end, the tests dispatch
 * SYSTEM_PLAY_COMPLETE themselves, and that step matters for moving on to the next quiz.
 */
using System.Numerics;
using Engine;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>What is asked when, and what counts as right, without any screen.</summary>
public sealed class QuizRulesTests : StoreFixture
{
    QuestionsUIState quiz => state.UIState.QuestionsUIState;

    [Theory]
    [InlineData("true,false,true", "0,2", true)]
    [InlineData("true,false,true", "0", false)]
    [InlineData("true,false,true", "0,1,2", false)]
    [InlineData("true,false,true", "0,1,2,1", true)]
    [InlineData("true,false", "", false)]
    public void All_that_is_right_and_nothing_else_is_right(string choices, string picked, bool isRight)
    {
        Begin(Quizbook.Text("q", 2, choices));
        // Selecting a choice twice takes it back: "0,1,2,1" leaves 0 and 2 and is right, while
        // "0,1,2" keeps the wrong 1.
        foreach (string choice in picked.Split(',', StringSplitOptions.RemoveEmptyEntries)) store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, int.Parse(choice));
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        // After the first submission a further choice must change nothing. With "0,1,2" it would
        // otherwise take back the 1 and turn a wrong answer into a right one.
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, 1);
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        Assert.Equal((STAGE.SHOW_ANSWER, isRight), (quiz.Stage, quiz.SubmissionIsCorrect));
        // Works out what should still be selected: the choices picked exactly once. This holds as
        // long as no case picks a choice more than twice.
        IEnumerable<string> pickedOnce = picked.Split(',').GroupBy(choice => choice).Where(same => same.Count() == 1 && same.Key != "").Select(same => same.Key);
        Assert.Equal(pickedOnce.Select(int.Parse).Order(), ((List<bool>)quiz.CurrentQuiz!.Answers["q"]).Index().Where(choice => choice.Item).Select(choice => choice.Index));
    }

    [Theory]
    [InlineData("9,2", true)]
    [InlineData("2", false)]
    [InlineData("2,9,1", false)]
    [InlineData("1,2,1,9", true)]
    [InlineData("2,2", false)]
    public void Players_are_tapped_in_any_order_and_tapped_again_to_take_them_back(string taps, bool isRight)
    {
        Begin(Quizbook.Players("q", 2, "\"2\",\"9\""));
        store.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("1", Vector2.Zero));
        // Taken before the taps, to show that tapping players answers the question and does not
        // change the active player.
        string selected = state.ActivePlayState.ActivePlayerId;
        // Taps toggle: "1,2,1,9" ends with 2 and 9, which is right, while "2,2" ends with nobody.
        foreach (string player in taps.Split(',')) store.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, PlayerIdUtils.AutonomousPrefix + player);
        Assert.Equal(selected, state.ActivePlayState.ActivePlayerId);
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        Assert.Equal(isRight, quiz.SubmissionIsCorrect);
    }

    [Fact]
    public void The_last_place_tapped_counts()
    {
        Begin(Quizbook.Place("q", 2, 5, 10));
        store.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("1", new Vector2(0, 0)));
        store.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("1", new Vector2(-6.5f, 10.5f)));
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        Assert.True(quiz.SubmissionIsCorrect);
        // The tap is stored as a point on the ground, its second coordinate becoming Z and the
        // height 0; the earlier tap at the origin is replaced.
        Assert.Equal(new Vector3(-6.5f, 0, 10.5f), quiz.CurrentQuiz!.Answers["q"]);
    }

    [Fact]
    public void The_play_stops_exactly_at_its_questions_and_goes_on_after_them()
    {
        // "a" and "b" share second 2, so the play must halt twice at the same time. "c" begins at
        // 9 without pausing the play, with 8 seconds to answer and 4 seconds of play to pass
        // meanwhile.
        Begin(Quizbook.Text("a", 2), Quizbook.Text("b", 2), Quizbook.Text("c", 9, time: 8, pauses: false, duration: 4));
        Assert.Equal((2, "a"), (state.TimeState.AnimationTime, quiz.CurrentQuestion!.Question.Id));
        Run(5);
        // While a question is open, neither running time nor a jump to 15 may move the play.
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 15f);
        Assert.Equal(2, state.TimeState.AnimationTime);
        Answer();
        Run(5);
        Assert.Equal((2, "b"), (state.TimeState.AnimationTime, quiz.CurrentQuestion!.Question.Id));
        Answer();
        // From 2 to 9 takes 14 updates of half a second; the other 6 find the question open and
        // change nothing.
        Run(10);
        Assert.Equal((9, "c"), (state.TimeState.AnimationTime, quiz.CurrentQuestion!.Question.Id));

        // A quarter of the 8 seconds is used up, so a quarter of the 4 seconds of play passes: 9
        // becomes 10. The ordinary time updates below add nothing.
        store.Dispatch(ACTIONS.QUESTION_TIME_UPDATE, 2f);
        Run(5);
        Assert.Equal(10, state.TimeState.AnimationTime); // the play runs through the question as its time runs out
        // Exactly 8 seconds are now used and the question is still open; the next hundredth of a
        // second closes it as wrong.
        store.Dispatch(ACTIONS.QUESTION_TIME_UPDATE, 6f);
        Assert.Equal(STAGE.SHOW_PROMPT, quiz.Stage);
        store.Dispatch(ACTIONS.QUESTION_TIME_UPDATE, 0.01f);
        Assert.Equal((STAGE.SHOW_ANSWER, false), (quiz.Stage, quiz.SubmissionIsCorrect));
        store.Dispatch(ACTIONS.QUESTION_CONTINUE);
        // Thirty seconds are more than what is left, so the clock stops at the end of the play, at
        // 20.
        Run(30);
        Assert.Equal(20, state.TimeState.AnimationTime);
    }

    /// <summary>
    /// Exact halves go to the even number: 1 of 8 is 12.5 and becomes 12, 3 of 8 is 37.5 and
    /// becomes 38. Other values round as usual, 2 of 3 from 66.7 to 67.
    /// </summary>
    [Theory]
    [InlineData(8, 1, 12)]
    [InlineData(8, 3, 38)]
    [InlineData(8, 5, 62)]
    [InlineData(3, 2, 67)]
    public void Grades_are_rounded_to_the_even_neighbour(int questions, int right, int grade)
    {
        Begin([.. Enumerable.Range(0, questions).Select(i => Quizbook.Text($"q{i}", 2))]);
        // The right answers come first. Run after each answer gives the clock time to bring up the
        // next question, and after the last one to complete the quiz.
        for (int i = 0; i < questions; i++, Run(1)) Answer(isRight: i < right);
        Assert.Equal((grade, true), (quiz.ActiveTest!.Grade, quiz.CurrentQuiz!.QuestionsComplete));
    }

    [Fact]
    public void A_playlist_asks_play_after_play_and_again_from_the_first()
    {
        // Option 1 of "p" and the whole of "q" have no questions and must be passed over, so three
        // quizzes remain.
        Load(("p", [Quizbook.Option(Quizbook.Text("a", 2)), Quizbook.Option(), Quizbook.Option(Quizbook.Text("b", 3))]), ("q", [Quizbook.Option()]),
            ("r", [Quizbook.Option(Quizbook.Text("c", 4))]));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
        List<string> asked = Take();
        Assert.Equal(["p0 a", "p2 b", "r0 c"], asked);
        // Take answers only the first question correctly, and each quiz keeps its own grade.
        Assert.Equal([100, 0, 0], quiz.ActiveTest!.TestList.Select(each => each.Grade));

        store.Dispatch(ACTIONS.IN_PLAY_QUIZ_RETRY);
        Assert.Equal(0, quiz.ActiveTest!.Grade);
        // A retry must ask the same questions in the same order, starting from a grade of 0.
        Assert.Equal(asked, Take());

        List<string> Take()
        {
            var asked = new List<string>();
            for (int i = 0; i < 3; i++)
            {
                Run(30);
                asked.Add($"{state.ActivePlayState.ActivePlay!.Id}{state.ActivePlayState.ActivePlay.PlayOption} {quiz.CurrentQuestion!.Question.Id}");
                Answer(isRight: i == 0);
                store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
            }

            return asked;
        }
    }

    [Fact]
    public void A_play_that_ends_before_its_last_answer_still_leads_to_the_next_one()
    {
        Load(("p", [Quizbook.Option(Quizbook.Text("a", 20))]), ("q", [Quizbook.Option(Quizbook.Text("b", 2))]));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
        Run(30);
        // The play is reported complete while its question at second 20 is still open; the later
        // answer must then lead on to "q".
        store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        Answer();
        Run(5);
        Assert.Equal("b", quiz.CurrentQuestion!.Question.Id);
    }

    [Fact]
    public void Chosen_options_are_asked_in_their_order_and_the_next_time_others_can_be_chosen()
    {
        Load(("p", [Quizbook.Option(Quizbook.Text("a", 2)), Quizbook.Option(Quizbook.Text("b", 2)), Quizbook.Option(Quizbook.Text("c", 2))]));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
        // Option 2 is chosen before 0, yet "a" of option 0 is asked first and option 2 is next:
        // the order of the options counts, not that of the choosing. Starting the quiz also
        // empties the selection.
        foreach (int option in (int[])[2, 0]) store.Dispatch(ACTIONS.OPTION_QUIZ_TOGGLE_OPTION, (true, option));
        store.Dispatch(ACTIONS.LEARN_PANEL_OPTION_QUIZ);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
        Run(5);
        Assert.Equal(("a", "Sketch - Main"), (quiz.CurrentQuestion!.Question.Id, quiz.ActiveTest!.QuizSubHeader));
        Assert.Equal(2, quiz.ActiveTest.PeekNextQuiz(state.ConfigState.Config)!.OptionNumber);
        Assert.Empty(state.UIState.PlaybookUIState.OptionQuizOptions);
    }

    [Fact]
    public void Without_questions_no_quiz_begins()
    {
        Load(("p", [Quizbook.Option()]));
        ACTIVE_MODES before = state.ActiveModeState.ActiveMode;
        // Tries the three ways into a quiz one after the other; the mode must be the old one
        // afterwards.
        foreach (ACTIONS quizzes in (ACTIONS[])[ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ, ACTIONS.LEARN_PANEL_PLAY_QUIZ, ACTIONS.LEARN_PANEL_OPTION_QUIZ])
            store.Dispatch(quizzes);
        Assert.Equal((before, false), (state.ActiveModeState.ActiveMode, state.ActivePlayState.ShowQuestions));
        Assert.Equal("There are no questions to answer", state.UIState.ToastMessageState.ToastMessage);
    }

    [Fact]
    public void The_best_grade_of_each_option_is_kept_also_on_the_device()
    {
        Load(("p", [Quizbook.Option(Quizbook.Text("a", 2)), Quizbook.Option(Quizbook.Text("b", 2))]));
        Take(isRight: false, 0);
        Take(isRight: true, 100);
        Take(isRight: false, 100);
        // The condition is never true, so this simply lets five frames pass, time for the scores
        // to be stored. The scores in memory are then cleared, so those read after CONFIG_LOADED
        // must come from storage.
        world.Frames.StepUntil(() => false, 5);
        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        world.Frames.StepUntil(() => false, 5);
        Assert.Equal([100, 0], state.ConfigState.PlayProgressionsById["p"].QuizScore);

        // Takes one quiz and compares the stored scores. Grades of 0, 100 and 0 give a best of 0,
        // 100 and 100; the second option is not answered and stays at 0.
        void Take(bool isRight, int best)
        {
            store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
            Run(5);
            Answer(isRight);
            Run(30);
            store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
            store.Dispatch(ACTIONS.IN_PLAY_QUIZ_ENDED, quiz.ActiveTest!.Grade);
            Assert.Equal([best, 0], state.ConfigState.PlayProgressionsById["p"].QuizScore);
        }
    }

    void Load(params (string, string[])[] plays)
    {
        store.Dispatch(ACTIONS.LOAD_CONFIG, Quizbook.Of(plays));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, "list");
    }

    /// <summary>Takes the quiz of a play up to its first question.</summary>
    void Begin(params string[] questions)
    {
        Load(("p", [Quizbook.Option(questions)]));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        store.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        // Five seconds reach the first question only if it lies within them; the questions used
        // here begin at 2.
        Run(5);
    }

    /// <summary>
    /// Sends half-second updates, so Run(5) makes ten of them. A length that is no multiple of 0.5
    /// is rounded up to the next update.
    /// </summary>
    void Run(float seconds)
    {
        for (int i = 0; i < seconds * 2; i++) store.Dispatch(ACTIONS.TIME_UPDATE, 0.5f);
    }

    /// <summary>
    /// Choice 0 is the right one in the text questions answered here; a wrong answer is an empty
    /// submission. Continuing closes the question so that the play can go on.
    /// </summary>
    void Answer(bool isRight = true)
    {
        if (isRight) store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, 0);
        store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
        store.Dispatch(ACTIONS.QUESTION_CONTINUE);
    }
}
