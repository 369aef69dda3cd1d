using System.Numerics;

namespace Orvane;

/// <summary>Where the two goals of each sport stand: the basket's ring, the middle of the goal line, the middle of the end zone.</summary>
public static class Goals
{
    public const string TargetOfOffense = "goal0";
    public const string TargetOfDefense = "goal1";

    /// <summary>Every other id than <see cref="TargetOfDefense"/> means the goal that the offence attacks.</summary>
    public static Vector3 LocationOf(string? goalId)
    {
        (Vector3 location, float length) = Configurator.Sport switch
        {
            SPORTS.BASKETBALL => (new Vector3(-7.62f, 3.048f, 1.575f), 28.6512f),
            SPORTS.SOCCER => (new Vector3(-34.56f, 0, 0), 109.2f),
            _ => (new Vector3(-18.288f, 0, 9.144f), 100.56f),
        };
        return goalId == TargetOfDefense ? location with { Z = length - location.Z } : location;
    }

    public static Vector3 TargetOf(string teamName) => LocationOf(teamName == TeamData.Defense ? TargetOfDefense : TargetOfOffense);

    public static Vector3 ClosestTo(Vector3 point)
    {
        Vector3 offense = LocationOf(TargetOfOffense), defense = LocationOf(TargetOfDefense);
        return Vector3.DistanceSquared(point, defense) < Vector3.DistanceSquared(point, offense) ? defense : offense;
    }
}
