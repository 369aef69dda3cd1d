using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>The parts of a picture in which something stands on the field: only there edges have steps that need smoothing.</summary>
sealed class FigureEdges(InstanceData instances, Ribbons ribbons, MeshStore meshes)
{
    const float Tile = 8;

    readonly Cells tiles = new(Tile);

    /// <summary>Quads in clip space.</summary>
    public (int First, int Count) Tiles { get; private set; }

    /// <summary>Pixels of the camera's picture, from its lower left, that hold all tiles.</summary>
    public Rect Area { get; private set; }

    public void Write(DrawList list, List<Thing> seen, Camera camera, Matrix4x4 view, float pixelsPerMetre)
    {
        int first = ribbons.Count;
        Vector2 size = camera.PixelRect.Size;
        tiles.Clear();
        Area = default;
        foreach (SolidCall call in list.Solid)
        {
            Lump[] lumps = meshes.LumpsOf(call.Batch.First.Mesh!);
            for (int i = call.First; i < call.First + call.Count; i++)
            {
                Thing thing = seen[call.Batch.Start + i];
                if (IsAroundEye(thing)) continue;
                foreach (Lump lump in lumps)
                    if (lump.Slot == call.Part.Slot) Add(instances.Place(call.Batch.RowOf(i, lump.Joint), lump.Center), lump.Radius * thing.Scale);
            }
        }

        tiles.Visit(area =>
        {
            Area = Area.Union(area);
            ribbons.AddPicture(
                Matrix4x4.CreateTranslation(2 * area.X / size.X - 1, 2 * area.Y / size.Y - 1, 0),
                2 * area.Size / size, Vector2.Zero, Vector4.One, topFirst: false);
        });
        Tiles = (first, ribbons.Count - first);

        // Of somebody who looks around one hardly sees more than hands.
        bool IsAroundEye(in Thing thing) => !camera.IsOrthographic && Vector4.Transform(new Vector4(thing.Center, 1), view).W < thing.Radius;

        void Add(Vector3 center, float radius)
        {
            Vector4 seen = Vector4.Transform(new Vector4(center, 1), view);
            if (!camera.IsOrthographic && seen.W < radius) return;
            Vector2 middle = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2 * size;
            tiles.Add(middle, new Vector2(radius * pixelsPerMetre / seen.W + 1));
        }
    }

    /// <summary>Two eyes see everything in two places.</summary>
    public void WriteAll(Vector2 size)
    {
        (Tiles, Area) = ((ribbons.Count, 1), new Rect(0, 0, size.X, size.Y));
        ribbons.AddPicture(Matrix4x4.Identity, new Vector2(2), new Vector2(0.5f), Vector4.One, topFirst: false);
    }
}
