using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where a ball is while somebody has it.</summary>
static class Grip
{
    /// <summary>Some throws begin with the disc on its head.</summary>
    static readonly Quaternion UpsideDown = Angles.FromEuler(0, 0, 180);

    public static Spot SpotOf(Carry carry, IPlayerFigure player, float time)
    {
        Transform point = PointOf(carry, player.ReferenceTransforms);
        if (Configurator.Sport == SPORTS.ULTIMATE)
        {
            bool isUpsideDown = carry.Throw is BallPassInstantData { PassType: PASS_TYPES.HAMMER or PASS_TYPES.SCOOBER };
            return new Spot(point.Position, isUpsideDown ? point.Rotation * UpsideDown : point.Rotation);
        }

        Posture now = player.At(time);
        Vector3 place = carry.Dribble is { } dribble
            ? now.ToField(DribbleUtils.EvaluateDribbleAtTime(dribble, time, firstPersonInVr: false)) : point.Position;
        return new Spot(place, TurnAt(now, place));
    }

    /// <summary>A basketball turns with the body that has it; a soccer ball rolls as far as it gets.</summary>
    public static Quaternion TurnAt(Posture player, Vector3 place)
    {
        if (Configurator.Sport != SPORTS.SOCCER) return player.Turn;
        float way = player.Way + player.ToBody(place - player.Place).Z;
        return player.Turn * Angles.About(Vector3.UnitX, way / DribbleUtils.SOCCER_BALL_RADIUS * Angles.ToDegrees);
    }

    static Transform PointOf(Carry carry, PlayerTransforms rig) => carry switch
    {
        { Throw: not null } => rig.RightCarry,
        { Shield: TRIPLE_THREAT_TYPE.RIGHT } => rig.TripleThreatHoldRight ?? rig.BallHold,
        { Shield: TRIPLE_THREAT_TYPE.LEFT } => rig.TripleThreatHoldLeft ?? rig.BallHold,
        _ => rig.BallHold,
    };
}
