using System.Numerics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws snapshots with OpenGL 3.3: the field into a picture of its own, that into the window, then the screens over it.</summary>
sealed class SceneRenderer
{
    readonly GL gl;
    readonly MeshStore meshes;
    readonly TextureStore textures;
    readonly ThingPainter things;
    readonly LayerPainter layers;
    readonly ShadowMap shadowMap;
    readonly Records records;
    readonly Ribbons ribbons;
    readonly Target field;
    readonly Dictionary<RenderTarget, Target> targets = [];
    readonly List<CameraPass> passes = [];
    readonly Moment moment = new();
    readonly Shader sky, line, picture;
    readonly uint emptyVertices, frameBlock, coarseSampler;

    public SceneRenderer(GL gl)
    {
        this.gl = gl;
        meshes = new MeshStore(gl);
        textures = new TextureStore(gl);
        things = new ThingPainter(gl, meshes, textures);
        layers = new LayerPainter(gl);
        shadowMap = new ShadowMap(gl);
        records = new Records(gl);
        ribbons = new Ribbons(gl);
        field = new Target(gl);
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
        gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
        gl.VertexAttrib3(1, 0f, 1f, 0f);
    }

    public Quality Quality { get; set; } = Quality.Levels[0];

    /// <summary>Draws into the window's own buffer, or into a picture of the same size as the world's screen.</summary>
    public void Draw(Snapshot now, Snapshot? before, float share, int width, int height) => Draw(now, before, share, width, height, null);

    public void Draw(Snapshot now, Snapshot? before, float share, Target into) => Draw(now, before, share, into.Width, into.Height, into);

    void Draw(Snapshot now, Snapshot? before, float share, int width, int height, Target? into)
    {
        moment.Set(now, before, share);
        Prepare();
        shadowMap.Prepare(Quality.ShadowSize);
        (things.IsFast, things.HasSamples) = (Quality.IsSimple, Quality.Samples > 0);
        gl.BindSampler(TextureUnits.Detail, things.IsFast ? coarseSampler : 0);
        things.IsWood = now.Atmosphere.MowingBand == 0;
        field.Prepare((int)(width * Quality.Scale), (int)(height * Quality.Scale), Quality.Samples);

        bool hasField = false;
        foreach (CameraPass pass in passes)
        {
            RenderTarget? own = pass.Shot.Camera.Target;
            Target target = own == null ? field : TargetFor(own);
            if (own == null) hasField = true;
            Draw(pass, target);
            if (own != null) target.Resolve();
        }

        if (hasField) field.Resolve();
        if (into != null) into.Bind();
        else gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        if (hasField)
        {
            gl.Disable(EnableCap.Blend);
            if (Quality is { Samples: 0, Scale: 1 }) layers.DrawSmooth(field.Texture);
            else layers.Draw(field.Texture, Rect.Unit);
        }
        else
        {
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        DrawLayers(now.Layers, new Vector2(width, height));
        meshes.EndPicture();
        textures.EndPicture();
    }

    /// <summary>Works out what each camera draws and sends all of it over at once.</summary>
    void Prepare()
    {
        records.Clear();
        ribbons.Clear();
        int cameras = moment.Now.Cameras.Count;
        while (passes.Count < cameras) passes.Add(new CameraPass(records, ribbons, meshes));
        if (passes.Count > cameras) passes.RemoveRange(cameras, passes.Count - cameras);
        for (int i = 0; i < cameras; i++) passes[i].Prepare(moment, moment.CameraAt(i), Quality.Detail);
        // Pictures that others show come first.
        passes.Sort(static (a, b) => (a.Shot.Camera.Target == null).CompareTo(b.Shot.Camera.Target == null) is not 0 and var order
            ? order : a.Shot.Camera.Order.CompareTo(b.Shot.Camera.Order));
        records.Send();
        ribbons.Send();
    }

    void Draw(CameraPass pass, Target target)
    {
        Atmosphere air = moment.Now.Atmosphere;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.Blend);

        Matrix4x4 toShadow = ShadowMap.Nowhere;
        if (pass.Shadows.All.Count > 0)
        {
            toShadow = shadowMap.Look(air, pass.Focus, pass.Reach);
            SendFrame(new FrameValues { View = toShadow * Clip.FullDepth });
            gl.Enable(EnableCap.CullFace);
            gl.Enable(EnableCap.PolygonOffsetFill);
            gl.PolygonOffset(2, 4);
            shadowMap.Begin();
            foreach (Batch batch in pass.Shadows.All) things.DrawShadow(batch);
            gl.Disable(EnableCap.PolygonOffsetFill);
        }

        target.Bind();
        Rect part = pass.Shot.Camera.Viewport;
        int x = (int)MathF.Round(part.X * target.Width), y = (int)MathF.Round(part.Y * target.Height);
        uint width = (uint)MathF.Round(part.Width * target.Width), height = (uint)MathF.Round(part.Height * target.Height);
        gl.Viewport(x, y, width, height);
        gl.Scissor(x, y, width, height);
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        Color back = pass.Shot.Camera.Background ?? Color.Black;
        gl.ClearColor(back.R, back.G, back.B, back.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Disable(EnableCap.ScissorTest);

        SendFrame(pass.Values(air, toShadow * Clip.ToTexture, shadowMap.Softness));
        shadowMap.Bind();
        BindDetail(air);
        DrawSolid(pass);
        if (pass.Shot.Camera.Background == null) DrawSky(air);
        DrawSeeThrough(pass);
    }

    void DrawSolid(CameraPass pass)
    {
        foreach (SolidCall call in pass.Solid) things.Draw(call.Batch, call.Part, call.Material, call.First, call.Count);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
    }

    void DrawSky(Atmosphere air)
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.CullFace);
        sky.Use();
        gl.BindTexture(TextureTarget.Texture2D, air.CloudImage is { } clouds ? textures.Get(clouds) : textures.White);
        gl.BindVertexArray(emptyVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    void DrawSeeThrough(CameraPass pass)
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(-1, -2);
        foreach (SeeThrough each in pass.SeeThrough)
        {
            if (each.Ribbon is { } ribbon) DrawRibbon(ribbon);
            else
            {
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                things.Draw(each.Call.Batch, each.Call.Part, each.Call.Material, each.Call.First, each.Call.Count);
            }
        }

        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.DepthMask(true);
    }

    void DrawRibbon(Ribbon ribbon)
    {
        gl.Disable(EnableCap.CullFace);
        bool isLine = ribbon.Visual is LineVisual;
        (isLine ? line : picture).Use();
        gl.BlendFuncSeparate(isLine ? BlendingFactor.SrcAlpha : BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        if (ribbon.Visual is SpriteVisual { Image: { } image }) gl.BindTexture(TextureTarget.Texture2D, textures.Get(image));
        else if (ribbon.Visual is CanvasVisual { Bitmap: { } bitmap }) gl.BindTexture(TextureTarget.Texture2D, textures.Get(bitmap, hasLevels: true));
        else gl.BindTexture(TextureTarget.Texture2D, textures.White);
        ribbons.Draw(ribbon.First, ribbon.Count);
    }

    void DrawLayers(ScreenLayers all, Vector2 window)
    {
        foreach (ScreenLayer layer in all.All)
        {
            gl.Disable(EnableCap.Blend);
            foreach ((RenderTarget shown, Rect area) in layer.Pictures)
                if (targets.TryGetValue(shown, out Target? target)) layers.Draw(target.Texture, Part(area, window));

            if (layer.Bitmap is not { } bitmap) continue;
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
            Rect place = new(layer.Position.X, layer.Position.Y, bitmap.Width, bitmap.Height);
            layers.Draw(textures.Get(bitmap, hasLevels: false), Part(place, window), layer.Opacity, topFirst: true);
        }

        static Rect Part(Rect area, Vector2 window) => new(area.X / window.X, area.Y / window.Y, area.Width / window.X, area.Height / window.Y);
    }

    Target TargetFor(RenderTarget shown)
    {
        if (!targets.TryGetValue(shown, out Target? target)) targets.Add(shown, target = new Target(gl));
        target.Prepare((int)shown.Size.X, (int)shown.Size.Y, Quality.Samples);
        return target;
    }

    void BindDetail(Atmosphere air)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.Detail);
        gl.BindTexture(TextureTarget.Texture2D, air.GroundImage is { } ground ? textures.Get(ground) : textures.White);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    void SendFrame(in FrameValues values)
    {
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, frameBlock);
        gl.BufferData(BufferTargetARB.UniformBuffer, new ReadOnlySpan<FrameValues>(in values), BufferUsageARB.StreamDraw);
    }
}
