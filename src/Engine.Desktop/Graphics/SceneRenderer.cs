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
    readonly TargetStore targets;
    readonly LayerPainter layers;
    readonly FieldPainter painter;
    readonly Records records;
    readonly Ribbons ribbons;
    readonly Target field;
    readonly List<CameraPass> passes = [];
    readonly Moment moment = new();

    public SceneRenderer(GL gl)
    {
        this.gl = gl;
        meshes = new MeshStore(gl);
        textures = new TextureStore(gl);
        targets = new TargetStore(gl);
        layers = new LayerPainter(gl);
        records = new Records(gl);
        ribbons = new Ribbons(gl);
        field = new Target(gl);
        painter = new FieldPainter(gl, new ThingPainter(gl, meshes, textures, targets), layers, textures, ribbons);
    }

    public Quality Quality { get; set; } = Quality.Levels[0];

    /// <summary>Draws into the window's own buffer, or into a picture of the same size as the world's screen.</summary>
    public void Draw(Snapshot now, Snapshot? before, float share, int width, int height) => Draw(now, before, share, width, height, null);

    public void Draw(Snapshot now, Snapshot? before, float share, Target into) => Draw(now, before, share, into.Width, into.Height, into);

    void Draw(Snapshot now, Snapshot? before, float share, int width, int height, Target? into)
    {
        moment.Set(now, before, share);
        field.Prepare(width, height, Quality.Samples, Quality.Scale);
        Prepare();
        painter.Begin(now.Atmosphere, Quality);
        DrawPasses();
        uint shown = into?.Picture ?? 0;
        if (HasField) field.CopyTo(shown);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shown);
        if (!HasField) Clear();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        layers.Begin();
        DrawLayers(now.Layers, new Vector2(width, height));

        meshes.EndPicture();
        textures.EndPicture();
        targets.EndPicture();
    }

    bool HasField => passes.Exists(static pass => pass.Shot.Camera.Target == null);

    void DrawPasses()
    {
        if (HasField && !passes.Exists(static pass => pass.Shot.Camera is { Target: null } camera && camera.Viewport == Rect.Unit))
        {
            field.BindPicture();
            Clear();
        }

        foreach (CameraPass pass in passes)
        {
            Target target = pass.Shot.Camera.Target is { } own ? targets.Get(own, Quality.Samples) : field;
            painter.Draw(pass, target);
            if (target != field) target.Resolve();
        }

        if (HasField) field.Resolve();
    }

    void Clear()
    {
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Works out what each camera draws and sends all of it over at once.</summary>
    void Prepare()
    {
        records.Clear();
        ribbons.Clear();
        int cameras = moment.Now.Cameras.Count;
        while (passes.Count < cameras) passes.Add(new CameraPass(records, ribbons, meshes));
        if (passes.Count > cameras) passes.RemoveRange(cameras, passes.Count - cameras);
        for (int i = 0; i < cameras; i++)
        {
            CameraShot shot = moment.CameraAt(i);
            passes[i].Prepare(moment, shot, Quality.Detail, shot.Camera.Target is { } own ? targets.Get(own, Quality.Samples) : field);
        }

        // Pictures that others show come first.
        passes.Sort(static (a, b) => (a.Shot.Camera.Target == null).CompareTo(b.Shot.Camera.Target == null) is not 0 and var order
            ? order : a.Shot.Camera.Order.CompareTo(b.Shot.Camera.Order));
        records.Send();
        ribbons.Send();
    }

    void DrawLayers(ScreenLayers all, Vector2 window)
    {
        for (int i = 0; i < all.All.Count; i++)
        {
            ScreenLayer layer = all.All[i];
            gl.Disable(EnableCap.Blend);
            foreach ((RenderTarget shown, Rect area) in layer.Pictures)
                if (targets.Find(shown) is { } texture) layers.Draw(texture, Part(area, window), Rect.Unit);

            if (layer.Bitmap is not { } bitmap) continue;
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
            uint painted = textures.Get(bitmap, hasLevels: false);
            foreach (PixelArea area in textures.PaintedAreasOf(bitmap))
            {
                Rect place = new(layer.Position.X + area.X, layer.Position.Y + bitmap.Height - area.Y - area.Height, area.Width, area.Height);
                Rect part = new(area.X / (float)bitmap.Width, (area.Y + area.Height) / (float)bitmap.Height, area.Width / (float)bitmap.Width, -area.Height / (float)bitmap.Height);
                layers.Draw(painted, Part(place, window), part, layer.Opacity);
            }
        }

        static Rect Part(Rect area, Vector2 window) => new(area.X / window.X, area.Y / window.Y, area.Width / window.X, area.Height / window.Y);
    }
}
