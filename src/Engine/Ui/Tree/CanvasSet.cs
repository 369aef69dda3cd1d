using System.Numerics;

namespace Engine.Ui;

/// <summary>The canvases of a world, and the pictures that they are painted into.</summary>
public sealed class CanvasSet : IWorldPart
{
    /// <summary>Pixels for each unit, on a display of plain density: below that, letters are hard to read and buttons hard to hit.</summary>
    const float SmallestUnit = 0.75f;

    readonly List<Canvas> canvases = [];
    readonly List<Surface> inScene = [];
    World world = null!; // set right after making
    bool isSorted;
    int knownChanges;

    /// <summary>All canvases over the window in one picture.</summary>
    public Surface Window { get; } = new(null);

    /// <summary>A picture for each canvas in the scene.</summary>
    public IReadOnlyList<Surface> InScene => inScene;

    /// <summary>Pixels for each unit of the window's canvases.</summary>
    public float Scale => MathF.Min(world.Screen.Size.X / Canvas.Reference.X, world.Screen.Size.Y / Canvas.Reference.Y);

    /// <summary>The same for letters and marks on the field, which a small window must not make too small to read.</summary>
    public float FieldScale => MathF.Max(Scale, world.Screen.Density);

    /// <summary>How much larger a canvas is drawn in a small window, when its contents can do with any of these rooms.</summary>
    public float GrowthFor(IReadOnlyList<Vector2> rooms)
    {
        Vector2 window = world.Screen.Size / Scale;
        float wanted = SmallestUnit * world.Screen.Density / Scale;
        return MathF.Max(1, MathF.Min(wanted, rooms.Max(room => MathF.Min(window.X / room.X, window.Y / room.Y))));
    }

    void IWorldPart.Join(World world)
    {
        this.world = world;
        var events = new EventStep(world, this);
        world.Frames.On(FramePhase.Events, events.Run);
        world.Frames.On(FramePhase.Layout, Settle);
        world.Screen.Changed += Fit;
        Fit();
    }

    internal bool IsEmpty => canvases.Count == 0;

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        NoteOrder();
        Fit();
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        NoteOrder();
    }

    internal void NoteOrder() => isSorted = false;

    internal void NoteChange(Canvas canvas) => SurfaceOf(canvas)?.NoteChange();

    internal Surface? SurfaceOf(Canvas canvas)
    {
        Canvas root = canvas.Root;
        if (root.Space == CanvasSpace.Window) return Window;
        foreach (Surface surface in inScene)
            if (surface.Canvas == root) return surface;
        return null;
    }

    /// <summary>Brings rectangles and damage up to date with everything that happened in this frame.</summary>
    void Settle()
    {
        // Objects that change places or parents tell nobody but the scenes.
        bool hasMoved = knownChanges != world.Scenes.Changes;
        knownChanges = world.Scenes.Changes;
        if (hasMoved || !isSorted) Sort();
        for (int i = 0; i < canvases.Count; i++)
            if (!canvases[i].IsNested && canvases[i].Object.Get<UiRect>() is { } rect) LayoutPass.Run(rect, hasMoved);
        Window.Settle(hasMoved);
        foreach (Surface surface in inScene) surface.Settle(hasMoved);
    }

    void Sort()
    {
        isSorted = true;
        // Stable, and nearly always in order already.
        for (int i = 1; i < canvases.Count; i++)
            for (int k = i; k > 0 && IsOver(canvases[k - 1], canvases[k]); k--)
                (canvases[k - 1], canvases[k]) = (canvases[k], canvases[k - 1]);

        Window.Layers.Clear();
        foreach (Surface surface in inScene) surface.Layers.Clear();
        foreach (Canvas canvas in canvases)
        {
            if (!canvas.IsLayer) continue;
            if (!canvas.IsNested && canvas.Space == CanvasSpace.World && SurfaceOf(canvas) == null) inScene.Add(new Surface(canvas));
            SurfaceOf(canvas)?.Layers.Add(canvas);
        }

        inScene.RemoveAll(static surface => surface.Layers.Count == 0);
        Window.NoteChange();
        foreach (Surface surface in inScene) surface.NoteChange();
    }

    static bool IsOver(Canvas a, Canvas b)
    {
        int orderA = a.Order ?? 0, orderB = b.Order ?? 0;
        return orderA != orderB ? orderA > orderB : Hierarchy.Compare(a.Object, b.Object) > 0;
    }

    /// <summary>The window's canvases are as large as the window.</summary>
    internal void Fit()
    {
        Window.Size = world.Screen.Size / Scale;
        Window.Scale = Scale;
        foreach (Canvas canvas in canvases)
        {
            if (canvas.IsNested || canvas.Space != CanvasSpace.Window) continue;
            if (canvas.Object.Get<UiRect>() is { } rect) canvas.Fit(rect, Window.Size);
        }

        Window.Damage.Add(new Rect(0, 0, Window.Size.X, Window.Size.Y));
        Window.NoteChange();
    }
}
