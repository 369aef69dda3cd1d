namespace Orvane;

public sealed partial class NetworkingMiddleware
{
    /// <summary>A line takes no endless number of messages at once, and nobody can read what lies below so many.</summary>
    const int MostStrokes = 1000;

    /// <summary>Of all strokes of the players together: a few minutes of drawing. Many more would slow down everybody's picture.</summary>
    const int MostPointsOfPlayers = 10_000;

    /// <summary>Everything that players see is the coach's, from the moment at which they join.</summary>
    static IEnumerable<OrvaneAction?> Everything(OrvaneState state)
    {
        TeamConfigurationState looks = state.TeamConfigState;
        return
        [
            Play(state), .. Clock(state), new(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, state.GameSpeedState.PlaybackSpeedIndex),
            customCourtLoadAction(state, looks.ActiveTeamIndex, looks.ActiveCourtIndex),
            syncNetworkJerseyAction(state, looks.ActiveOffenseJerseyIndex, isOffense: true),
            syncNetworkJerseyAction(state, looks.ActiveDefenseJerseyIndex, isOffense: false),
            new(ACTIONS.PLAY_DRAWER_DRAW_CLEAR), .. Strokes(state),
            .. state.NetworkState.ConnectedPlayersByNetId.Select(user => new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, user.Value,
                user.Key == NetworkState.SelfNetworkingId ? NetworkState.HostNetworkingId : user.Key)),
        ];
    }

    static OrvaneAction Play(OrvaneState state) => new(ACTIONS.HOST_SHOWS_PLAY, PlayVersion.Of(state.ActivePlayState.ActivePlay));

    /// <summary>Players may look at the other options and mirror the play by themselves, until the coach goes on with it.</summary>
    static OrvaneAction[] Option(OrvaneState state) =>
    [
        new(ACTIONS.SYSTEM_PLAY_SET_OPTION, state.ActivePlayState.ActivePlay?.PlayOption ?? 0),
        new(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, state.ActivePlayState.MirrorPlay),
    ];

    static OrvaneAction[] Clock(OrvaneState state) =>
    [
        new(ACTIONS.HOST_QUIZZES, state.ActivePlayState.ShowQuestions), .. Option(state),
        new(state.GameSpeedState.Paused ? ACTIONS.BOTTOM_MENU_PAUSE : ACTIONS.BOTTOM_MENU_PLAY),
        new(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime),
    ];

    static IEnumerable<OrvaneAction> Strokes(OrvaneState state) =>
        state.DrawingsState.Drawings.TakeLast(MostStrokes).Select(drawing => new OrvaneAction(ACTIONS.DRAWING_STORE_DRAWING, drawing));

    /// <summary>An empty one when the coach's court is none of a team's: the players leave the one before, too.</summary>
    static OrvaneAction customCourtLoadAction(OrvaneState state, int teamIndex, int courtIndex) =>
        new(ACTIONS.STORE_COURT_AND_SET, FindCourt(state, teamIndex, courtIndex) ?? new TeamCourt());

    static TeamCourt? FindCourt(OrvaneState state, int teamIndex, int courtIndex)
    {
        TeamConfigurationState looks = state.TeamConfigState;
        if (teamIndex < 0 || teamIndex >= looks.Teams.Count) return null;
        if (courtIndex < 0 || courtIndex > looks.Teams[teamIndex].AvailableCourts.Count) return null;
        if (looks.GetCourtAtIndex(teamIndex, courtIndex)?.Label is not { Length: > 0 } label) return null;
        TeamConfigurationData? own = state.ConfigState.CurrentUserData?.TeamConfigurations?
            .Find(each => each.Data?.TeamId == looks.Teams[teamIndex].Id)?.Data?.Data;
        return label.Contains("Default", StringComparison.Ordinal)
            ? new TeamCourt { Label = label, OutlineColor = own?.CourtOutlineColor, Url = own?.CourtUrl }
            : own?.AvailableCourts?.FirstOrDefault(each => each.Label == label);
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
