using Kelvo;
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
            case ACTIONS.SET_TEAM: (next.Edit.ActiveTeamIndex, next.Edit.ActiveCourtIndex) = (action.Get<int>(), 0); break;
            case ACTIONS.SET_TEAM_COURT: next.Edit.ActiveCourtIndex = action.Get<int>(); break;
            case ACTIONS.SET_TEAM_COURT_BY_LABEL: SetCourt(ref next, action.Get<string>()); break;
            case ACTIONS.ADD_COURT_TO_TEAM: AddCourt(next.Edit, action.Get<(string TeamId, Court Court)>()); break;
            case ACTIONS.ADD_JERSEY_TO_TEAM: AddJersey(next.Edit, action.Get<(string TeamId, Jersey Jersey)>()); break;
            case ACTIONS.SET_JERSEY_OFFENSE: next.Edit.ActiveOffenseJerseyIndex = action.Get<int>(); break;
            case ACTIONS.SET_JERSEY_DEFENSE: next.Edit.ActiveDefenseJerseyIndex = action.Get<int>(); break;
            case ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL:
                if (FindJersey(oldState, action.Get<string>()) is { } offense) next.Edit.ActiveOffenseJerseyIndex = offense;
                break;
            case ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL:
                if (FindJersey(oldState, action.Get<string>()) is { } defense) next.Edit.ActiveDefenseJerseyIndex = defense;
                break;
        }

        return next.Result;
    }

    static void StoreTeam(ref Draft<TeamConfigurationState> next, Team team)
    {
        if (next.Result.Teams.Exists(each => each.Id == team.Id)) return;
        TeamConfigurationState state = next.Edit;
        state.Teams.Add(team);
        if (state.ActiveTeamIndex == TeamConfigurationState.None) state.ActiveTeamIndex = state.Teams.Count - 1;
        if (team.DefaultCourt != null) state.ActiveCourtIndex = 0;
    }

    static void SetCourt(ref Draft<TeamConfigurationState> next, string label)
    {
        int team = next.Result.Teams.FindIndex(each => each.AvailableCourts.Exists(court => court.Label == label));
        if (team < 0) return;
        next.Edit.ActiveTeamIndex = team;
        next.Edit.ActiveCourtIndex = 1 + next.Result.Teams[team].AvailableCourts.FindIndex(court => court.Label == label);
    }

    static void AddCourt(TeamConfigurationState state, (string TeamId, Court Court) added)
    {
        int index = state.Teams.FindIndex(each => each.Id == added.TeamId);
        if (index < 0) return;
        Team team = state.Teams[index];
        Court? chosen = state.GetActiveCourt();
        team.AddCourt(added.Court);
        if (state.ActiveCourtIndex == TeamConfigurationState.None)
            (state.ActiveTeamIndex, state.ActiveCourtIndex) = (index, 1 + team.AvailableCourts.IndexOf(added.Court));
        else if (state.ActiveTeamIndex == index && state.ActiveCourtIndex > 0 && chosen != null)
            state.ActiveCourtIndex = 1 + team.AvailableCourts.IndexOf(chosen);
    }

    static void AddJersey(TeamConfigurationState state, (string TeamId, Jersey Jersey) added)
    {
        // The choice is a position: a jersey that sorts before the chosen one moves it on.
        (Jersey? offense, Jersey? defense) = (state.ActiveOffenseJersey, state.ActiveDefenseJersey);
        state.Teams.Find(each => each.Id == added.TeamId)?.AddJersey(added.Jersey);
        List<Jersey> all = state.AllCustomJerseys;
        if (offense != null) state.ActiveOffenseJerseyIndex = 1 + all.IndexOf(offense);
        if (defense != null) state.ActiveDefenseJerseyIndex = 1 + all.IndexOf(defense);
    }

    static int? FindJersey(TeamConfigurationState state, string label)
    {
        int index = state.AllCustomJerseys.FindIndex(jersey => jersey.Label == label);
        return index < 0 ? null : index + 1;
    }
}
