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

    public static Vector3 TargetOf(string teamName) => LocationOf(teamName == TeamData.Defense ? TargetOfDefense : TargetOfOffense);

    public static Vector3 ClosestTo(Vector3 point)
    {
        Vector3 offense = LocationOf(TargetOfOffense), defense = LocationOf(TargetOfDefense);
        return Vector3.DistanceSquared(point, defense) < Vector3.DistanceSquared(point, offense) ? defense : offense;
    }
}
