using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>The round head that stands for a user on the field: a face behind a visor, so that one sees where it looks.</summary>
static class HeadMesh
{
    /// <summary>Half of its width, height and depth, in metres.</summary>
    static readonly Vector3 Size = new(0.38f, 0.3f, 0.36f);

    /// <summary>2 is an egg; higher ones come closer to a box.</summary>
    const float Squareness = 2.3f;

    /// <summary>The slots of its materials, which are also the order in which they are drawn.</summary>
    public enum Slot { Head, Ears, Visor, Eyes }

    public static readonly Mesh Head = Make();

    static Mesh Make()
    {
        List<Vector3> positions = [], normals = [];
        List<uint> indices = [];
        List<MeshPart> parts = [];

        Cover(Slot.Head, 1, 14, 32, (0, 0, 180, 90, 100));
        Cover(Slot.Ears, 1.015f, 2, 16, (-98, -12, 15, 13, 2), (98, -12, 15, 13, 2));
        Cover(Slot.Visor, 1.02f, 5, 32, (0, -6, 58, 23, 4));
        Cover(Slot.Eyes, 1.03f, 1, 12, (-15, -5, 4.2f, 8, 2), (15, -5, 4.2f, 8, 2));
        return new Mesh { Name = "head", Positions = [.. positions], Normals = [.. normals], Indices = [.. indices], Parts = [.. parts] };

        // Patches on the head, from their middle outwards: where they lie, how far they reach (in degrees), and how square they are.
        void Cover(
            Slot slot, float height, int rings, int sides,
            params ReadOnlySpan<(float Yaw, float Pitch, float Width, float Height, float Corners)> patches)
        {
            int start = indices.Count;
            foreach (var patch in patches)
            {
                var first = (uint)positions.Count;
                for (int ring = 0; ring <= rings; ring++)
                    foreach (Vector2 corner in FlatShape.Circle(1, sides))
                    {
                        Vector2 bent = corner * (ring / (float)rings) / Length(new Vector3(corner, 0), patch.Corners);
                        Quaternion turn = Angles.FromEuler(-patch.Pitch - bent.Y * patch.Height, patch.Yaw + bent.X * patch.Width, 0);
                        Vector3 direction = Vector3.Transform(Vector3.UnitZ, turn);
                        positions.Add(OnHead(direction) * height);
                        normals.Add(NormalAt(positions[^1]));
                    }

                for (uint ring = 0; ring < rings; ring++)
                    for (uint side = 0; side < sides; side++)
                    {
                        uint next = (uint)sides, row = first + ring * next;
                        uint a = row + side, b = row + (side + 1) % next;
                        indices.AddRange([a, b + next, a + next, a, b, b + next]);
                    }
            }

            parts.Add(new MeshPart(start, indices.Count - start, (int)slot));
        }
    }

    static Vector3 OnHead(Vector3 direction) => direction / Length(direction / Size, Squareness);

    /// <summary>Of a straight line when the squareness is 2. Higher ones give the corners more room.</summary>
    static float Length(Vector3 line, float squareness)
    {
        Vector3 part = Vector3.Abs(line);
        return MathF.Pow(MathF.Pow(part.X, squareness) + MathF.Pow(part.Y, squareness) + MathF.Pow(part.Z, squareness), 1 / squareness);
    }

    static Vector3 NormalAt(Vector3 place)
    {
        Vector3 part = place / Size;
        return Vector3.Normalize(new Vector3(Slope(part.X), Slope(part.Y), Slope(part.Z)) / Size);

        static float Slope(float along) => MathF.CopySign(MathF.Pow(MathF.Abs(along), Squareness - 1), along);
    }
}
