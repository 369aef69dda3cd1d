using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>A run of triangles of one part that lie close together, so that it can be left out when no camera sees it.</summary>
readonly record struct MeshPiece(MeshPart Part, Vector3 Center, float Radius)
{
    const float WideFrom = 40, CellSize = 24;
    const int ManyFrom = 3000;

    /// <summary>Sorts the triangles of wide meshes (a park, a hall) by place. Others stay whole: their pieces are null.</summary>
    public static (uint[] Indices, MeshPiece[]? Pieces) Cut(Mesh mesh)
    {
        if (mesh.Bounds.Radius < WideFrom || mesh.Indices.Length < ManyFrom || mesh.Joints.Length > 0) return (mesh.Indices, null);

        var sorted = new List<uint>(mesh.Indices.Length);
        var pieces = new List<MeshPiece>();
        foreach (MeshPart part in mesh.Parts)
        {
            var cells = Enumerable.Range(0, part.Count / 3).Select(triangle => part.Start + triangle * 3)
                .GroupBy(corner => CellOf(mesh.Positions[mesh.Indices[corner]])).OrderBy(cell => cell.Key);
            foreach (var cell in cells)
            {
                int start = sorted.Count;
                foreach (int corner in cell) sorted.AddRange(mesh.Indices.AsSpan(corner, 3));
                pieces.Add(Measure(mesh, sorted, new MeshPart(start, sorted.Count - start, part.Slot)));
            }
        }

        return ([.. sorted], [.. pieces]);
    }

    static (int, int) CellOf(Vector3 point) => ((int)MathF.Floor(point.X / CellSize), (int)MathF.Floor(point.Z / CellSize));

    static MeshPiece Measure(Mesh mesh, List<uint> indices, MeshPart part)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = part.Start; i < part.Start + part.Count; i++)
        {
            Vector3 point = mesh.Positions[indices[i]];
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }

        return new MeshPiece(part, (min + max) / 2, Vector3.Distance(min, max) / 2);
    }
}
