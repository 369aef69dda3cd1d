using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>Things with the same mesh, one after the other in the instance data.</summary>
readonly record struct Batch(MeshVisual First, int Start, int Count, int FirstRow, int InstanceSize, int FirstJoint)
{
    /// <summary>The row at which the matrix begins that moves a joint of one of the things, or with -1 all of it.</summary>
    public int RowOf(int thing, int joint) => FirstRow + thing * InstanceSize + (joint < 0 ? 0 : FirstJoint + 3 * joint);
}

/// <summary>One thing that a pass draws.</summary>
/// <param name="Center">Where its middle is now, however a figure bends.</param>
readonly record struct Thing(MeshVisual Visual, Matrix4x4 World, float Scale, int Shot, uint Vertices, Vector3 Center, float Distance)
{
    /// <summary>Around the middle, it holds all of it. An arm can reach out of the shape in which a figure was modelled.</summary>
    public float Radius => Visual.Mesh!.Bounds.Radius * Scale * (Visual is SkinVisual ? 1.4f : 1);
}

/// <summary>What one pass draws, sorted so that equal meshes are drawn by one call.</summary>
sealed class Batches(InstanceData instances)
{
    static readonly Material Plain = new();
    static readonly Comparison<Thing> ByMesh = (a, b) =>
        a.Vertices != b.Vertices ? a.Vertices.CompareTo(b.Vertices)
        : a.Visual.SortingOrder != b.Visual.SortingOrder ? a.Visual.SortingOrder.CompareTo(b.Visual.SortingOrder)
        : a.Distance.CompareTo(b.Distance);

    readonly List<Thing> things = [];
    readonly List<Batch> all = [];

    public List<Thing> Things => things;
    public List<Batch> All => all;

    public static Material MaterialOf(MeshVisual visual, int slot) =>
        slot < visual.Materials.Length ? visual.Materials[slot] : Plain;

    public void Clear()
    {
        things.Clear();
        all.Clear();
    }

    /// <summary>Sorts what was added to <see cref="Things"/> and writes its instance data.</summary>
    public void Write(Moment moment)
    {
        things.Sort(ByMesh);
        for (int start = 0; start < things.Count;)
        {
            int end = start + 1;
            while (end < things.Count && things[end].Vertices == things[start].Vertices) end++;

            MeshVisual first = things[start].Visual;
            int slots = SlotsOf(first.Mesh!), firstRow = instances.Count;
            for (int i = start; i < end; i++)
            {
                instances.Add(things[i].World);
                for (int slot = 0; slot < slots; slot++) AddColors(MaterialOf(things[i].Visual, slot));
                moment.AddJoints(things[i].Shot, instances);
            }

            all.Add(new Batch(first, start, end - start, firstRow, (instances.Count - firstRow) / (end - start), 3 + 2 * slots));
            start = end;
        }
    }

    void AddColors(Material material)
    {
        instances.Add(material.Surface == Surface.Mark ? material.Color.ToVector() : material.Color.ToLinear());
        instances.Add(material.Surface == Surface.Mark ? material.Emission.ToVector() : material.Emission.ToLinear());
    }

    static int SlotsOf(Mesh mesh)
    {
        int slots = 1;
        foreach (MeshPart part in mesh.Parts) slots = Math.Max(slots, part.Slot + 1);
        return slots;
    }
}
