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

    const float Widest = 1000;

    public static bool Holds(SceneObject each) => Canvas.Above(each) is { } canvas && canvas.Root.Size.X < Widest;

    /// <summary>Arranges something now and whenever the window changes its size.</summary>
    public static void Follow(SceneObject each, Action arrange)
    {
        if (Canvas.Above(each)?.Root.Object.Get<UiRect>() is { } whole) whole.SizeChanged += arrange;
        arrange();
    }
}

/// <summary>Stands elsewhere while the window is narrow.</summary>
/// <param name="by">To the right and up, from its usual place.</param>
public sealed class MovedWhenNarrow(Vector2 by) : Component
{
    protected override void OnCreated()
    {
        UiRect rect = Object.Get<UiRect>()!;
        Vector2 home = rect.AnchoredPosition;
        NarrowWindow.Follow(Object, () => rect.AnchoredPosition = NarrowWindow.Holds(Object) ? home + by : home);
    }
}
