/*
 * Records what a player faces at one moment; the subclass tells the kind of target, and only a
 * fixed direction carries an angle. An instant is built either from a timing of the play, whose
 * location or goal id is read once at construction, or from a bare player id when there is no
 * timing to draw on.
 */
using System.Numerics;

namespace Orvane;

/// <summary>Which way a player wants to face; the heading itself depends on where the others are.</summary>
public abstract class PlayerFacingInstantData : BasePlayerInstantData
{
    protected PlayerFacingInstantData(PlayerFacingTimingData timing, float t) : base(timing, t) { }
    protected PlayerFacingInstantData(string playerId, float start, float duration, float t) : base(playerId, start, duration, t) { }

    /// <summary>
    /// The same empty text for the kinds below, so tell them apart by type and not by text.
    /// </summary>
    public override string ToString() => "";
}

public sealed class PlayerFaceMoveDirectionInstantData(PlayerFaceMoveDirectionTimingData timing, float t) : PlayerFacingInstantData(timing, t);

public sealed class PlayerFaceAutoDefenseInstantData(PlayerFaceAutoDefenseTimingData timing, float t) : PlayerFacingInstantData(timing, t);

public sealed class PlayerFaceBallInstantData : PlayerFacingInstantData
{
    public PlayerFaceBallInstantData(PlayerFaceBallTimingData timing, float t) : base(timing, t) { }
    /// <summary>
    /// Without a timing, t serves as both the start and the current moment, and the duration is
    /// Unbounded. PlayerInstantData falls back on this with t = 0 when it is given no facing.
    /// </summary>
    public PlayerFaceBallInstantData(string playerId, float t) : base(playerId, t, Unbounded, t) { }
}

public sealed class PlayerFaceLocationInstantData(PlayerFaceLocationTimingData timing, float t) : PlayerFacingInstantData(timing, t)
{
    public Vector3 Location { get; } = timing.Location;
}

public sealed class PlayerFaceGoalInstantData(PlayerFaceGoalTimingData timing, float t) : PlayerFacingInstantData(timing, t)
{
    public string GoalId { get; } = timing.GoalId;
}

public sealed class PlayerFaceBallAndGoalInstantData(PlayerFaceBallAndGoalTimingData timing, float t) : PlayerFacingInstantData(timing, t)
{
    public string GoalId { get; } = timing.GoalId;
}

public sealed class PlayerFaceFixedDirectionInstantData : PlayerFacingInstantData
{
    /// <summary>
    /// The caller works out the angle and passes it in; the timing goes only to the base.
    /// </summary>
    public PlayerFaceFixedDirectionInstantData(PlayerFaceFixedDirectionTimingData timing, float angle, float t) : base(timing, t) => Angle = angle;
    public PlayerFaceFixedDirectionInstantData(string playerId, float angle, float t) : base(playerId, t, Unbounded, t) => Angle = angle;

    /// <summary>A heading in degrees.</summary>
    public float Angle { get; }
}
