using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws textures flat on the window; areas are fractions of it.</summary>
sealed class LayerPainter(GL gl)
{
    readonly Shader shader = new(gl, "layer.vert", "layer.frag");
    readonly Shader smooth = new(gl, "layer.vert", "smooth.frag");
    readonly uint vertices = gl.GenVertexArray();

    public void Begin()
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
    }

    public void Clear()
    {
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Fills the window with a picture of the same size and softens the steps in its edges.</summary>
    public void DrawSmooth(uint texture)
    {
        smooth.Use();
        smooth.Set("area", new Vector4(-1, -1, 2, 2));
        Draw(texture);
    }

    public void Draw(uint texture, Rect area, float opacity = 1, bool topFirst = false)
    {
        shader.Use();
        shader.Set("area", new Vector4(area.X * 2 - 1, area.Y * 2 - 1, area.Width * 2, area.Height * 2));
        shader.Set("part", topFirst ? new Vector4(0, 1, 1, -1) : new Vector4(0, 0, 1, 1));
        shader.Set("opacity", opacity);
        Draw(texture);
    }

    void Draw(uint texture)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.BindVertexArray(vertices);
        gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
    }
}
