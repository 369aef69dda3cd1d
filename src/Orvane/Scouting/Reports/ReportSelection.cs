/*
 * Builds the GraphQL selections for a report and for a question out of smaller constants that
 * follow the shapes of the records. Report and Question are the finished ones, which
 * ScoutingReportGraphQLUtility puts behind its getScoutingReport call. A name here has to match
 * the text that a record's constructor asks for, since ReportReader gives an empty value, and no
 * error, for a member that the answer lacks.
 */
namespace Orvane;

/// <summary>What is asked for of a report, and of the questions about it. A record reads nothing that does not stand here.</summary>
static class ReportSelection
{
    /// <summary>
    /// Table has data within data, as StatTable reads it: a list of columns, each with its own list
    /// of keys and values.
    /// </summary>
    const string Figures = "data{key,value}", Labels = "statLabels{key,label}", Table = "data{" + Figures + "}," + Labels;

    const string TeamSeason = "{average{" + NumberNames.AverageOfTeam + "},total{" + NumberNames.SeasonOfTeam + "}}";
    const string PlayerSeason = "{average{" + NumberNames.AverageOfPlayer + "},total{" + NumberNames.SeasonOfPlayer + "}}";
    const string Games = "{opponent{" + NumberNames.GamesOfTeam + "},ownRecord{" + NumberNames.GamesOfTeam + "}}";

    /// <summary>
    /// GraphQL skips commas as it does blanks, so the one before a closing brace does no harm.
    /// </summary>
    const string Player = "{firstName,lastName,fullName,height,weight,boxScore{" + Table + "},"
        + "jerseyNumber,statsourceId,statsourceTeamId,reference,currentSeasonStats" + PlayerSeason
        + ",latestGamesStats{" + NumberNames.LatestGamesOfPlayer + "},}";
    /// <summary>
    /// Here the labels belong to the group and the figures to each player, who is thus one column.
    /// </summary>
    const string PlayerGroup = "{name,id,players{playerName," + Figures + "}," + Labels + "}";

    const string GameGroups = "{latestAwayGames" + Games + ",latestGames" + Games + ",latestHomeGames" + Games
        + ",latestLostGames" + Games + ",latestWonGames" + Games + "}";
    const string StatGroups = "{bestFreeThrowShooters" + Player + ",bestOffensiveRebounders" + Player
        + ",bestThreePointShooters" + Player + ",worstFreeThrowShooters" + Player + "}";

    const string Opponent = "{currentSeasonStats{opponents" + TeamSeason + ",ownRecord" + TeamSeason + "},"
        + "gameGroups" + GameGroups + ",groupStats" + StatGroups + ",market,name,statsourceId,"
        + "playerGroups" + PlayerGroup + ",players" + Player
        + ",significantDefensiveStats{name," + Table + "},significantOffensiveStats{name," + Table + "}}";

    public const string Report =
        "{id,gameDate,opponentStatsourceTeamId,team{_id,availableOpponents{market,name,statsourceId}},opponent" + Opponent + "}";

    const string Options = "{id,label}", ValueOptions = "{value,id,label}";

    /// <summary>
    /// Each kind has members of its own, hence the fragments; by __typename
    /// LoadScoutingReportQuestion chooses the class.
    /// </summary>
    public const string Question = "{__typename,"
        + "... on SortQuestion{prompt,choose,options" + ValueOptions + ",}"
        + "... on MatchQuestion{prompt,options" + ValueOptions + "}"
        + "... on MultipleChoiceQuestion{prompt,answer" + ValueOptions + ",options" + ValueOptions + "}"
        + "... on SingleCategoryQuestion{prompt,answer" + Options + ",options" + Options + ",}"
        + "... on MultiCategoryQuestion{prompt,categories{category,options" + Options + "}}"
        + "... on SliderQuestion{prompt,answer,errorMargin}}";
}
