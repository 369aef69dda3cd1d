/*
 * Translates between the positions that actions carry and the names that are stored.
 * TeamConfigurationMiddleware calls the Keep methods when a choice is made, and PutOnJerseys and
 * LayCourt once looks have been loaded. Those two do not check OwnChoice themselves, so the caller
 * has to wait until it is null.
 */
using Team = Orvane.TeamConfigurationState.Team;

namespace Orvane;

/// <summary>
/// Keeps the jerseys and the court that the user has chosen, by team and label, because more may be there next time. What is chosen
/// during a session goes with it.
/// </summary>
static class KeptLooks
{
    static readonly (ACTIONS Choice, SETTINGS Key)[] Sides =
        [(ACTIONS.SET_JERSEY_OFFENSE, SETTINGS.OFFENSE_JERSEY), (ACTIONS.SET_JERSEY_DEFENSE, SETTINGS.DEFENSE_JERSEY)];

    public static void KeepJersey(TeamConfigurationState teams, OrvaneAction choice)
    {
        if (teams.OwnChoice != null) return;
        // The action must be one of the two in Sides; for any other, Find would return a default
        // pair.
        SETTINGS key = Array.Find(Sides, side => side.Choice == choice.Action).Key;
        // Jersey choices count from 1, and 0 means no custom jersey: choice 3 stores the name at
        // index 2, choice 0 an empty text.
        StorageManager.SetValue(key, choice.Get<int>() is > 0 and var index ? JerseyNames(teams)[index - 1] : "");
    }

    public static void KeepCourt(TeamConfigurationState teams, int team, int court)
    {
        if (teams.OwnChoice == null) StorageManager.SetValue(SETTINGS.COURT, CourtNames(teams.Teams[team])[court]);
    }

    public static void PutOnJerseys(TeamConfigurationState teams, Action<OrvaneAction> dispatch)
    {
        // Names contain a slash, so the empty text matches none and nothing is dispatched for that
        // side.
        foreach ((ACTIONS choice, SETTINGS key) in Sides)
            if (JerseyNames(teams).IndexOf(StorageManager.GetValue(key, "")) is >= 0 and var index) dispatch(new(choice, 1 + index));
    }

    public static void LayCourt(TeamConfigurationState teams, Action<OrvaneAction> dispatch)
    {
        string kept = StorageManager.GetValue(SETTINGS.COURT, "");
        int team = teams.Teams.FindIndex(each => CourtNames(each).Contains(kept));
        if (team < 0) return;
        // Found before dispatching, because the middleware answers SET_TEAM by storing the team's
        // own court over the kept one. SET_TEAM_COURT then applies to the team just set and stores
        // the kept name again.
        int court = CourtNames(teams.Teams[team]).IndexOf(kept);
        dispatch(new(ACTIONS.SET_TEAM, team));
        dispatch(new(ACTIONS.SET_TEAM_COURT, court));
    }

    public static void RestoreDefaults(TeamConfigurationState teams, Action<OrvaneAction> dispatch)
    {
        if (teams.OwnChoice != null) return;
        foreach ((ACTIONS choice, _) in Sides) dispatch(new(choice, 0));
        // Without a first team that has its own court, the court stays as it is.
        if (teams.Teams is [{ DefaultCourt: not null }, ..]) dispatch(new(ACTIONS.SET_TEAM, 0));
    }

    /// <summary>In the order of <see cref="TeamConfigurationState.AllCustomJerseys"/>.</summary>
    static List<string> JerseyNames(TeamConfigurationState teams) =>
        [.. teams.Teams.SelectMany(team => team.AvailableJerseys, (team, jersey) => $"{team.Id}/{jersey.Label}")];

    /// <summary>The team's own court first.</summary>
    static List<string> CourtNames(Team team) => [$"{team.Id}/", .. team.AvailableCourts.Select(court => $"{team.Id}/{court.Label}")];
}
