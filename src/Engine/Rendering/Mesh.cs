using System.Numerics;

namespace Engine.Rendering;

/// <summary>A run of triangles that is drawn with one material slot.</summary>
public readonly record struct MeshPart(int Start, int Count, int Slot);

/// <summary>Points and triangles in metres, left-handed, wound clockwise seen from the front. Lists that a mesh does not need are empty.</summary>
public sealed class Mesh
{
    public string Name { get; init; } = "";
    public Vector3[] Positions { get; init; } = [];
    public Vector3[] Normals { get; init; } = [];

    /// <summary>Linear colour and strength for each point.</summary>
    public Vector4[] Colors { get; init; } = [];
    public Vector2[] TexCoords { get; init; } = [];
    public Vector2[] TexCoords2 { get; init; } = [];
    public uint[] Indices { get; init; } = [];

    /// <summary>All of it with one slot, unless said otherwise.</summary>
    public MeshPart[] Parts { get => parts ??= [new MeshPart(0, Indices.Length, 0)]; init => parts = value; }

    /// <summary>Four bones for each point, with weights that add up to one.</summary>
    public (byte A, byte B, byte C, byte D)[] Joints { get; init; } = [];
    public Vector4[] Weights { get; init; } = [];

    /// <summary>A sphere around all points, for leaving out what no camera sees.</summary>
    public (Vector3 Center, float Radius) Bounds => bounds ??= Measure();

    (Vector3, float)? bounds;
    MeshPart[]? parts;

    (Vector3, float) Measure()
    {
        if (Positions.Length == 0) return (Vector3.Zero, 0);
        Vector3 min = Positions[0], max = Positions[0];
        foreach (Vector3 point in Positions) (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        Vector3 center = (min + max) / 2;
        return (center, Positions.Max(point => Vector3.Distance(point, center)));
    }
}
