using System.Numerics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws what one camera sees: shadows, solid things, the sky, then everything that lets light through.</summary>
sealed class FieldPainter
{
    readonly GL gl;
    readonly ThingPainter things;
    readonly LayerPainter layers;
    readonly TextureStore textures;
    readonly Ribbons ribbons;
    readonly ShadowMap shadowMap;
    readonly Shader sky, line, picture;
    readonly uint emptyVertices, frameBlock, coarseSampler;
    Atmosphere air = new();

    public FieldPainter(GL gl, ThingPainter things, LayerPainter layers, TextureStore textures, Ribbons ribbons)
    {
        (this.gl, this.things, this.layers, this.textures, this.ribbons) = (gl, things, layers, textures, ribbons);
        shadowMap = new ShadowMap(gl);
        sky = new Shader(gl, "sky.vert", "sky.frag");
        line = new Shader(gl, "ribbon.vert", "line.frag");
        picture = new Shader(gl, "ribbon.vert", "picture.frag");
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

    /// <param name="picture">The buffer for the finished picture, as large as the target, when there are no samples.</param>
    public void Draw(CameraPass pass, Target target, uint picture)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.Blend);
        Matrix4x4 toShadow = DrawShadows(pass);

        target.BindForDrawing();
        Clear(pass, target);
        SendFrame(pass.Values(air, toShadow * Clip.ToTexture, shadowMap.Softness));
        shadowMap.Bind();
        foreach (SolidCall call in pass.Solid) Draw(call);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        if (pass.Shot.Camera.Background == null) DrawSky();
        if (target.Samples == 0) SmoothEdges(pass, target, picture);
        DrawSeeThrough(pass.SeeThrough);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Lines, rings and letters have smooth edges of their own and need every pixel, so they come after this.</summary>
    void SmoothEdges(CameraPass pass, Target target, uint picture)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, picture);
        SetArea(pass, target.Width, target.Height);
        Span<int> area = stackalloc int[4];
        gl.GetInteger(GetPName.Viewport, area);
        gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        layers.DrawRough(target);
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

    void Clear(CameraPass pass, Target target)
    {
        SetArea(pass, target.DrawnWidth, target.DrawnHeight);
        gl.DepthMask(true);
        Color back = pass.Shot.Camera.Background ?? Color.Black;
        gl.ClearColor(back.R, back.G, back.B, back.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Keeps everything that follows inside the camera's part of the picture.</summary>
    void SetArea(CameraPass pass, int width, int height)
    {
        Rect part = pass.Shot.Camera.Viewport;
        int x = (int)MathF.Round(part.X * width), y = (int)MathF.Round(part.Y * height);
        uint wide = (uint)MathF.Round(part.Width * width), high = (uint)MathF.Round(part.Height * height);
        gl.Viewport(x, y, wide, high);
        gl.Scissor(x, y, wide, high);
        gl.Enable(EnableCap.ScissorTest);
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
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(-1, -2);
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
        gl.Disable(EnableCap.PolygonOffsetFill);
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
