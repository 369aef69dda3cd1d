using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Takes the camera of a practice run along without a jerk, however suddenly it has something else to show.</summary>
sealed class CalmFraming
{
    /// <summary>Seconds.</summary>
    const float MoveTime = 0.45f, TurnTime = 0.6f;

    Vector3? position;
    Vector3 rotation, speed, turnSpeed;
    float lens, lensSpeed;

    /// <param name="now">The camera when the run begins.</param>
    public CameraPose Follow(CameraPose wanted, Camera now, float seconds)
    {
        if (position == null)
        {
            (position, rotation, lens) = (now.Transform.Position, now.Transform.Euler, now.FieldOfView);
            (speed, turnSpeed, lensSpeed) = (Vector3.Zero, Vector3.Zero, 0);
        }

        Vector3 turn = new(
            Angles.Difference(rotation.X, wanted.Rotation.X), Angles.Difference(rotation.Y, wanted.Rotation.Y),
            Angles.Difference(rotation.Z, wanted.Rotation.Z));
        position = Blend.Damp(position.Value, wanted.Position, ref speed, MoveTime, seconds);
        rotation = Blend.Damp(rotation, rotation + turn, ref turnSpeed, TurnTime, seconds);
        lens = Blend.Damp(lens, wanted.Lens, ref lensSpeed, MoveTime, seconds);
        return new CameraPose(position.Value, rotation) { Lens = lens };
    }

    public void Forget() => position = null;
}
