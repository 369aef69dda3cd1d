/*
 * Holds the one notice on show and the reducer that posts and clears it; AlertWarningUIController
 * displays it.
 */
using Kelvo;

namespace Orvane;

public sealed class AlertWarningUIState : BaseStateContainer
{
    /// <summary>
    /// Null means there is nothing to show.
    /// </summary>
    public AlertInfo? AlertInfo;

    public bool Visible() => AlertInfo.HasValue;
}

public static class AlertWarningUIReducer
{
    public static AlertWarningUIState Reduce(AlertWarningUIState old, OrvaneAction action)
    {
        var next = new Draft<AlertWarningUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.ALERT_POST:
                // A new notice replaces the one that stands; there is no queue, so one
                // ALERT_CONTINUE clears it.
                next.Edit.AlertInfo = action.Get<AlertInfo>();
                break;
            case ACTIONS.ALERT_CONTINUE:
                next.Edit.AlertInfo = null;
                break;
            case ACTIONS.DEV_TEST_WARNING:
                next.Edit.AlertInfo = new("A test alert has been issued.", "Proceed by selecting 'Continue'.", "Warning");
                break;
        }

        return next.Result;
    }
}
