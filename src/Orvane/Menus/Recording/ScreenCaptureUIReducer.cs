using Engine;
using Kelvo;

namespace Orvane;

public static class ScreenCaptureUIReducer
{
    public static ScreenCaptureUIState Reduce(ScreenCaptureUIState old, OrvaneAction action)
    {
        var next = new Draft<ScreenCaptureUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE:
                next.Edit.Menu = VISIBILITY.VISIBLE;
                break;
            // It would lie over players that a question is about, or over the next user's field. A film stays, and in a quiz one that is
            // being recorded keeps its sign.
            case ACTIONS.SCREEN_CAPTURE_EXIT or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ
                or ACTIONS.GAME_REFRESH_STORE:
                next.Edit.Menu = VISIBILITY.HIDDEN;
                break;
            // While it records it lies over all menus. Whoever opens one sees its sign instead.
            case ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN when IsRecording(old):
            case ACTIONS.SET_MODE when IsRecording(old) && action.Get<ACTIVE_MODES>() is not (ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE):
                next.Edit.Menu = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SCREEN_CAPTURE_IS_AVAILABLE:
                next.Edit.PlugInIsAvailable = action.Get<bool>();
                next.Edit.StateText = action.Get<bool>() ? "Ready" : "Screen Recording Unavailable";
                break;
            case ACTIONS.SCREEN_CAPTURE_RECORDING_STATUS:
                var state = action.Get<ScreenCaptureUIState.RecordingState>();
                if (state == ScreenCaptureUIState.RecordingState.RECORDING && !IsRecording(old)) next.Edit.StartedAt = World.Current.Clock.UnscaledSeconds;
                next.Edit.Recording = state;
                next.Edit.StateText = state.Explanation();
                next.Edit.Tray = state == ScreenCaptureUIState.RecordingState.PREVIEW_AVAILABLE ? VISIBILITY.VISIBLE : VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SCREEN_CAPTURE_INITIALIZATION_STATUS:
                next.Edit.Initialization = action.Get<ScreenCaptureUIState.InitializationState>();
                next.Edit.StateText = next.Edit.Initialization.Explanation();
                // A question that was open before another sign-in would have lost its words.
                next.Edit.ConfirmDiscard = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SCREEN_CAPTURE_REQUEST_DISCARD:
                next.Edit.StateText = "Clear Recording?";
                // The answers lie in the part that a collapsed panel hides.
                next.Edit.IsExpanded = true;
                next.Edit.ConfirmDiscard = VISIBILITY.VISIBLE;
                break;
            case ACTIONS.SCREEN_CAPTURE_DISCARD_SUCCESSFUL:
                next.Edit.ConfirmDiscard = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SCREEN_CAPTURE_DISCARD_KEEP:
                next.Edit.StateText = old.Recording.Explanation();
                next.Edit.ConfirmDiscard = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SCREEN_CAPTURE_EXPAND_COLLAPSE:
                next.Edit.IsExpanded = action.Get<bool>();
                break;
            case ACTIONS.SCREEN_CAPTURE_TOGGLE_MICROPHONE:
                next.Edit.MicrophoneOn = action.Get<bool>();
                break;
            case ACTIONS.SCREEN_CAPTURE_SAVING_PREVIEW:
                next.Edit.CurrentlySaving = true;
                break;
            case ACTIONS.SCREEN_CAPTURE_SAVE_COMPLETE:
                next.Edit.CurrentlySaving = false;
                break;
        }

        return next.Result;
    }

    static bool IsRecording(ScreenCaptureUIState state) => state.Recording == ScreenCaptureUIState.RecordingState.RECORDING;
}
