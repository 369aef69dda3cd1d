using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>What throws shadows in one camera's picture, how far the shadow map has to reach for it, and the ground on which they may fall.</summary>
sealed class Shadows(InstanceData instances, Ribbons ribbons, MeshStore meshes)
{
    /// <summary>Metres: one square of ground, a shadow's soft edge, a long shadow, the farthest one that is missed, and steps in which the map grows.</summary>
    const float Cell = 0.4f, Edge = 0.1f, Margin = 5, Farthest = 120, Step = 6;

    readonly Cells cells = new(Cell);

    public Batches Casters { get; } = new(instances);

    /// <summary>Middle of the map and how far it reaches around it, in metres.</summary>
    public Vector3 Focus { get; private set; }
    public float Reach { get; private set; }

    /// <summary>Quads of level ground.</summary>
    public (int First, int Count) Ground { get; private set; }

    public void Add(in Thing thing, Frustum frustum)
    {
        if (thing.Visual.ThrowsShadow && thing.Distance < Farthest && frustum.Sees(thing.Center, thing.Radius + Margin)) Casters.Things.Add(thing);
    }

    public void Write(Moment moment, Frustum frustum)
    {
        int first = ribbons.Count;
        cells.Clear();
        Vector3 sun = Vector3.Normalize(moment.Now.Atmosphere.SunDirection), min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Thing thing in Casters.Things)
        {
            Vector3 middle = thing.Center.Flat(), reach = new(thing.Radius);
            (min, max) = (Vector3.Min(min, middle - reach), Vector3.Max(max, middle + reach));
        }

        if (Casters.Things.Count > 0) Fit((min + max).Flat() / 2, (max - min).Flat().Length() / 2);
        Casters.Write(moment);
        Vector2 way = new Vector2(sun.X, sun.Z) / MathF.Max(sun.Y, 0.1f);
        foreach (Batch batch in Casters.All)
            foreach (Lump lump in meshes.LumpsOf(batch.First.Mesh!))
                for (int i = 0; i < batch.Count; i++)
                    Shade(instances.Place(batch.RowOf(i, lump.Joint), lump.Center), lump.Radius * Casters.Things[batch.Start + i].Scale, way);

        var flat = new Matrix4x4(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1);
        cells.Visit(area =>
        {
            var middle = new Vector3(area.Center.X, 0, area.Center.Y);
            if (!frustum.Sees(middle, area.Width)) return;
            flat.Translation = middle;
            ribbons.AddPicture(flat, area.Size, new Vector2(0.5f), Vector4.One, topFirst: false);
        });
        Ground = (first, ribbons.Count - first);
    }

    /// <summary>A sphere throws an ellipse that is longer the lower the sun stands.</summary>
    void Shade(Vector3 center, float radius, Vector2 way)
    {
        Vector2 middle = new Vector2(center.X, center.Z) - way * center.Y, half = radius * Vector2.SquareRoot(Vector2.One + way * way) + new Vector2(Edge);
        cells.Add(middle, half);
    }

    /// <summary>The map changes its size seldom, as edges move a little when it does.</summary>
    void Fit(Vector3 middle, float reach)
    {
        Focus = middle;
        if (reach > Reach || reach < Reach - 2 * Step) Reach = MathF.Ceiling(reach / Step) * Step;
    }
}
