using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// What lies over the field stands side by side in a wide window. In a narrow one it is drawn larger, and has to stand one above
/// the other.
/// </summary>
public static class NarrowWindow
{
    /// <summary>What the controls over the field cannot do without.</summary>
    public static readonly Vector2 Room = new(700, 1100);

    /// <summary>The same controls side by side, in a window that is wider than high.</summary>
    public static readonly Vector2 LowRoom = new(1005, 566);

    /// <summary>For everything that lies over the field: all of it grows alike, so that nothing comes to lie over its neighbour.</summary>
    public static readonly IReadOnlyList<Vector2> FieldRooms = [Room, LowRoom];

    /// <summary>Below these, in units of the canvas, things stand above or beside each other that otherwise don't.</summary>
    public const float Widest = 1000, Highest = 690;

    public static bool Holds(SceneObject each) => Canvas.Above(each) is { } canvas && canvas.Root.Size.X < Widest;

    /// <summary>A low window has no room for a column of controls at its edge.</summary>
    public static bool IsLow(SceneObject each) => Canvas.Above(each) is { } canvas && canvas.Root.Size.Y < Highest;

    /// <summary>Arranges something now and whenever the window changes its size.</summary>
    public static void Follow(SceneObject each, Action arrange)
    {
        if (Canvas.Above(each)?.Root.Object.Get<UiRect>() is { } whole) whole.SizeChanged += arrange;
        arrange();
    }
}

/// <summary>Puts the parts of its object where they belong in a narrow window (true) or a wide one, now and whenever that changes.</summary>
public sealed class ArrangedByWindow(Action<bool> arrange) : Component
{
    protected override void OnCreated() => NarrowWindow.Follow(Object, () => arrange(NarrowWindow.Holds(Object)));
}

/// <summary>Stands elsewhere in a small window. Both are ways to the right and up, from its usual place.</summary>
public sealed class MovedInSmallWindow : Component
{
    public Vector2 Narrow { get; init; }
    public Vector2 Low { get; init; }

    protected override void OnCreated()
    {
        UiRect rect = Object.Get<UiRect>()!;
        Vector2 home = rect.AnchoredPosition;
        NarrowWindow.Follow(Object, () =>
            rect.AnchoredPosition = home + (NarrowWindow.Holds(Object) ? Narrow : NarrowWindow.IsLow(Object) ? Low : Vector2.Zero));
    }
}
