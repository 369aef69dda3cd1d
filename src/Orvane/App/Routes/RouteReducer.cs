using Kelvo;

namespace Orvane;

public static class RouteReducer
{
    public static RouteState Reduce(RouteState old, OrvaneAction action)
    {
        var next = new Draft<RouteState>(old);
        switch (action.Action)
        {
            case ACTIONS.GO_TO_ROUTE: next.Edit.GoToRoute(action.Get<Route>()); break;
            case ACTIONS.GO_BACK_ROUTE: next.Edit.GoBackOneRoute(); break;
            // The menu can end the session, so what a coach watched or was asked does not wait below it.
            case ACTIONS.NETWORK_MENU_OPEN or ACTIONS.NETWORK_HOST_STOP:
                next.Edit.Forget(Routes.Networking.ObservePlayer, Routes.Networking.CoachMovePlayer, Routes.Networking.CoachAssignPlayer);
                break;
            // The player whom the coach was asked about belongs to the play before.
            case ACTIONS.SYSTEM_LOAD_PLAY: next.Edit.Forget(Routes.Networking.CoachAssignPlayer); break;
        }

        return next.Result;
    }
}
