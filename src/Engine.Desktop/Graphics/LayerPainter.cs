using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws textures flat on the window; areas are fractions of it.</summary>
sealed class LayerPainter(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    readonly Shader picture = new(memory, "layer.vert", "layer.frag");
    readonly Shader smooth = new(memory, "layer.vert", "smooth.frag", "DEPTH");
    readonly Shader enlarge = new(memory, "layer.vert", "enlarge.frag");
    readonly uint vertices = memory.Make(Kept.VertexArray);

    public void Begin()
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
    }

    /// <summary>Fills a picture with the scenery that was drawn for it, and its depth.</summary>
    public void DrawScenery(TargetBuffers target) =>
        Draw(target.IsScaled ? enlarge : smooth, target.SceneryTexture, target.SceneryDepth, target.Scale);

    /// <summary>Takes the steps off the edges of scenery that has every pixel.</summary>
    public void SmoothScenery(TargetBuffers target) => Draw(smooth, target.SceneryTexture, target.SceneryDepth, Vector2.One);

    void Draw(Shader shader, uint texture, uint depth, Vector2 part)
    {
        gl.Disable(EnableCap.CullFace);
        gl.DepthFunc(DepthFunction.Always);
        shader.Use();
        shader.Set("area", new Vector4(-1, -1, 2, 2));
        shader.Set("part", new Vector4(0, 0, part.X, part.Y));
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Depth);
        gl.BindTexture(TextureTarget.Texture2D, depth);
        gl.ActiveTexture(TextureUnit.Texture0);
        Draw(texture);
    }

    /// <param name="part">Of the texture, from its first row on; a height below 0 runs backwards.</param>
    public void Draw(uint texture, Rect area, Rect part, float opacity)
    {
        picture.Use();
        picture.Set("area", new Vector4(area.X * 2 - 1, area.Y * 2 - 1, area.Width * 2, area.Height * 2));
        picture.Set("part", new Vector4(part.X, part.Y, part.Width, part.Height));
        picture.Set("opacity", opacity);
        Draw(texture);
    }

    void Draw(uint texture)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.BindVertexArray(vertices);
        gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
    }
}
