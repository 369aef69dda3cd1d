using System.Globalization;

namespace Orvane;

/// <summary>Finds what to remember of an opponent among all that a report says.</summary>
public static class Keys
{
    const int Most = 3;

    /// <summary>
    /// What a report says first about either side, as scouts begin with what matters; then the figures in which the opponent differs most
    /// from those whom it is compared with.
    /// </summary>
    public static IEnumerable<string> OfTeam(ScoutingReportOpponent opponent) =>
        Differences("Offense", opponent.SignificantOffensiveStats).Concat(Differences("Defense", opponent.SignificantDefensiveStats))
            .OrderBy(key => key.Row > 0).ThenByDescending(key => key.Difference).Select(key => key.Text).Distinct().Take(Most);

    /// <summary>Who leads the groups.</summary>
    public static IEnumerable<string> OfGroups(ScoutingReportOpponent opponent) =>
        opponent.PlayerGroups.Where(group => group.Players.Length > 0)
            .Select(group => $"{group.Name}: {group.Players[0].PlayerName}").Take(Most);

    /// <summary>The groups in which a player stands, the best places first.</summary>
    public static IEnumerable<string> OfPlayer(ScoutingReportOpponent opponent, ScoutingReportPlayer player) =>
        opponent.PlayerGroups
            .Select(group => (group.Name, Place: Array.FindIndex(group.Players, other => other.PlayerName == player.FullName) + 1))
            .Where(group => group.Place > 0).OrderBy(group => group.Place).Select(group => $"{group.Name}: {Ordinal(group.Place)}").Take(Most);

    static string Ordinal(int place) => place + (place % 100 is 11 or 12 or 13 ? 0 : place % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" };

    /// <summary>The first key names the columns, of which the first is the opponent's own.</summary>
    static IEnumerable<(string Text, int Row, float Difference)> Differences(string side, TeamStatsGroup stats)
    {
        if (stats.DataCount < 2 || stats.Keys.FirstOrDefault() is not { } names) yield break;
        string others = stats.DataByKey(names)[1];
        foreach ((int row, string key) in stats.Keys.Skip(1).Index())
        {
            string[] figures = stats.DataByKey(key);
            if (FigureOf(figures[0]) is not { } own || FigureOf(figures[1]) is not { } usual || usual == 0 || own == usual) continue;
            yield return ($"{side}: {stats.LabelByKey(key)} {figures[0]} ({others} {figures[1]})", row, MathF.Abs(own / usual - 1));
        }
    }

    /// <summary>Null when the text is no figure.</summary>
    public static float? FigureOf(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float figure) ? figure : null;
}
