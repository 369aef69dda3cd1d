using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Where the user is and has been, the newest first.</summary>
public sealed class RouteState : BaseStateContainer
{
    const int historySize = 10;

    public readonly List<Route> routes = [Routes.Empty];

    public Route CurrentRoute => routes[0];

    public void GoToRoute(Route route)
    {
        if (route.Equals(CurrentRoute) && !route.Equals(Routes.Empty))
        {
            World.Current.Log.Warning($"Tried to go to the route we're already at: {route.Id}");
            return;
        }

        routes.Insert(0, route);
        if (routes.Count > historySize) routes.RemoveAt(historySize);
    }

    public void GoBackOneRoute()
    {
        if (routes.Count > 1) routes.RemoveAt(0);
        else World.Current.Log.Warning($"Tried to go back a route but route count is currently: {routes.Count}");
    }

    /// <summary>What these routes show is over, and nothing leads back to them. A screen that lay on both sides of one is there once.</summary>
    public void Forget(params Route[] over)
    {
        if (routes.RemoveAll(over.Contains) == 0) return;
        for (int i = routes.Count - 1; i > 0; i--)
            if (routes[i].Equals(routes[i - 1])) routes.RemoveAt(i);
        if (routes.Count == 0) routes.Add(Routes.Empty);
    }
}
