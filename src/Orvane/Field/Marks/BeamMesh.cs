/*
 * Builds an open cone along z out of rings of points, each with its own radius and opacity. Cone
 * first writes the points ring by ring, then joins neighbouring rings with two triangles per side;
 * the index arithmetic relies on that order and on each ring having the same number of points.
 */
using System.Numerics;
using Engine.Rendering;

namespace Orvane;

/// <summary>Beams in the air, brightest at the tip at the origin and fading along z.</summary>
static class BeamMesh
{
    const int Sides = 20;

    /// <summary>The share of the length, of the radius, and the opacity there.</summary>
    static readonly (float Along, float Wide, float Alpha)[] Rings = [(0, 0.06f, 0.9f), (0.35f, 0.42f, 0.5f), (0.8f, 0.84f, 0.28f), (1, 1, 0.05f)];

    public static Mesh Cone(float length, float radius)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Vector4>();
        var indices = new List<uint>();
        foreach ((float along, float wide, float alpha) in Rings)
            foreach (Vector2 corner in FlatShape.Circle(radius * wide, Sides))
            {
                positions.Add(new Vector3(corner, along * length));
                // Points straight away from the axis, without the cone's slope. A ring of radius 0
                // would have no direction to normalize, so even the tip keeps some width.
                normals.Add(Vector3.Normalize(new Vector3(corner, 0)));
                colors.Add(new Vector4(1, 1, 1, alpha));
            }

        for (uint ring = 0; ring < Rings.Length - 1; ring++)
            for (uint side = 0; side < Sides; side++)
            {
                // The remainder closes the ring: in the first one, side 19 joins point 19 to point
                // 0.
                uint a = ring * Sides + side, b = ring * Sides + (side + 1) % Sides;
                indices.AddRange([a, b, b + Sides, a, b + Sides, a + Sides]);
            }

        return new Mesh
        {
            Name = "beam",
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Indices = [.. indices],
            Parts = [new MeshPart(0, indices.Count, 0)],
        };
    }
}
