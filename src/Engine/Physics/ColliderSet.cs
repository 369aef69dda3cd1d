namespace Engine;

/// <summary>The shapes of a world that take part at this moment.</summary>
public sealed class ColliderSet
{
    readonly List<Collider> colliders = [];

    public IEnumerable<Collider> Solid => colliders.Where(static collider => collider.IsSolid);

    /// <summary>The nearest shape on one of the layers in the mask. Who stands inside a shape looks and points out of it.</summary>
    public RayHit? Cast(Ray ray, uint layers = uint.MaxValue, float farthest = float.MaxValue)
    {
        RayHit? nearest = null;
        foreach (Collider collider in colliders)
        {
            if ((layers >> collider.Object.Layer & 1) == 0 || collider.Meet(ray) is not (> 0 and var distance) || distance > farthest) continue;
            farthest = distance;
            nearest = new RayHit(collider, ray.At(distance), distance);
        }

        return nearest;
    }

    internal void Add(Collider collider) => colliders.Add(collider);
    internal void Remove(Collider collider) => colliders.Remove(collider);
}
