using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>The screens that otherwise lie over the window, on a surface in the room.</summary>
static class VRCanvasRoot
{
    /// <summary>As wide for its height as the screens are.</summary>
    static readonly Vector2 Shape = new(1, 9 / 16f);

    /// <param name="width">In metres.</param>
    /// <param name="isOnTop">Nobody who stands before it hides it.</param>
    public static SceneObject Build(string name, float width, bool isOnTop) => new(name,
        new ScreenVisual { Size = width * Shape, SortingOrder = 50, IsOnTop = isOnTop }, new VRTVScreenEventHandler());
}
