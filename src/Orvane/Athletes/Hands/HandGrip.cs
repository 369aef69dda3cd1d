using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where the wrists are when hands close on a ball or disc: it is taken from the side on which the player stands.</summary>
public readonly record struct HandGrip
{
    /// <summary>How far a dribbling hand is tilted forwards.</summary>
    const float DribbleTilt = 0.25f;

    /// <summary>How far the grip minds the world's up more than the disc's.</summary>
    const float OnEdge = 0.05f;

    static readonly Vector3 OnDisc = new(0.168f, -0.031f, 0.017f);

    readonly Vector3 place;
    readonly Quaternion turn;

    /// <param name="above">The upper side of a disc.</param>
    /// <param name="chest">The point towards which the thing is held.</param>
    /// <param name="heading">How the player is turned.</param>
    public HandGrip(Vector3 ball, Vector3 above, Vector3 chest, Quaternion heading, INTERACTION_FACING facing)
    {
        if (facing != INTERACTION_FACING.PLAYER)
        {
            // The dribbling hand lies on the ball.
            Vector3 side = facing == INTERACTION_FACING.DRIBBLE_LEFT ? Vector3.UnitX : -Vector3.UnitX;
            (place, turn) = (ball, heading * Angles.Look(Vector3.UnitY * DribbleTilt - Vector3.UnitZ, side));
            return;
        }

        Vector3 up = Vector3.UnitY, way = chest - ball;
        if (Configurator.Sport == SPORTS.ULTIMATE)
        {
            // Either side of a disc can be the upper one, and when it stands on its edge the hands are beside it.
            up = (above * above.Y + Vector3.UnitY * OnEdge).Direction();
            way -= up * Vector3.Dot(way, up);
        }

        (place, turn) = (ball, Angles.Look(way, up));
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
