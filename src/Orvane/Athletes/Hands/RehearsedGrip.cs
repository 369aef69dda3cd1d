using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where the hands are on the ball at a rehearsed moment: between one grip and the next while they change.</summary>
readonly struct RehearsedGrip(Vector3 ball, Vector3 above, Posture now)
{
    static readonly IkData Both = IkRules.HandsOn(new IkData(), TRIPLE_THREAT_TYPE.NONE);
    static readonly IkData OnLeft = IkRules.HandsOn(new IkData(), TRIPLE_THREAT_TYPE.LEFT), OnRight = IkRules.HandsOn(new IkData(), TRIPLE_THREAT_TYPE.RIGHT);

    readonly HandGrip held = new(ball, above, now.Chest, now.Turn, INTERACTION_FACING.PLAYER);
    readonly HandGrip dribbled = new(
        ball, above, now.Chest, now.Turn, now.Hands.X > now.Hands.Y ? INTERACTION_FACING.DRIBBLE_LEFT : INTERACTION_FACING.DRIBBLE_RIGHT);

    public Vector3 Wrist(bool isLeft)
    {
        (float left, float right) = (now.Shields.X, now.Shields.Y);
        Vector3 wrist = held.Wrist(Both, isLeft) * (1 - left - right) + held.Wrist(OnLeft, isLeft) * left + held.Wrist(OnRight, isLeft) * right;
        return Vector3.Lerp(wrist, dribbled.Wrist(Both, isLeft), now.Hands.Z);
    }

    public Quaternion Palm(bool isLeft) => held.Hand(now.Shields.X > now.Shields.Y ? OnLeft : OnRight, isLeft);

    /// <summary>How firmly a hand is on the ball; what is on the other side of the body is left to the other hand.</summary>
    public float Weight(bool isLeft) => (isLeft ? now.Hands.X : now.Hands.Y) * IkRules.WithinReach(now.ToBody(ball - now.Place).Flat(), isLeft);
}
