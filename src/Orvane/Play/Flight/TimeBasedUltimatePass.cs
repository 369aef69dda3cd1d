using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A disc's flight: it leans into its curve.</summary>
public sealed class TimeBasedUltimatePass : TimeBasedBentPass
{
    /// <summary>The disc leans as if it hung from a point this many times as high as its flight.</summary>
    const float discAnglePivotOffset = 5;

    /// <summary>The fractions of the flight between which a hammer turns over.</summary>
    static readonly FloatRange hammerTurn = new(0.2f, 0.9f);

    public TimeBasedUltimatePass(BallPassFlightInstantData flight) : this(flight, flight.FromLocation) { }

    public TimeBasedUltimatePass(BallPassFlightInstantData flight, Vector3 release, Vector3? caught = null)
        : base(flight, release, AthleteMeasures.PlayerHeight * HEIGHT_SCALAR, caught) { }

    /// <summary>For a flight that is given a lean of its own, in degrees. None is yet.</summary>
    public Vector3 discTiltEulerAngles { get; set; }

    /// <summary>How the disc lies in the air, as angles in degrees.</summary>
    public Vector3 GetBallRotationFromPercent(PASS_TYPES passType, float percent)
    {
        Vector3 middle = GetBallPositionFromPercent(0.5f), way = endFlightPosition - startFlightPosition;
        Vector3 pivot = (startFlightPosition + endFlightPosition) / 2 + Vector3.UnitY * (discAnglePivotOffset * extremeFlightHeight);
        return Angles.ToEuler(passType switch
        {
            PASS_TYPES.SCOOBER => Angles.Look(way, middle - pivot),
            PASS_TYPES.HAMMER => Hammer(way, Vector3.Cross(way, middle - startFlightPosition), percent),
            _ => Angles.Look(way, pivot - middle),
        });
    }

    /// <summary>Thrown on its edge, it lies down on its back or front before it arrives.</summary>
    static Quaternion Hammer(Vector3 way, Vector3 side, float percent)
    {
        Quaternion end = side.Y <= 0 ? new Quaternion(0, 0, 1, 0) : Quaternion.Identity;
        return Quaternion.Lerp(Angles.Look(way, side), end, hammerTurn.Normalize(percent));
    }
}
