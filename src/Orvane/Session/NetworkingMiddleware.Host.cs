namespace Orvane;

public sealed partial class NetworkingMiddleware
{
    OrvaneAction? checkHostActions(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        GameSpeedState speed = state.GameSpeedState;
        switch (action.Action)
        {
            case ACTIONS.SIDE_MENU_SET_OPTION or ACTIONS.LEARN_PANEL_SET_OPTION or ACTIONS.SYSTEM_PLAY_SET_OPTION
                or ACTIONS.PRACTICE_MODE_SET_OPTION or ACTIONS.PLAY_QUIZ_SET_OPTION:
                Send(ACTIONS.SYSTEM_LOAD_PLAY, state.ActivePlayState.ActivePlay?.Id);
                Send(ACTIONS.SYSTEM_PLAY_SET_OPTION, action.Get<int>());
                // Opening the play anew has put the players' clocks back and taken their strokes.
                return AfterIt(action, now =>
                {
                    SendClock(now);
                    SendDrawings(now);
                });
            case ACTIONS.SYSTEM_LOAD_PLAY:
                Send(ACTIONS.BOTTOM_MENU_PAUSE);
                return AfterIt(component.SendHostAction(action), SendClock);

            case ACTIONS.BOTTOM_MENU_PLAY_PAUSE:
                SendOption(state);
                Send(speed.Paused ? ACTIONS.BOTTOM_MENU_PLAY : ACTIONS.BOTTOM_MENU_PAUSE);
                Send(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime);
                return action;
            case ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT:
                Send(action.Action, action.Data ?? speed.NextSpeedIndex());
                return action;
            case ACTIONS.BOTTOM_MENU_RESTART:
                SendOption(state);
                Send(action.Action);
                return action;
            case ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME:
                SendOption(state);
                return component.SendHostAction(action);
            case ACTIONS.PLAY_DRAWER_DRAW_UNDO or ACTIONS.PLAY_DRAWER_DRAW_CLEAR:
                return component.SendHostAction(action);
            case ACTIONS.DRAWING_DRAW_START or ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END:
                component.SendHostAction(action);
                return action;

            case ACTIONS.SET_TEAM:
                Send(customCourtLoadAction(state, action.Get<int>(), courtIndex: 0));
                return action;
            case ACTIONS.SET_TEAM_COURT:
                Send(customCourtLoadAction(state, state.TeamConfigState.ActiveTeamIndex, action.Get<int>()));
                return action;
            case ACTIONS.SET_JERSEY_OFFENSE or ACTIONS.SET_JERSEY_DEFENSE:
                Send(syncNetworkJerseyAction(state, action.Get<int>(), action.Action == ACTIONS.SET_JERSEY_OFFENSE));
                return action;

            case ACTIONS.NETWORK_CLIENT_JOINED:
                dispatch(Toast($"Client {action.Data} joined"));
                syncHostState(state);
                return action;
            case ACTIONS.NETWORK_CLIENT_START:
                syncHostState(state);
                return null;
            // Some may have come and gone while the coach saw an error.
            case ACTIONS.ERROR_CONTINUE:
                component.TellWhoIsLeft();
                return AfterIt(action, syncHostState);
            case ACTIONS.NETWORK_CLIENT_DISCONNECTED:
                dispatch(Toast($"Client {action.Data} disconnected"));
                return action;
            case ACTIONS.NETWORK_SEND_ACTION:
                component.SendHostAction(action.Get<OrvaneAction>());
                return null;
            case ACTIONS.NETWORK_RECEIVED_ACTION:
                var received = action.Get<OrvaneAction>();
                component.HostForwardClientAction(received);
                return received;

            // In a quiz a tap is an answer.
            case ACTIONS.INPUT_PLAYER_CLICK when !state.ActivePlayState.ShowQuestions:
                if (state.ActivePlayState.ActivePlay?.Players.GetPlayerWithId(action.Data as string, false) is not { } player) return null;
                TurnTo(Routes.Networking.CoachAssignPlayer, Routes.Networking.CoachMovePlayer, state, dispatch);
                return new(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, player);
            case ACTIONS.INPUT_COURT_INTERACT_CLICK when !state.ActivePlayState.ShowQuestions:
                TurnTo(Routes.Networking.CoachMovePlayer, Routes.Networking.CoachAssignPlayer, state, dispatch);
                return action;
            case ACTIONS.CONFIRM_PLAYER_ASSIGN:
                SendClock(state);
                Send(ACTIONS.HOST_ASSIGN_PLAYER, state.NetworkState.PlayerAssignToId);
                return action;
            case ACTIONS.CONFIRM_PLAYER_MOVE:
                SendClock(state);
                Send(ACTIONS.HOST_MOVES_PLAYER, state.NetworkState.PlayerMoveToPoint);
                return action;

            // It moves every clock in the same way.
            case ACTIONS.TIME_UPDATE:
                return action;
            default:
                // Menus stop the play and let it go on, and a play that is watched begins anew. A quiz turns a mirrored one back.
                return AfterIt(action, now =>
                {
                    (bool isMirrored, int speedNow) = (now.ActivePlayState.MirrorPlay, now.GameSpeedState.PlaybackSpeedIndex);
                    if (isMirrored != state.ActivePlayState.MirrorPlay) Send(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, isMirrored);
                    if (speedNow != speed.PlaybackSpeedIndex) Send(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, speedNow);
                    if (now.GameSpeedState.Paused != speed.Paused || now.TimeState.JumpCount != state.TimeState.JumpCount) SendClock(now);
                });
        }
    }

    /// <summary>Lets an action change the state, then tells the players what came of it.</summary>
    OrvaneAction? AfterIt(OrvaneAction action, Action<OrvaneState> tell)
    {
        DispatchForward(action);
        tell(OrvaneStore.Instance.appState);
        return null;
    }

    /// <summary>The two menus take each other's place. The history is shared, so the step back can be seen at once.</summary>
    static void TurnTo(Route menu, Route other, OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.RouteState.CurrentRoute.Equals(other)) dispatch(new(ACTIONS.GO_BACK_ROUTE));
        if (!state.RouteState.CurrentRoute.Equals(menu)) dispatch(new(ACTIONS.GO_TO_ROUTE, menu));
    }

    static void Send(ACTIONS type, object? data = null) => component.SendHostAction(new(type, data));

    static void Send(OrvaneAction? action)
    {
        if (action != null) component.SendHostAction(action);
    }
}
