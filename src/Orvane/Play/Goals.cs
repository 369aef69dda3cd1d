using System.Numerics;

namespace Orvane;

/// <summary>The two goals as plays name them. They are known before any field is loaded.</summary>
public static class Goals
{
    public const string TargetOfOffense = "goal0";
    public const string TargetOfDefense = "goal1";

    /// <summary>Every other id than <see cref="TargetOfDefense"/> means the goal that the offence attacks.</summary>
    public static Vector3 LocationOf(string? goalId)
    {
        Venue venue = Venue.For(Configurator.Sport);
        return goalId == TargetOfDefense ? venue.OtherGoal : venue.Goal;
    }

    /// <summary>The defender who stands so near to a goal that a shot is theirs to stop.</summary>
    public static (string Id, Vector3 Place)? KeeperOf(Vector3 goal, IEnumerable<(string Id, Vector3 Place)> defenders)
    {
        const float Keeping = 8;
        float FromGoal((string, Vector3 Place) defender) => Vector3.Distance(defender.Place, goal);
        return defenders.Where(each => FromGoal(each) < Keeping).OrderBy(FromGoal).Select(each => ((string, Vector3)?)each).FirstOrDefault();
    }

    public static Vector3 TargetOf(string teamName) => LocationOf(teamName == TeamData.Defense ? TargetOfDefense : TargetOfOffense);

    public static Vector3 ClosestTo(Vector3 point)
    {
        Vector3 offense = LocationOf(TargetOfOffense), defense = LocationOf(TargetOfDefense);
        return Vector3.DistanceSquared(point, offense) < Vector3.DistanceSquared(point, defense) ? offense : defense;
    }
}
