/*
 * Answers SET_MODE, and a real change of VR, with GO_TO_ROUTE to the route that DefaultRoute
 * picks; the action itself passes on. The new mode or VR value is taken from the action, because
 * the state still holds the old one.
 */
namespace Orvane;

/// <summary>Takes the user to the route of every mode that is entered.</summary>
public sealed class RouteMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        if (action.Action == ACTIONS.SET_MODE)
        {
            Route route = DefaultRoute(action.Get<ACTIVE_MODES>(), state.VRState.UsingVR);
            // A practice run that starts over is there already.
            if (!route.Equals(state.RouteState.CurrentRoute) || route.Equals(Routes.Empty)) dispatch(new OrvaneAction(ACTIONS.GO_TO_ROUTE, route));
        }
        else if (action.Action == ACTIONS.VR_SET_ACTIVE && action.Get<bool>() != state.VRState.UsingVR)
            dispatch(new OrvaneAction(ACTIONS.GO_TO_ROUTE, DefaultRoute(state.ActiveModeState.ActiveMode, action.Get<bool>())));
        return action;
    }

    /// <summary>
    /// Only practice, and play mode in VR, have screens of their own here. Empty takes the other
    /// modes' route screens away.
    /// </summary>
    static Route DefaultRoute(ACTIVE_MODES mode, bool usingVR) => mode switch
    {
        ACTIVE_MODES.PRACTICE_MODE => usingVR ? Routes.Practice.PlayingVr : Routes.Practice.Playing,
        ACTIVE_MODES.PLAY_MODE when usingVR => Routes.VrMainMenu,
        _ => Routes.Empty,
    };
}
