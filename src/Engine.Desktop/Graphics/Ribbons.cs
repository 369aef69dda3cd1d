using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Lines, sprites and panels: quads that are written anew for each picture and drawn in runs.</summary>
sealed class Ribbons(GL gl)
{
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Position, Vector3 Across, Vector4 Color, Vector3 TexCoord);

    const int CornersInQuad = 4, IndicesInQuad = 6;

    Corner[] corners = new Corner[1024];
    int count, indexedQuads;
    uint vertices, buffer, indices;

    /// <summary>Quads written so far; a run starts here.</summary>
    public int Count => count / CornersInQuad;

    public void Clear() => count = 0;

    public void AddPicture(in Matrix4x4 world, Vector2 size, Vector4 color, bool topFirst)
    {
        for (int i = 0; i < CornersInQuad; i++)
        {
            int right = i & 1, up = i >> 1;
            Vector3 place = Vector3.Transform(new Vector3((right - 0.5f) * size.X, (up - 0.5f) * size.Y, 0), world);
            AddCorner(new Corner(place, Vector3.Zero, color, new Vector3(right, topFirst ? 1 - up : up, 0)));
        }
    }

    public void AddLine(LineVisual line, Vector3 normal)
    {
        List<Vector3> points = line.Points;
        if (points.Count < 2) return;
        float half = line.Width / 2;
        bool isClosed = points.Count > 3 && points[0].IsNear(points[^1]);
        Vector3 across = AcrossAt(0);
        if (line.HasRoundEnds && !isClosed) AddCap(points[0], across, Tangent(0), -1, line.StartColor);
        for (int i = 1; i < points.Count; i++)
        {
            Vector3 next = AcrossAt(i);
            AddEdge(points[i - 1], across, half, 0, ColorAt(i - 1));
            AddEdge(points[i], next, half, 0, ColorAt(i));
            across = next;
        }

        if (line.HasRoundEnds && !isClosed) AddCap(points[^1], across, Tangent(points.Count - 2), 1, line.EndColor);

        Vector4 ColorAt(int i) => Color.Lerp(line.StartColor, line.EndColor, i / (points.Count - 1f)).ToVector();

        Vector3 Tangent(int i) => (points[i + 1] - points[i]).Direction();

        Vector3 Side(int i) => Vector3.Cross(Tangent(i), normal).Direction();

        // Where two pieces meet, both end on the line that halves their angle.
        Vector3 AcrossAt(int i)
        {
            int last = points.Count - 2;
            Vector3 a = i > 0 ? Side(i - 1) : isClosed ? Side(last) : Side(0);
            Vector3 b = i <= last ? Side(i) : isClosed ? Side(0) : Side(last);
            Vector3 middle = (a + b).Direction();
            float stretch = Vector3.Dot(middle, a);
            return middle == Vector3.Zero ? a : middle / MathF.Max(stretch, 0.4f);
        }

        void AddCap(Vector3 end, Vector3 side, Vector3 tangent, int way, Color color)
        {
            float reach = half * 1.2f;
            Vector3 outside = end + tangent * reach * way;
            if (way < 0) AddEdge(outside, side, half, reach, color.ToVector());
            AddEdge(end, side, half, 0, color.ToVector());
            if (way > 0) AddEdge(outside, side, half, reach, color.ToVector());
        }
    }

    void AddEdge(Vector3 point, Vector3 across, float half, float beyond, Vector4 color)
    {
        AddCorner(new Corner(point, across, color, new Vector3(-half, half, beyond)));
        AddCorner(new Corner(point, across, color, new Vector3(half, half, beyond)));
    }

    void AddCorner(in Corner corner)
    {
        if (count == corners.Length) Array.Resize(ref corners, corners.Length * 2);
        corners[count++] = corner;
    }

    public unsafe void Send()
    {
        if (count == 0) return;
        if (vertices == 0) Make();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, new ReadOnlySpan<Corner>(corners, 0, count), BufferUsageARB.StreamDraw);
        if (indexedQuads < Count) SendIndices(Math.Max(Count, indexedQuads * 2));
    }

    public unsafe void Draw(int firstQuad, int quads)
    {
        gl.BindVertexArray(vertices);
        gl.DrawElements(PrimitiveType.Triangles, (uint)(quads * IndicesInQuad), DrawElementsType.UnsignedInt, (void*)(firstQuad * IndicesInQuad * sizeof(uint)));
    }

    unsafe void Make()
    {
        (vertices, buffer, indices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(vertices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        Attribute(0, 3, nameof(Corner.Position));
        Attribute(1, 3, nameof(Corner.Across));
        Attribute(2, 4, nameof(Corner.Color));
        Attribute(3, 3, nameof(Corner.TexCoord));
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);

        void Attribute(uint place, int size, string field)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, size, VertexAttribPointerType.Float, false, (uint)sizeof(Corner), (void*)Marshal.OffsetOf<Corner>($"<{field}>k__BackingField"));
        }
    }

    void SendIndices(int quads)
    {
        indexedQuads = quads;
        var list = new uint[quads * IndicesInQuad];
        for (uint quad = 0; quad < quads; quad++)
            for (uint i = 0; i < IndicesInQuad; i++) list[quad * IndicesInQuad + i] = quad * CornersInQuad + i switch { 0 => 0u, 1 or 4 => 1u, 2 or 3 => 2u, _ => 3u };
        gl.BindVertexArray(vertices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, new ReadOnlySpan<uint>(list), BufferUsageARB.StaticDraw);
    }
}
