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
    readonly GL gl;
    readonly ThingPainter things;
    readonly TextureStore textures;
    readonly Ribbons ribbons;
    readonly ShadowMap shadowMap;
    readonly SceneryPainter scenery;
    readonly Shader line, picture, shade, smooth;
    readonly uint frameBlock;
    Atmosphere air = new();
    CameraPass? inTheSun;
    Matrix4x4 toShadow;

    public FieldPainter(GraphicsMemory memory, ThingPainter things, LayerPainter layers, TextureStore textures, Ribbons ribbons)
    {
        (this.gl, this.things, this.textures, this.ribbons) = (memory.GL, things, textures, ribbons);
        shadowMap = new ShadowMap(memory);
        scenery = new SceneryPainter(memory, things, layers);
        line = new Shader(memory, "ribbon.vert", "line.frag");
        picture = new Shader(memory, "ribbon.vert", "picture.frag");
        shade = new Shader(memory, "shade.vert", "shade.frag");
        smooth = new Shader(memory, "tile.vert", "smooth.frag");
        frameBlock = memory.Make(Kept.Buffer);

        gl.FrontFace(FrontFaceDirection.CW);
        // For meshes without colours or normals.
        gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
        gl.VertexAttrib3(1, 0f, 1f, 0f);
    }

    /// <summary>All screens as one picture, while they stand in the scene.</summary>
    public uint Screens { get; set; }

    public void Begin(Atmosphere air, Quality quality)
    {
        this.air = air;
        inTheSun = null;
        shadowMap.Prepare(quality.ShadowSize);
        (things.IsFast, things.HasSamples, things.IsWood) = (quality.IsSimple, quality.Samples > 0, air.MowingBand == 0);
        scenery.IsSimple = quality.IsSimple;
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Detail);
        gl.BindTexture(TextureTarget.Texture2D, air.GroundImage is { } ground ? textures.Get(ground) : textures.White);
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Sky);
        gl.BindTexture(TextureTarget.Texture2D, air.CloudImage is { } clouds ? textures.Get(clouds) : textures.White);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    /// <param name="patches">The parts of the picture that are drawn anew; none: all.</param>
    public void Draw(CameraPass pass, TargetBuffers target, Patches? patches = null)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.Blend);
        // Both eyes of a headset see the same shadows.
        if (inTheSun != pass) toShadow = DrawShadows(pass);
        inTheSun = pass;

        SendFrame(pass.Values(air, toShadow * ClipSpace.ToTexture, shadowMap.Softness));
        shadowMap.Bind();
        bool hasSamples = target.Samples > 0;
        if (hasSamples)
        {
            target.BindForDrawing();
            gl.Enter(pass, target.Width, target.Height);
            gl.Clear(pass);
            things.Draw(pass.Solid);
            scenery.Draw(pass);
            scenery.DrawLines(pass);
        }
        else scenery.FillIn(pass, target, isChanging: air.Clouds > 0, patches);

        DrawShade(pass.Shadows);
        if (!hasSamples)
        {
            things.Draw(pass.Solid);
            SmoothEdges(pass, target);
        }

        DrawSeeThrough(pass.SeeThrough);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Darkens the ground and its lines where something keeps the sun from them.</summary>
    void DrawShade(Shadows shadows)
    {
        if (shadows.Casters.All.Count == 0 || shadows.Ground.Count == 0) return;
        gl.BeginSeeThrough();
        gl.Disable(EnableCap.CullFace);
        gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
        shade.Use();
        ribbons.Draw(shadows.Ground.First, shadows.Ground.Count);
        gl.EndSeeThrough();
    }

    /// <summary>Takes the steps off the edges of what stands on the field. Lines, rings and letters have smooth edges of their own and come later.</summary>
    void SmoothEdges(CameraPass pass, TargetBuffers target)
    {
        if (pass.Edges.Tiles.Count == 0) return;
        (int left, int bottom, _, _) = pass.AreaIn(target.Width, target.Height);
        Rect area = (pass.Edges.Area with { X = pass.Edges.Area.X + left, Y = pass.Edges.Area.Y + bottom })
            .Grow(SceneryPainter.Neighbours).Intersect(new Rect(0, 0, target.Width, target.Height));
        gl.BindTexture(TextureTarget.Texture2D, target.Unsmoothed);
        gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, (int)area.X, (int)area.Y, (int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        smooth.Use();
        ribbons.Draw(pass.Edges.Tiles.First, pass.Edges.Tiles.Count);
        gl.Enable(EnableCap.DepthTest);
    }

    Matrix4x4 DrawShadows(CameraPass pass)
    {
        if (pass.Shadows.Casters.All.Count == 0) return ShadowMap.Nowhere;
        Matrix4x4 toShadow = shadowMap.Look(air, pass.Shadows.Focus, pass.Shadows.Reach);
        SendFrame(new FrameValues { View = toShadow * ClipSpace.FullDepth });
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(2, 1);
        shadowMap.Begin();
        foreach (Batch batch in pass.Shadows.Casters.All) things.DrawShadow(batch);
        gl.Disable(EnableCap.PolygonOffsetFill);
        return toShadow;
    }

    void DrawSeeThrough(List<SeeThrough> all)
    {
        gl.BeginSeeThrough();
        bool haveShapes = false;
        foreach (SeeThrough each in all)
        {
            if (each.Ribbon is { Visual: LineVisual or RingVisual } line)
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
            gl.Blend(isMultiplied: false);
            things.Draw(each.Call);
        }

        DrawLines();
        gl.EndSeeThrough();
    }

    /// <summary>Of a see-through figure only the side that faces the eye shows: its depth is there before its colours.</summary>
    bool DrawShapes(List<SeeThrough> all)
    {
        gl.DepthMask(true);
        gl.ColorMask(false, false, false, false);
        foreach (SeeThrough each in all)
            if (IsGhost(each)) things.Draw(each.Call);
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(false);
        return true;
    }

    static bool IsGhost(in SeeThrough each) => each.Ribbon == null && each.Call.Batch.First is SkinVisual && !each.Call.Material.Blends;

    /// <summary>All lines and rings since the last other thing.</summary>
    void DrawLines()
    {
        if (!ribbons.HasKept) return;
        gl.Disable(EnableCap.CullFace);
        line.Use();
        gl.Blend(isMultiplied: false);
        ribbons.DrawKept();
    }

    void DrawPicture(Ribbon ribbon)
    {
        gl.Disable(EnableCap.CullFace);
        picture.Use();
        gl.Blend(isMultiplied: true);
        gl.BindTexture(TextureTarget.Texture2D, ribbon.Visual switch
        {
            SpriteVisual { Image: { } image } => textures.Get(image),
            CanvasVisual { Bitmap: { } bitmap } => textures.Get(bitmap, hasMipmaps: true),
            ScreenVisual => Screens,
            _ => textures.White,
        });
        bool isOnTop = ribbon.Visual is ScreenVisual { IsOnTop: true };
        if (isOnTop) gl.Disable(EnableCap.DepthTest);
        ribbons.Draw(ribbon.First, ribbon.Count);
        if (isOnTop) gl.Enable(EnableCap.DepthTest);
    }

    void SendFrame(in FrameValues values)
    {
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, frameBlock);
        gl.BufferData(BufferTargetARB.UniformBuffer, new ReadOnlySpan<FrameValues>(in values), BufferUsageARB.StreamDraw);
    }
}
