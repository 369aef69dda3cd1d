using Kelvo;

namespace Orvane;

/// <summary>How the user's teams look, and which court and jerseys are chosen. Copies of this slice share their teams.</summary>
public sealed partial class TeamConfigurationState : BaseStateContainer
{
    /// <summary>The team that holds what a session's host has sent.</summary>
    public const string DefaultTeamId = "DefaultTeam";

    public const int None = -1;

    public List<Team> Teams = [];
    public int ActiveTeamIndex = None;

    /// <summary>0 is the active team's own court, from 1 on come its <see cref="Team.AvailableCourts"/>.</summary>
    public int ActiveCourtIndex = None;

    /// <summary>0 is the play's own jersey, from 1 on come <see cref="AllCustomJerseys"/>.</summary>
    public int ActiveOffenseJerseyIndex;
    public int ActiveDefenseJerseyIndex;

    /// <summary>Set while a session's host chooses. What is chosen above is the host's then.</summary>
    internal LookChoice? OwnChoice;

    public bool HasCustomCourt => Teams.Exists(team => team.HasCustomCourt);
    public bool HasCustomJersey => Teams.Exists(team => team.HasCustomJersey);

    public List<Jersey> AllCustomJerseys => [.. Teams.SelectMany(team => team.AvailableJerseys)];
    public Jersey? ActiveOffenseJersey => GetJerseyAtIndex(ActiveOffenseJerseyIndex);
    public Jersey? ActiveDefenseJersey => GetJerseyAtIndex(ActiveDefenseJerseyIndex);

    public string ActiveTeamId => ActiveTeamIndex == None ? "" : Teams[ActiveTeamIndex].Id;

    public Court? GetActiveCourt() => GetCourtAtIndex(ActiveCourtIndex);

    public Court? GetCourtAtIndex(int index) =>
        index == None || ActiveTeamIndex == None ? null : GetCourtAtIndex(ActiveTeamIndex, index);

    public Court? GetCourtAtIndex(int teamIndex, int courtIndex) =>
        courtIndex == 0 ? Teams[teamIndex].DefaultCourt : Teams[teamIndex].AvailableCourts[courtIndex - 1];

    Jersey? GetJerseyAtIndex(int index) => index == 0 ? null : AllCustomJerseys[index - 1];
}
