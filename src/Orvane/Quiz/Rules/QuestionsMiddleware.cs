/*
 * Steers a running test from quiz to quiz and keeps the play from running past a question. Actions
 * that start or retry a test, and the end of a quiz when another waits, are sent forward first and
 * followed by PLAY_TEST_LOAD_DATA, which loads the play and option of the next quiz. While
 * questions are shown, scrubbing and time steps are cut to the limit from getMaxAllowableTime.
 * That limit follows from the stage, the current question and the time left to answer.
 */
using System.Numerics;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane;

/// <summary>Loads quizzes one after the other and holds the clock at their questions.</summary>
public sealed class QuestionsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        QuestionsUIState quiz = state.UIState.QuestionsUIState;
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ or ACTIONS.IN_PLAY_QUIZ_RETRY:
                return LoadNextAfter(action, dispatch);
            case ACTIONS.PLAY_TEST_LOAD_DATA:
                // Needs an active test with a quiz that is still in the playbook. Peeking leaves
                // the queue as it is, so the quiz is still waiting when this action travels on.
                QuestionsUIState.PlayQuiz next = quiz.ActiveTest!.PeekNextQuiz(state.ConfigState.Config)!;
                dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, next.PlayId));
                // Comes after the load because the number is that of an option of the play just
                // loaded.
                dispatch(new(ACTIONS.PLAY_QUIZ_SET_OPTION, next.OptionNumber));
                return action;
        }

        if (!state.ActivePlayState.ShowQuestions) return action;
        switch (action.Action)
        {
            case ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME:
                action.Data = Math.Min(action.Get<float>(), getMaxAllowableTime(state));
                break;
            case ACTIONS.TIME_UPDATE:
                // The data here is a step, not a moment, so the limit is made relative: at 11.5
                // with a limit of 12, a step of 0.75 becomes 0.5. Past the limit the step turns
                // negative.
                action.Data = Math.Min(action.Get<float>(), getMaxAllowableTime(state) - state.TimeState.AnimationTime);
                break;

            case ACTIONS.INPUT_SCREEN_TAP when quiz is { Stage: STAGE.SHOW_PROMPT, CurrentQuestion.Question.ChoiceType: CHOICE_TYPE.PLAYER }
                && NearTaps.PlayerAt(state, action.Get<Vector2>()) is { } player:
                dispatch(new(ACTIONS.INPUT_PLAYER_CLICK, player));
                break;

            case ACTIONS.SYSTEM_PLAY_COMPLETE when quiz.Stage == STAGE.NONE && HasNext(state):
            // The play may have ended before its last answer was given.
            case ACTIONS.QUESTION_CONTINUE when quiz.Stage == STAGE.SHOW_ANSWER && state.TimeState.PlayComplete && HasNext(state):
                return LoadNextAfter(action, dispatch);

            case ACTIONS.QUIZ_EARLY_EXIT_END when quiz.EarlyExitDestination == QuestionsUIState.EARLY_EXIT_DESTINATION.PLAYBOOK_MENU:
                dispatch(new(ACTIONS.TOP_MENU_OPEN_PLAY_MENU));
                break;
        }

        return action;
    }

    /// <summary>The latest moment that the play may have reached by now.</summary>
    public static float getMaxAllowableTime(OrvaneState state)
    {
        QuestionsUIState quiz = state.UIState.QuestionsUIState;
        // The pausing case must stand before the general prompt case, which would match it too.
        // Otherwise the play creeps on as answer time runs out: with start 10, duration 4 and 5 of
        // 20 left, the share is 0.75 and the limit 13.
        return (quiz.Stage, quiz.CurrentQuestion) switch
        {
            (STAGE.SHOW_ANSWER, { } question) => question.EndTime(),
            (STAGE.SHOW_PROMPT, { Question.PausesAnimation: true } question) => question.StartTime,
            (STAGE.SHOW_PROMPT, { } question) => question.StartTime + question.Duration * ShareOfTimeUsed(question.Question, quiz.TimeRemaining),
            (STAGE.NONE, _) when quiz.CurrentQuiz?.NextQuestion is { } next => next.StartTime,
            _ => state.ActivePlayState.ActivePlay?.PlayTiming.PlayDuration ?? 0,
        };
    }

    /// <summary>
    /// Without a time limit the whole duration is free at once, which also avoids dividing by zero.
    /// </summary>
    static float ShareOfTimeUsed(QuestionData question, float remaining) =>
        question.TimeToAnswer > 0 ? (question.TimeToAnswer - remaining) / question.TimeToAnswer : 1;

    static bool HasNext(OrvaneState state) => state.UIState.QuestionsUIState is { CurrentQuiz.QuestionsComplete: true, ActiveTest: { } test }
        && test.PeekNextQuiz(state.ConfigState.Config) != null;

    /// <summary>Everybody hears of the action before the next quiz takes the place of the present one.</summary>
    OrvaneAction? LoadNextAfter(OrvaneAction action, Action<OrvaneAction> dispatch)
    {
        // The action has been passed on here already, which is why null is returned in its place.
        DispatchForward(action);
        dispatch(new(ACTIONS.PLAY_TEST_LOAD_DATA));
        return null;
    }
}
