using System.Numerics;
using Engine.Rendering;

namespace Engine.Ui;

/// <summary>What a point of the window shows of the scene: canvases that stand there, and shapes.</summary>
sealed class SceneSight(World world, CanvasSet canvases)
{
    readonly List<(float Distance, Surface Surface, Vector2 Point)> met = [];

    /// <summary>The canvases before the nearest shape, nearest first, and that shape.</summary>
    /// <param name="pointed">Where a hand points; a mouse points where the camera looks through its position.</param>
    public void Find(Vector2 position, Ray? pointed, List<PointerHit> found)
    {
        if ((pointed == null ? CameraAt(position) : Head) is not { } camera) return;
        Ray ray = pointed ?? camera.RayThrough(position);
        RayHit? shape = world.Get<ColliderSet>().Cast(ray, camera.PointerLayers);
        met.Clear();
        for (int i = 0; i < canvases.InScene.Count; i++)
        {
            Canvas canvas = canvases.InScene[i].Canvas!;
            if ((camera.VisibleLayers >> canvas.Object.Layer & 1) != 0 && Meet(canvas, ray) is var (distance, point)
                && distance <= (shape?.Distance ?? camera.Far))
                met.Add((distance, canvases.InScene[i], point));
        }

        met.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        foreach ((float distance, Surface surface, Vector2 point) in met) HitWalk.Find(surface, point, ray.At(distance), found);
        if (shape is { } hit) found.Add(new PointerHit(hit.Object, null, hit.Point));
    }

    /// <summary>An event as an object sees it: on a canvas in the scene places are that canvas' own pixels.</summary>
    public PointerEvent For(SceneObject target, in PointerEvent happened)
    {
        if (canvases.InScene.Count == 0 || Canvas.Above(target)?.Root is not { Space: CanvasSpace.World } canvas) return happened;
        Vector2 now = PlaceOn(canvas, happened.Position), before = PlaceOn(canvas, happened.Position - happened.Movement);
        return happened with { Position = now, Movement = now - before };
    }

    Vector2 PlaceOn(Canvas canvas, Vector2 position) =>
        CameraAt(position) is { } camera && Meet(canvas, camera.RayThrough(position)) is var (_, point) ? point * canvas.WorldScale : new Vector2(-1);

    Camera? Head => world.Get<CameraSet>().All.FirstOrDefault(static camera => camera.Head != HeadOrigin.None);

    Camera? CameraAt(Vector2 position)
    {
        Camera? top = null;
        foreach (Camera each in world.Get<CameraSet>().All)
            if (each.Target == null && each.PointerLayers != 0 && each.PixelRect.Contains(position) && (top == null || each.Order >= top.Order)) top = each;
        return top;
    }

    /// <summary>Where a ray meets the front of a canvas, in units from its lower-left corner.</summary>
    static (float Distance, Vector2 Point)? Meet(Canvas canvas, Ray ray)
    {
        Transform place = canvas.Object.Transform;
        Vector3 origin = place.PointToLocal(ray.Origin), direction = place.PointToLocal(ray.Origin + ray.Direction) - origin;
        if (direction.Z < 1e-6f || origin.Z > 0) return null;
        float distance = -origin.Z / direction.Z;
        Vector3 point = origin + direction * distance;
        return (distance, new Vector2(point.X, point.Y) + canvas.Size / 2);
    }
}
