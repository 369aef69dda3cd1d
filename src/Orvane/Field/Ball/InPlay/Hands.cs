using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where a rehearsed player lets a ball go, and where one takes it: hands, and in soccer feet and chest.</summary>
static class Hands
{
    /// <summary>Metres from the middle of a body to what its hands catch, and how high that is for a flat pass and a steep one.</summary>
    const float ArmsLength = 0.5f, Low = 1.15f, High = 1.85f;

    /// <summary>Metres to which a flat pass and a steep one rise.</summary>
    const float Flat = 2, Steep = 5;

    /// <summary>Degrees from straight ahead up to which a disc or ball is taken; what comes from behind passes beside the body.</summary>
    const float DiscAside = 60, BallAside = 25;

    public static Vector3 ReleasePoint(IPlayerFigure player, float time) => Configurator.Sport == SPORTS.SOCCER
        ? player.PlaceOf(player.ReferenceTransforms.RightFoot!, time) with { Y = DribbleUtils.SOCCER_BALL_RADIUS }
        : player.PlaceOf(player.ReferenceTransforms.RightCarry, time);

    public static Vector3 CatchPoint(IPlayerFigure player, BallPassFlightInstantData pass)
    {
        float end = pass.EndTime();
        if (Configurator.Sport == SPORTS.SOCCER)
            return pass.PassType == PASS_TYPES.AIR ? player.PlaceOf(player.ReferenceTransforms.Chest!, end) : FrontFoot(player, end);

        Posture then = player.At(end);
        float most = Configurator.Sport == SPORTS.ULTIMATE ? DiscAside : BallAside;
        float side = Angles.Difference(then.Heading, Angles.Heading((pass.Control ?? pass.FromLocation) - then.Place));
        float height = Blend.Lerp(Low, High, Blend.Inverse(Flat, Steep, pass.ExtremeHeight));
        return then.Place + Angles.FromHeading(then.Heading + Math.Clamp(side, -most, most)) * ArmsLength + Vector3.UnitY * height;
    }

    /// <summary>Who runs takes the ball with the foot that is ahead: behind them it would be lost.</summary>
    static Vector3 FrontFoot(IPlayerFigure player, float time)
    {
        Posture then = player.At(time);
        Vector3 left = player.PlaceOf(player.ReferenceTransforms.LeftFoot!, time), right = player.PlaceOf(player.ReferenceTransforms.RightFoot!, time);
        return (then.ToBody(left - right).Z > 0 ? left : right) with { Y = DribbleUtils.SOCCER_BALL_RADIUS };
    }
}
