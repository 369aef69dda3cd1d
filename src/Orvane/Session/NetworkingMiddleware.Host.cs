/*
 * Decides on the host what the players are told about an action and what becomes of the action
 * here. checkHostActions sends first and returns the action where the message is known beforehand.
 * Where it depends on the outcome, AfterIt forwards the action, builds the message from the new
 * state and returns null. What players send has to pass IsWelcome before it is forwarded to others
 * or returned. The Send overloads all end in component.SendHostAction.
 */
using System.Numerics;
using Engine;

namespace Orvane;

public sealed partial class NetworkingMiddleware
{
    /// <summary>
    /// The state passed in is the one from before the action. Null means that the action goes no
    /// further from here, because it was refused, used up or already forwarded by AfterIt.
    /// </summary>
    OrvaneAction? checkHostActions(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        GameSpeedState speed = state.GameSpeedState;
        switch (action.Action)
        {
            case ACTIONS.SIDE_MENU_SET_OPTION or ACTIONS.LEARN_PANEL_SET_OPTION or ACTIONS.SYSTEM_PLAY_SET_OPTION
                or ACTIONS.PRACTICE_MODE_SET_OPTION or ACTIONS.PLAY_QUIZ_SET_OPTION:
                Send(Play(state));
                // The clock is read after the action, since the option may change it.
                return AfterIt(action, now => Send(Clock(now)));
            case ACTIONS.SYSTEM_LOAD_PLAY:
                Send(ACTIONS.BOTTOM_MENU_PAUSE);
                // Who has the same play open already keeps it, but not its strokes.
                return AfterIt(
                    new(action.Action, action.Data, NetworkState.HostNetworkingId),
                    now => Send([Play(now), new(ACTIONS.PLAY_DRAWER_DRAW_CLEAR), .. Clock(now)]));

            case ACTIONS.BOTTOM_MENU_PLAY_PAUSE:
                Send(Option(state));
                // Paused still holds the value before the toggle, so a paused play sends PLAY. A
                // definite command instead of a toggle brings a player whose own state differs to
                // the same result, and the time that follows lines up the clocks.
                Send(speed.Paused ? ACTIONS.BOTTOM_MENU_PLAY : ACTIONS.BOTTOM_MENU_PAUSE);
                Send(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime);
                return action;
            case ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT:
                // No data means the next speed. It is worked out here, so that players do not each
                // step on from a speed of their own.
                Send(action.Action, action.Data ?? speed.NextSpeedIndex());
                return action;
            case ACTIONS.BOTTOM_MENU_RESTART:
                Send(Option(state));
                Send(action.Action);
                return action;
            // Whoever joined meanwhile was told that the play is paused.
            case ACTIONS.BOTTOM_MENU_SCRUB when !action.Get<bool>():
                // False marks the end of a scrub. The clock goes out after the state has taken it
                // in.
                return AfterIt(component.SendHostAction(action), now => Send(Clock(now)));
            case ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME:
                Send(Option(state));
                return component.SendHostAction(action);
            // Who drew in the same moment has another stroke on top.
            case ACTIONS.PLAY_DRAWER_DRAW_UNDO when state.DrawingsState.Drawings is [.., var last]:
                Send(action.Action, last.Id);
                return action;
            case ACTIONS.PLAY_DRAWER_DRAW_UNDO:
                // Reached when there is no stroke here to name, so the strokes are sent as they
                // stand after the undo.
                return AfterIt(action, now => Send(Strokes(now)));
            case ACTIONS.PLAY_DRAWER_DRAW_CLEAR:
                Send(action.Action);
                return action;
            // It ended with whatever happened last, which may have told nobody.
            case ACTIONS.IN_PLAY_QUIZ_ENDED:
                Send(Clock(state));
                return action;
            case ACTIONS.DRAWING_DRAW_START:
                Send(Option(state));
                return PassStroke(state, action, stroke => component.SendHostAction(stroke));
            case ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END:
                return PassStroke(state, action, stroke => component.SendHostAction(stroke));

            case ACTIONS.SET_TEAM:
                // A change of team starts at court 0; the next case keeps the active team and
                // changes the court.
                Send(customCourtLoadAction(state, action.Get<int>(), courtIndex: 0));
                return action;
            case ACTIONS.SET_TEAM_COURT:
                Send(customCourtLoadAction(state, state.TeamConfigState.ActiveTeamIndex, action.Get<int>()));
                return action;
            case ACTIONS.SET_JERSEY_OFFENSE or ACTIONS.SET_JERSEY_DEFENSE:
                Send(syncNetworkJerseyAction(state, action.Get<int>(), action.Action == ACTIONS.SET_JERSEY_OFFENSE));
                return action;

            case ACTIONS.NETWORK_CLIENT_JOINED:
                // Goes to the newcomer alone, as the others have it already. The action itself
                // goes on, unlike NETWORK_CLIENT_START, which ends here.
                Send(Everything(state), only: action.NetworkingId);
                return action;
            case ACTIONS.NETWORK_CLIENT_START:
                Send(Everything(state), only: action.NetworkingId);
                return null;
            // Some may have come and gone while the coach saw an error.
            case ACTIONS.ERROR_CONTINUE:
                component.TellWhoIsLeft();
                return AfterIt(action, now => Send(Everything(now)));
            case ACTIONS.NETWORK_CLIENT_DISCONNECTED:
                dispatch(Toast($"Client {action.Data} disconnected"));
                return action;
            case ACTIONS.NETWORK_SEND_ACTION:
                component.SendHostAction(action.Get<OrvaneAction>());
                return null;
            case ACTIONS.NETWORK_RECEIVED_ACTION:
                var received = action.Get<OrvaneAction>();
                // Refused before forwarding, so neither the host nor the other players take it in.
                if (!IsWelcome(state.DrawingsState, received)) return null;
                // Their name and colour come with their first place.
                if (received.Data is OrvaneNetworkedPlayerData user && !state.NetworkState.ConnectedPlayersByNetId.ContainsKey(received.NetworkingId))
                {
                    // ColorApart returns the user's own colour unless it lies too near somebody
                    // else's. Only a changed colour is sent back to its owner, and the data is
                    // rewritten before it is forwarded, so that all see the same one.
                    Color color = state.NetworkState.ColorApart(user.IdentifierColor);
                    if (color != user.IdentifierColor) Send([new(ACTIONS.HOST_GIVES_COLOR, color)], only: received.NetworkingId);
                    received.Data = user with { IdentifierColor = color };
                    dispatch(Toast($"Client {(string.IsNullOrEmpty(user.PlayerName) ? received.NetworkingId : user.PlayerName)} joined"));
                }

                component.HostForwardClientAction(received);
                return received;

            // In a quiz a tap is an answer.
            case ACTIONS.INPUT_PLAYER_CLICK when !state.ActivePlayState.ShowQuestions:
                // A tap whose data is no known player's id, or that comes without an active play,
                // is dropped.
                if (state.ActivePlayState.ActivePlay?.Players.GetPlayerWithId(action.Data as string, false) is not { } player) return null;
                TurnTo(Routes.Networking.CoachAssignPlayer, Routes.Networking.CoachMovePlayer, dispatch);
                // The tap goes on as a selection that carries the player, from which the reducer
                // stores the id to assign.
                return new(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, player);
            case ACTIONS.INPUT_COURT_INTERACT_CLICK when !state.ActivePlayState.ShowQuestions:
                TurnTo(Routes.Networking.CoachMovePlayer, Routes.Networking.CoachAssignPlayer, dispatch);
                return action;
            case ACTIONS.CONFIRM_PLAYER_ASSIGN:
                // The clock goes first, so the players stand at the host's time when the
                // assignment arrives.
                Send(Clock(state));
                Send(ACTIONS.HOST_ASSIGN_PLAYER, state.NetworkState.PlayerAssignToId);
                return action;
            case ACTIONS.CONFIRM_PLAYER_MOVE:
                Send(Clock(state));
                Send(ACTIONS.HOST_MOVES_PLAYER, state.NetworkState.PlayerMoveToPoint);
                return action;

            // What was drawn comes back after a refresh of the playbook.
            case ACTIONS.DRAWING_STORE_DRAWING:
                Send(action);
                return action;

            // It moves every clock in the same way.
            case ACTIONS.TIME_UPDATE:
                return action;
            default:
                // Menus stop the play and let it go on, and a play that is watched begins anew. A quiz turns a mirrored one back.
                bool hadPlay = state.ActivePlayState.IsPlayActive(), hadStrokes = state.DrawingsState.Drawings.Count > 0;
                // Judges an action by its effects: what stood before is compared with the new
                // state, and an action that changes none of these sends nothing. If a menu pauses
                // a running play, the clock is sent once, even when the time jumped as well.
                return AfterIt(action, now =>
                {
                    (bool isMirrored, int speedNow) = (now.ActivePlayState.MirrorPlay, now.GameSpeedState.PlaybackSpeedIndex);
                    // Tells only of a play that went away; one that newly appears is not announced
                    // here.
                    if (hadPlay && !now.ActivePlayState.IsPlayActive()) Send(Play(now));
                    if (hadStrokes && now.DrawingsState.Drawings.Count == 0) Send(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
                    if (isMirrored != state.ActivePlayState.MirrorPlay) Send(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, isMirrored);
                    if (speedNow != speed.PlaybackSpeedIndex) Send(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, speedNow);
                    if (now.GameSpeedState.Paused != speed.Paused || now.TimeState.JumpCount != state.TimeState.JumpCount) Send(Clock(now));
                });
        }
    }

    /// <summary>Nobody goes on with the stroke of somebody else, nor covers the field with them.</summary>
    static bool IsWelcome(DrawingsState drawings, OrvaneAction received)
    {
        // Counts the points of strokes that are not the host's own. DRAW_END is exempt, so a
        // stroke under way can still be finished once the limit is reached.
        if (received.Action is ACTIONS.DRAWING_DRAW_START or ACTIONS.DRAWING_DRAW_CONTINUE
            && drawings.Drawings.Sum(stroke => stroke.IsOwn ? 0 : stroke.LinePositions.Count) >= MostPointsOfPlayers) return false;
        switch (received.Action)
        {
            case ACTIONS.DRAWING_DRAW_START:
                // The limit on strokes counts the host's own too, and an id that is already in use
                // is turned down.
                return drawings.Drawings.Count < MostStrokes && drawings.Find(received.Get<(string Id, Vector2, Color)>().Id) == null;
            case ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END:
                // The key joins the stroke's id with the sender's, so naming somebody else's
                // stroke finds nothing and the action is refused.
                if (!drawings.DrawingIds.TryGetValue((received.Get<(string Id, Vector2)>().Id, received.NetworkingId), out Drawing? stroke)) return false;
                // Their device may have lost it to an eraser that came here before the stroke did.
                if (received.Action == ACTIONS.DRAWING_DRAW_END && drawings.Drawings.Contains(stroke))
                    component.SendHostAction(new(ACTIONS.DRAWING_STORE_DRAWING, stroke), only: received.NetworkingId);
                return true;
            default:
                return true;
        }
    }

    /// <summary>Lets an action change the state, then tells the players what came of it.</summary>
    OrvaneAction? AfterIt(OrvaneAction action, Action<OrvaneState> tell)
    {
        // Has to come before tell, which reads the store and would otherwise send the old state.
        DispatchForward(action);
        tell(OrvaneStore.Instance.appState);
        // The action has already gone forward; returning it would hand it on a second time.
        return null;
    }

    /// <summary>The two menus take each other's place.</summary>
    static void TurnTo(Route menu, Route other, Action<OrvaneAction> dispatch)
    {
        // The store is read afresh for each check. If going back from the other menu already lands
        // on the wanted one, it is not opened again.
        if (IsShown(other)) dispatch(new(ACTIONS.GO_BACK_ROUTE));
        if (!IsShown(menu)) dispatch(new(ACTIONS.GO_TO_ROUTE, menu));

        static bool IsShown(Route route) => OrvaneStore.Instance.appState.RouteState.CurrentRoute.Equals(route);
    }

    static void Send(ACTIONS type, object? data = null) => component.SendHostAction(new(type, data));

    static void Send(OrvaneAction? action) => Send([action]);

    static void Send(IEnumerable<OrvaneAction?> actions, int? only = null)
    {
        // OfType leaves out nulls, so callers can pass on a message that may not exist without
        // checking it.
        foreach (OrvaneAction action in actions.OfType<OrvaneAction>()) component.SendHostAction(action, only);
    }
}
