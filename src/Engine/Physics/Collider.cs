using System.Numerics;

namespace Engine;

public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>How a ball reaches into a shape: which way out, and how far.</summary>
public readonly record struct Contact(Vector3 Normal, float Depth);

/// <summary>A shape that rays and balls meet. It takes part while it is enabled and its object is active.</summary>
public abstract class Collider : Component
{
    /// <summary>Balls bounce off it; the others only answer to rays.</summary>
    public bool IsSolid { get; init; }

    /// <summary>How much of its own bounce it leaves a ball: a board all of it, a net next to nothing.</summary>
    public float Bounce { get; init; } = 1;

    /// <summary>How much of all its speed and spin a ball loses at each touch: it hangs in a net for a moment, then drops.</summary>
    public float Hold { get; init; }

    /// <summary>Where a ray enters the shape, or null. Inside the shape the distance is 0.</summary>
    public abstract float? Meet(Ray ray);

    /// <summary>The nearest point of the shape; a point inside is its own nearest.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    public virtual Contact? Touch(Vector3 center, float radius)
    {
        Vector3 way = center - ClosestPoint(center);
        float distance = way.Length();
        if (distance >= radius) return null;
        return distance > 1e-6f ? new Contact(way / distance, radius - distance) : new Contact(Vector3.UnitY, radius);
    }

    protected override void OnEnabled() => World.Get<ColliderSet>().Add(this);
    protected override void OnDisabled() => World.Get<ColliderSet>().Remove(this);
}

public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    public override float? Meet(Ray ray)
    {
        Vector3 origin = Transform.PointToLocal(ray.Origin) - Center;
        Vector3 direction = Transform.PointToLocal(ray.Origin + ray.Direction) - Center - origin;
        Vector3 half = Size / 2;
        float near = 0, far = float.MaxValue;
        for (int axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(direction[axis]) < 1e-9f)
            {
                if (MathF.Abs(origin[axis]) > half[axis]) return null;
                continue;
            }

            float a = (-half[axis] - origin[axis]) / direction[axis], b = (half[axis] - origin[axis]) / direction[axis];
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }

        return near <= far ? near : null;
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        Vector3 local = Transform.PointToLocal(point) - Center;
        Vector3 inside = Vector3.Clamp(local, -Size / 2, Size / 2);
        return inside == local ? point : Transform.PointToWorld(inside + Center);
    }
}

/// <summary>A sphere, or with a length an upright capsule: the athlete's shape.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center { get; set; }
    public float Radius { get; set; } = 0.5f;

    /// <summary>Distance between the middles of the two end spheres, along the object's y.</summary>
    public float Length { get; set; }

    public override float? Meet(Ray ray)
    {
        (Vector3 low, Vector3 high, float radius) = Shape();
        if (Vector3.DistanceSquared(ClosestOnAxis(low, high, ray.Origin), ray.Origin) <= radius * radius) return 0;
        float? nearest = Sphere(ray, low, radius);
        if (low != high) nearest = Nearer(Nearer(nearest, Sphere(ray, high, radius)), Side(ray, low, high, radius));
        return nearest;
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        (Vector3 low, Vector3 high, float radius) = Shape();
        Vector3 axis = ClosestOnAxis(low, high, point), way = point - axis;
        return way.LengthSquared() <= radius * radius ? point : axis + Vector3.Normalize(way) * radius;
    }

    (Vector3 Low, Vector3 High, float Radius) Shape()
    {
        Vector3 half = new(0, Length / 2, 0), scale = Transform.Scale;
        return (Transform.PointToWorld(Center - half), Transform.PointToWorld(Center + half), Radius * MathF.Max(scale.X, scale.Z));
    }

    static Vector3 ClosestOnAxis(Vector3 low, Vector3 high, Vector3 point)
    {
        Vector3 axis = high - low;
        float length = axis.LengthSquared();
        return length < 1e-9f ? low : low + axis * Math.Clamp(Vector3.Dot(point - low, axis) / length, 0, 1);
    }

    static float? Sphere(Ray ray, Vector3 center, float radius)
    {
        Vector3 from = ray.Origin - center;
        return Root(1, Vector3.Dot(from, ray.Direction), from.LengthSquared() - radius * radius);
    }

    static float? Side(Ray ray, Vector3 low, Vector3 high, float radius)
    {
        Vector3 axis = Vector3.Normalize(high - low), from = ray.Origin - low;
        Vector3 across = ray.Direction - axis * Vector3.Dot(ray.Direction, axis), side = from - axis * Vector3.Dot(from, axis);
        if (Root(across.LengthSquared(), Vector3.Dot(side, across), side.LengthSquared() - radius * radius) is not { } distance) return null;
        float along = Vector3.Dot(ray.At(distance) - low, axis);
        return along >= 0 && along <= Vector3.Distance(low, high) ? distance : null;
    }

    static float? Root(float a, float halfB, float c)
    {
        float discriminant = halfB * halfB - a * c;
        if (discriminant < 0 || a < 1e-9f) return null;
        float distance = (-halfB - MathF.Sqrt(discriminant)) / a;
        return distance >= 0 ? distance : null;
    }

    static float? Nearer(float? a, float? b) => a == null ? b : b == null ? a : MathF.Min(a.Value, b.Value);
}
