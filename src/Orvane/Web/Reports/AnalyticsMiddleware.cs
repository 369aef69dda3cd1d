/*
 * Watches the actions and turns a chosen few into usage counts, while passing each action on
 * unchanged. HandleAction checks the permission setting, then Count picks by action type and reads
 * the details from the state and the action's data. Events are put together as an AnalyticsEvent
 * and logged, whereas running totals, sizes and the user id go straight to Analytics.
 */
using static Orvane.ANALYTICS_EVENTS_PROPERTIES;

namespace Orvane;

/// <summary>Counts which parts of the program are used, where the user permits it.</summary>
public sealed class AnalyticsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // Read afresh for each action, so a changed permission takes effect as soon as the state
        // passed in shows it. What happens while it is off is not made up for later, and that
        // includes the user id from STORE_USER_DATA.
        if (state.SettingsState.GetSetting<bool>(SETTINGS.PERMISSIONS_REPORT_ANALYTICS)) Count(state, action);
        return action;
    }

    static void Count(OrvaneState state, OrvaneAction action)
    {
        switch (action.Action)
        {
            // A missing or empty id matches no case, which leaves the previous id in place.
            case ACTIONS.STORE_USER_DATA when action.Get<UserData>().Id is { Length: > 0 } id:
                Analytics.Instance.SetUserId(id);
                break;
            case ACTIONS.SYSTEM_LOAD_SCENE when action.Get<SCENES>() == SCENES.SPORT:
                new AnalyticsEvent(ANALYTICS_EVENTS.SESSION_BEGIN)
                    .AddProperty(SPORT, AnalyticsEvent.SportToString()).AddProperty(PLAYBOOK_PLATFORM, AnalyticsEvent.Platform()).Log();
                break;
            case ACTIONS.REGISTER_SUCCESS:
                new AnalyticsEvent(ANALYTICS_EVENTS.REGISTRATION_SUCCESS).Log();
                break;
            case ACTIONS.CONFIG_LOADED:
                // Sets the size instead of adding to it: loading a config of 40 plays twice
                // reports 40 both times.
                Analytics.Instance.SetUserData(USER_PROPERTIES.NUM_PLAYS_IN_CONFIG, state.ConfigState.Config.PlaysById.Count);
                Analytics.Instance.SetUserData(USER_PROPERTIES.NUM_PLAYLISTS_IN_CONFIG, state.ConfigState.Config.PlaylistsById.Count);
                break;

            case ACTIONS.TUTORIAL_COMPLETE_BY_USER: CountTutorial(TUTORIAL_COMPLETE, state); break;
            case ACTIONS.TUTORIAL_USER_SKIP: CountTutorial(TUTORIAL_SKIPPED, state); break;
            case ACTIONS.TUTORIAL_USER_STOP_SHOWING: CountTutorial(TUTORIAL_ALL_STOP, state); break;

            // Plays that complete in practice mode are left out here; practice is counted when its
            // grade opens.
            case ACTIONS.SYSTEM_PLAY_COMPLETE when state.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE:
                Analytics.Instance.AddToUserData(USER_PROPERTIES.NUM_PLAYS_WATCHED, 1);
                CountPlay(state);
                break;
            case ACTIONS.PRACTICE_MODE_GRADE_OPEN:
                // The metric is scaled by 100, so 0.5 is reported as 50. Action data of another
                // type gives a null grade, and a missing active play a null id; the event is
                // logged all the same.
                new AnalyticsEvent(ANALYTICS_EVENTS.PRACTICE_COMPLETE)
                    .AddProperty(PLAY_ID, state.ActivePlayState.ActivePlay?.Id).AddProperty(PRACTICE_DIFFICULTY, state.PracticeModeState.DifficultyTier)
                    .AddProperty(PRACTICE_GRADE, (action.Data as PlayerTestPerformance)?.PerformanceMetric * 100f)
                    .AddProperty(PRACTICE_CAMERA, state.CameraState.CameraView).Log();
                Analytics.Instance.AddToUserData(USER_PROPERTIES.NUM_PRACTICE_COMPLETE, 1);
                break;
            case ACTIONS.IN_PLAY_QUIZ_ENDED:
                // Without an active test there is nothing to count. Otherwise each quiz counts by
                // itself, so a test of three quizzes logs three events and adds 3 to the total.
                foreach (QuestionsUIState.PlayQuiz quiz in state.UIState.QuestionsUIState.ActiveTest?.TestList ?? []) CountQuiz(quiz);
                break;

            case ACTIONS.TEST_ANALYTICS_EVENT:
                new AnalyticsEvent(ANALYTICS_EVENTS.TEST_EVENT).Log();
                break;
        }
    }

    /// <summary>
    /// All endings share one event: the property key tells how the tutorial ended, and its value
    /// tells which tutorial it was.
    /// </summary>
    static void CountTutorial(ANALYTICS_EVENTS_PROPERTIES end, OrvaneState state) =>
        new AnalyticsEvent(ANALYTICS_EVENTS.VIEW_TUTORIAL).AddProperty(end, state.UIState.TutorialModeState.CurrentTutorial.TutorialTypeToString()).Log();

    static void CountPlay(OrvaneState state)
    {
        ActivePlayState play = state.ActivePlayState;
        // The state holds whether the defense is shown and the event whether it is hidden, hence
        // the negation. The player model is stored as an int; the cast to MODEL_TYPE lets
        // Analytics.LogEvent send the member's name instead of a number.
        new AnalyticsEvent(ANALYTICS_EVENTS.PLAY_WATCHED)
            .AddProperty(PLAY_MIRROR_ON, play.MirrorPlay).AddProperty(PLAY_INFLUENCE_REGION_ON, play.ShowInfluence)
            .AddProperty(PLAY_DEFENSE_HIDDEN, !play.ShowDefense).AddProperty(PLAY_PASSING_LANES, play.ShowPassingLanes)
            .AddProperty(PLAY_CAMERA_VIEW, state.CameraState.CameraView)
            .AddProperty(PLAYER_MODELS, (MODEL_TYPE)state.SettingsState.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS)).Log();
    }

    static void CountQuiz(QuestionsUIState.PlayQuiz quiz)
    {
        // An early exit is the reverse of QuestionsComplete. The three question type flags are
        // independent, so a quiz with text and region questions sets both.
        new AnalyticsEvent(ANALYTICS_EVENTS.QUIZ_TAKEN)
            .AddProperty(PLAY_ID, quiz.PlayId).AddProperty(QUIZ_SCORE, quiz.Grade).AddProperty(QUIZ_EARLY_EXIT, !quiz.QuestionsComplete)
            .AddProperty(QUIZ_NUM_QUESTIONS, quiz.Questions.Count).AddProperty(QUIZ_HAS_TEXT_QUESTION, quiz.HasQuestionsOfType(CHOICE_TYPE.TEXT))
            .AddProperty(QUIZ_HAS_PLAYER_QUESTION, quiz.HasQuestionsOfType(CHOICE_TYPE.PLAYER))
            .AddProperty(QUIZ_HAS_REGION_QUESTION, quiz.HasQuestionsOfType(CHOICE_TYPE.REGION)).Log();
        Analytics.Instance.AddToUserData(USER_PROPERTIES.NUM_QUIZ_TAKEN, 1);
    }
}
