/*
 * Compares heights with the object's position alone, so its rotation and scale change nothing.
 */
using System.Numerics;

namespace Engine;

/// <summary>Everything below the object's height, without an end.</summary>
public sealed class GroundCollider : Collider
{
    public override float? Meet(Ray ray) =>
        ray.Origin.Y <= Transform.Position.Y ? 0 : ray.ToHeight(Transform.Position.Y);

    public override Vector3 ClosestPoint(Vector3 point) => point with { Y = Math.Min(point.Y, Transform.Position.Y) };

    public override Contact? Touch(Vector3 center, float radius)
    {
        // With radius 0.12 and the centre 0.1 above ground, depth is 0.02; a sunken centre gives
        // more than the radius, lifting the ball out whole.
        float depth = radius - (center.Y - Transform.Position.Y);
        return depth > 0 ? new Contact(Vector3.UnitY, depth) : null;
    }
}
