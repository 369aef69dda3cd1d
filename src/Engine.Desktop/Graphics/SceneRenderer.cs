using System.Numerics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Films a picture that lies in a buffer, and says whether it did.</summary>
/// <param name="addScreens">Draws what the film shows of the screens into a part of the bound buffer. None: the picture has all.</param>
delegate bool FilmCapture(uint buffer, int width, int height, Action<Rect>? addScreens);

/// <summary>Draws snapshots with OpenGL 3.3: the field into a picture of its own, the screens over it, and that into the window.</summary>
sealed class SceneRenderer : IDisposable
{
    readonly GL gl;
    readonly GraphicsMemory memory;
    readonly CardClock? clock;
    readonly MeshStore meshes;
    readonly TextureStore textures;
    readonly RenderTargets targets;
    readonly LayerPainter layers;
    readonly FieldPainter painter;
    readonly InstanceData instances;
    readonly Ribbons ribbons;
    readonly TargetBuffers field, screens, apart;
    readonly List<CameraPass> passes = [];
    readonly Patches patches = new();
    readonly Moment moment = new();
    readonly Action<Rect> drawFilmedLayers;

    /// <param name="isSoftware">The processor draws by itself.</param>
    public SceneRenderer(GL gl, bool isSoftware)
    {
        this.gl = gl;
        drawFilmedLayers = DrawFilmedLayers;
        memory = new GraphicsMemory(gl);
        clock = isSoftware ? null : new CardClock(memory);
        meshes = new MeshStore(memory);
        textures = new TextureStore(memory, isSoftware);
        targets = new RenderTargets(memory);
        layers = new LayerPainter(memory);
        instances = new InstanceData(memory);
        ribbons = new Ribbons(memory);
        field = new TargetBuffers(memory);
        screens = new TargetBuffers(memory);
        apart = new TargetBuffers(memory);
        painter = new FieldPainter(memory, new ThingPainter(memory, meshes, textures, targets), layers, textures, ribbons);
    }

    public Quality Quality { get; set; } = Quality.Levels[0];

    /// <summary>How long a graphics card drew one of the last pictures.</summary>
    public float CardSeconds => clock?.Seconds ?? 0;

    /// <summary>Gets the field of each picture before the screens lie over it.</summary>
    public FilmCapture? Film { get; set; }

    /// <summary>Draws into the window's own buffer.</summary>
    public void Draw(Snapshot now, Snapshot? before, float share, int width, int height) => Draw(now, before, share, width, height, null);

    /// <summary>Draws into a picture that no window shows.</summary>
    public TargetBuffers DrawApart(Snapshot now, Vector2 size)
    {
        apart.Prepare((int)size.X, (int)size.Y, samples: 0);
        Draw(now, null, 1, apart.Width, apart.Height, apart);
        return apart;
    }

    void Draw(Snapshot now, Snapshot? before, float share, int width, int height, TargetBuffers? into)
    {
        clock?.Start();
        moment.Set(now, before, share);
        Prepare(width, height);
        painter.Begin(now.Atmosphere, Quality);
        DrawPictures();
        patches.Find(field, passes, now.Layers, isChanging: now.Atmosphere.Clouds > 0);
        if (HasField) DrawField(patches);
        // The screens go into the same picture: a driver that draws on the processor wakes and stops all its threads for each other one.
        field.BindPicture();
        if (!HasField) Clear(Color.Black);
        if (Film?.Invoke(field.Picture, width, height, drawFilmedLayers) == true) field.BindPicture();
        DrawLayers(now.Layers, new Vector2(width, height), patches.All);
        field.CopyTo(into?.Picture ?? 0);
        EndPicture();
        clock?.Stop();
    }

    /// <summary>Draws what both eyes of a headset see of the field, and no screens.</summary>
    public void Draw(Snapshot now, Snapshot? before, float share, ReadOnlySpan<EyePicture> eyes)
    {
        moment.Set(now, before, share);
        DrawScreens(now);
        Prepare(eyes[0].Width, eyes[0].Height, Eye.Between(eyes[0].Eye, eyes[^1].Eye));
        painter.Begin(now.Atmosphere, Quality);
        DrawPictures();
        foreach (ref readonly EyePicture each in eyes)
        {
            foreach (CameraPass pass in passes) pass.LookThrough(each.Eye);
            DrawField();
            field.CopyTo(each.Buffer);
        }

        EndPicture();
    }

    /// <summary>Where no window is seen, its screens are a picture that stands in the scene.</summary>
    void DrawScreens(Snapshot now)
    {
        if (now.Visuals.Find(static shot => shot.Visual is ScreenVisual).Visual is not { } visual) return;
        Vector2 size = visual.World.Screen.Size;
        screens.Prepare((int)size.X, (int)size.Y, samples: 0);
        screens.BindPicture();
        Clear(Color.Clear);
        DrawLayers(now.Layers, size, [new Rect(0, 0, size.X, size.Y)]);
        painter.Screens = screens.Texture;
    }

    /// <summary>Also ends all that it keeps on the graphics side.</summary>
    public void Dispose() => memory.Dispose();

    void EndPicture()
    {
        meshes.EndPicture();
        textures.EndPicture();
        targets.EndPicture();
    }

    /// <summary>The last picture shows more than screens.</summary>
    public bool HasField => passes.Exists(static pass => pass.Shot.Camera.Target == null);

    /// <summary>What cameras draw for screens and materials.</summary>
    void DrawPictures()
    {
        foreach (CameraPass pass in passes)
        {
            if (pass.Shot.Camera.Target is not { } own) continue;
            TargetBuffers target = targets.Get(own, Quality.Samples);
            painter.Draw(pass, target);
            target.Resolve();
        }
    }

    void DrawField(Patches? patches = null)
    {
        if (!passes.Exists(static pass => pass.Shot.Camera is { Target: null } camera && camera.Viewport == Rect.Unit))
        {
            field.BindPicture();
            Clear(Color.Black);
        }

        foreach (CameraPass pass in passes)
            if (pass.Shot.Camera.Target == null) painter.Draw(pass, field, patches);
        field.Resolve();
    }

    void Clear(Color color)
    {
        gl.ClearColor(color.R, color.G, color.B, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Works out what each camera draws and sends all of it over at once.</summary>
    void Prepare(int width, int height, Eye? head = null)
    {
        instances.Clear();
        ribbons.Clear();
        field.Prepare(width, height, Quality.Samples, Quality.Scale);
        int count = 0;
        for (int i = 0; i < moment.Now.Cameras.Count; i++)
        {
            CameraShot shot = moment.CameraAt(i);
            // The eyes see nothing of what is meant for the flat window alone.
            if (head != null && shot.Camera is { Target: null, Head: HeadOrigin.None }) continue;
            CameraPass pass = PassOf(shot.Camera, count++);
            if (shot.Camera.Target is { } own) pass.Prepare(moment, shot, Quality.Detail, targets.Get(own, Quality.Samples));
            else pass.Prepare(moment, shot, Quality.Detail, field, head);
        }

        if (passes.Count > count) passes.RemoveRange(count, passes.Count - count);
        // Pictures that others show come first.
        passes.Sort(static (a, b) => (a.Shot.Camera.Target == null).CompareTo(b.Shot.Camera.Target == null) is not 0 and var order
            ? order : a.Shot.Camera.Order.CompareTo(b.Shot.Camera.Order));
        instances.Send();
        ribbons.Send();
    }

    /// <summary>A camera keeps its pass, which knows what was drawn for it, wherever it stands in the order.</summary>
    CameraPass PassOf(Camera camera, int place)
    {
        int known = place;
        while (known < passes.Count && passes[known].Shot.Camera != camera) known++;
        if (known == passes.Count) passes.Add(new CameraPass(instances, ribbons, meshes));
        (passes[place], passes[known]) = (passes[known], passes[place]);
        return passes[place];
    }

    void DrawLayers(ScreenLayers all, Vector2 window, List<Rect> parts)
    {
        gl.Viewport(0, 0, (uint)window.X, (uint)window.Y);
        DrawLayers(all, window, parts, isFilm: false);
    }

    void DrawFilmedLayers(Rect place)
    {
        gl.Viewport((int)place.X, (int)place.Y, (uint)place.Width, (uint)place.Height);
        DrawLayers(moment.Now.Layers, new Vector2(field.Width, field.Height), patches.All, isFilm: true);
    }

    void DrawLayers(ScreenLayers all, Vector2 window, List<Rect> parts, bool isFilm)
    {
        layers.Begin();
        for (int i = 0; i < all.All.Count; i++)
        {
            ScreenLayer layer = all.All[i];
            gl.Disable(EnableCap.Blend);
            foreach ((RenderTarget shown, Rect area) in layer.Pictures)
                if (targets.Find(shown) is { } texture) layers.Draw(texture, Part(area, window), Rect.Unit, opacity: 1);

            if ((isFilm && layer.Filmed != null ? layer.Filmed : layer.Bitmap) is not { } bitmap) continue;
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
            uint painted = textures.Get(bitmap, hasMipmaps: false);
            foreach (PixelArea area in textures.PaintedAreasOf(bitmap))
            {
                foreach (Rect part in parts)
                {
                    Rect place = layer.PlaceOf(area, bitmap).Intersect(part);
                    if (place.IsEmpty) continue;
                    Vector2 from = (place.Min - layer.Position) / new Vector2(bitmap.Width, bitmap.Height), size = place.Size / new Vector2(bitmap.Width, bitmap.Height);
                    layers.Draw(painted, Part(place, window), new Rect(from.X, 1 - from.Y, size.X, -size.Y), layer.Opacity);
                }
            }
        }

        static Rect Part(Rect area, Vector2 window) => new(area.X / window.X, area.Y / window.Y, area.Width / window.X, area.Height / window.Y);
    }
}
