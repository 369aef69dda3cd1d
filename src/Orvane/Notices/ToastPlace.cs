using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Finds a toast a place where it covers nothing that one reads or presses.</summary>
static class ToastPlace
{
    public const float Height = 44;

    /// <summary>Its upper edge, from the window's upper edge (1) or lower one (0): best below the play's name, then above the play bar.</summary>
    static readonly (float Edge, float Top)[] Places = [(1, -96), (0, 120 + Height), (0, 14 + Height), (1, -20)];

    /// <param name="across">How far to the right its middle stands, as a fraction of the window.</param>
    public static void Find(UiRect toast, float width, float across)
    {
        SceneObject[] shown = Shown(toast);
        Rect[] taken = AreasOf(shown, each => IsRead(each) || each.Get<RoundedImage>() is { Color.A: > 0.5f });
        if (Array.Exists(Places, IsFree)) return;
        // A dialog that fills the window has no place beside it, but one between its parts.
        taken = AreasOf(shown, IsRead);
        if (!Array.Exists(Places, IsFree)) Move(Places[0]);

        bool IsFree((float, float) place)
        {
            Rect area = Move(place);
            float wide = width * Canvas.Above(toast.Object)!.Scale;
            area = new Rect(area.Center.X - wide / 2, area.Y, wide, area.Height);
            return Array.TrueForAll(taken, each => each.Intersect(area).IsEmpty);
        }

        Rect Move((float Edge, float Top) place)
        {
            toast.AnchorMin = toast.AnchorMax = new Vector2(across, place.Edge);
            toast.AnchoredPosition = new Vector2(0, place.Top);
            return toast.PixelArea;
        }
    }

    static bool IsRead(SceneObject each) => each.Get<Control>() is { CanHaveFocus: true } || each.Get<Label>() is { Text.Length: > 0 };

    /// <summary>What lies in the window; with a dialog open only what is in it, since all else is dimmed.</summary>
    static SceneObject[] Shown(UiRect toast)
    {
        SceneObject[] shown = [.. toast.World.Scenes.Objects(alsoInactive: false).Where(each => !each.IsWithin(toast.Object))];
        return shown.Select(each => each.Get<Modal>()).LastOrDefault(modal => modal != null) is { } dialog
            ? [.. shown.Where(each => each.IsWithin(dialog.Object))]
            : [.. shown.Where(each => Canvas.Above(each)?.Root.Space == CanvasSpace.Window)];
    }

    /// <summary>The ground behind a menu fills the window, and is not counted.</summary>
    static Rect[] AreasOf(SceneObject[] shown, Func<SceneObject, bool> isMeant)
    {
        Vector2 window = World.Current.Screen.Size;
        return [.. shown.Where(isMeant).Select(each => each.Get<UiRect>()!.PixelArea).Where(area => area.Size.X < window.X || area.Size.Y < window.Y)];
    }
}
