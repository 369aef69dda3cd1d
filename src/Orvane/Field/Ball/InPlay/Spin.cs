using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How a ball turns while it flies. These are whole turns: it arrives as it left, and no moment needs to know the one before.</summary>
readonly record struct Spin(Vector3 Axis, float Degrees)
{
    /// <summary>Degrees a second.</summary>
    public const float Disc = 2500, Basketball = 500, SoccerBall = 2000;

    public static Spin Of(BallTravelsInstantData flight)
    {
        if (Configurator.Sport == SPORTS.ULTIMATE) return new Spin(Vector3.UnitY, Whole(Disc * flight.Duration));
        Vector3 way = (flight.ToLocation - flight.FromLocation).Flat(), across = Vector3.Cross(Vector3.UnitY, way.Direction());
        if (across == Vector3.Zero) return new Spin(Vector3.UnitX, 0);
        if (flight is BallPassInstantData { PassType: PASS_TYPES.GROUND })
            return new Spin(across, Whole(way.Length() / DribbleUtils.SOCCER_BALL_RADIUS * Angles.ToDegrees));
        if (Configurator.Sport == SPORTS.SOCCER) return new Spin(across, -Whole(SoccerBall * flight.Duration));
        return new Spin(across, Whole(Basketball * flight.Duration) * (flight is BallPassInstantData ? 1 : -1));
    }

    public Quaternion At(float percent) => Angles.About(Axis, Degrees * percent);

    static float Whole(float degrees) => MathF.Max(MathF.Round(degrees / 360), 1) * 360;
}
