using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where the wrists are when hands close on a ball or disc: it is taken from the side on which the player stands.</summary>
static class HandGrip
{
    static readonly Vector3 OnDisc = new(0.168f, -0.031f, 0.017f), OnBall = new(0.124f, -0.116f, 0.049f);

    /// <param name="chest">The point towards which the thing is held.</param>
    public static Vector3 Wrist(Transform ball, Vector3 chest, bool isLeft)
    {
        bool isFlat = Configurator.Sport == SPORTS.ULTIMATE;
        Vector3 up = isFlat ? ball.Up : Vector3.UnitY, way = chest - ball.Position;
        if (up.Y < 0) up = -up;
        if (isFlat) way -= up * Vector3.Dot(way, up);
        Vector3 grip = isFlat ? OnDisc : OnBall;
        return ball.Position + Vector3.Transform(isLeft ? grip : grip with { X = -grip.X }, Angles.Look(way, up));
    }
}
