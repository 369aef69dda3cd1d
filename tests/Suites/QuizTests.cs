/*
 * Takes quizzes through the screen as a user would and compares the grade shown, and in many
 * scenarios the progress kept, with what was answered. The simpler scenarios hand TakeQuiz a play,
 * a way to answer and a grade. The others spell the steps out because they retry, leave early, let
 * the time run out or take a whole playlist. The order matters: a question must be there before it
 * is answered, and verifyGrade must see the results before Retry or the exit is pressed.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;
using Orvane;

namespace Suites;

/// <summary>Quizzes on a play and on a whole playlist, with answers on the field and in words, from the first question to the stored score.</summary>
public sealed class QuizTests : BaseTestSuite
{
    /// <summary>
    /// First is the id under which the score of Play is stored: scenarios open the play by name but
    /// look up its progress by id. Second and Third are the other ids that have progress after the
    /// playlist quiz.
    /// </summary>
    const string Play = "Zone Ball Screen", First = "pp14609", Second = "pp14600", Third = "pp12619";
    const string Right = "Defense Player (PF)", Wrong = "Defense Player (PG)";
    /// <summary>
    /// Counts questions, not plays: four have to run out, while progress is then checked for three
    /// play ids.
    /// </summary>
    const int QuestionsInPlaylist = 4;

    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        // Long enough for the camera to show everybody who may be the answer.
        Mocks.QuestionTimeToAnswer = 3;
    }

    [Scenario]
    public void ProgressionPlayerQuizComplete100() => TakeQuiz(Play, () => submitPlayerAnswer(Right), 100);

    [Scenario]
    public void ProgressionPlayerQuizComplete0() => TakeQuiz(Play, () => submitPlayerAnswer(Wrong), 0);

    [Scenario]
    public void ProgressionRegionQuizComplete100() => TakeQuiz("SLOB", () => submitRegionAnswer(new(-11.5f, 0, 4.2f)), 100);

    [Scenario]
    public void ProgressionRegionQuizComplete0() => TakeQuiz("SLOB", () => submitRegionAnswer(new(-6, 0, 6)), 0);

    /// <summary>
    /// Two questions, of which one is answered rightly, so the grade is 1 of 2, or 50.
    /// </summary>
    [Scenario]
    public void ProgressionTextAndPlayerQuizComplete50() => TakeQuiz("Double Down", () =>
    {
        submitAnswer(() => PressText("Curl First Screen"));
        // Continue has cleared the first question. Without this check WaitForQuestion could be
        // content with the old question and the player would be pressed too early.
        Assert.Null(appState.UIState.QuestionsUIState.CurrentQuestion);
        WaitForQuestion();
        submitPlayerAnswer("Defense Player (5)");
    }, 50);

    [Scenario]
    public void ProgressionPlayerQuizEarlyExit() => TakeQuiz(Play, () =>
    {
        // Waiting for the button makes sure that the question is on the screen; that it is
        // unusable shows that nothing has been picked before the exit.
        Assert.False(Wait.ForObject(() => Find.ButtonWithText("Submit")).IsUsable);
        endQuizEarly();
    }, 0);

    [Scenario]
    public void ProgressionPlayerQuizRetry()
    {
        OpenDemoAndPlay(Play, PLAY_QUIZ);
        startPlayAndWaitForQuestion();
        submitPlayerAnswer(Wrong);
        verifyGrade(0);
        // The stored 0 is checked before the retry, so the 100 at the end proves that a later
        // score replaces an earlier one.
        AssertProgress(First, quizScore: 0);
        Press("Retry");
        startPlayAndWaitForQuestion();
        submitPlayerAnswer(Right);
        verifyGradeAndExit(100);
        AssertProgress(First, quizScore: 100);
    }

    [Scenario]
    public void PlayerQuizEarlyExit100()
    {
        OpenDemoAndPlay(Play, PLAY_QUIZ);
        startPlayAndWaitForQuestion();
        // Leaves between Submit and Continue: the answer has to count from Submit on, or the grade
        // would be 0.
        submitPlayerAnswer(Right, pressContinue: false);
        endQuizEarly();
        verifyGradeAndExit(100);
    }

    [Scenario]
    public void PlayerQuizQuestionTimeout()
    {
        OpenDemoAndPlay(Play, PLAY_QUIZ);
        startPlay();
        sitThroughQuestions(1);
        verifyGradeAndExit(0);
    }

    [Scenario]
    public void PlayerQuizEarlyExitReplay()
    {
        OpenDemoAndPlay(Play, PLAY_QUIZ);
        for (int round = 0; round < 2; round++)
        {
            // The first round comes here from OpenDemoAndPlay. The second starts in play mode,
            // where verifyGradeAndExit left it, and has to choose the quiz again.
            if (round > 0) SelectPlayAndLearnFromPlayMode(Play, PLAY_QUIZ);
            startPlayAndWaitForQuestion();
            Assert.False(Wait.ForObject(() => Find.ButtonWithText("Submit")).IsUsable);
            endQuizEarly();
            verifyGradeAndExit(0);
        }
    }

    [Scenario]
    public void PlayCompletesThenPlayQuiz()
    {
        OpenDemoAndPlay(Play, WATCH_PLAY);
        startPlay();
        // The play has to run to its end first, so that the quiz is started from a finished play
        // and must still reach its question.
        Wait.Until(() => appState.TimeState.PlayComplete);
        SelectPlayAndLearnFromPlayMode(Play, PLAY_QUIZ);
        startPlayAndWaitForQuestion();
        endQuizEarly();
        verifyGradeAndExit(0);
    }

    [Scenario]
    public void ProgressionMultiQuizComplete0()
    {
        OpenDemoPlaylistQuiz();
        startPlay();
        sitThroughQuestions(QuestionsInPlaylist);
        verifyGradeAndExit(0);
        foreach (string play in (string[])[First, Second, Third]) AssertProgress(play, quizScore: 0);
    }

    [Scenario]
    public void ProgressionMultiQuizEarlyExit100()
    {
        OpenDemoPlaylistQuiz();
        startPlayAndWaitForQuestion();
        submitPlayerAnswer(Right, pressContinue: false);
        endQuizEarly();
        verifyGradeAndExit(100);
        AssertProgress(First, quizScore: 100);
        // One of the four questions was answered and the grade is still 100, so unanswered ones
        // don't lower it here. Plays that were not reached get no progress entry at all.
        Assert.Equal([First], appState.ConfigState.PlayProgressionsById.Keys);
    }

    [Scenario]
    public void MultiQuizRetry()
    {
        OpenDemoPlaylistQuiz();
        startPlayAndWaitForQuestion();
        submitPlayerAnswer(Right, pressContinue: false);
        endQuizEarly();
        verifyGrade(100);
        Press("Retry");
        // After the retry all four questions must come again and none is answered, so a grade of 0
        // shows that the earlier 100 is not carried over.
        startPlay();
        sitThroughQuestions(QuestionsInPlaylist);
        verifyGradeAndExit(0);
    }

    /// <summary>A quiz on one play, up to the score that is remembered of it.</summary>
    void TakeQuiz(string play, Action answer, int grade)
    {
        OpenDemoAndPlay(play, PLAY_QUIZ);
        // Read while the play is open, so that the progress is looked up for this play whatever is
        // active after the exit.
        string id = appState.ActivePlayState.ActivePlay!.Id;
        startPlayAndWaitForQuestion();
        answer();
        verifyGradeAndExit(grade);
        AssertProgress(id, quizScore: grade);
    }

    static void startPlay() => Press("PlayPauseButtonContainer");

    void startPlayAndWaitForQuestion()
    {
        startPlay();
        WaitForQuestion();
    }

    void WaitForQuestion() => Wait.ForObject(() => appState.UIState.QuestionsUIState.CurrentQuestion);

    /// <summary>Answers nothing until the time is up, and goes on.</summary>
    void sitThroughQuestions(int numQuestions)
    {
        for (int i = 0; i < numQuestions; i++)
        {
            WaitForQuestion();
            PressText("Continue");
        }
    }

    static void submitAnswer(Action answerPicker, bool pressContinue = true)
    {
        Button submit = Wait.ForObject(() => Find.ButtonWithText("Submit"));
        Assert.False(submit.IsUsable);
        answerPicker();
        // Unusable before the pick and usable after it: together the two checks prove that the
        // picker really chose something.
        Assert.True(submit.IsUsable);
        Click(submit);
        if (pressContinue) PressText("Continue");
    }

    void submitPlayerAnswer(string player, bool pressContinue = true) =>
        submitAnswer(() =>
        {
            WaitForCamera();
            Press($"Answer {player}");
        }, pressContinue);

    void submitRegionAnswer(Vector3 worldPoint) => submitAnswer(() =>
    {
        // The point is turned into a pixel after the wait, because a pixel worked out while the
        // camera moves would no longer lie on the same spot.
        WaitForCamera();
        Vector3 seen = world.Get<CameraSet>().OfWindow!.ToScreen(worldPoint);
        hand.Click(new Vector2(seen.X, seen.Y));
    });

    /// <summary>
    /// Uses 1.5 of the QuestionTimeToAnswer of 3 set in BeforeEachTest. A wait as long as that
    /// limit would let the question run out before the answer.
    /// </summary>
    static void WaitForCamera() => Wait.Seconds(1.5f);

    static void endQuizEarly()
    {
        Press("ExitButton");
        PressText("End");
    }

    void verifyGrade(int grade)
    {
        // The state reaches the results first, then the transitions end, then the text is
        // compared. Callers press Retry or the exit right afterwards, which needs a screen that
        // has settled.
        Wait.Until(() => appState.UIState.QuestionsUIState.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS);
        Wait.Until(() => !TransitionDriver.AnyActiveTransitions);
        Wait.Until(() => Find.ComponentInAllScenes<QuizResultsSubController>()?.GradeText == $"{grade}");
    }

    void verifyGradeAndExit(int grade)
    {
        verifyGrade(grade);
        Press("ExitButton");
    }
}
