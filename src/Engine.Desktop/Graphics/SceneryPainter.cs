using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws land, trees, walls and the sky. While a camera rests it shows again what is there, and draws a strip of it anew.</summary>
sealed class SceneryPainter
{
    /// <summary>So far, in pixels, smoothing looks beside the one that it smooths.</summary>
    public const int Neighbours = 4;

    readonly GL gl;
    readonly ThingPainter things;
    readonly LayerPainter layers;
    readonly Shader sky;
    readonly uint emptyVertices, coarseSampler;

    public SceneryPainter(GraphicsMemory memory, ThingPainter things, LayerPainter layers)
    {
        (this.gl, this.things, this.layers) = (memory.GL, things, layers);
        sky = new Shader(memory, "sky.vert", "sky.frag");
        emptyVertices = memory.Make(Kept.VertexArray);
        coarseSampler = memory.Make(Kept.Sampler);
        gl.SamplerParameter(coarseSampler, SamplerParameterI.MinFilter, (int)TextureMinFilter.LinearMipmapNearest);
        gl.SamplerParameter(coarseSampler, SamplerParameterI.MagFilter, (int)TextureMagFilter.Linear);
    }

    /// <summary>Steps between the levels of the grass can hardly be seen while the camera moves, and cost a third of the ground.</summary>
    public bool IsSimple { get; set; }

    /// <summary>Straight into what is bound.</summary>
    public void Draw(CameraPass pass)
    {
        things.Draw(pass.Scenery);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        if (pass.Shot.Camera.Background == null) DrawSky();
    }

    /// <summary>Painted lines keep their width at any distance, so they need every pixel.</summary>
    public void DrawLines(CameraPass pass)
    {
        gl.BeginSeeThrough();
        gl.Blend(isMultiplied: false);
        foreach (SolidCall call in pass.Paint) things.Draw(call);
        gl.EndSeeThrough();
    }

    /// <summary>Puts scenery that is drawn apart into the picture, into which then everything else is drawn.</summary>
    /// <param name="isChanging">Clouds drift over it.</param>
    /// <param name="patches">The parts that are needed; none: all.</param>
    public void FillIn(CameraPass pass, TargetBuffers target, bool isChanging, Patches? patches)
    {
        if (pass.Stillness.IsStill)
        {
            if (pass.Stillness.Needs(isChanging)) Refresh(pass, target);
            if (patches != null)
            {
                foreach (Rect part in patches.All) target.FillFromStill((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height);
            }
            else
            {
                (int x, int y, int width, int height) = pass.AreaIn(target.Width, target.Height);
                target.FillFromStill(x, y, width, height);
            }

            target.BindPicture();
            gl.Enter(pass, target.Width, target.Height);
            return;
        }

        target.BindForDrawing();
        gl.Enter(pass, target.DrawnWidth, target.DrawnHeight);
        gl.Clear(pass);
        gl.BindSampler(TextureUnits.Detail, IsSimple ? coarseSampler : 0);
        Draw(pass);
        gl.BindSampler(TextureUnits.Detail, 0);
        target.BindPicture();
        gl.Enter(pass, target.Width, target.Height);
        Cover(target, layers.DrawScenery);
        DrawLines(pass);
    }

    /// <summary>Draws the next strip of the scenery that a resting camera sees, with every pixel.</summary>
    void Refresh(CameraPass pass, TargetBuffers target)
    {
        if (pass.Stillness.IsFirst)
        {
            target.BindStill();
            gl.Enter(pass, target.Width, target.Height);
            Cover(target, layers.DrawScenery);
            DrawLines(pass);
            return;
        }

        target.BindForDrawing();
        gl.Enter(pass, target.Width, target.Height);
        SetStrip(pass, target, Neighbours);
        gl.Clear(pass);
        Draw(pass);
        target.BindStill();
        SetStrip(pass, target, 0);
        Cover(target, layers.SmoothScenery);
        DrawLines(pass);
    }

    void SetStrip(CameraPass pass, TargetBuffers target, int margin)
    {
        Rect part = pass.Shot.Camera.Viewport;
        (int from, int to) = pass.Stillness.StripBetween(part.X * target.Width, part.Width * target.Width);
        gl.Scissor(from - margin, (int)MathF.Round(part.Y * target.Height), (uint)(to - from + 2 * margin), (uint)MathF.Round(part.Height * target.Height));
    }

    /// <summary>Layers are as large as the whole picture, whatever part of it the camera has.</summary>
    void Cover(TargetBuffers target, Action<TargetBuffers> draw)
    {
        Span<int> area = stackalloc int[4];
        gl.GetInteger(GetPName.Viewport, area);
        gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        draw(target);
        gl.Viewport(area[0], area[1], (uint)area[2], (uint)area[3]);
    }

    void DrawSky()
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.CullFace);
        sky.Use();
        gl.BindVertexArray(emptyVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
