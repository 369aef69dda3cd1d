using Kelvo;

namespace Orvane;

public static class GameSpeedReducer
{
    const string TimeWarp = "time-warp", PracticeFailed = "practice-failed";
    const float FailedPracticeSpeed = 0.2f;

    public static GameSpeedState Reduce(GameSpeedState old, OrvaneAction action, ActivePlayState activePlay, TimeState time)
    {
        var next = new Draft<GameSpeedState>(old);
        switch (action.Action)
        {
            // Menus hold the play, like the scrubber, without touching what holds when they let go.
            case ACTIONS.SET_MODE when action.Get<ACTIVE_MODES>() is ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.SETTINGS_MENU_ACTIVE:
                next.Edit.Paused = true;
                break;

            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ:
            case ACTIONS.LEARN_PANEL_PLAY_QUIZ:
            case ACTIONS.LEARN_PANEL_OPTION_QUIZ:
            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH:
            case ACTIONS.TIME_STOP_TIME:
            case ACTIONS.QUIZ_EARLY_EXIT_END:
            case ACTIONS.IN_PLAY_QUIZ_RETRY:
            case ACTIONS.IN_PLAY_QUIZ_CLOSE:
            case ACTIONS.QUESTION_ANSWER_SUBMIT:
                next.Edit.Paused = next.Edit.UserPaused = true;
                break;
            case ACTIONS.TIME_START_TIME:
                next.Edit.Paused = next.Edit.UserPaused = false;
                break;
            case ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU or ACTIONS.SETTINGS_MENU_CLOSE_MENU:
                next.Edit.Paused = old.UserPaused;
                break;
            case ACTIONS.BOTTOM_MENU_SCRUB when activePlay.IsPlayActive():
                next.Edit.Paused = action.Get<bool>() || old.UserPaused;
                break;

            // Back from the end, where the play stood still, one wants to see that moment.
            case ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME when time.PlayComplete && action.Get<float>() < activePlay.ActivePlay?.PlayTiming.PlayDuration:
                next.Edit.Paused = next.Edit.UserPaused = true;
                break;
            // Whoever starts a finished play over wants to see it run, also when it was paused before.
            case ACTIONS.BOTTOM_MENU_RESTART when time.PlayComplete:
                next.Edit.Paused = next.Edit.UserPaused = false;
                break;

            case ACTIONS.BOTTOM_MENU_PLAY_PAUSE:
                next.Edit.Paused = next.Edit.UserPaused = !old.Paused;
                break;
            case ACTIONS.BOTTOM_MENU_PAUSE:
                next.Edit.Paused = next.Edit.UserPaused = true;
                break;
            case ACTIONS.BOTTOM_MENU_PLAY:
                next.Edit.Paused = next.Edit.UserPaused = false;
                break;
            // What is opened from a menu, which holds the clock, waits for the user. Beside the whiteboard, where coaches go through plays by their
            // names, the next one runs or waits like the last. A quiz and a watched playlist say so themselves.
            case ACTIONS.SYSTEM_LOAD_PLAY when !activePlay.ShowQuestions && !(activePlay.WatchPlaylist && time.PlayComplete):
                next.Edit.UserPaused = old.Paused;
                break;
            // The one on the field isn't loaded anew.
            case ACTIONS.LEARN_PANEL_WATCH_PLAY:
                next.Edit.Paused = next.Edit.UserPaused = true;
                break;

            case ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT:
                next.Edit.PlaybackSpeedIndex = action.Data == null
                    ? old.NextSpeedIndex()
                    : Math.Clamp(action.Get<int>(), 0, old.playModeSpeedOptions.Length - 1);
                break;
            case ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE:
                next.Edit.PlaybackSpeedIndex = old.HigherSpeedIndex();
                break;
            case ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_DECREASE:
                next.Edit.PlaybackSpeedIndex = old.LowerSpeedIndex();
                break;

            case ACTIONS.GAME_TIME_WARP:
                next.Edit.speedMultipliers = new(old.speedMultipliers) { [TimeWarp] = action.Get<float>() };
                break;
            case ACTIONS.GAME_PRACTICE_FAILED:
                next.Edit.speedMultipliers = new(old.speedMultipliers) { [PracticeFailed] = FailedPracticeSpeed };
                break;
            case ACTIONS.GAME_END_TIME_WARP:
                next.Edit.speedMultipliers = new(old.speedMultipliers.Where(factor => factor.Key != TimeWarp));
                break;
            case ACTIONS.TOP_MENU_PRACTICE_STOP:
            case ACTIONS.LEARN_PANEL_PRACTICE:
            case ACTIONS.PRACTICE_MODE_GRADE_RETRY:
            case ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
            case ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
            case ACTIONS.PRACTICE_MODE_GRADE_QUIT:
            // Whatever comes after an error is not the run that was slowed down.
            case ACTIONS.ERROR_POST_ERROR:
                next.Edit.speedMultipliers = [];
                break;

            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
        }

        return next.Result;
    }
}
