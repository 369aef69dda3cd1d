using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>
/// A ball around some triangles of a mesh that lie close together. All balls of a mesh say where it is far better than one around the whole.
/// </summary>
/// <param name="Joint">The joint that they follow, or -1.</param>
readonly record struct Lump(int Slot, int Joint, Vector3 Center, float Radius)
{
    /// <summary>Metres, for athletes and what is smaller. Larger things have <see cref="Across"/> of them from their middle to their end.</summary>
    const float Size = 0.25f;
    const int Across = 6;

    /// <summary>So far, in metres, points between two joints leave the ball when a limb bends.</summary>
    const float Bend = 0.05f;

    public static Lump[] Of(Mesh mesh)
    {
        float size = MathF.Max(Size, mesh.Bounds.Radius / Across);
        var boxes = new Dictionary<(int Slot, int Joint, int X, int Y, int Z), (Vector3 Min, Vector3 Max)>();
        foreach (MeshPart part in mesh.Parts)
        {
            for (int i = part.Start; i < part.Start + part.Count; i += 3)
            {
                uint a = mesh.Indices[i], b = mesh.Indices[i + 1], c = mesh.Indices[i + 2];
                int first = JointOf(mesh, a), second = JointOf(mesh, b), third = JointOf(mesh, c);
                Add(part.Slot, first, mesh.Positions[a], mesh.Positions[b], mesh.Positions[c]);
                if (second != first) Add(part.Slot, second, mesh.Positions[a], mesh.Positions[b], mesh.Positions[c]);
                if (third != first && third != second) Add(part.Slot, third, mesh.Positions[a], mesh.Positions[b], mesh.Positions[c]);
            }
        }

        float margin = mesh.Joints.Length > 0 ? Bend : 0;
        return [.. boxes.Select(each =>
            new Lump(each.Key.Slot, each.Key.Joint, (each.Value.Min + each.Value.Max) / 2, Vector3.Distance(each.Value.Min, each.Value.Max) / 2 + margin))];

        // Long triangles, of a post or a board, are halved until they fit.
        void Add(int slot, int joint, Vector3 a, Vector3 b, Vector3 c)
        {
            float longest = Vector3.Distance(a, b);
            if (MathF.Max(Vector3.Distance(b, c), Vector3.Distance(c, a)) > longest)
            {
                Add(slot, joint, b, c, a);
                return;
            }

            if (longest > size)
            {
                Vector3 middle = (a + b) / 2;
                Add(slot, joint, a, middle, c);
                Add(slot, joint, middle, b, c);
                return;
            }

            Vector3 cell = (a + b + c) / (3 * size);
            ref (Vector3 Min, Vector3 Max) box = ref CollectionsMarshal.GetValueRefOrAddDefault(
                boxes, (slot, joint, (int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z)), out bool isKnown);
            if (!isKnown) box = (a, a);
            box = (Vector3.Min(box.Min, Vector3.Min(a, Vector3.Min(b, c))), Vector3.Max(box.Max, Vector3.Max(a, Vector3.Max(b, c))));
        }
    }

    /// <summary>The joint of the point that is nearest to the middle of a mesh, or -1.</summary>
    public static int MiddleJointOf(Mesh mesh)
    {
        if (mesh.Joints.Length == 0) return -1;
        Vector3 middle = mesh.Bounds.Center;
        return JointOf(mesh, (uint)Enumerable.Range(0, mesh.Positions.Length).MinBy(point => Vector3.DistanceSquared(mesh.Positions[point], middle)));
    }

    static int JointOf(Mesh mesh, uint point)
    {
        if (mesh.Joints.Length == 0) return -1;
        (byte a, byte b, byte c, byte d) = mesh.Joints[point];
        Vector4 weights = mesh.Weights[point];
        float most = MathF.Max(MathF.Max(weights.X, weights.Y), MathF.Max(weights.Z, weights.W));
        return weights.X == most ? a : weights.Y == most ? b : weights.Z == most ? c : d;
    }
}
