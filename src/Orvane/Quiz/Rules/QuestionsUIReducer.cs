/*
 * Works out the next quiz state from the old one and an action. A quiz action builds ActiveTest,
 * and PLAY_TEST_LOAD_DATA takes the next quiz from it. While that quiz plays, clock updates go
 * through Ask to open a question that is due. Selections then fill Answers, and Judge grades them
 * on submit, on continue or when time runs out. GoOn moves from prompt to answer and then back to
 * no question, which lets the clock open another.
 */
using Engine;
using Kelvo;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane;

public static class QuestionsUIReducer
{
    public static QuestionsUIState Reduce(
        QuestionsUIState old, OrvaneAction action, ConfigState config, ActivePlayState activePlay, PlaybookUIState playbook, TimeState time,
        VRState vr)
    {
        // Null outside SHOW_PROMPT, so the guards below ignore selections and submits once the
        // answer is shown.
        QUESTION_TYPE? asked = old.Stage == STAGE.SHOW_PROMPT ? old.CurrentQuestion?.Question.QuestionType : null;
        var next = new Draft<QuestionsUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ:
                next.Edit.ActiveTest = QuizSources.Build(action.Action, config.Config, activePlay, playbook);
                next.Edit.Stage = STAGE.NONE;
                break;
            // The open question goes with the old quiz, because Judge looks it up in CurrentQuiz.
            case ACTIONS.PLAY_TEST_LOAD_DATA:
                next.Edit.CurrentQuiz = old.ActiveTest!.GetNextQuiz(config.Config);
                next.Edit.CurrentQuiz.StartTime = World.Current.Outside.Calendar.GetUtcNow().UtcDateTime;
                (next.Edit.CurrentQuestion, next.Edit.Stage) = (null, STAGE.NONE);
                break;

            case ACTIONS.TIME_UPDATE when activePlay.ShowQuestions && old.CurrentQuestion == null:
                float now = time.AnimationTime + action.Get<float>();
                // Takes the first ungraded question whose timing fits. Without a match, Find gives
                // a default tuple whose Question is null, so the pattern fails and nothing is
                // asked.
                if (old.CurrentQuiz?.Questions.Find(question => question.IsRight == null && question.Question.IsTimingCurrent(now)).Question is { } due)
                    Ask(next.Edit, due);
                break;

            case ACTIONS.QUESTION_ANSWER_SELECT when asked != null:
            // Clicks on players or the court count as a selection only for the matching blind
            // question; the others need QUESTION_ANSWER_SELECT.
            case ACTIONS.INPUT_PLAYER_CLICK when asked == QUESTION_TYPE.PLAYER_BLIND_CHOICE:
            case ACTIONS.INPUT_COURT_INTERACT_CLICK when asked == QUESTION_TYPE.REGION_BLIND_CHOICE:
            case ACTIONS.INPUT_COURT_INTERACT_END when asked == QUESTION_TYPE.REGION_BLIND_CHOICE && vr.UsingVR:
                Answering.Select(old.CurrentQuestion!.Question, next.Edit.Answers!, action.Data);
                break;
            case ACTIONS.QUESTION_ANSWER_SUBMIT when asked != null:
                Judge(next.Edit);
                break;
            case ACTIONS.QUESTION_CONTINUE:
                GoOn(ref next);
                break;
            case ACTIONS.QUESTION_TIME_UPDATE:
                next.Edit.TimeRemaining -= action.Get<float>();
                // With 0.3 left, a step of 0.5 gives -0.2, and an open prompt is graded with
                // whatever is selected. Exactly 0 is not yet out of time.
                if (next.Edit.TimeRemaining < 0) GoOn(ref next);
                break;

            case ACTIONS.QUIZ_EARLY_EXIT:
                next.Edit.EarlyExit = VISIBILITY.VISIBLE;
                next.Edit.EarlyExitDestination = action.Get<QuestionsUIState.EARLY_EXIT_DESTINATION>();
                break;
            case ACTIONS.QUIZ_EARLY_EXIT_CONTINUE:
                next.Edit.EarlyExit = VISIBILITY.HIDDEN;
                break;

            case ACTIONS.IN_PLAY_QUIZ_ENDED:
                next.Edit.OverallGrade = action.Get<int>();
                (next.Edit.EarlyExit, next.Edit.Stage) = (VISIBILITY.HIDDEN, STAGE.RESULTS);
                break;
            case ACTIONS.IN_PLAY_QUIZ_RETRY:
                next.Edit.ActiveTest!.ResetTest();
                next.Edit.Stage = STAGE.NONE;
                break;
            case ACTIONS.IN_PLAY_QUIZ_CLOSE:
                (next.Edit.ActiveTest, next.Edit.CurrentQuiz, next.Edit.CurrentQuestion) = (null, null, null);
                next.Edit.Stage = STAGE.NONE;
                break;

            case ACTIONS.ERROR_POST_ERROR or ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
        }

        return next.Result;
    }

    static void Ask(QuestionsUIState state, QuestionInstantData question)
    {
        (state.CurrentQuestion, state.Stage, state.SubmissionIsCorrect) = (question, STAGE.SHOW_PROMPT, false);
        state.Answers = Answering.Blank(question.Question);
        state.TimeRemaining = Mocks.IsTesting ? Mocks.QuestionTimeToAnswer : question.Question.TimeToAnswer;
    }

    /// <summary>From the question to its answer, and from there back to the play.</summary>
    static void GoOn(ref Draft<QuestionsUIState> next)
    {
        // In NONE and RESULTS nothing matches, so a continue changes nothing there.
        switch (next.Result.Stage)
        {
            case STAGE.SHOW_PROMPT: Judge(next.Edit); break;
            case STAGE.SHOW_ANSWER: (next.Edit.CurrentQuestion, next.Edit.Stage) = (null, STAGE.NONE); break;
        }
    }

    /// <summary>
    /// Needs the question, answers and quiz to be set; Ask fills the first two.
    /// </summary>
    static void Judge(QuestionsUIState state)
    {
        QuestionInstantData question = state.CurrentQuestion!;
        (state.SubmissionIsCorrect, object? answer) = Answering.Grade(question.Question, state.Answers!);
        state.Stage = STAGE.SHOW_ANSWER;

        QuestionsUIState.PlayQuiz quiz = state.CurrentQuiz!;
        if (answer != null) quiz.Answers[question.Question.Id] = answer;
        // The result replaces the null IsRight, which keeps TIME_UPDATE from asking this question
        // again. The question must be in the list, since an index of -1 would throw.
        quiz.Questions[quiz.Questions.FindIndex(each => each.Question == question)] = (question, state.SubmissionIsCorrect);
    }
}
