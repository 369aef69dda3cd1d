using Court = Orvane.TeamConfigurationState.Court;
using Jersey = Orvane.TeamConfigurationState.Jersey;

namespace Orvane;

/// <summary>What the user has chosen, by itself and not by its place: more may be loaded meanwhile.</summary>
sealed record LookChoice(int Team, int CourtIndex, Court? Court, Jersey? Offense, Jersey? Defense)
{
    public static LookChoice Of(TeamConfigurationState state) => new(
        state.ActiveTeamIndex, state.ActiveCourtIndex, state.GetActiveCourt(), state.ActiveOffenseJersey, state.ActiveDefenseJersey);

    public void Restore(TeamConfigurationState state)
    {
        state.Teams = [.. state.Teams.Where(team => team.Id != TeamConfigurationState.DefaultTeamId)];
        // The user's teams may have come only after the session had begun.
        bool isFirst = Team == TeamConfigurationState.None && state.Teams.Count > 0;
        state.ActiveTeamIndex = isFirst ? 0 : Team;
        state.ActiveCourtIndex = isFirst ? state.Teams[0].DefaultCourt == null ? TeamConfigurationState.None : 0
            : CourtIndex > 0 ? 1 + state.Teams[Team].AvailableCourts.IndexOf(Court!) : CourtIndex;
        List<Jersey> all = state.AllCustomJerseys;
        state.ActiveOffenseJerseyIndex = Offense == null ? 0 : 1 + all.IndexOf(Offense);
        state.ActiveDefenseJerseyIndex = Defense == null ? 0 : 1 + all.IndexOf(Defense);
        state.OwnChoice = null;
    }
}
