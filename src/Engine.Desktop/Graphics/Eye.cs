using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>One eye of a headset: where it is in the user's room, and how far it sees to its four sides at a distance of one metre.</summary>
readonly record struct Eye(Vector3 Position, Quaternion Rotation, float Left, float Right, float Bottom, float Top)
{
    /// <summary>Sees all that either eye sees, from between them: what is drawn is chosen once for both.</summary>
    public static Eye Between(in Eye a, in Eye b) => new((a.Position + b.Position) / 2, Quaternion.Slerp(a.Rotation, b.Rotation, 0.5f),
        MathF.Min(a.Left, b.Left), MathF.Max(a.Right, b.Right), MathF.Min(a.Bottom, b.Bottom), MathF.Max(a.Top, b.Top));

    /// <summary>How far it sees to the right and up in the largest picture of a shape that has the line of sight in its middle.</summary>
    /// <param name="shape">The width for each unit of height.</param>
    public Vector2 Middle(float shape)
    {
        float right = MathF.Min(MathF.Min(-Left, Right), MathF.Min(-Bottom, Top) * shape);
        return new Vector2(right, right / shape);
    }

    /// <summary>Left-handed, with depth from 0 to 1. The nose stands in the way, so the line of sight is not the middle.</summary>
    public Matrix4x4 Projection(float near, float far) =>
        Matrix4x4.CreatePerspectiveOffCenterLeftHanded(Left * near, Right * near, Bottom * near, Top * near, near, far);

    /// <summary>The eye in the scene, when the room stands where a camera is. A camera's tilt does not tilt the room.</summary>
    public Eye In(in CameraShot room)
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, room.Rotation);
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(ahead.X, ahead.Z));
        return this with { Position = room.Position + Vector3.Transform(Position, turn), Rotation = turn * Rotation };
    }
}

/// <summary>What one eye sees, and the buffer that shows it.</summary>
readonly record struct EyePicture(Eye Eye, uint Buffer, int Width, int Height);
