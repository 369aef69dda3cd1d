/*
 * Works out the next state of the teams' looks from the old one and an action. Reduce wraps the
 * old state in a Draft, lets the matching case change it, and returns the Draft's Result; an
 * action without a case changes nothing. What is chosen is kept as positions in lists, not as
 * references, so the helpers turn ids and labels into positions and work out the chosen ones anew
 * when a list grows. For courts and jerseys position 0 is the default and list entries count from
 * 1.
 */
using Kelvo;
using static Orvane.NetworkState.NetworkStatus;
using Court = Orvane.TeamConfigurationState.Court;
using Jersey = Orvane.TeamConfigurationState.Jersey;
using Team = Orvane.TeamConfigurationState.Team;

namespace Orvane;

public static class TeamConfigurationReducer
{
    public static TeamConfigurationState Reduce(TeamConfigurationState oldState, OrvaneAction action)
    {
        var next = new Draft<TeamConfigurationState>(oldState);
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE: next.Replace(new TeamConfigurationState()); break;
            case ACTIONS.STORE_TEAM_CONFIG: StoreTeam(ref next, action.Get<Team>()); break;
            // The court goes back to 0 because its position counts within one team: position 3,
            // kept for a team with a single available court, would read past the end of that list.
            case ACTIONS.SET_TEAM: (next.Edit.ActiveTeamIndex, next.Edit.ActiveCourtIndex) = (action.Get<int>(), 0); break;
            case ACTIONS.SET_TEAM_COURT: next.Edit.ActiveCourtIndex = action.Get<int>(); break;
            case ACTIONS.SET_TEAM_COURT_BY_LABEL: SetCourt(ref next, (string?)action.Data); break;
            case ACTIONS.ADD_COURT_TO_TEAM: AddCourt(next.Edit, action.Get<(string TeamId, Court Court)>()); break;
            case ACTIONS.ADD_JERSEY_TO_TEAM: AddJersey(next.Edit, action.Get<(string TeamId, Jersey Jersey)>()); break;
            case ACTIONS.SET_JERSEY_OFFENSE: next.Edit.ActiveOffenseJerseyIndex = action.Get<int>(); break;
            case ACTIONS.SET_JERSEY_DEFENSE: next.Edit.ActiveDefenseJerseyIndex = action.Get<int>(); break;
            case ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL:
                // A label that no jersey has gives null and leaves the choice as it was. A hit is
                // at least 1, so a label can't choose the play's own jersey.
                if (FindJersey(oldState, (string?)action.Data) is { } offense) next.Edit.ActiveOffenseJerseyIndex = offense;
                break;
            case ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL:
                if (FindJersey(oldState, (string?)action.Data) is { } defense) next.Edit.ActiveDefenseJerseyIndex = defense;
                break;

            // During a session everybody sees the coach's looks, and afterwards their own again.
            case ACTIONS.NETWORK_STATUS when action.Get<NetworkState.NetworkStatus>() == IS_CONNECTED_CLIENT:
                // Kept only once: when the same status comes again, the state already holds the
                // host's choice, which must not replace the user's own.
                if (oldState.OwnChoice == null) next.Edit.OwnChoice = LookChoice.Of(oldState);
                break;
            // Must stay below the case for IS_CONNECTED_CLIENT, which takes that status even when
            // a choice is kept. Here, then, come the other statuses.
            case ACTIONS.NETWORK_STATUS when oldState.OwnChoice is { } own:
                own.Restore(next.Edit);
                break;
        }

        return next.Result;
    }

    static void StoreTeam(ref Draft<TeamConfigurationState> next, Team team)
    {
        // The first team stored under an id stays, with the courts and jerseys it has gained
        // since; a second one is dropped before anything is edited.
        if (next.Result.Teams.Exists(each => each.Id == team.Id)) return;
        TeamConfigurationState state = next.Edit;
        state.Teams.Add(team);
        if (state.ActiveTeamIndex == TeamConfigurationState.None) state.ActiveTeamIndex = state.Teams.Count - 1;
        if (team.DefaultCourt != null && state.OwnChoice == null) state.ActiveCourtIndex = 0;
    }

    /// <summary>What a session's host has sent comes first: the user's own team may call another court the same.</summary>
    static void SetCourt(ref Draft<TeamConfigurationState> next, string? label)
    {
        List<Team> teams = next.Result.Teams;
        // True ranks above false in MaxBy, so the default team wins if it has the label, otherwise
        // the first team that does. With no such team MaxBy gives null, IndexOf gives -1, and the
        // choice stays.
        int team = teams.IndexOf(
            teams.Where(each => each.AvailableCourts.Exists(court => court.Label == label)).MaxBy(each => each.Id == TeamConfigurationState.DefaultTeamId)!);
        if (team < 0) return;
        next.Edit.ActiveTeamIndex = team;
        // FindIndex can't miss here, as the team was picked for having this label. Its first
        // available court becomes 1.
        next.Edit.ActiveCourtIndex = 1 + next.Result.Teams[team].AvailableCourts.FindIndex(court => court.Label == label);
    }

    static void AddCourt(TeamConfigurationState state, (string TeamId, Court Court) added)
    {
        int index = state.Teams.FindIndex(each => each.Id == added.TeamId);
        if (index < 0) return;
        Team team = state.Teams[index];
        // Has to be read before the list changes, while the position still points at the chosen
        // court.
        Court? chosen = state.GetActiveCourt();
        // A host plays on one court at a time, and its picture is large.
        if (added.TeamId == TeamConfigurationState.DefaultTeamId) team.AvailableCourts.Clear();
        team.AddCourt(added.Court);
        // With no court chosen yet, the new one is taken together with its team. Otherwise a
        // chosen court of this team is looked up again: if it was second and is now third, 2
        // becomes 3. If it was cleared away, IndexOf's -1 is raised to 0 and the position becomes
        // 1, the first court there is.
        if (state.ActiveCourtIndex == TeamConfigurationState.None)
            (state.ActiveTeamIndex, state.ActiveCourtIndex) = (index, 1 + team.AvailableCourts.IndexOf(added.Court));
        else if (state.ActiveTeamIndex == index && state.ActiveCourtIndex > 0 && chosen != null)
            state.ActiveCourtIndex = 1 + Math.Max(team.AvailableCourts.IndexOf(chosen), 0);
    }

    static void AddJersey(TeamConfigurationState state, (string TeamId, Jersey Jersey) added)
    {
        // The choice is a position: a jersey that sorts before the chosen one moves it on.
        (Jersey? offense, Jersey? defense) = (state.ActiveOffenseJersey, state.ActiveDefenseJersey);
        state.Teams.Find(each => each.Id == added.TeamId)?.AddJersey(added.Jersey);
        // Read after the adding, since each read builds a new list over all teams; a jersey added
        // to an earlier team also moves those of later teams.
        List<Jersey> all = state.AllCustomJerseys;
        // Position 0 has no jersey and so stays 0. A chosen jersey no longer in the list would
        // give -1 + 1 = 0, the play's own.
        if (offense != null) state.ActiveOffenseJerseyIndex = 1 + all.IndexOf(offense);
        if (defense != null) state.ActiveDefenseJerseyIndex = 1 + all.IndexOf(defense);
    }

    /// <inheritdoc cref="SetCourt"/>
    static int? FindJersey(TeamConfigurationState state, string? label)
    {
        List<Jersey> all = state.AllCustomJerseys;
        Jersey? found = state.Teams.Find(team => team.Id == TeamConfigurationState.DefaultTeamId)?.AvailableJerseys.Find(jersey => jersey.Label == label)
            ?? all.Find(jersey => jersey.Label == label);
        // The position counts through all teams, also for a jersey of the default team: behind a
        // team with two jerseys, its first one is 3.
        return found == null ? null : 1 + all.IndexOf(found);
    }
}
