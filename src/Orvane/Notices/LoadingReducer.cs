/*
 * Keeps count of the requests that make the user wait, and the list of background jobs for the
 * notification tray. Each request is meant to be matched by a release.
 */
using Kelvo;

namespace Orvane;

public static class LoadingReducer
{
    public static LoadingState Reduce(LoadingState old, OrvaneAction action)
    {
        var next = new Draft<LoadingState>(old);
        switch (action.Action)
        {
            case ACTIONS.LOADING_WHEEL_REQUEST:
                next.Edit.NumLoadingPocesses++;
                // The latest text wins, and a release does not bring back an earlier one.
                next.Edit.LoadingDescription = action.Get<string>();
                break;
            case ACTIONS.LOADING_WHEEL_UPDATE:
                next.Edit.LoadingDescription = action.Get<string>();
                break;
            case ACTIONS.LOADING_WHEEL_RELEASE:
                // Of two requests one remains after a release, and a release too many stays at 0
                // instead of going below.
                next.Edit.NumLoadingPocesses = Math.Max(old.NumLoadingPocesses - 1, 0);
                break;
            case ACTIONS.LOADING_WHEEL_CLEAR:
                next.Edit.NumLoadingPocesses = 0;
                break;
            case ACTIONS.NOTIFICATION_TRAY_SHOW:
                var notification = action.Get<Notification>();
                // Jobs are kept by kind, so showing one again replaces its entry, which is how its
                // progress moves on.
                next.Edit.NotificationTrayProcesses[notification.Process] = notification;
                break;
            case ACTIONS.NOTIFICATION_TRAY_REMOVE:
                next.Edit.NotificationTrayProcesses.Remove(action.Get<Notification>().Process);
                break;
            case ACTIONS.NOTIFICATION_TRAY_CLEAR:
                next.Edit.NotificationTrayProcesses.Clear();
                break;
        }

        return next.Result;
    }
}
