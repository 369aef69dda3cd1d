using System.Numerics;
using Engine.Rendering;

namespace Orvane;

/// <summary>Collects filled shapes on the ground and makes one mesh of them. Points are x and z in metres.</summary>
public sealed class FlatShape
{
    readonly List<Vector3> points = [];
    readonly List<uint> indices = [];

    /// <summary>A shape without inward corners; the order of the corners does not matter.</summary>
    public FlatShape Fill(ReadOnlySpan<Vector2> outline)
    {
        uint first = (uint)points.Count;
        bool clockwise = Area(outline) < 0;
        foreach (Vector2 corner in outline) Add(corner);
        for (uint i = 2; i < outline.Length; i++) AddTriangle(first, first + i - 1, first + i, clockwise);
        return this;
    }

    public Mesh ToMesh(string name = "") => new()
    {
        Name = name,
        Positions = [.. points],
        Normals = [.. points.Select(_ => Vector3.UnitY)],
        Colors = [.. points.Select(_ => Vector4.One)],
        Indices = [.. indices],
        Parts = [new MeshPart(0, indices.Count, 0)],
    };

    public static Vector2[] Circle(float radius, int corners = 40)
    {
        var circle = new Vector2[corners];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / corners);
            circle[i] = new Vector2(sin, cos) * radius;
        }

        return circle;
    }

    void Add(Vector2 corner) => points.Add(new Vector3(corner.X, 0, corner.Y));

    void AddTriangle(uint a, uint b, uint c, bool clockwise) => indices.AddRange(clockwise ? [a, b, c] : [a, c, b]);

    /// <summary>Below zero when the corners go round clockwise, seen from above.</summary>
    static float Area(ReadOnlySpan<Vector2> outline)
    {
        float sum = 0;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            sum += a.X * b.Y - b.X * a.Y;
        }

        return sum;
    }
}
