/*
 * Collects the quads of one picture in an array, four corners each, and sends them to the graphics
 * card in one go. Clear starts a picture, the Add methods append corners, and Send has to upload
 * them before Draw or DrawKept shows a run. Count, read before and after an Add call, gives the
 * run of quads which that call wrote. An index buffer with one repeating pattern turns corners
 * into triangles and is sent again only when a picture outgrows it.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Lines, sprites and panels: quads that are written anew for each picture and drawn in runs.</summary>
sealed class Ribbons(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    /// <summary>
    /// A corner ends up at Position + Across * TexCoord.X. Lines put their signed distance from the
    /// middle into TexCoord.X; pictures and rings have a zero Across, so their Position is final
    /// and TexCoord is free for other values.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Position, Vector3 Across, Vector4 Color, Vector4 TexCoord);

    const int CornersInQuad = 4, IndicesInQuad = 6;

    /// <summary>Beyond the round end there is room for its soft edge; corners grow to two and a half times the width at most.</summary>
    const float CapReach = 1.2f, SharpestCorner = 0.4f;

    /// <summary>
    /// World places of the line that AddLine is writing, reused from line to line; Across and Along
    /// read them.
    /// </summary>
    readonly List<Vector3> points = [];

    Corner[] corners = new Corner[1024];
    /// <summary>
    /// indexedQuads is how many quads the index buffer covers, which can be more than the picture
    /// has.
    /// </summary>
    int count, indexedQuads;
    uint vertices, buffer, indices;

    /// <summary>
    /// Lengths count indices but starts count bytes: Keep(2, 3) stores a start of 2 * 6 * 4 = 48
    /// and a length of 3 * 6 = 18.
    /// </summary>
    uint[] runLengths = new uint[64];
    nint[] runStarts = new nint[64];
    int runs;

    /// <summary>Quads written so far; a run starts here.</summary>
    public int Count => count / CornersInQuad;

    public void Clear() => count = 0;

    /// <summary>Adds the places of some quads.</summary>
    public void AddTo(ref ScreenBounds bounds, int firstQuad, int quads)
    {
        Span<Vector3> places = stackalloc Vector3[CornersInQuad];
        for (int quad = firstQuad; quad < firstQuad + quads; quad++)
        {
            for (int i = 0; i < CornersInQuad; i++)
            {
                ref Corner corner = ref corners[quad * CornersInQuad + i];
                places[i] = corner.Position + corner.Across * corner.TexCoord.X;
            }

            // Quads go in one by one, because a quad wholly behind the eye is then ignored. In a
            // common list with visible ones it would stretch the bounds to the whole picture.
            bounds.Add(places);
        }
    }

    /// <param name="pivot">The point of the picture that lies at the place, as shares from its lower-left corner.</param>
    public void AddPicture(in Matrix4x4 world, Vector2 size, Vector2 pivot, Vector4 color, bool topFirst)
    {
        for (int i = 0; i < CornersInQuad; i++)
        {
            // The order is lower left, lower right, upper left, upper right, as SendIndices
            // expects: i = 2 gives right 0 and up 1.
            int right = i & 1, up = i >> 1;
            Vector3 place = Vector3.Transform(new Vector3((new Vector2(right, up) - pivot) * size, 0), world);
            AddCorner(new Corner(place, Vector3.Zero, color, new Vector4(right, topFirst ? 1 - up : up, 0, 0)));
        }
    }

    /// <summary>
    /// Writes one quad for each piece between neighbouring points: three points give two quads, or
    /// four with round ends.
    /// </summary>
    public void AddLine(LineVisual line, in Matrix4x4 world)
    {
        List<Vector3> given = line.Points;
        // A single point has no direction, and the share below would divide by zero.
        if (given.Count < 2) return;
        points.Clear();
        foreach (Vector3 point in given) points.Add(line.IsLocal ? Vector3.Transform(point, world) : point);

        var normal = new Vector3(world.M31, world.M32, world.M33);
        int last = points.Count - 1;
        // A closed line repeats its first point, so even a triangle needs four. Its ends meet like
        // any other bend and get no caps.
        bool isClosed = last > 2 && points[0].IsNear(points[last]);
        bool hasCaps = line.HasRoundEnds && !isClosed;
        for (int i = 0; i <= last; i++)
        {
            float share = i / (float)last;
            float half = Blend.Lerp(line.Width, line.EndWidth ?? line.Width, share) / 2;
            Vector4 color = Color.Lerp(line.StartColor, line.EndColor, share).ToVector();
            Vector3 across = Across(i, normal, isClosed);
            // A cap is a quad of its own. At width 2 half is 1, so it reaches 1.2 past the end,
            // and TexCoord.Z goes from 1.2 there to 0 at the point.
            if (hasCaps && i == 0) AddEdge(points[0] - Along(0) * half * CapReach, across, half, half * CapReach, color);
            // An inner point is written twice, to end one quad and to start the next. Without caps
            // the first point only starts and the last only ends, so edges still come in pairs.
            if (i > 0 || hasCaps) AddEdge(points[i], across, half, 0, color);
            if (i < last || hasCaps) AddEdge(points[i], across, half, 0, color);
            if (hasCaps && i == last) AddEdge(points[last] + Along(last - 1) * half * CapReach, across, half, half * CapReach, color);
        }
    }

    /// <param name="soft">Room for a soft edge, in metres.</param>
    public void AddRing(RingVisual ring, in Matrix4x4 world, float soft)
    {
        Vector3 right = new(world.M11, world.M12, world.M13), up = Vector3.Cross(right.Direction(), new Vector3(world.M31, world.M32, world.M33).Direction());
        // Without a width the ring is a full disc: radius 2 and soft 0.1 give half 2, middle 0 and
        // reach 2.1. With width 0.5 they are 0.25, 2 and 2.35. The matrix scales the radius, but
        // not the width.
        float radius = ring.Radius * right.Length(), half = ring.Width / 2 ?? radius, middle = ring.Width == null ? 0 : radius, reach = middle + half + soft;
        right = right.Direction();
        for (int i = 0; i < CornersInQuad; i++)
        {
            float x = (i & 1) == 0 ? -reach : reach, y = i < 2 ? -reach : reach;
            AddCorner(new Corner(world.Translation + right * x + up * y, Vector3.Zero, ring.Color.ToVector(), new Vector4(x, half, y, middle)));
        }
    }

    /// <summary>From the middle of the line to its edge. Where two pieces meet, both end on the line that halves their angle.</summary>
    Vector3 Across(int i, Vector3 normal, bool isClosed)
    {
        // This is the last piece, not the last point as in AddLine: five points have pieces 0 to
        // 3.
        int last = points.Count - 2;
        Vector3 before = Side(i > 0 ? i - 1 : isClosed ? last : 0), after = Side(i <= last ? i : isClosed ? 0 : last);
        Vector3 middle = (before + after).Direction();
        // At a right angle the dot product is 0.71, so the edge moves out to 1.41 and both pieces
        // keep their width. Sharper bends stop at 1 / 0.4 = 2.5. Where the two sides cancel out,
        // the side before is used.
        return middle == Vector3.Zero ? before : middle / MathF.Max(Vector3.Dot(middle, before), SharpestCorner);

        Vector3 Side(int piece) => Vector3.Cross(Along(piece), normal).Direction();
    }

    Vector3 Along(int piece) => (points[piece + 1] - points[piece]).Direction();

    void AddEdge(Vector3 point, Vector3 across, float half, float beyond, Vector4 color)
    {
        AddCorner(new Corner(point, across, color, new Vector4(-half, half, beyond, 0)));
        AddCorner(new Corner(point, across, color, new Vector4(half, half, beyond, 0)));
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
        // The indices do not depend on the picture's content. Doubling keeps uploads rare: 101
        // quads after 100 make room for 200.
        if (indexedQuads < Count) SendIndices(Math.Max(Count, indexedQuads * 2));
    }

    public unsafe void Draw(int firstQuad, int quads)
    {
        gl.BindVertexArray(vertices);
        gl.DrawElements(
            PrimitiveType.Triangles, (uint)(quads * IndicesInQuad), DrawElementsType.UnsignedInt, (void*)(firstQuad * IndicesInQuad * sizeof(uint)));
    }

    /// <summary>Keeps a run for <see cref="DrawKept"/>: many short ones cost no more than one.</summary>
    public void Keep(int firstQuad, int quads)
    {
        if (runs == runLengths.Length)
        {
            Array.Resize(ref runLengths, runs * 2);
            Array.Resize(ref runStarts, runs * 2);
        }

        (runStarts[runs], runLengths[runs]) = (firstQuad * IndicesInQuad * sizeof(uint), (uint)(quads * IndicesInQuad));
        runs++;
    }

    public bool HasKept => runs > 0;

    public unsafe void DrawKept()
    {
        gl.BindVertexArray(vertices);
        fixed (uint* lengths = runLengths)
        fixed (nint* starts = runStarts)
            gl.MultiDrawElements(PrimitiveType.Triangles, lengths, DrawElementsType.UnsignedInt, (void**)starts, (uint)runs);
        runs = 0;
    }

    unsafe void Make()
    {
        (vertices, buffer, indices) = (memory.Make(Kept.VertexArray), memory.Make(Kept.Buffer), memory.Make(Kept.Buffer));
        gl.BindVertexArray(vertices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        Attribute(0, 3, nameof(Corner.Position));
        Attribute(1, 3, nameof(Corner.Across));
        Attribute(2, 4, nameof(Corner.Color));
        Attribute(3, 4, nameof(Corner.TexCoord));
        // The vertex array remembers this binding, so Draw binds nothing else and SendIndices
        // reaches the buffer through the array.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);

        void Attribute(uint place, int size, string field)
        {
            gl.EnableVertexAttribArray(place);
            // OffsetOf needs the name of a field, and a record's property is stored in a hidden
            // one with this name.
            gl.VertexAttribPointer(
                place, size, VertexAttribPointerType.Float, false, (uint)sizeof(Corner), (void*)Marshal.OffsetOf<Corner>($"<{field}>k__BackingField"));
        }
    }

    void SendIndices(int quads)
    {
        indexedQuads = quads;
        var list = new uint[quads * IndicesInQuad];
        // The triangles are 0 1 2 and 2 1 3, which share a diagonal; for quad 1 they are 4 5 6 and
        // 6 5 7.
        for (uint quad = 0; quad < quads; quad++)
            for (uint i = 0; i < IndicesInQuad; i++)
                list[quad * IndicesInQuad + i] = quad * CornersInQuad + i switch { 0 => 0u, 1 or 4 => 1u, 2 or 3 => 2u, _ => 3u };
        gl.BindVertexArray(vertices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, new ReadOnlySpan<uint>(list), BufferUsageARB.StaticDraw);
    }
}
