using Engine.Rendering;

namespace Engine.Ui;

/// <summary>Keeps a bitmap for each surface and paints anew only what changed.</summary>
public sealed class CanvasPainting
{
    readonly World world;
    readonly IPaintbox paintbox;
    readonly ScreenLayer window = new();
    readonly Dictionary<Surface, CanvasVisual> visuals = [];

    public CanvasPainting(World world, IPaintbox paintbox)
    {
        (this.world, this.paintbox) = (world, paintbox);
        world.Get<ScreenLayers>().Add(window);
        // Before the picture is handed to the renderer.
        world.Frames.On(FramePhase.Picture, Paint, order: -100);
    }

    /// <summary>Everything over the field; null before anything was painted.</summary>
    public CanvasBitmap? Window => window.Bitmap;

    void Paint()
    {
        var canvases = world.Get<CanvasSet>();
        window.Filmed = world.Get<ScreenLayers>().AreFilmed ? Paint(canvases.Window, window.Filmed, isFilm: true) : null;
        window.Bitmap = Paint(canvases.Window, window.Bitmap);
        window.Pictures.Clear();
        window.Pictures.AddRange(canvases.Window.CameraPictures);
        for (int i = 0; i < canvases.InScene.Count; i++) PaintInScene(canvases.InScene[i]);
        if (visuals.Count == canvases.InScene.Count) return;
        foreach (Surface gone in visuals.Keys.Except(canvases.InScene).ToArray())
        {
            visuals.Remove(gone, out CanvasVisual? visual);
            visual?.Remove();
        }
    }

    void PaintInScene(Surface surface)
    {
        if (!visuals.TryGetValue(surface, out CanvasVisual? visual))
            visuals.Add(surface, visual = surface.Canvas!.Object.GetOrAdd<CanvasVisual>());
        visual.Bitmap = Paint(surface, visual.Bitmap);
        visual.Size = surface.Size;
    }

    /// <param name="isFilm">The surface has another picture, which is painted later.</param>
    CanvasBitmap? Paint(Surface surface, CanvasBitmap? bitmap, bool isFilm = false)
    {
        int width = (int)MathF.Round(surface.Size.X * surface.Scale), height = (int)MathF.Round(surface.Size.Y * surface.Scale);
        if (width <= 0 || height <= 0) return null;
        IReadOnlyList<Rect> areas = surface.Damage.Areas;
        if (bitmap == null || bitmap.Width != width || bitmap.Height != height)
        {
            if (surface.IsEmpty) return null;
            bitmap = new CanvasBitmap(width, height);
            areas = [new Rect(0, 0, surface.Size.X, surface.Size.Y)];
        }

        // What only shares a pixel with the area is painted too. In a small window a pixel is more than a unit.
        float near = MathF.Max(1, 1 / surface.Scale);
        foreach (Rect area in areas)
            paintbox.Repaint(bitmap, Pixels(area, surface.Scale, height), surface.Scale, painter => surface.Paint(painter, area.Grow(near), isFilm));
        if (!isFilm) surface.Damage.Clear();
        return bitmap;
    }

    /// <summary>All pixels that an area touches.</summary>
    static PixelArea Pixels(Rect area, float scale, int height)
    {
        int left = (int)MathF.Floor(area.X * scale), right = (int)MathF.Ceiling(area.Right * scale);
        int top = height - (int)MathF.Ceiling(area.Top * scale), bottom = height - (int)MathF.Floor(area.Y * scale);
        return new PixelArea(left, top, right - left, bottom - top);
    }
}
