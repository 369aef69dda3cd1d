using System.Numerics;

namespace Engine;

public static class Vectors
{
    /// <summary>Two points closer than a hundredth of a millimetre are one.</summary>
    public static bool IsNear(this Vector3 a, Vector3 b) => (a - b).LengthSquared() < 1e-10f;

    public static bool IsNear(this Vector2 a, Vector2 b) => (a - b).LengthSquared() < 1e-10f;

    public static Vector3 Flat(this Vector3 v) => new(v.X, 0, v.Z);

    /// <summary>The unit vector, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Direction(this Vector3 v)
    {
        float length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }
}
