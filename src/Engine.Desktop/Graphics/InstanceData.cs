using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The table from which the vertex shaders read matrices, tints and joints, as rows of four numbers.</summary>
sealed class InstanceData(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    Vector4[] rows = new Vector4[4096];
    uint buffer, texture;

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(Vector4 row)
    {
        if (Count == rows.Length) Array.Resize(ref rows, rows.Length * 2);
        rows[Count++] = row;
    }

    /// <summary>Three rows; each gives one coordinate of the point that the matrix makes.</summary>
    public void Add(in Matrix4x4 matrix)
    {
        Add(new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41));
        Add(new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42));
        Add(new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43));
    }

    /// <summary>Where a point comes to lie by the matrix that begins at a row.</summary>
    public Vector3 Place(int row, Vector3 point)
    {
        var whole = new Vector4(point, 1);
        return new Vector3(Vector4.Dot(rows[row], whole), Vector4.Dot(rows[row + 1], whole), Vector4.Dot(rows[row + 2], whole));
    }

    /// <summary>Where a way leads by the matrix that begins at a row.</summary>
    public Vector3 Turn(int row, Vector3 way)
    {
        var whole = new Vector4(way, 0);
        return new Vector3(Vector4.Dot(rows[row], whole), Vector4.Dot(rows[row + 1], whole), Vector4.Dot(rows[row + 2], whole));
    }

    public unsafe void Send()
    {
        if (buffer == 0) (buffer, texture) = (memory.Make(Kept.Buffer), memory.Make(Kept.Texture));
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        // The table is always a power of two long: a driver that draws on the processor has other code for tables that are, and would
        // compile all shaders anew in the midst of a play.
        gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(rows.Length * sizeof(Vector4)), null, BufferUsageARB.StreamDraw);
        gl.BufferSubData(BufferTargetARB.TextureBuffer, 0, new ReadOnlySpan<Vector4>(rows, 0, Count));
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Instances);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
        gl.ActiveTexture(TextureUnit.Texture0);
    }
}
