using System.Numerics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>
/// Draws what one camera sees: scenery and sky, lines and shadows on the ground, what stands there, then everything that lets light through.
/// Without samples only the scenery may have fewer pixels than the picture: it is enlarged with its depth before the rest is drawn.
/// </summary>
sealed class FieldPainter
{
    /// <summary>So far, in pixels, smoothing looks beside the one that it smooths.</summary>
    const int Neighbours = 4;

    readonly GL gl;
    readonly ThingPainter things;
    readonly LayerPainter layers;
    readonly TextureStore textures;
    readonly Ribbons ribbons;
    readonly ShadowMap shadowMap;
    readonly Shader sky, line, picture, shade, smooth;
    readonly uint emptyVertices, frameBlock, coarseSampler;
    Atmosphere air = new();

    public FieldPainter(GL gl, ThingPainter things, LayerPainter layers, TextureStore textures, Ribbons ribbons)
    {
        (this.gl, this.things, this.layers, this.textures, this.ribbons) = (gl, things, layers, textures, ribbons);
        shadowMap = new ShadowMap(gl);
        sky = new Shader(gl, "sky.vert", "sky.frag");
        line = new Shader(gl, "ribbon.vert", "line.frag");
        picture = new Shader(gl, "ribbon.vert", "picture.frag");
        shade = new Shader(gl, "shade.vert", "shade.frag");
        smooth = new Shader(gl, "tile.vert", "smooth.frag");
        emptyVertices = gl.GenVertexArray();
        frameBlock = gl.GenBuffer();

        // Steps between the levels of the grass can hardly be seen and cost a third of the ground.
        coarseSampler = gl.GenSampler();
        gl.SamplerParameter(coarseSampler, SamplerParameterI.MinFilter, (int)TextureMinFilter.LinearMipmapNearest);
        gl.SamplerParameter(coarseSampler, SamplerParameterI.MagFilter, (int)TextureMagFilter.Linear);

        gl.FrontFace(FrontFaceDirection.CW);
        // For meshes without colours or normals.
        gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
        gl.VertexAttrib3(1, 0f, 1f, 0f);
    }

    public void Begin(Atmosphere air, Quality quality)
    {
        this.air = air;
        shadowMap.Prepare(quality.ShadowSize);
        (things.IsFast, things.HasSamples, things.IsWood) = (quality.IsSimple, quality.Samples > 0, air.MowingBand == 0);
        gl.BindSampler(TextureUnits.Detail, quality.IsSimple ? coarseSampler : 0);
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Detail);
        gl.BindTexture(TextureTarget.Texture2D, air.GroundImage is { } ground ? textures.Get(ground) : textures.White);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    public void Draw(CameraPass pass, Target target)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.Blend);
        Matrix4x4 toShadow = DrawShadows(pass);

        SendFrame(pass.Values(air, toShadow * Clip.ToTexture, shadowMap.Softness));
        shadowMap.Bind();
        bool hasSamples = target.Samples > 0;
        if (hasSamples)
        {
            target.BindForDrawing();
            SetArea(pass, target.Width, target.Height);
            Clear(pass);
            Draw(pass.Solid);
            DrawScenery(pass);
        }
        else FillIn(pass, target);

        DrawOnGround(pass);
        if (!hasSamples)
        {
            Draw(pass.Solid);
            SmoothEdges(pass, target);
        }

        DrawSeeThrough(pass.SeeThrough);
        gl.Disable(EnableCap.ScissorTest);
    }

    void Draw(List<SolidCall> calls)
    {
        gl.DepthFunc(DepthFunction.Less);
        foreach (SolidCall call in calls) Draw(call);
    }

    /// <summary>Painted lines, and over them the shadows of what stands on the field.</summary>
    void DrawOnGround(CameraPass pass)
    {
        BeginSeeThrough();
        SetBlending(isMultiplied: false);
        foreach (SolidCall call in pass.Paint) Draw(call);
        if (pass.Shadows.All.Count > 0 && pass.Shade.Count > 0)
        {
            gl.Disable(EnableCap.CullFace);
            gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
            shade.Use();
            ribbons.Draw(pass.Shade.First, pass.Shade.Count);
        }

        EndSeeThrough();
    }

    /// <summary>Takes the steps off the edges of what stands on the field. Lines, rings and letters have smooth edges of their own and come later.</summary>
    void SmoothEdges(CameraPass pass, Target target)
    {
        if (pass.Edges.Count == 0) return;
        (int left, int bottom, _, _) = AreaOf(pass, target.Width, target.Height);
        Rect area = (pass.EdgesArea with { X = pass.EdgesArea.X + left, Y = pass.EdgesArea.Y + bottom }).Grow(Neighbours).Intersect(new Rect(0, 0, target.Width, target.Height));
        gl.BindTexture(TextureTarget.Texture2D, target.Unsmoothed);
        gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, (int)area.X, (int)area.Y, (int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        smooth.Use();
        ribbons.Draw(pass.Edges.First, pass.Edges.Count);
        gl.Enable(EnableCap.DepthTest);
    }

    void DrawScenery(CameraPass pass)
    {
        Draw(pass.Scenery);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        if (pass.Shot.Camera.Background == null) DrawSky();
    }

    /// <summary>Puts scenery that is drawn apart into the picture, into which then everything else is drawn.</summary>
    void FillIn(CameraPass pass, Target target)
    {
        if (pass.Stillness.IsStill)
        {
            Refresh(pass, target);
            (int x, int y, int width, int height) = AreaOf(pass, target.Width, target.Height);
            target.FillFromStill(x, y, width, height);
            target.BindPicture();
            SetArea(pass, target.Width, target.Height);
            return;
        }

        target.BindForDrawing();
        SetArea(pass, target.DrawnWidth, target.DrawnHeight);
        Clear(pass);
        DrawScenery(pass);
        target.BindPicture();
        SetArea(pass, target.Width, target.Height);
        Cover(target, layers.DrawScenery);
    }

    /// <summary>Draws the next strip of the scenery that a resting camera sees, with every pixel.</summary>
    void Refresh(CameraPass pass, Target target)
    {
        if (pass.Stillness.IsFirst)
        {
            target.BindStill();
            SetArea(pass, target.Width, target.Height);
            Cover(target, layers.DrawScenery);
            return;
        }

        if (pass.Stillness.IsComplete && air.Clouds == 0) return;
        target.BindForDrawing();
        SetArea(pass, target.Width, target.Height);
        SetStrip(pass, target, Neighbours);
        Clear(pass);
        DrawScenery(pass);
        target.BindStill();
        SetStrip(pass, target, 0);
        Cover(target, layers.SmoothScenery);
    }

    void SetStrip(CameraPass pass, Target target, int margin)
    {
        Rect part = pass.Shot.Camera.Viewport;
        float left = part.X * target.Width, wide = part.Width * target.Width / Stillness.Strips;
        int from = (int)(left + wide * pass.Stillness.Strip) - margin, to = (int)MathF.Ceiling(left + wide * (pass.Stillness.Strip + 1)) + margin;
        gl.Scissor(from, (int)MathF.Round(part.Y * target.Height), (uint)(to - from), (uint)MathF.Round(part.Height * target.Height));
    }

    /// <summary>Layers are as large as the whole picture, whatever part of it the camera has.</summary>
    void Cover(Target target, Action<Target> draw)
    {
        Span<int> area = stackalloc int[4];
        gl.GetInteger(GetPName.Viewport, area);
        gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        draw(target);
        gl.Viewport(area[0], area[1], (uint)area[2], (uint)area[3]);
    }

    Matrix4x4 DrawShadows(CameraPass pass)
    {
        if (pass.Shadows.All.Count == 0) return ShadowMap.Nowhere;
        Matrix4x4 toShadow = shadowMap.Look(air, pass.Focus, pass.Reach);
        SendFrame(new FrameValues { View = toShadow * Clip.FullDepth });
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(2, 4);
        shadowMap.Begin();
        foreach (Batch batch in pass.Shadows.All) things.DrawShadow(batch);
        gl.Disable(EnableCap.PolygonOffsetFill);
        return toShadow;
    }

    void Clear(CameraPass pass)
    {
        gl.DepthMask(true);
        Color back = pass.Shot.Camera.Background ?? Color.Black;
        gl.ClearColor(back.R, back.G, back.B, back.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Keeps everything that follows inside the camera's part of the picture.</summary>
    void SetArea(CameraPass pass, int width, int height)
    {
        (int x, int y, int wide, int high) = AreaOf(pass, width, height);
        gl.Viewport(x, y, (uint)wide, (uint)high);
        gl.Scissor(x, y, (uint)wide, (uint)high);
        gl.Enable(EnableCap.ScissorTest);
    }

    static (int X, int Y, int Width, int Height) AreaOf(CameraPass pass, int width, int height)
    {
        Rect part = pass.Shot.Camera.Viewport;
        return ((int)MathF.Round(part.X * width), (int)MathF.Round(part.Y * height), (int)MathF.Round(part.Width * width), (int)MathF.Round(part.Height * height));
    }

    void DrawSky()
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.CullFace);
        sky.Use();
        gl.BindTexture(TextureTarget.Texture2D, air.CloudImage is { } clouds ? textures.Get(clouds) : textures.White);
        gl.BindVertexArray(emptyVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    void DrawSeeThrough(List<SeeThrough> all)
    {
        BeginSeeThrough();
        bool haveShapes = false;
        foreach (SeeThrough each in all)
        {
            if (each.Ribbon is { Visual: LineVisual } line)
            {
                ribbons.Keep(line.First, line.Count);
                continue;
            }

            DrawLines();
            if (each.Ribbon is { } picture)
            {
                DrawPicture(picture);
                continue;
            }

            if (!haveShapes && IsGhost(each)) haveShapes = DrawShapes(all);
            SetBlending(isMultiplied: false);
            Draw(each.Call);
        }

        DrawLines();
        EndSeeThrough();
    }

    /// <summary>What lies on the ground is drawn a little nearer, and hides nothing.</summary>
    void BeginSeeThrough()
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(-1, -2);
    }

    void EndSeeThrough()
    {
        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.Disable(EnableCap.Blend);
        gl.DepthMask(true);
    }

    /// <summary>Of a see-through figure only the side that faces the eye shows: its depth is there before its colours.</summary>
    bool DrawShapes(List<SeeThrough> all)
    {
        gl.DepthMask(true);
        gl.ColorMask(false, false, false, false);
        foreach (SeeThrough each in all)
            if (IsGhost(each)) Draw(each.Call);
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(false);
        return true;
    }

    static bool IsGhost(in SeeThrough each) => each.Ribbon == null && each.Call.Batch.First is SkinVisual && !each.Call.Material.Blends;

    void Draw(in SolidCall call) => things.Draw(call.Batch, call.Part, call.Material, call.First, call.Count);

    /// <summary>All lines since the last other thing.</summary>
    void DrawLines()
    {
        if (!ribbons.HasKept) return;
        gl.Disable(EnableCap.CullFace);
        line.Use();
        SetBlending(isMultiplied: false);
        ribbons.DrawKept();
    }

    void DrawPicture(Ribbon ribbon)
    {
        gl.Disable(EnableCap.CullFace);
        picture.Use();
        SetBlending(isMultiplied: true);
        gl.BindTexture(TextureTarget.Texture2D, ribbon.Visual switch
        {
            SpriteVisual { Image: { } image } => textures.Get(image),
            CanvasVisual { Bitmap: { } bitmap } => textures.Get(bitmap, hasLevels: true),
            _ => textures.White,
        });
        ribbons.Draw(ribbon.First, ribbon.Count);
    }

    /// <summary>Pictures come with their colours multiplied by their opacity.</summary>
    void SetBlending(bool isMultiplied) => gl.BlendFuncSeparate(isMultiplied ? BlendingFactor.One : BlendingFactor.SrcAlpha,
        BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);

    void SendFrame(in FrameValues values)
    {
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, frameBlock);
        gl.BufferData(BufferTargetARB.UniformBuffer, new ReadOnlySpan<FrameValues>(in values), BufferUsageARB.StreamDraw);
    }
}
