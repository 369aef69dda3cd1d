/*
 * Builds the tree of a scouting report from JSON: the report, its opponent with players, groups
 * and figures, and the user's team. Each object reads its members once, as it is constructed,
 * through ReportReader, which hands nested objects to the next constructor. Texts, arrays and
 * whatever is read with Part come out empty rather than null when missing or unreadable; what is
 * read with OptionalPart comes out null. No object keeps the JSON, so a report outlives the
 * document that ScoutingDeserializer disposes of.
 */
using System.Globalization;
using System.Text.Json;

namespace Orvane;

/// <summary>What is known of an opponent before a game. Read once, never changed.</summary>
public sealed class ScoutingReport(JsonElement json)
{
    /// <summary>
    /// Empty when the answer held no report, by which the middleware's Show knows to refuse it.
    /// </summary>
    public string Id { get; } = json.Words("id");

    /// <summary>By the clock of this device.</summary>
    public DateTime GameDate { get; } =
        DateTime.TryParse(json.Words("gameDate"), CultureInfo.InvariantCulture, out DateTime date) ? date : DateTime.MinValue;
    /// <summary>
    /// Without an opponent this is a record read from {}, with empty texts and arrays, so
    /// Opponent.Name needs no null check.
    /// </summary>
    public ScoutingReportOpponent Opponent { get; } = json.Part("opponent", part => new ScoutingReportOpponent(part));
    public string OpponentStatSourceTeamId { get; } = json.Words("opponentStatsourceTeamId");
    public ScoutedTeam Team { get; } = json.Part("team", part => new ScoutedTeam(part));
}

public sealed class ScoutingReportOpponent(JsonElement json)
{
    public string Market { get; } = json.Words("market");
    public string Name { get; } = json.Words("name");
    public string StatSourceId { get; } = json.Words("statsourceId");
    /// <summary>
    /// An entry that cannot be read is left out with a warning and the others close up: of three
    /// with one broken, two remain. A position here need not be the service's.
    /// </summary>
    public ScoutingReportPlayer[] Players { get; } = json.Parts("players", entry => new ScoutingReportPlayer(entry));
    public PlayerGroup[] PlayerGroups { get; } = json.Parts("playerGroups", entry => new PlayerGroup(entry));
    public TeamStatsGroup SignificantOffensiveStats { get; } = json.Part("significantOffensiveStats", part => new TeamStatsGroup(part));
    public TeamStatsGroup SignificantDefensiveStats { get; } = json.Part("significantDefensiveStats", part => new TeamStatsGroup(part));
    /// <summary>
    /// Not null itself, but its Opponents and OwnRecord may be.
    /// </summary>
    public TeamStats CurrentSeasonStats { get; } = json.Part("currentSeasonStats", part => new TeamStats(part));
    public OpponentGameGroups GameGroups { get; } = json.Part("gameGroups", part => new OpponentGameGroups(part));
    public OpponentStatGroups GroupStats { get; } = json.Part("groupStats", part => new OpponentStatGroups(part));

    /// <summary>
    /// Gives the first match in the order of the list, or null. A null id finds no one, since
    /// StatSourceId is never null.
    /// </summary>
    public ScoutingReportPlayer? GetPlayerWithId(string? id) => Array.Find(Players, player => player.StatSourceId == id);
}

/// <summary>The opponent's players who stand out.</summary>
public sealed class OpponentStatGroups(JsonElement json)
{
    public ScoutingReportPlayer[] BestFreeThrowShooters { get; } = Players(json, "bestFreeThrowShooters");
    public ScoutingReportPlayer[] BestOffensiveRebounders { get; } = Players(json, "bestOffensiveRebounders");
    public ScoutingReportPlayer[] BestThreePointShooters { get; } = Players(json, "bestThreePointShooters");
    public ScoutingReportPlayer[] WorstFreeThrowShooters { get; } = Players(json, "worstFreeThrowShooters");

    /// <summary>
    /// Builds the players anew, so someone who is also in the opponent's Players is a different
    /// object here; compare them by StatSourceId, not by reference.
    /// </summary>
    static ScoutingReportPlayer[] Players(JsonElement json, string name) => json.Parts(name, entry => new ScoutingReportPlayer(entry));
}

/// <summary>The opponent's latest games, by where they were and how they ended.</summary>
public sealed class OpponentGameGroups(JsonElement json)
{
    /// <summary>
    /// Null for an empty object as well as for a missing one, since Has takes {} for nothing.
    /// </summary>
    public GameGroupStats? LatestAwayGames { get; } = json.OptionalPart("latestAwayGames", part => new GameGroupStats(part));
    public GameGroupStats? LatestGames { get; } = json.OptionalPart("latestGames", part => new GameGroupStats(part));
    public GameGroupStats? LatestHomeGames { get; } = json.OptionalPart("latestHomeGames", part => new GameGroupStats(part));
    public GameGroupStats? LatestLostGames { get; } = json.OptionalPart("latestLostGames", part => new GameGroupStats(part));
    public GameGroupStats? LatestWonGames { get; } = json.OptionalPart("latestWonGames", part => new GameGroupStats(part));
}

public sealed class ScoutingReportPlayer(JsonElement json)
{
    public string FirstName { get; } = json.Words("firstName");
    public string LastName { get; } = json.Words("lastName");
    public string FullName { get; } = json.Words("fullName");

    /// <summary>In inches.</summary>
    public int Height { get; } = json.Whole("height");

    /// <summary>In pounds.</summary>
    public int Weight { get; } = json.Whole("weight");
    /// <summary>
    /// Kept as a text, so "00" and "0" stay apart.
    /// </summary>
    public string JerseyNumber { get; } = json.Words("jerseyNumber");

    /// <summary>Who the player is, everywhere in the program.</summary>
    public string StatSourceId { get; } = json.Words("statsourceId");
    public string StatSourceTeamId { get; } = json.Words("statsourceTeamId");

    /// <summary>The file of the player's picture.</summary>
    public string ImageReference { get; } = json.Words("reference");
    /// <summary>
    /// Null when the service sent none, which lets a reader tell missing figures from a figure of
    /// 0.
    /// </summary>
    public SeasonNumbers? CurrentSeasonStats { get; } = json.OptionalPart("currentSeasonStats", part => new SeasonNumbers(part));
    public StatNumbers? LatestGamesStats { get; } = json.OptionalPart("latestGamesStats", part => new StatNumbers(part));
    public PlayerBoxScore? BoxScore { get; } = json.OptionalPart("boxScore", part => new PlayerBoxScore(part));
}

/// <summary>Players that coaches compare, with the figures in which they do.</summary>
public sealed class PlayerGroup(JsonElement json) : LabelledStats(json)
{
    public string Name { get; } = json.Words("name");
    public string Id { get; } = json.Words("id");
    public PlayerGroupPlayer[] Players { get; } = json.Parts("players", entry => new PlayerGroupPlayer(entry));
    /// <summary>
    /// One for each key in the order of Keys, so headings line up with DataByKey values that are
    /// read in that order. A key without a label gives an empty text and keeps its place.
    /// </summary>
    public IEnumerable<string> Labels => Keys.Select(LabelByKey);
}

public sealed class PlayerGroupPlayer(JsonElement json)
{
    /// <summary>
    /// The player's own entry serves as one column, since its "data" is a plain list of keys and
    /// values.
    /// </summary>
    readonly StatsData stats = new(json);

    public string PlayerName { get; } = json.Words("playerName");

    /// <summary>
    /// Empty for a key that this player lacks, so a table can still fill the cell.
    /// </summary>
    public string DataByKey(string key) => stats.DataByKey.GetValueOrDefault(key, "");
}

/// <summary>One of the user's own teams and whom it can meet.</summary>
public sealed class ScoutedTeam(JsonElement json)
{
    public string Id { get; } = json.Words("_id");
    public ScoutingReportOpponentProfile[] AvailableOpponents { get; } =
        json.Parts("availableOpponents", entry => new ScoutingReportOpponentProfile(entry));
}

/// <summary>
/// Being a record, it compares by value: two profiles with the same three texts are equal even when
/// different teams list them.
/// </summary>
public sealed record ScoutingReportOpponentProfile(string Market, string Name, string StatSourceId)
{
    public ScoutingReportOpponentProfile(JsonElement json) : this(json.Words("market"), json.Words("name"), json.Words("statsourceId")) { }
}
