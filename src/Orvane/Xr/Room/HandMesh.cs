using System.Numerics;
using Engine.Rendering;

namespace Orvane;

/// <summary>A plain controller: a light grip that lies in the fist, and a dark head with a stick and two buttons, from which the beam comes.</summary>
static class HandMesh
{
    const int Sides = 16;

    /// <summary>The way from the head along the grip and the radius there, in metres.</summary>
    static readonly (float Along, float Radius)[] Head = [(-0.012f, 0.004f), (-0.01f, 0.014f), (0, 0.02f), (0.02f, 0.021f), (0.026f, 0.018f)];
    static readonly (float Along, float Radius)[] Grip = [(0.024f, 0.017f), (0.05f, 0.0175f), (0.1f, 0.016f), (0.122f, 0.013f), (0.128f, 0.002f)];

    static readonly (float Along, float Radius)[] Stick = [(-0.012f, 0.002f), (-0.012f, 0.0085f), (-0.009f, 0.0085f), (-0.008f, 0.004f), (0.002f, 0.004f)];
    static readonly (float Along, float Radius)[] Button = [(-0.003f, 0.001f), (-0.003f, 0.004f), (0.002f, 0.004f)];

    /// <summary>Their slots are what is light and what is dark.</summary>
    public static readonly Mesh Left = Make(-1), Right = Make(1);

    /// <param name="side">The thumb's buttons lie towards the other hand.</param>
    static Mesh Make(int side)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<uint>();
        Matrix4x4 upright = Matrix4x4.CreateRotationX(-MathF.PI / 2);
        Turn(Grip, Matrix4x4.Identity);
        Turn(Stick, upright * Matrix4x4.CreateTranslation(side * 0.006f, 0.021f, -0.002f));
        Turn(Button, upright * Matrix4x4.CreateTranslation(side * -0.009f, 0.019f, 0.002f));
        Turn(Button, upright * Matrix4x4.CreateTranslation(side * -0.008f, 0.019f, -0.009f));
        int lightEnd = indices.Count;
        Turn(Head, Matrix4x4.Identity);
        return new Mesh
        {
            Name = "controller",
            Positions = [.. positions],
            Normals = [.. normals],
            Indices = [.. indices],
            Parts = [new MeshPart(0, lightEnd, 0), new MeshPart(lightEnd, indices.Count - lightEnd, 1)],
        };

        void Turn((float Along, float Radius)[] rings, Matrix4x4 place)
        {
            var first = (uint)positions.Count;
            for (int ring = 0; ring < rings.Length; ring++)
            {
                var (before, after) = (rings[Math.Max(ring - 1, 0)], rings[Math.Min(ring + 1, rings.Length - 1)]);
                foreach (Vector2 corner in FlatShape.Circle(1, Sides))
                {
                    positions.Add(Vector3.Transform(new Vector3(corner * rings[ring].Radius, -rings[ring].Along), place));
                    var normal = new Vector3(corner * (after.Along - before.Along), after.Radius - before.Radius);
                    normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, place)));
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
