using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>One part of some things with the same mesh.</summary>
readonly record struct SolidCall(Batch Batch, MeshPart Part, Material Material, int First, int Count, float Distance);

/// <summary>A run of quads that belongs to one visual.</summary>
readonly record struct Ribbon(Visual Visual, int First, int Count);

/// <summary>A part of a thing, or a ribbon, that is drawn after everything solid.</summary>
readonly record struct SeeThrough(int Order, float Distance, SolidCall Call, Ribbon? Ribbon);

/// <summary>Turns what a camera sees into few calls, in the order in which they are drawn.</summary>
sealed class DrawList(MeshStore meshes, InstanceData instances)
{
    /// <summary>So many corners of triangles cost as much as another call.</summary>
    const int WorthACall = 900;

    /// <summary>Metres from the middle to the end; a goal is smaller, a hall larger.</summary>
    const float Wide = 12;

    /// <summary>How far a flat part may be turned away before it is left out; it is not quite flat.</summary>
    const float TurnedAway = -0.5f;

    static readonly Comparison<SolidCall> SolidOrder = (a, b) =>
        Rank(a) != Rank(b) ? Rank(a).CompareTo(Rank(b)) : a.Distance.CompareTo(b.Distance);

    /// <summary>What lies in one place, as a ring and its edge do, would flicker if the order changed with what else is seen.</summary>
    static readonly Comparison<SeeThrough> SeeThroughOrder = (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : (a.Ribbon?.First ?? 0).CompareTo(b.Ribbon?.First ?? 0);

    List<Thing> things = [];
    Frustum frustum, sceneryFrustum;
    Vector3 eye;
    Stillness stillness = new();

    /// <summary>Land, trees and walls. They hardly move and take most of the picture, so they may be drawn with fewer pixels.</summary>
    public List<SolidCall> Scenery { get; } = [];

    /// <summary>Athletes, balls and whatever else stands on the field.</summary>
    public List<SolidCall> Solid { get; } = [];

    /// <summary>Lines on the ground, under everything that lies on it.</summary>
    public List<SolidCall> Paint { get; } = [];
    public List<SeeThrough> SeeThrough { get; } = [];

    /// <param name="sceneryFrustum">The part of the picture in which scenery is drawn this time.</param>
    public void Begin(List<Thing> things, Frustum frustum, Frustum sceneryFrustum, Vector3 eye, Stillness stillness)
    {
        (this.things, this.frustum, this.sceneryFrustum, this.eye, this.stillness) = (things, frustum, sceneryFrustum, eye, stillness);
        Scenery.Clear();
        Solid.Clear();
        Paint.Clear();
        SeeThrough.Clear();
    }

    public void Add(Batch batch)
    {
        if (batch.Count == 1 && meshes.Get(batch.First.Mesh!).Pieces is { } pieces) AddSeenPieces(batch, pieces);
        else AddParts(batch);
    }

    public void Sort()
    {
        Scenery.Sort(SolidOrder);
        Solid.Sort(SolidOrder);
        SeeThrough.Sort(SeeThroughOrder);
    }

    /// <summary>Neighbours are drawn together, with the little that may lie unseen between them.</summary>
    void AddSeenPieces(Batch batch, MeshPiece[] pieces)
    {
        Thing thing = things[batch.Start];
        for (int i = 0; i < pieces.Length; i++)
        {
            if (!IsSeen(pieces[i])) continue;
            MeshPart part = pieces[i].Part;
            int unseen = 0;
            for (int next = i + 1; next < pieces.Length && pieces[next].Part.Slot == part.Slot && unseen < WorthACall; next++)
            {
                if (!IsSeen(pieces[next]))
                {
                    unseen += pieces[next].Part.Count;
                    continue;
                }

                part = part with { Count = pieces[next].Part.Start + pieces[next].Part.Count - part.Start };
                (i, unseen) = (next, 0);
            }

            Add(batch, part, Batches.MaterialOf(thing.Visual, part.Slot), 0, 1);
        }

        bool IsSeen(in MeshPiece piece) =>
            (IsScenery(thing, Batches.MaterialOf(thing.Visual, piece.Part.Slot)) ? sceneryFrustum : frustum)
            .Sees(Vector3.Transform(piece.Center, thing.World), piece.Radius * thing.Scale);
    }

    /// <summary>Equal materials are drawn by one call; see-through ones singly, as they have to be sorted.</summary>
    void AddParts(Batch batch)
    {
        MeshPart[] parts = batch.First.Mesh!.Parts;
        StoredMesh stored = meshes.Get(batch.First.Mesh);
        for (int index = 0; index < parts.Length; index++)
        {
            MeshPart part = parts[index];
            for (int first = 0; first < batch.Count;)
            {
                Thing thing = things[batch.Start + first];
                Material material = Batches.MaterialOf(thing.Visual, part.Slot);
                int end = first + 1;
                if (material.Blends && IsTurnedAway(thing, instances.Turn(batch.RowOf(first, stored.Joint), stored.Facings[index])))
                {
                    first = end;
                    continue;
                }

                // Marks of one order lie flat and side by side.
                bool isSorted = ThingPainter.IsSeeThrough(material);
                if (!isSorted || material.Surface == Surface.Mark)
                    while (end < batch.Count && IsAlike(material, Batches.MaterialOf(things[batch.Start + end].Visual, part.Slot))
                        && (!isSorted || things[batch.Start + end].Visual.SortingOrder == thing.Visual.SortingOrder)) end++;
                Add(batch, part, material, first, end - first);
                first = end;
            }
        }
    }

    bool IsTurnedAway(Thing thing, Vector3 facing) =>
        facing != Vector3.Zero && Vector3.Dot(facing.Direction(), (eye - thing.Center).Direction()) < TurnedAway;

    void Add(Batch batch, MeshPart part, Material material, int first, int count)
    {
        Thing thing = things[batch.Start + first];
        var call = new SolidCall(batch, part, material, first, count, thing.Distance);
        if (material.Surface == Surface.Paint) Paint.Add(call);
        else if (!ThingPainter.IsSeeThrough(material))
        {
            // Goals and banners need every pixel while the camera moves. Once it rests they join the scenery, and stay here until all strips show them.
            bool isScenery = IsScenery(thing, material), joins = material.Surface == Surface.Baked && stillness.IsStill;
            if (isScenery || joins) Scenery.Add(call);
            if (!isScenery && !(joins && stillness.IsComplete)) Solid.Add(call);
        }
        else if (material.Color.A > 0 || count > 1) SeeThrough.Add(new SeeThrough(thing.Visual.SortingOrder, thing.Distance, call, null));
    }

    public static bool IsScenery(in Thing thing, Material material) =>
        material.Surface is Surface.Ground or Surface.Leaves || (material.Surface == Surface.Baked && thing.Visual.Mesh!.Bounds.Radius * thing.Scale > Wide);

    static bool IsAlike(Material a, Material b) =>
        a == b || (a.Surface == b.Surface && a.Texture == b.Texture && a.Picture == b.Picture
            && a.AlphaCutoff == b.AlphaCutoff && ThingPainter.IsSeeThrough(a) == ThingPainter.IsSeeThrough(b));

    /// <summary>The ground hides behind what stands on it, and costs the most.</summary>
    static int Rank(in SolidCall call) => call.Material.Surface switch { Surface.Lit => 0, Surface.Baked => 1, Surface.Leaves => 2, _ => 3 };
}
