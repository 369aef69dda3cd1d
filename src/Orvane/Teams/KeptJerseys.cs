namespace Orvane;

/// <summary>
/// Keeps the jerseys that the user has chosen, by team and label, because more may be there next time. What is chosen during a session
/// goes with it.
/// </summary>
static class KeptJerseys
{
    static readonly (ACTIONS Choice, SETTINGS Key)[] Sides =
        [(ACTIONS.SET_JERSEY_OFFENSE, SETTINGS.OFFENSE_JERSEY), (ACTIONS.SET_JERSEY_DEFENSE, SETTINGS.DEFENSE_JERSEY)];

    public static void Keep(TeamConfigurationState teams, OrvaneAction choice)
    {
        if (teams.OwnChoice != null) return;
        SETTINGS key = Array.Find(Sides, side => side.Choice == choice.Action).Key;
        StorageManager.SetValue(key, choice.Get<int>() is > 0 and var index ? Names(teams)[index - 1] : "");
    }

    public static void PutOn(TeamConfigurationState teams, Action<OrvaneAction> dispatch)
    {
        foreach ((ACTIONS choice, SETTINGS key) in Sides)
            if (Names(teams).IndexOf(StorageManager.GetValue(key, "")) is >= 0 and var index) dispatch(new(choice, 1 + index));
    }

    public static void TakeOff(Action<OrvaneAction> dispatch)
    {
        foreach ((ACTIONS choice, _) in Sides) dispatch(new(choice, 0));
    }

    /// <summary>In the order of <see cref="TeamConfigurationState.AllCustomJerseys"/>.</summary>
    static List<string> Names(TeamConfigurationState teams) =>
        [.. teams.Teams.SelectMany(team => team.AvailableJerseys, (team, jersey) => $"{team.Id}/{jersey.Label}")];
}
