using System.Numerics;

namespace Orvane;

/// <summary>Where a player is.</summary>
public class PlayerLocationInstantData : BasePlayerInstantData
{
    public PlayerLocationInstantData(PlayerLocationTimingData timing, Vector3 location, float speed, float t) : base(timing, t) =>
        (Location, Speed) = (location, speed);

    public PlayerLocationInstantData(string playerId, Vector3 location, float speed, float start, float duration, float t)
        : base(playerId, start, duration, t) => (Location, Speed) = (location, speed);

    /// <summary>Metres a second; 0 while the player waits.</summary>
    public float Speed { get; set; }
    public Vector3 Location { get; set; }

    public override string ToString() => $"Location: {Location}, Speed: {Speed}";
}

public sealed class PlayerMoveInstantData : PlayerLocationInstantData
{
    public PlayerMoveInstantData(PlayerMoveTimingData timing, Vector3 location, float moveDirectionAngle, float t)
        : base(timing, location, timing.Speed, t) =>
        (StartPoint, EndPoint, ControlPoint, MoveDirectionAngle) = (timing.FromLocation, timing.ToLocation, timing.Control, moveDirectionAngle);

    /// <summary>The move of a player whom a user steers: it has no path.</summary>
    public PlayerMoveInstantData(string playerId, Vector3 location, float speed, float t)
        : base(playerId, location, speed, t, Unbounded, t) => (StartPoint, EndPoint) = (location, location);

    /// <summary>The heading of travel, from 0 to 360 degrees.</summary>
    public float MoveDirectionAngle { get; set; }
    public Vector3 StartPoint { get; }
    public Vector3 EndPoint { get; }
    public Vector3? ControlPoint { get; }

    /// <summary>Where the run leads after this move.</summary>
    public IReadOnlyList<Vector3> Onward { get; set; } = [];
}

/// <summary>The user's player stands still.</summary>
public sealed class PlayerWaitInstantData(string playerId, Vector3 location, float startTime, float t)
    : PlayerLocationInstantData(playerId, location, 0, startTime, Unbounded, t);
