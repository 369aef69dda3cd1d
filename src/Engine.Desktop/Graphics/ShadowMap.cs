using System.Numerics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>How far the sun reaches, seen from the sun, around the point that a camera looks at.</summary>
sealed class ShadowMap(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    const float Height = 60, Depth = 120;

    /// <summary>
    /// Wiping the map costs as much as drawing it. So each picture uses a slice of the depth that lies nearer to the sun than the last one's:
    /// what is left of older pictures throws no shadow, and only the first slice needs a clean map.
    /// </summary>
    const int Slices = 4;

    /// <summary>Puts everything outside the map, into the sun.</summary>
    public static readonly Matrix4x4 Nowhere = Matrix4x4.CreateScale(0) * Matrix4x4.CreateTranslation(9, 9, 0);

    uint texture, framebuffer;
    int slice;

    public int Size { get; private set; }
    public float Softness => 1.3f / Math.Max(Size, 1);

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.ShadowMap);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    public unsafe void Prepare(int size)
    {
        if (size == Size) return;
        (Size, slice) = (size, Slices);
        memory.Free(Kept.Texture, texture);
        memory.Free(Kept.Framebuffer, framebuffer);
        texture = memory.Make(Kept.Texture);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, (uint)size, (uint)size, 0, PixelFormat.DepthComponent, PixelType.UnsignedShort, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)TextureCompareMode.CompareRefToTexture);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)DepthFunction.Lequal);
        // Outside the map nothing is in the shade.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToBorder);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToBorder);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBorderColor, [1f, 1f, 1f, 1f]);
        framebuffer = memory.Make(Kept.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    public void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)Size, (uint)Size);
        gl.DepthMask(true);
        if (slice == Slices - 1) gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    /// <summary>World to the map: x and y from -1 to 1, depth in this picture's slice.</summary>
    public Matrix4x4 Look(Atmosphere air, Vector3 focus, float reach)
    {
        slice = slice > 0 ? slice - 1 : Slices - 1;
        Vector3 sun = Vector3.Normalize(air.SunDirection);
        Vector3 up = MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        Matrix4x4 turn = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, -sun, up);

        // Moving by whole texels keeps the shadows' edges still while the camera moves.
        float texel = 2 * reach / Size;
        Vector3 middle = Vector3.Transform(focus, turn);
        middle = new Vector3(MathF.Round(middle.X / texel) * texel, MathF.Round(middle.Y / texel) * texel, middle.Z - Height);
        return turn * Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateOrthographicLeftHanded(2 * reach, 2 * reach, 0, Depth)
            * Matrix4x4.CreateScale(1, 1, 1f / Slices) * Matrix4x4.CreateTranslation(0, 0, slice / (float)Slices);
    }
}
