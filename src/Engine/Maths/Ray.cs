using System.Numerics;

namespace Engine;

/// <summary>A half line; the direction has length one.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The distance to the level plane at a height, or none when the ray never meets it.</summary>
    public float? ToHeight(float height)
    {
        if (MathF.Abs(Direction.Y) < 1e-6f) return null;
        float distance = (height - Origin.Y) / Direction.Y;
        return distance >= 0 ? distance : null;
    }
}
