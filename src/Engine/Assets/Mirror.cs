using System.Numerics;

namespace Engine.Assets;

/// <summary>
/// The one place where right-handed files become left-handed: x changes its sign. Triangles then need two corners swapped,
/// which <see cref="ModelFile"/> does as it copies them.
/// </summary>
static class Mirror
{
    static readonly Matrix4x4 FlipX = Matrix4x4.CreateScale(-1, 1, 1);

    public static Vector3 Point(Vector3 point) => point with { X = -point.X };

    public static Quaternion Turn(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    public static Matrix4x4 Matrix(Matrix4x4 matrix) => FlipX * matrix * FlipX;
}
