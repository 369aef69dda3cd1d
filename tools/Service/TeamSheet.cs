/*
 * Turns one opponent's sheet, read from JSON, into the objects that the program asks for: a header
 * for the list, a full report, and questions. Figures are found by position: the sheet's own list
 * names them, and each player's array holds the numbers in that same order. Report and Question
 * share In for the members of a group and IdOf for the players' ids, so a question's answer agrees
 * with the tables of the report. Dates are counted from the day that the caller passes in.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvane.Service;

/// <summary>What a scout wrote down about an opponent: easily kept by hand, and enough for a report and questions about it.</summary>
public sealed record TeamSheet(
    string Name, int InDays, TeamSheet.Comparison Offense, TeamSheet.Comparison Defense,
    string[] Figures, TeamSheet.Player[] Players, TeamSheet.Group[] Groups)
{
    /// <summary>
    /// An upper limit: a group is smaller when fewer players took part in the game.
    /// </summary>
    const int InGroup = 4;

    /// <param name="Rows">A label, the opponent's figure and the league's.</param>
    public sealed record Comparison(string Title, JsonElement[][] Rows);

    /// <param name="Figures">Of the latest game, in the order of the sheet's own list. Somebody who did not play has none.</param>
    public sealed record Player(string Name, string? Number, int Height, int Weight, string? Picture, double[]? Figures);

    /// <param name="Figures">Those that are shown; the first one decides who belongs to the group.</param>
    public sealed record Group(string Id, string Name, string[] Figures, bool HighestFirst);

    /// <summary>
    /// Derived from the name, so renaming an opponent changes the id of its report and those of its
    /// players.
    /// </summary>
    public string Id => Name.ToLowerInvariant();

    /// <summary>
    /// The Web options ignore the case of property names, so a sheet may say "inDays" for InDays.
    /// </summary>
    public static TeamSheet Read(string text) => JsonSerializer.Deserialize<TeamSheet>(text, JsonSerializerOptions.Web)!;

    /// <summary>As it stands in the list of all reports.</summary>
    public JsonObject Header(DateTime today) => new()
    {
        ["id"] = Id,
        ["gameDate"] = today.AddDays(InDays).ToString("yyyy-MM-dd'T'18:30:00'Z'", CultureInfo.InvariantCulture),
        ["opponent"] = new JsonObject { ["name"] = Name },
    };

    public JsonObject Report(DateTime today)
    {
        // Starting from the header keeps id and game date equal to those in the list; only the
        // opponent is replaced by the fuller object.
        JsonObject report = Header(today);
        report["opponent"] = new JsonObject
        {
            ["name"] = Name,
            ["market"] = Name,
            ["statsourceId"] = Id,
            ["players"] = List(Players, player => new JsonObject
            {
                ["fullName"] = player.Name,
                ["statsourceId"] = IdOf(player),
                ["jerseyNumber"] = player.Number,
                ["height"] = player.Height,
                ["weight"] = player.Weight,
                ["reference"] = player.Picture,
                ["boxScore"] = player.Figures == null ? null : new JsonObject
                {
                    ["statLabels"] = Labels(Figures),
                    ["data"] = new JsonArray(Column(Figures.Zip(player.Figures, (name, value) => (name, Text(value))))),
                },
            }),
            ["playerGroups"] = List(Groups, group => new JsonObject
            {
                ["id"] = group.Id,
                ["name"] = group.Name,
                ["statLabels"] = Labels(group.Figures),
                ["players"] = List(In(group), player =>
                {
                    // Column puts the figures under "data", and the name goes beside them, not
                    // among them.
                    JsonObject figures = Column(group.Figures.Select(name => (name, Text(FigureOf(player, name)))));
                    figures["playerName"] = player.Name;
                    return figures;
                }),
            }),
            ["significantOffensiveStats"] = Table(Offense),
            ["significantDefensiveStats"] = Table(Defense),
        };
        return report;
    }

    /// <summary>Who belongs to a group of players? Or: how high is one of the team's shares?</summary>
    public JsonObject? Question(string about, Random lot)
    {
        // Groups are tried first, so a group whose id equals one of the two table names below
        // would hide that table.
        if (Array.Find(Groups, group => group.Id == about) is { } asked) return new JsonObject
        {
            ["__typename"] = "SingleCategoryQuestion",
            ["prompt"] = $"Who is one of {Name}\u2019s {Inside(asked.Name)}?",
            ["answer"] = List(In(asked), Option),
            ["options"] = List(Players, Option),
        };

        Comparison? table = about switch { "significantOffensiveStats" => Offense, "significantDefensiveStats" => Defense, _ => null };
        // Only rows with a percent sign in the label can be asked about; a table without any gives
        // null, as does an unknown name.
        if (table?.Rows.Where(row => row[0].GetString()!.Contains('%')).ToArray() is not { Length: > 0 } shares) return null;
        // A row ["Free throw %", 75.5, 71] would ask for the "free throw %" and expect 75.5; the
        // league's 71 is not used.
        JsonElement[] row = shares[lot.Next(shares.Length)];
        string label = row[0].GetString()!;
        return new JsonObject
        {
            ["__typename"] = "SliderQuestion",
            ["prompt"] = $"With {Name} on {(table == Offense ? "offense" : "defense")}, what is the {Inside(label)}?",
            ["answer"] = row[1].GetDouble(),
            ["errorMargin"] = 0.1,
        };
    }

    IEnumerable<Player> In(Group group)
    {
        IEnumerable<Player> playing = Players.Where(player => player.Figures != null);
        // Sorting is stable, so players with equal figures stay in the order of the sheet. With
        // first figures 12, 30, 7, 21 and 18 and HighestFirst set, those with 30, 21, 18 and 12
        // are taken.
        return (group.HighestFirst ? playing.OrderByDescending(First) : playing.OrderBy(First)).Take(InGroup);
        double First(Player player) => FigureOf(player, group.Figures[0]);
    }

    /// <summary>
    /// Needs a player who has figures, which In sees to, and a name from the sheet's list: for
    /// another name IndexOf gives -1 and the access throws.
    /// </summary>
    double FigureOf(Player player, string name) => player.Figures![Array.IndexOf(Figures, name)];

    /// <summary>
    /// Counts from 1 by place in the sheet: the third player of "Hawks" is "hawks-3". Moving
    /// players about in the sheet therefore changes their ids.
    /// </summary>
    string IdOf(Player player) => $"{Id}-{Array.IndexOf(Players, player) + 1}";

    JsonObject Option(Player player) => new() { ["id"] = IdOf(player), ["label"] = player.Name };

    /// <summary>
    /// Builds two columns with the same keys, the opponent's and the league's. GetRawText keeps a
    /// number as the sheet writes it, so 45.0 stays "45.0".
    /// </summary>
    JsonObject Table(Comparison table)
    {
        // Labels the top entry of both columns, whose value says whose column it is.
        const string first = "per game";
        (string Label, JsonElement[] Row)[] rows = [.. table.Rows.Select(row => (row[0].GetString()!, row))];
        return new JsonObject
        {
            ["name"] = table.Title,
            ["statLabels"] = Labels([first, .. rows.Select(row => row.Label)]),
            ["data"] = new JsonArray(
                Column([(first, Name), .. rows.Select(row => (row.Label, row.Row[1].GetRawText()))]),
                Column([(first, "League"), .. rows.Select(row => (row.Label, row.Row[2].GetRawText()))])),
        };
    }

    /// <summary>A label is its own key.</summary>
    static JsonArray Labels(IEnumerable<string> names) => List(names, name => new JsonObject { ["key"] = name, ["label"] = name });

    static JsonObject Column(IEnumerable<(string Key, string Value)> values) =>
        new() { ["data"] = List(values, each => new JsonObject { ["key"] = each.Key, ["value"] = each.Value }) };

    static JsonArray List<T>(IEnumerable<T> items, Func<T, JsonObject> write) => new([.. items.Select(write)]);

    /// <summary>As it is written inside a sentence.</summary>
    static string Inside(string text) => char.ToLowerInvariant(text[0]) + text[1..];

    /// <summary>
    /// The invariant culture keeps the decimal point, so 12.5 does not become "12,5" on a machine
    /// set to another language.
    /// </summary>
    static string Text(double value) => value.ToString(CultureInfo.InvariantCulture);
}
