using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where the wrists are when hands close on a ball or disc: it is taken from the side on which the player stands.</summary>
public readonly record struct HandGrip
{
    /// <summary>How far a dribbling hand is tilted forwards.</summary>
    const float DribbleTilt = 0.25f;

    static readonly Vector3 OnDisc = new(0.168f, -0.031f, 0.017f);

    readonly Vector3 place;
    readonly Quaternion turn;

    /// <param name="chest">The point towards which the thing is held.</param>
    public HandGrip(Transform ball, Transform chest, INTERACTION_FACING facing)
    {
        if (facing != INTERACTION_FACING.PLAYER)
        {
            // The dribbling hand lies on the ball.
            Vector3 side = facing == INTERACTION_FACING.DRIBBLE_LEFT ? chest.Right : -chest.Right;
            (place, turn) = (ball.Position, Angles.Look(Vector3.UnitY * DribbleTilt - chest.Forward, side));
            return;
        }

        bool isFlat = Configurator.Sport == SPORTS.ULTIMATE;
        Vector3 up = isFlat ? ball.Up : Vector3.UnitY, way = chest.Position - ball.Position;
        if (up.Y < 0) up = -up;
        if (isFlat) way -= up * Vector3.Dot(way, up);
        (place, turn) = (ball.Position, Angles.Look(way, up));
    }

    public Vector3 Wrist(IkData data, bool isLeft)
    {
        Vector3 wrist = Configurator.Sport == SPORTS.ULTIMATE ? isLeft ? OnDisc : OnDisc with { X = -OnDisc.X }
            : isLeft ? data.InteractionObjectLeftHandPosition : data.InteractionObjectRightHandPosition;
        return place + Vector3.Transform(wrist, turn);
    }

    public Quaternion Hand(IkData data, bool isLeft) =>
        turn * Angles.FromEuler(isLeft ? data.InteractionObjectLeftHandRotation : data.InteractionObjectRightHandRotation);
}
