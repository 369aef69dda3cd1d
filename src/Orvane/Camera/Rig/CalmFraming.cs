using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Takes the camera of a practice run along without a jerk, however suddenly it has something else to show.</summary>
sealed class CalmFraming
{
    /// <summary>Seconds.</summary>
    const float MoveTime = 0.45f, TurnTime = 0.6f;

    Vector3? position;
    Vector3 rotation, speed, turnSpeed;

    /// <param name="now">Where the camera is when the run begins.</param>
    public CameraPose Follow(CameraPose wanted, Transform now, float seconds)
    {
        if (position == null) (position, rotation, speed, turnSpeed) = (now.Position, now.Euler, Vector3.Zero, Vector3.Zero);
        Vector3 turn = new(
            Angles.Difference(rotation.X, wanted.Rotation.X), Angles.Difference(rotation.Y, wanted.Rotation.Y), Angles.Difference(rotation.Z, wanted.Rotation.Z));
        position = Blend.Damp(position.Value, wanted.Position, ref speed, MoveTime, seconds);
        rotation = Blend.Damp(rotation, rotation + turn, ref turnSpeed, TurnTime, seconds);
        return new CameraPose(position.Value, rotation);
    }

    public void Forget() => position = null;
}
