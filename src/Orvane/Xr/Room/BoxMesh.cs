/*
 * Makes a box mesh out of six separate faces, 24 corners and 36 indices, so that corners keep the
 * normal of their own face and edges stay sharp.
 */
using System.Numerics;
using Engine.Rendering;

namespace Orvane;

static class BoxMesh
{
    /// <param name="size">In metres.</param>
    public static Mesh Make(Vector3 size, Vector3 center)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<uint>();
        foreach (Vector3 normal in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var first = (uint)positions.Count;
            // The side must not be parallel to the normal, or the cross product would be zero and
            // the face flat.
            Vector3 side = normal.Y != 0 ? Vector3.UnitX : Vector3.UnitY, other = Vector3.Cross(normal, side);
            foreach ((int a, int b) in ((int, int)[])[(-1, -1), (-1, 1), (1, 1), (1, -1)])
            {
                // The bracket has 1 or -1 on every axis, so a size of 2 reaches 1 either way from
                // the center.
                positions.Add(center + (normal + a * side + b * other) * size / 2);
                normals.Add(normal);
            }

            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new Mesh
        {
            Name = "box",
            Positions = [.. positions],
            Normals = [.. normals],
            Indices = [.. indices],
            Parts = [new MeshPart(0, indices.Count, 0)],
        };
    }
}
