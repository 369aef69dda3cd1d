/*
 * Brings the dropdowns for jerseys and courts in line with the teams' state, and hides a setting
 * that offers no choice. Show is the way in and hands the state to one method for each setting;
 * data goes only from the state to the controls here. The options are listed in the same order as
 * the state counts its positions, so an active index can be passed on unchanged. Reordering,
 * filtering or dropping options would make the dropdowns show the wrong entry.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>The choices of jerseys and courts that the user's teams offer; without any they are not there.</summary>
public sealed class TeamLookSettings : Component
{
    /// <summary>
    /// Put first in the lists of jerseys and courts, it takes position 0, which the state uses for
    /// the play's own jersey and the team's own court.
    /// </summary>
    const string Default = "Default";

    public required SceneObject CustomJerseySetting { get; init; }
    public required Dropdown CustomJersey_OffenseJerseysDropdown { get; init; }
    public required Dropdown CustomJersey_DefenseJerseysDropdown { get; init; }
    public required SceneObject CustomCourtSetting { get; init; }
    public required Dropdown CustomCourt_TeamsDropdown { get; init; }
    public required Dropdown CustomCourt_CourtsDropdown { get; init; }

    public void Show(TeamConfigurationState teams)
    {
        updateJerseyDropdown(teams);
        updateCourtDropdowns(teams);
    }

    void updateJerseyDropdown(TeamConfigurationState teams)
    {
        CustomJerseySetting.SetActive(teams.HasCustomJersey);
        if (!teams.HasCustomJersey) return;
        // JerseyNames goes through teams and jerseys in the order of AllCustomJerseys, so the
        // state's 1 is the first name after Default.
        string[] jerseys = [Default, .. JerseyNames(teams.Teams)];
        Fill(CustomJersey_OffenseJerseysDropdown, jerseys, teams.ActiveOffenseJerseyIndex);
        Fill(CustomJersey_DefenseJerseysDropdown, jerseys, teams.ActiveDefenseJerseyIndex);
    }

    /// <summary>Each of the user's teams may have a "Home". What a session's host has sent belongs to none of them.</summary>
    static IEnumerable<string> JerseyNames(List<TeamConfigurationState.Team> teams)
    {
        // Team ids are written only if two or more of the user's teams have jerseys. With teams A
        // and B the list reads "A: Home", "B: Home", while the host's stays "Home". A jersey
        // without a label still gets an entry, as leaving it out would move those behind it.
        bool needTeams = teams.Count(HasOwnJerseys) > 1;
        return teams.SelectMany(team => team.AvailableJerseys, (team, jersey) =>
            needTeams && HasOwnJerseys(team) ? $"{team.Id}: {jersey.Label}" : jersey.Label ?? "");

        static bool HasOwnJerseys(TeamConfigurationState.Team team) => team.HasCustomJersey && team.Id != TeamConfigurationState.DefaultTeamId;
    }

    void updateCourtDropdowns(TeamConfigurationState teams)
    {
        // Before a team is chosen the index is -1, which must not reach the list.
        List<TeamConfigurationState.Court> courts = teams.ActiveTeamIndex < 0 ? [] : teams.Teams[teams.ActiveTeamIndex].AvailableCourts;
        bool hasTeams = teams.Teams.Count >= 2, hasCourts = courts.Count > 1;

        // Grass has the same lines for everybody.
        bool hasChoice = teams.HasCustomCourt && (hasTeams || hasCourts) && Configurator.Sport == SPORTS.BASKETBALL;
        CustomCourtSetting.SetActive(hasChoice);
        if (!hasChoice) return;
        CustomCourt_TeamsDropdown.Object.Parent!.SetActive(hasTeams);
        // No Default here: the active team's index counts from 0 in Teams itself.
        Fill(CustomCourt_TeamsDropdown, [.. teams.Teams.Select(team => team.Id)], teams.ActiveTeamIndex);
        CustomCourt_CourtsDropdown.Object.Parent!.SetActive(hasCourts);
        Fill(CustomCourt_CourtsDropdown, [Default, .. courts.Select(court => court.Label ?? "")], teams.ActiveCourtIndex);
    }

    /// <summary>
    /// The options go in first, so that the chosen position is applied to the new list and not to
    /// the former one.
    /// </summary>
    static void Fill(Dropdown dropdown, string[] options, int chosen)
    {
        dropdown.SetOptions(options);
        dropdown.Show(chosen);
    }
}
