/*
 * Keeps the lists of names that requests for statistics are made with, one constant for each kind
 * of request. They are plain strings joined at compile time, with commas and no spaces between the
 * names. Each piece but the last ends with its own comma; without it, the names on both sides of
 * the break would run together into one. The lists differ in content and partly in spelling, so a
 * name from one can't be taken for granted in another.
 */
namespace Orvane;

/// <summary>What the service calls the numbers that it keeps. It has to be asked for each by its name.</summary>
static class NumberNames
{
    /// <summary>
    /// Has sums that only make sense for a whole team, such as benchPoints, pointsAgainst and
    /// teamFouls, which SeasonOfPlayer does without.
    /// </summary>
    public const string SeasonOfTeam =
        "threePointsAtt,pointsInPaintPct,twoPointsAtt,trueShootingAtt,foulsDrawn,freeThrowsPct,offensiveRebounds,turnovers," +
        "techFouls,totalRebounds,personalFouls,defensiveRebounds,fieldGoalsAtt,threePointsMade,coachEjections,effectiveFgPct," +
        "fieldGoalsPct,blocks,secondChancePts,teamOffensiveRebounds,pointsInPaintAtt,totalFouls,foulouts,teamFouls," +
        "assistsTurnoverRatio,secondChanceMade,technicalOther,pointsInPaintMade,fastBreakPct,secondChanceAtt,minutes," +
        "pointsAgainst,fastBreakAtt,twoPointsMade,coachTechFouls,trueShootingPct,pointsOffTurnovers,twoPointsPct,freeThrowsAtt," +
        "teamDefensiveRebounds,teamTechFouls,freeThrowsMade,defensiveAssists,points,rebounds,secondChancePct,steals,fastBreakPts," +
        "threePointsPct,benchPoints,offensiveFouls,efficiency,ejections,fastBreakMade,pointsInPaint,gamesPlayed,assists," +
        "flagrantFouls,fieldGoalsMade,blockedAtt";

    /// <summary>
    /// In contrast to SeasonOfTeam, this asks for plus, minus, gamesStarted, doubleDoubles and
    /// tripleDoubles.
    /// </summary>
    public const string SeasonOfPlayer =
        "threePointsAtt,pointsInPaintPct,twoPointsAtt,trueShootingAtt,foulsDrawn,freeThrowsPct,offensiveRebounds,turnovers," +
        "techFouls,personalFouls,defensiveRebounds,plus,minus,fieldGoalsAtt,threePointsMade,coachEjections,effectiveFgPct," +
        "fieldGoalsPct,blocks,gamesStarted,secondChancePts,doubleDoubles,pointsInPaintAtt,foulouts,assistsTurnoverRatio," +
        "secondChanceMade,pointsInPaintMade,fastBreakPct,secondChanceAtt,minutes,fastBreakAtt,twoPointsMade,coachTechFouls," +
        "trueShootingPct,pointsOffTurnovers,twoPointsPct,freeThrowsAtt,freeThrowsMade,points,rebounds,secondChancePct,steals," +
        "fastBreakPts,threePointsPct,offensiveFouls,efficiency,ejections,fastBreakMade,pointsInPaint,gamesPlayed,assists," +
        "flagrantFouls,fieldGoalsMade,blockedAtt,tripleDoubles";

    /// <summary>
    /// Adds to the season's names some that rate a game, such as offensiveRating, defensiveRating,
    /// efficiencyGameScore and plsMin, and shares such as reboundsPct and stealsPct. Counts over
    /// many games, such as gamesPlayed and doubleDoubles, are not in it.
    /// </summary>
    public const string LatestGamesOfPlayer =
        "trueShootingAtt,freeThrowsMade,coachEjections,fieldGoalsMade,points,twoPointsMade,plus,rebounds,offensiveReboundsPct," +
        "assists,pointsInPaintMade,minus,secondChanceMade,freeThrowsPct,freeThrowsAtt,offensiveRebounds,techFouls,blockedAtt," +
        "assistsTurnoverRatio,fastBreakMade,trueShootingPct,reboundsPct,fieldGoalsPct,defensiveRebounds,plsMin,fieldGoalsAtt," +
        "fastBreakAtt,offensiveRating,secondChancePct,defensiveReboundsPct,turnoversPct,pointsInPaint,pointsInPaintAtt,minutes," +
        "fastBreakPts,pointsOffTurnovers,turnovers,personalFouls,threePointsAtt,defensiveRating,coachTechFouls,threePointsPct," +
        "effectiveFgPct,secondChanceAtt,flagrantFouls,steals,twoPointsAtt,foulsDrawn,efficiency,threePointsMade,secondChancePts," +
        "pointsInPaintPct,offensiveFouls,fastBreakPct,blocks,stealsPct,twoPointsPct,efficiencyGameScore";

    /// <summary>
    /// Rebounds are spelled offRebounds and defRebounds here, but offensiveRebounds and
    /// defensiveRebounds in the lists for seasons and games; whoever reads the numbers by name has
    /// to keep them apart. No percentages are asked for, though made and attempted shots are, from
    /// which a percentage can be worked out.
    /// </summary>
    public const string AverageOfPlayer =
        "threePointsAtt,twoPointsAtt,trueShootingAtt,foulsDrawn,turnovers,personalFouls,fieldGoalsAtt,threePointsMade,blocks," +
        "defRebounds,secondChancePts,pointsInPaintAtt,offRebounds,secondChanceMade,pointsInPaintMade,secondChanceAtt,minutes," +
        "fastBreakAtt,twoPointsMade,pointsOffTurnovers,freeThrowsAtt,freeThrowsMade,points,rebounds,steals,fastBreakPts," +
        "offensiveFouls,efficiency,fastBreakMade,pointsInPaint,assists,flagrantFouls,fieldGoalsMade,blockedAtt";

    /// <summary>
    /// The same names as in AverageOfPlayer, and benchPoints besides. A name added to one of the
    /// two has to be added to the other by hand if both need it.
    /// </summary>
    public const string AverageOfTeam =
        "threePointsAtt,twoPointsAtt,trueShootingAtt,foulsDrawn,turnovers,personalFouls,fieldGoalsAtt,threePointsMade,blocks," +
        "defRebounds,secondChancePts,pointsInPaintAtt,offRebounds,secondChanceMade,pointsInPaintMade,secondChanceAtt,minutes," +
        "fastBreakAtt,twoPointsMade,pointsOffTurnovers,freeThrowsAtt,freeThrowsMade,points,rebounds,steals,fastBreakPts," +
        "benchPoints,offensiveFouls,efficiency,fastBreakMade,pointsInPaint,assists,flagrantFouls,fieldGoalsMade,blockedAtt";

    /// <summary>
    /// Beyond SeasonOfTeam it asks for what describes a single game, such as biggestLead,
    /// possessions, opponentPossessions and the points per possession on either side. It has no
    /// minutes and no gamesPlayed, and technical fouls come only split up, as teamTechFouls,
    /// coachTechFouls and playerTechFouls, without the techFouls of the season.
    /// </summary>
    public const string GamesOfTeam =
        "trueShootingAtt,freeThrowsMade,coachEjections,teamFouls,fieldGoalsMade,points,twoPointsMade,rebounds,benchPoints," +
        "totalRebounds,assists,teamTurnovers,teamOffensiveRebounds,pointsInPaintMade,teamTechFouls,secondChanceMade," +
        "opponentPossessions,freeThrowsPct,freeThrowsAtt,biggestLead,offensiveRebounds,teamRebounds,defensivePointsPerPossession," +
        "blockedAtt,assistsTurnoverRatio,fastBreakMade,trueShootingPct,fieldGoalsPct,defensiveRebounds,plsMin," +
        "teamDefensiveRebounds,fieldGoalsAtt,fastBreakAtt,offensiveRating,totalFouls,secondChancePct,pointsInPaint," +
        "pointsInPaintAtt,fastBreakPts,pointsOffTurnovers,turnovers,personalFouls,offensivePointsPerPossession,foulouts," +
        "threePointsAtt,pointsAgainst,defensiveRating,coachTechFouls,threePointsPct,effectiveFgPct,secondChanceAtt,flagrantFouls," +
        "steals,twoPointsAtt,foulsDrawn,efficiency,threePointsMade,ejections,secondChancePts,pointsInPaintPct,playerTechFouls," +
        "offensiveFouls,fastBreakPct,blocks,possessions,twoPointsPct,efficiencyGameScore";
}
