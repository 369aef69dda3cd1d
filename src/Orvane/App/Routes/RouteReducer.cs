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
        }

        return next.Result;
    }
}
