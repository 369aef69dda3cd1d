using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>What stands in the window over the field, for whatever has to keep clear of it.</summary>
static class ShownControls
{
    public static IEnumerable<SceneObject> In(World world) =>
        world.Scenes.Objects(alsoInactive: false).Where(each => Canvas.Above(each)?.Root.Space == CanvasSpace.Window);

    /// <summary>Read or pressed.</summary>
    public static bool IsUsed(SceneObject each) => each.Get<Control>() is { CanHaveFocus: true } || each.Get<Label>() is { Text.Length: > 0 };

    /// <summary>Or the ground on which that stands.</summary>
    public static bool IsSeen(SceneObject each) => IsUsed(each) || each.Get<RoundedImage>() is { Color.A: > 0.5f };

    /// <summary>In pixels. The ground behind a menu fills the window, and is not counted.</summary>
    public static Rect[] AreasOf(IEnumerable<SceneObject> shown, Func<SceneObject, bool> isMeant)
    {
        Vector2 window = World.Current.Screen.Size;
        return [.. shown.Where(isMeant).Select(each => each.Get<UiRect>()!.PixelArea).Where(area => area.Width < window.X || area.Height < window.Y)];
    }
}
