using System.Numerics;
using Engine.Rendering;

namespace Orvane;

/// <summary>A plain controller: a grip that lies in the fist, and a light head from which the beam comes.</summary>
static class HandMesh
{
    const int Sides = 16;

    /// <summary>The way from the head along the grip and the radius there, in metres.</summary>
    static readonly (float Along, float Radius)[] Head = [(-0.012f, 0.004f), (-0.01f, 0.014f), (0, 0.02f), (0.02f, 0.021f), (0.026f, 0.018f)];
    static readonly (float Along, float Radius)[] Grip = [(0.024f, 0.017f), (0.05f, 0.0175f), (0.1f, 0.016f), (0.122f, 0.013f), (0.128f, 0.002f)];

    /// <summary>Its slots are the grip and the head.</summary>
    public static readonly Mesh Controller = Make();

    static Mesh Make()
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<uint>();
        Turn(Grip);
        int gripEnd = indices.Count;
        Turn(Head);
        return new Mesh
        {
            Name = "controller",
            Positions = [.. positions],
            Normals = [.. normals],
            Indices = [.. indices],
            Parts = [new MeshPart(0, gripEnd, 0), new MeshPart(gripEnd, indices.Count - gripEnd, 1)],
        };

        void Turn((float Along, float Radius)[] rings)
        {
            var first = (uint)positions.Count;
            for (int ring = 0; ring < rings.Length; ring++)
            {
                var (before, after) = (rings[Math.Max(ring - 1, 0)], rings[Math.Min(ring + 1, rings.Length - 1)]);
                foreach (Vector2 corner in FlatShape.Circle(1, Sides))
                {
                    positions.Add(new Vector3(corner * rings[ring].Radius, -rings[ring].Along));
                    normals.Add(Vector3.Normalize(new Vector3(corner * (after.Along - before.Along), after.Radius - before.Radius)));
                }
            }

            for (uint ring = 0; ring < rings.Length - 1; ring++)
                for (uint side = 0; side < Sides; side++)
                {
                    uint a = first + ring * Sides + side, b = first + ring * Sides + (side + 1) % Sides;
                    indices.AddRange([a, b, b + Sides, a, b + Sides, a + Sides]);
                }
        }
    }
}
