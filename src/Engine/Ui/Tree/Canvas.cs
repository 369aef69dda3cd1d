using System.Numerics;

namespace Engine.Ui;

public enum CanvasSpace
{
    /// <summary>Over everything in the window.</summary>
    Window,
    /// <summary>A flat picture at its object's place in the scene; the object's scale says how long a unit is in metres.</summary>
    World,
}

/// <summary>
/// The ground on which rectangles and graphics lie. Later children are drawn over earlier ones. One canvas below another is
/// drawn with it, in its place among the siblings, unless it has an order of its own. Switching the component off hides all of it.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>In the window a canvas is at least this large; the longer side gets what is left over.</summary>
    public static readonly Vector2 Reference = new(1280, 720);

    IReadOnlyList<Vector2> rooms = [Reference];
    CanvasSpace space;
    int? order;

    public CanvasSpace Space
    {
        get => space;
        set { space = value; NoteOrder(); }
    }

    /// <summary>Higher ones lie over lower ones; those of the same order lie as in the hierarchy. Null: 0, or with the canvas above.</summary>
    public int? Order
    {
        get => order;
        set { order = value; NoteOrder(); }
    }

    /// <summary>False for what is there only for whoever sits before the window; it needs an order of its own, or no canvas above it.</summary>
    public bool IsFilmed { get; init; } = true;

    /// <summary>Pixels for each unit.</summary>
    public float Scale => Root is { space: CanvasSpace.Window } root ? World.Get<CanvasSet>().Scale * root.Growth : Root.WorldScale;

    /// <summary>
    /// What its contents cannot do without: in a small window it is drawn larger as long as it has this much room. Contents that arrange
    /// themselves by the window's shape have several; one of them is enough.
    /// </summary>
    public IReadOnlyList<Vector2> Rooms
    {
        get => rooms;
        set
        {
            if (rooms == value) return;
            rooms = value;
            if (IsRunning) World.Get<CanvasSet>().Fit();
        }
    }

    /// <summary>How much larger than others it is drawn.</summary>
    internal float Growth { get; private set; } = 1;

    /// <summary>Pixels for each unit of a canvas in the scene: how finely it is painted.</summary>
    public float WorldScale { get; set; } = 1;

    public Vector2 Size => Object.Get<UiRect>()?.Size ?? Vector2.Zero;

    /// <summary>The topmost canvas above this one, or itself.</summary>
    public Canvas Root
    {
        get
        {
            Canvas root = this;
            for (SceneObject? above = Object.Parent; above != null; above = above.Parent) root = above.Get<Canvas>() ?? root;
            return root;
        }
    }

    /// <summary>Below another canvas.</summary>
    public bool IsNested => Object.Parent?.GetAbove<Canvas>() != null;

    /// <summary>The canvas on which an object lies.</summary>
    public static Canvas? Above(SceneObject each) => each.GetAbove<Canvas>();

    /// <summary>Painted by itself, not as a part of the canvas above.</summary>
    internal bool IsLayer => order != null || !IsNested;

    /// <summary>Fills the window.</summary>
    internal void Fit(UiRect rect, Vector2 window)
    {
        Growth = World.Get<CanvasSet>().GrowthFor(Rooms);
        rect.AnchorMin = rect.AnchorMax = rect.OffsetMin = Vector2.Zero;
        rect.OffsetMax = window / Growth;
    }

    internal void NoteChange()
    {
        if (IsRunning) World.Get<CanvasSet>().NoteChange(this);
    }

    protected override void OnCreated() => Object.GetOrAdd<UiRect>();
    protected override void OnEnabled() => World.Get<CanvasSet>().Add(this);
    protected override void OnDisabled() => World.Get<CanvasSet>().Remove(this);

    void NoteOrder()
    {
        if (IsRunning) World.Get<CanvasSet>().NoteOrder();
    }
}
