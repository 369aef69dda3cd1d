using System.Numerics;
using Engine;
using NetworkStatus = Orvane.NetworkState.NetworkStatus;

namespace Orvane;

/// <summary>
/// The rules of a session: the coach's play, time and drawings are everybody's, players draw and look around, and the coach can send
/// all of them to a player or a place.
/// </summary>
public sealed partial class NetworkingMiddleware : OrvaneMiddleware
{
    /// <summary>In seconds of the play. A player's clock that is nearer to the coach's runs on, since every jump can be seen.</summary>
    const float LargestLag = 0.1f;

    static KelvoNetworkComponent component => KelvoNetworkComponent.Instance!; // there is no session without one

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) =>
        state.NetworkState.Status switch
        {
            NetworkStatus.IS_HOSTING => checkHostActions(state, dispatch, action),
            NetworkStatus.IS_CONNECTED_CLIENT => checkClientActions(state, dispatch, action),
            _ => action,
        } is { } next ? handleUnwrappedActions(state, dispatch, next) : null;

    OrvaneAction? checkClientActions(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        bool isCoach = action.NetworkingId == NetworkState.HostNetworkingId;
        switch (action.Action)
        {
            // Keys reach what the bar does not let players press. Nothing on their screen would bring their clock back to the coach's.
            case ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME
                or ACTIONS.BOTTOM_MENU_PLAY_PAUSE or ACTIONS.BOTTOM_MENU_RESTART or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT
                or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_DECREASE
                when !isCoach:
                return Toast("Only the coach can modify play time");
            // They watch what the coach shows.
            case ACTIONS.LEARN_PANEL_WATCH_PLAY:
                return new(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
            case ACTIONS.SYSTEM_LOAD_PLAY when !isCoach:
                BackToField(state, dispatch);
                return Toast("Only the coach can load plays");
            case ACTIONS.HOST_SHOWS_PLAY:
                var shown = action.Get<PlayVersion>();
                if (!string.IsNullOrEmpty(shown.Id)) LeaveSessionMenu(state, dispatch);
                World.Current.Get<CoachsPlay>().Show(shown, dispatch);
                return null;
            case ACTIONS.HOST_GIVES_COLOR:
                NetworkState.NetworkIdColor = action.Get<Color>();
                OrvaneNetworkedPlayerData own = state.NetworkState.ConnectedPlayersByNetId.GetValueOrDefault(NetworkState.SelfNetworkingId);
                NetworkingUtils.Send(dispatch, own with { IdentifierColor = NetworkState.NetworkIdColor });
                return null;
            case ACTIONS.NETWORK_STATUS or ACTIONS.GAME_REFRESH_STORE:
                World.Current.Get<CoachsPlay>().Leave();
                return action;
            // The playbook was loaded anew, which clears the field.
            case ACTIONS.CONFIG_LOADED:
                component.SendClientAction(new(ACTIONS.NETWORK_CLIENT_START));
                return action;
            case ACTIONS.TIME_SET_TIME
                when !state.GameSpeedState.Paused && MathF.Abs(action.Get<float>() - state.TimeState.AnimationTime) < LargestLag:
                return null;
            // Nothing to turn: the clock would only jump.
            case ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY when isCoach && action.Get<bool>() == state.ActivePlayState.MirrorPlay:
                return null;
            case ACTIONS.SYSTEM_PLAY_SET_OPTION when isCoach && action.Get<int>() == state.ActivePlayState.ActivePlay?.PlayOption:
            // This device's version of the play lacks it, and would turn to any other one each time.
            case ACTIONS.SYSTEM_PLAY_SET_OPTION when isCoach && action.Get<int>() >= state.ActivePlayState.ActivePlay?.PlayOptions.Length:
                return null;
            case ACTIONS.DRAWING_DRAW_START or ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END
                when action.NetworkingId == NetworkState.SelfNetworkingId:
                return PassStroke(state, action, component.SendClientAction);
            // The store heard nothing of the session while the error was shown, and the play is gone.
            case ACTIONS.ERROR_CONTINUE:
                component.SendClientAction(new(ACTIONS.NETWORK_CLIENT_START));
                return action;
            case ACTIONS.NETWORK_SEND_ACTION:
                component.SendClientAction(action.Get<OrvaneAction>());
                return null;
            case ACTIONS.NETWORK_RECEIVED_ACTION:
                dispatch(action.Get<OrvaneAction>());
                return null;
            // An open menu would lie over the play that the coach starts.
            case ACTIONS.BOTTOM_MENU_PLAY when isCoach && state.GameSpeedState.Paused && state.CameraPresetsState.CameraViewsMenuVisibility.IsVisible():
                dispatch(new(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU));
                return action;
            default:
                return action;
        }
    }

    /// <summary>Pointers are called the same on all devices. To the others a stroke goes by its own id.</summary>
    OrvaneAction? PassStroke(OrvaneState state, OrvaneAction action, Action<OrvaneAction> send)
    {
        if (action.Action == ACTIONS.DRAWING_DRAW_START)
        {
            (string begun, Vector2 start, Color color) = action.Get<(string, Vector2, Color)>();
            return AfterIt(action, now =>
            {
                if (Own(now, begun) is { } made) send(new(action.Action, (made.Id, start, color)));
            });
        }

        (string pointer, Vector2 point) = action.Get<(string, Vector2)>();
        if (Own(state, pointer) is { } stroke) send(new(action.Action, (stroke.Id, point)));
        return action;

        static Drawing? Own(OrvaneState state, string pointer) =>
            state.DrawingsState.DrawingIds.GetValueOrDefault((pointer, NetworkState.SelfNetworkingId));
    }

    /// <summary>Where the coach sends everybody, each device goes by itself.</summary>
    static OrvaneAction? handleUnwrappedActions(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            // Through nobody's eyes there is nothing to see.
            case ACTIONS.HOST_ASSIGN_PLAYER when state.ActivePlayState.ActivePlay?.Players.GetPlayerWithId(action.Data as string) == null:
                return null;
            case ACTIONS.HOST_ASSIGN_PLAYER:
                BackToPlay(state, dispatch);
                dispatch(new(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FIRST));
                dispatch(new(ACTIONS.INPUT_PLAYER_CLICK, action.Data));
                return null;
            case ACTIONS.HOST_MOVES_PLAYER:
                BackToPlay(state, dispatch);
                CAMERA_VIEWS view = state.VRState.UsingVR ? CAMERA_VIEWS.VR : CAMERA_VIEWS.FREE;
                PlayTimingData? option = state.ActivePlayState.ActivePlay?.PlayTiming;
                CameraPose pose = StandingPose.At(action.Get<Vector2>(), option, state.TimeState.AnimationTime);
                dispatch(new(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view));
                dispatch(new(ACTIONS.GAME_SET_CAMERA_POSITION, (view, pose.Position)));
                // Who wears a headset turns by themselves.
                if (view == CAMERA_VIEWS.FREE) dispatch(new(ACTIONS.GAME_SET_CAMERA_ROTATION, (view, pose.Rotation)));
                return null;
            default:
                return action;
        }
    }

    /// <summary>A whiteboard is looked at from above only.</summary>
    static void BackToPlay(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        BackToField(state, dispatch);
        if (state.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD) dispatch(new(ACTIONS.GAME_WHITEBOARD_TOGGLE, false));
    }

    /// <summary>Behind a menu nobody sees where they were sent, nor a toast, and a player can be chosen on the field only.</summary>
    static void BackToField(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE) dispatch(new(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU));
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.SETTINGS_MENU_ACTIVE) dispatch(new(ACTIONS.SETTINGS_MENU_CLOSE_MENU));
        LeaveSessionMenu(state, dispatch);
    }

    /// <summary>Players who have just joined still have it in front of the coach's play.</summary>
    static void LeaveSessionMenu(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.RouteState.CurrentRoute.Equals(Routes.Networking.Menu)) NetworkingMenuUIController.Close(dispatch);
    }

    static OrvaneAction Toast(string text) => new(ACTIONS.TOAST_POST_MESSAGE, text);
}
