using Kelvo;

namespace Orvane;

public static class SettingsMenuUIReducer
{
    public static SettingsMenuUIState Reduce(SettingsMenuUIState old, OrvaneAction action)
    {
        var next = new Draft<SettingsMenuUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.SETTINGS_MENU_OPEN_FEEDBACK:
                next.Edit.FeedbackModalVisibility = VISIBILITY.VISIBLE;
                break;
            case ACTIONS.SETTINGS_MENU_FEEDBACK_CONTENT_ENTERED:
                next.Edit.CurrentFeedback = old.CurrentFeedback with { Content = action.Get<string>() };
                break;
            case ACTIONS.SETTINGS_MENU_FEEDBACK_EMAIL_ENTERED:
                next.Edit.CurrentFeedback = old.CurrentFeedback with { Email = action.Get<string>() };
                break;
            case ACTIONS.SETTINGS_MENU_SUBMIT_FEEDBACK or ACTIONS.SETTINGS_MENU_CLOSE_FEEDBACK or ACTIONS.SETTINGS_MENU_LOG_OUT:
                CloseFeedback(next.Edit);
                break;
        }

        return next.Result;
    }

    static void CloseFeedback(SettingsMenuUIState state) =>
        (state.FeedbackModalVisibility, state.CurrentFeedback) = (VISIBILITY.HIDDEN, new Feedback("", ""));
}
