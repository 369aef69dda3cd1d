namespace Orvane;

/// <summary>Short names of professional basketball teams, for where there is little room.</summary>
public static class NBA
{
    static readonly Dictionary<string, string> codes = new()
    {
        ["76ers"] = "PHI", ["bucks"] = "MIL", ["cavaliers"] = "CLE", ["celtics"] = "BOS", ["clippers"] = "LAC",
        ["grizzlies"] = "MEM", ["hawks"] = "ATL", ["heat"] = "MIA", ["hornets"] = "CHA", ["jazz"] = "UTA",
        ["kings"] = "SAC", ["knicks"] = "NYK", ["lakers"] = "LAL", ["magic"] = "ORL", ["mavericks"] = "DAL",
        ["nets"] = "BKN", ["nuggets"] = "DEN", ["pacers"] = "IND", ["pelicans"] = "NOP", ["pistons"] = "DET",
        ["raptors"] = "TOR", ["rockets"] = "HOU", ["spurs"] = "SAS", ["suns"] = "PHX", ["thunder"] = "OKC",
        ["timberwolves"] = "MIN", ["trailblazers"] = "POR", ["warriors"] = "GSW", ["wizards"] = "WAS",
    };

    /// <param name="team">The nickname alone, in any letter case.</param>
    public static string Get3LetterForTeam(string? team) =>
        string.IsNullOrEmpty(team) ? "" : codes.GetValueOrDefault(team.ToLowerInvariant(), "N/A");
}
