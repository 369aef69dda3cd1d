using System.Numerics;
using Engine.Rendering;

namespace Engine.Ui;

/// <summary>
/// One picture into which canvases are painted: all of the window's, or one in the scene. It knows which of its areas have
/// changed since they were painted last.
/// </summary>
public sealed class Surface
{
    List<(Graphic Graphic, Rect Bounds)> shown = [], shownBefore = [];
    bool hasChanged = true;

    internal Surface(Canvas? canvas) => Canvas = canvas;

    /// <summary>The canvas in the scene whose picture this is; null for the window's.</summary>
    public Canvas? Canvas { get; }

    /// <summary>In canvas units.</summary>
    public Vector2 Size { get; internal set; }

    /// <summary>Pixels for each unit.</summary>
    public float Scale { get; internal set; } = 1;

    /// <summary>What has to be painted anew. Whoever paints it clears it.</summary>
    public Damage Damage { get; } = new();

    /// <summary>Whether there is anything to see.</summary>
    public bool IsEmpty => shown.Count == 0;

    /// <summary>What cameras show in the holes that images leave for them, with their places in pixels.</summary>
    internal List<(RenderTarget Picture, Rect Area)> CameraPictures { get; } = [];

    /// <summary>The canvases that lie over one another, lowest first.</summary>
    internal List<Canvas> Layers { get; } = [];

    /// <summary>Rises whenever something to be seen may have changed.</summary>
    internal int Round { get; private set; }

    internal Rect Whole => new(0, 0, Size.X, Size.Y);

    /// <summary>Paints what touches an area. The painter's picture is clear there, and cut to it.</summary>
    /// <param name="isFilm">Leaves out what no film shows.</param>
    public void Paint(IPainter painter, Rect area, bool isFilm = false)
    {
        foreach (Canvas layer in Layers)
        {
            if (!IsShown(layer) || isFilm && !layer.IsFilmed) continue;
            Frame over = Frame.Over(layer, Whole);
            if (!over.Turn.IsIdentity) painter.Push(over.Turn);
            Paint(painter, area, layer, layer.Object, over);
            if (!over.Turn.IsIdentity) painter.Pop();
        }
    }

    internal void NoteChange() => hasChanged = true;

    /// <summary>Compares everything that is to be seen with what was painted last.</summary>
    internal void Settle(bool isCertain)
    {
        if (!hasChanged && !isCertain) return;
        hasChanged = false;
        if (Canvas != null) Measure(Canvas);
        Round++;
        (shown, shownBefore) = (shownBefore, shown);
        CameraPictures.Clear();
        int highest = -1;
        foreach (Canvas layer in Layers)
            if (IsShown(layer)) Look(layer, layer.Object, Frame.Over(layer, Whole), ref highest);

        foreach ((Graphic graphic, Rect bounds) in shownBefore)
            if (graphic.Last.Surface != this || graphic.Last.Round != Round) Damage.Add(bounds);
        shownBefore.Clear();
    }

    void Measure(Canvas canvas)
    {
        if (Size == canvas.Size && Scale == canvas.WorldScale) return;
        (Size, Scale) = (canvas.Size, canvas.WorldScale);
        Damage.Add(Whole);
    }

    void Look(Canvas layer, SceneObject each, in Frame above, ref int highest)
    {
        if (!above.Enter(each, layer, out Frame frame)) return;
        for (int i = 0; i < each.Components.Count; i++)
            if (each.Components[i] is Graphic { IsRunning: true } graphic && frame.Mask is not { ShowsGraphic: false })
                Compare(graphic, frame, ref highest);
        Frame inside = frame.Inside;
        for (int i = 0; i < each.Children.Count; i++) Look(layer, each.Children[i], inside, ref highest);
    }

    void Compare(Graphic graphic, in Frame frame, ref int highest)
    {
        Rect bounds = frame.Opacity <= 0 ? default : frame.Clip.Intersect(UiRect.Bounds(frame.Turn, frame.Area.Grow(graphic.Overhang)));
        Graphic.Seen last = graphic.Last;
        bool wasHere = last.Surface == this;
        bool hasChanged = graphic.NeedsPaint || !wasHere || last.Area != frame.Area || last.Bounds != bounds
            || last.Opacity != frame.Opacity || last.Turn != frame.Turn || last.Place < highest;
        if (hasChanged)
        {
            if (wasHere) Damage.Add(last.Bounds);
            Damage.Add(bounds);
        }

        if (wasHere) highest = Math.Max(highest, last.Place);
        graphic.NeedsPaint = false;
        graphic.Last = new Graphic.Seen(this, Round, shown.Count, frame.Area, bounds, frame.Opacity, frame.Turn);
        shown.Add((graphic, bounds));
        if (!bounds.IsEmpty && graphic is Image { Sprite: CameraSprite camera })
        {
            Rect hole = UiRect.Bounds(frame.Turn, frame.Area);
            CameraPictures.Add((camera.Picture, new Rect(hole.X * Scale, hole.Y * Scale, hole.Width * Scale, hole.Height * Scale)));
        }
    }

    static void Paint(IPainter painter, Rect area, Canvas layer, SceneObject each, in Frame above)
    {
        if (!above.Enter(each, layer, out Frame frame) || frame.Opacity <= 0) return;
        bool isTurned = frame.Rect is { IsTurned: true }, isFaded = frame.Fade is { Opacity: < 1 };
        Rect faded = isFaded ? SeenOf(each).Intersect(area) : default;
        if (isFaded && faded.IsEmpty) return;
        if (isTurned) painter.Push(frame.Rect!.TurnIn(frame.Area));
        // What is blended as one picture should be no larger than it must.
        if (isFaded) painter.Push(frame.Turn.IsIdentity ? faded.Grow(1) : null, default, frame.Fade!.Opacity);

        for (int i = 0; i < each.Components.Count; i++)
            if (each.Components[i] is Graphic { IsRunning: true } graphic && frame.Mask is not { ShowsGraphic: false }
                && !graphic.Last.Bounds.Intersect(area).IsEmpty)
                graphic.Paint(painter, frame.Area);

        Frame inside = frame.Inside;
        if (each.Children.Count > 0 && !inside.Clip.Intersect(area).IsEmpty)
        {
            if (frame.Mask != null) painter.Push(frame.Area, frame.Mask.Corners, 1);
            for (int i = 0; i < each.Children.Count; i++) Paint(painter, area, layer, each.Children[i], inside);
            if (frame.Mask != null) painter.Pop();
        }

        if (isFaded) painter.Pop();
        if (isTurned) painter.Pop();
    }

    /// <summary>Where an object and all below it are to be seen.</summary>
    static Rect SeenOf(SceneObject each)
    {
        Rect seen = default;
        for (int i = 0; i < each.Components.Count; i++)
            if (each.Components[i] is Graphic graphic) seen = seen.Union(graphic.Last.Bounds);
        for (int i = 0; i < each.Children.Count; i++) seen = seen.Union(SeenOf(each.Children[i]));
        return seen;
    }

    /// <summary>A canvas below one that is switched off is hidden with it.</summary>
    internal static bool IsShown(Canvas layer)
    {
        for (SceneObject? above = layer.Object.Parent; above != null; above = above.Parent)
            if (above.Get<Canvas>() is { IsEnabled: false }) return false;
        return true;
    }
}
