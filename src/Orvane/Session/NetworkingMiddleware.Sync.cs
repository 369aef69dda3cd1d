namespace Orvane;

public sealed partial class NetworkingMiddleware
{
    /// <summary>A line takes no endless number of messages at once, and nobody can read what lies below so many.</summary>
    const int MostStrokes = 1000;

    /// <summary>Everything that the players see is the coach's, from the moment at which somebody joins.</summary>
    static void syncHostState(OrvaneState state)
    {
        Send(ACTIONS.SYSTEM_LOAD_PLAY, state.ActivePlayState.ActivePlay?.Id);
        SendOption(state);
        Send(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime);
        Send(state.GameSpeedState.Paused ? ACTIONS.BOTTOM_MENU_PAUSE : ACTIONS.BOTTOM_MENU_PLAY);
        Send(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, state.GameSpeedState.PlaybackSpeedIndex);

        TeamConfigurationState looks = state.TeamConfigState;
        Send(customCourtLoadAction(state, looks.ActiveTeamIndex, looks.ActiveCourtIndex));
        Send(syncNetworkJerseyAction(state, looks.ActiveOffenseJerseyIndex, isOffense: true));
        Send(syncNetworkJerseyAction(state, looks.ActiveDefenseJerseyIndex, isOffense: false));

        SendDrawings(state);
        foreach ((int id, OrvaneNetworkedPlayerData user) in state.NetworkState.ConnectedPlayersByNetId)
        {
            int sender = id == NetworkState.SelfNetworkingId ? NetworkState.HostNetworkingId : id;
            Send(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, user, sender));
        }
    }

    /// <summary>Players may look at the other options and mirror the play by themselves, until the coach goes on with it.</summary>
    static void SendOption(OrvaneState state)
    {
        Send(ACTIONS.SYSTEM_PLAY_SET_OPTION, state.ActivePlayState.ActivePlay?.PlayOption ?? 0);
        Send(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, state.ActivePlayState.MirrorPlay);
    }

    static void SendClock(OrvaneState state)
    {
        SendOption(state);
        Send(state.GameSpeedState.Paused ? ACTIONS.BOTTOM_MENU_PAUSE : ACTIONS.BOTTOM_MENU_PLAY);
        Send(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime);
    }

    static void SendDrawings(OrvaneState state)
    {
        foreach (Drawing drawing in state.DrawingsState.Drawings.TakeLast(MostStrokes)) Send(ACTIONS.DRAWING_STORE_DRAWING, drawing);
    }

    /// <summary>Nothing when the court is not one of the team's own that others could load.</summary>
    static OrvaneAction? customCourtLoadAction(OrvaneState state, int teamIndex, int courtIndex)
    {
        TeamConfigurationState looks = state.TeamConfigState;
        if (teamIndex < 0 || teamIndex >= looks.Teams.Count) return null;
        if (courtIndex < 0 || courtIndex > looks.Teams[teamIndex].AvailableCourts.Count) return null;
        if (looks.GetCourtAtIndex(teamIndex, courtIndex)?.Label is not { Length: > 0 } label) return null;
        TeamConfigurationData? own = state.ConfigState.CurrentUserData?.TeamConfigurations?
            .Find(each => each.Data?.TeamId == looks.Teams[teamIndex].Id)?.Data?.Data;
        TeamCourt? court = label.Contains("Default", StringComparison.Ordinal)
            ? new TeamCourt { Label = label, OutlineColor = own?.CourtOutlineColor, Url = own?.CourtUrl }
            : own?.AvailableCourts?.FirstOrDefault(each => each.Label == label);
        return string.IsNullOrEmpty(court?.Url) ? null : new(ACTIONS.STORE_COURT_AND_SET, court);
    }

    /// <param name="jerseyIndex">0 for the play's own.</param>
    static OrvaneAction syncNetworkJerseyAction(OrvaneState state, int jerseyIndex, bool isOffense)
    {
        List<TeamConfigurationState.Jersey> jerseys = state.TeamConfigState.AllCustomJerseys;
        return jerseyIndex > 0 && jerseyIndex <= jerseys.Count
            ? new(isOffense ? ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE : ACTIONS.STORE_JERSEY_AND_SET_FOR_DEFENSE, jerseys[jerseyIndex - 1])
            : new(isOffense ? ACTIONS.SET_JERSEY_OFFENSE : ACTIONS.SET_JERSEY_DEFENSE, 0);
    }
}
