/*
 * Moves the ball while a player has it: before a pass or shot, in a hold and in a dribble. place
 * calls one handler for each render with the carrier it found. Most branches hang the ball on one
 * of the carrier's transforms, but a running dribble keeps it in defaultContainer and writes its
 * position in the field. ShareOfTheWay sets the pace and reads instantTriggerWasSet, so Render
 * must update that flag before it calls place.
 */
using System.Numerics;
using Engine;

namespace Orvane;

public partial class Ball
{
    /// <summary>How the hand turns the disc while it throws, in degrees.</summary>
    static readonly Vector3 ThrowingGrip = new(190, 109, 230), UpsideDown = new(0, 0, 180);

    /// <summary>How far the ball still is from its path since the dribbling began.</summary>
    Vector3 settling;
    /// <summary>
    /// place moves isDribbling into wasDribbling and clears it before each handler, so one render
    /// without a running dribble makes settling start afresh.
    /// </summary>
    bool isDribbling, wasDribbling;

    void handleBallPassStartInstantData(BallPassStartInstantData pass, IPlayerFigure? carrier, float dT, bool vrFirstPerson)
    {
        if (carrier == null) return;
        Transform hand = ChooseBallCarry.Choose(carrier.Transform, carrier.ReferenceTransforms, pass, vrFirstPerson);
        if (Configurator.Sport == SPORTS.ULTIMATE) hand.LocalEuler = ThrowingGrip;
        putInto(hand, dT);
        Transform.LocalEuler = pass.PassType is PASS_TYPES.HAMMER or PASS_TYPES.SCOOBER ? UpsideDown : Vector3.Zero;
    }

    void handleBallShootStartInstantData(BallShootStartInstantData shot, IPlayerFigure? carrier, float dT, bool vrFirstPerson)
    {
        if (carrier != null) putInto(ChooseBallCarry.Choose(carrier.Transform, carrier.ReferenceTransforms, shot, vrFirstPerson), dT);
    }

    void enterHoldPosition(bool highHold, IPlayerFigure carrier, float dT)
    {
        PlayerTransforms rig = carrier.ReferenceTransforms;
        // A right or left triple threat wins over highHold; another type gives null and falls
        // through to the two plain holds.
        Transform hold = props.PlayerStanceState.GetStanceInfoForPlayer(carrier.ID).TripleThreatType switch
        {
            TRIPLE_THREAT_TYPE.RIGHT => rig.TripleThreatHoldRight,
            TRIPLE_THREAT_TYPE.LEFT => rig.TripleThreatHoldLeft,
            _ => null,
        } ?? (highHold ? rig.BallHighHold : rig.BallHold);
        Object.SetParent(hold.Object);
        moveTransformTowardsHoldPosition(rig.Camera, hold, dT);
    }

    /// <summary>Goes round the carrier's body and not through it, forwards and backwards in time.</summary>
    void moveTransformTowardsHoldPosition(Transform body, Transform hold, float dT)
    {
        float share = ShareOfTheWay(dT);
        // Min gives exactly 1 for a full step, so the comparison holds and the ball takes the
        // hold's position without the arc.
        Transform.Position = share == 1
            ? hold.Position
            : body.PointToWorld(Blend.Arc(body.PointToLocal(Transform.Position), body.PointToLocal(hold.Position), share));
        if (Configurator.Sport == SPORTS.ULTIMATE)
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Quaternion.Identity, share);
    }

    void handleDribbleInstantData(PlayerDribbleInstantData dribble, IPlayerFigure carrier, float time, float dT, bool vrFirstPerson)
    {
        PlayerTransforms rig = carrier.ReferenceTransforms;
        if (Configurator.Sport == SPORTS.ULTIMATE)
        {
            putInto(rig.BallHold, dT);
            Transform.Rotation = Quaternion.Identity;
        }
        else if (props.ActivePlayState.ActivePlay != oldProps.ActivePlayState.ActivePlay)
        {
            putInto(dribble.DribbleInfo.Side == HAND.LEFT ? rig.LeftCarry : rig.RightCarry, dT);
        }
        else
        {
            Vector3 place = carrier.Transform.PointToWorld(DribbleUtils.EvaluateDribbleAtTime(dribble.DribbleInfo, time, vrFirstPerson));
            // The first dribbling render stores the whole gap, so place + settling is where the
            // ball already was. Later ones shrink it: with a share of 0.32, a gap of 0.5 becomes
            // 0.34.
            settling = wasDribbling ? settling * (1 - ShareOfTheWay(dT)) : instantTriggerWasSet ? Vector3.Zero : Transform.Position - place;
            Object.SetParent(defaultContainer);
            Transform.Position = place + settling;
            isDribbling = true;
        }
    }

    /// <summary>The ball is the hand's from now on, and slides into it from where it was.</summary>
    void putInto(Transform hand, float dT)
    {
        Object.SetParent(hand.Object);
        Transform.LocalPosition *= 1 - ShareOfTheWay(dT);
    }

    /// <summary>
    /// A dT of 0.016 covers 0.32 of the way, and 0.05 or more covers all of it. Abs serves a clock
    /// that runs backwards.
    /// </summary>
    float ShareOfTheWay(float dT) => instantTriggerWasSet ? 1 : Math.Min(MathF.Abs(dT) * ballLerpSpeed, 1);
}
