using Jersey = Orvane.TeamConfigurationState.Jersey;

namespace Orvane;

/// <summary>
/// What a host may send. Any member of the team can host, also with a program that was tampered with: so nothing comes through that
/// no coach's program says.
/// </summary>
static class HostCheck
{
    public static bool IsSound(OrvaneAction action, NetworkState network) => action.Action switch
    {
        // Somebody else's place or stroke, which the host passes on, or its own.
        ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE => action.NetworkingId != NetworkState.SelfNetworkingId
            && (network.ConnectedPlayersByNetId.Count <= Matchmaker.MostClients || network.ConnectedPlayersByNetId.ContainsKey(action.NetworkingId)),
        ACTIONS.DRAWING_DRAW_START or ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END
            => action.NetworkingId != NetworkState.SelfNetworkingId,
        _ => action.NetworkingId == NetworkState.HostNetworkingId && IsSoundFromHost(action),
    };

    static bool IsSoundFromHost(OrvaneAction action) => action.Action switch
    {
        ACTIONS.HOST_SHOWS_PLAY or ACTIONS.HOST_QUIZZES or ACTIONS.SYSTEM_PLAY_SET_OPTION or ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY
            or ACTIONS.BOTTOM_MENU_PAUSE or ACTIONS.BOTTOM_MENU_PLAY or ACTIONS.BOTTOM_MENU_RESTART or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT
            or ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME or ACTIONS.TIME_SET_TIME
            or ACTIONS.PLAY_DRAWER_DRAW_CLEAR or ACTIONS.DRAWING_STORE_DRAWING
            or ACTIONS.HOST_ASSIGN_PLAYER or ACTIONS.HOST_MOVES_PLAYER or ACTIONS.HOST_GIVES_COLOR => true,
        // Only the play's own jersey goes by its number. All others are sent as they are.
        ACTIONS.SET_JERSEY_OFFENSE or ACTIONS.SET_JERSEY_DEFENSE => action.Get<int>() == 0,
        ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE or ACTIONS.STORE_JERSEY_AND_SET_FOR_DEFENSE => action.Data is Jersey,
        ACTIONS.PLAY_DRAWER_DRAW_UNDO => action.Data is string,
        ACTIONS.STORE_COURT_AND_SET => action.Data is TeamCourt,
        ACTIONS.NETWORK_PRUNE_AVATARS => action.Get<List<int>>().Count <= Matchmaker.MostClients + 2,
        _ => false,
    };
}
