using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Finds a toast a place where it covers nothing that one reads, presses or watches.</summary>
static class ToastPlace
{
    public const float Height = 44;

    /// <summary>Between two places that are tried; and what is free around it at least, towards the window's edge and towards others.</summary>
    const float Step = 20, Margin = 12, Air = 6;

    /// <summary>
    /// Its upper edge, from the window's upper edge (1) or lower one (0): best beside the play's name, where nobody plays; else below
    /// the name, or above the play bar.
    /// </summary>
    static readonly (float Edge, float Top)[] Rows = [(1, -26), (1, -96), (0, 120 + Height), (0, 14 + Height)];

    /// <param name="middle">Where it stands best from left to right, as a fraction of the window.</param>
    public static void Find(UiRect toast, float width, float middle)
    {
        SceneObject[] shown = [.. ShownControls.In(toast.World).Where(each => !each.IsWithin(toast.Object))], usable = Usable(shown);
        float window = Canvas.Above(toast.Object)!.Root.Size.X, reach = width / 2 + Margin;
        // What a dialog dims still shows through; one that fills the window has a free place only between its parts.
        Rect[][] attempts =
        [
            ShownControls.AreasOf(shown, ShownControls.IsSeen), ShownControls.AreasOf(usable, ShownControls.IsSeen),
            ShownControls.AreasOf(usable, ShownControls.IsUsed),
        ];
        foreach (Rect[] taken in attempts)
            foreach ((float, float) row in Rows)
                for (float aside = 0; aside < window / 2; aside = aside > 0 ? -aside : Step - aside)
                    if (middle * window + aside >= reach && middle * window + aside <= window - reach && IsFree(row, aside, taken)) return;
        Move(Rows[0], 0);

        bool IsFree((float, float) row, float aside, Rect[] taken)
        {
            Move(row, aside);
            Rect area = toast.PixelArea;
            // The layout makes it as wide as its text only later.
            float scale = Canvas.Above(toast.Object)!.Scale, wide = width * scale;
            area = new Rect(area.Center.X - wide / 2, area.Y, wide, area.Height).Grow(Air * scale);
            return Array.TrueForAll(taken, each => each.Intersect(area).IsEmpty);
        }

        void Move((float Edge, float Top) row, float aside)
        {
            toast.AnchorMin = toast.AnchorMax = new Vector2(middle, row.Edge);
            toast.AnchoredPosition = new Vector2(aside, row.Top);
        }
    }

    /// <summary>With a dialog open only what is in it, since all else is dimmed.</summary>
    static SceneObject[] Usable(SceneObject[] shown) =>
        shown.Select(each => each.Get<Modal>()).LastOrDefault(modal => modal is { IsRunning: true }) is { } dialog
            ? [.. shown.Where(each => each.IsWithin(dialog.Object))] : shown;
}
