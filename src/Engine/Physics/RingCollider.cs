using System.Numerics;

namespace Engine;

/// <summary>A level hoop around the object, open in the middle. Rays pass it by.</summary>
public sealed class RingCollider : Collider
{
    /// <summary>From the middle to the inside of the rod.</summary>
    public float Radius { get; set; } = 0.2286f;

    /// <summary>Of the rod that the hoop is bent from.</summary>
    public float Thickness { get; set; } = 0.018f;

    public override float? Meet(Ray ray) => null;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        Vector3 middle = Transform.Position, outward = (point - middle).Flat().Direction();
        if (outward == Vector3.Zero) outward = Vector3.UnitX;
        Vector3 rod = middle + outward * (Radius + Thickness / 2), way = point - rod;
        return way.Length() <= Thickness / 2 ? point : rod + Vector3.Normalize(way) * (Thickness / 2);
    }
}
