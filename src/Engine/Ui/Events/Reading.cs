using System.Numerics;

namespace Engine.Ui;

/// <summary>Lets keys and a controller move the text or list that somebody reads: the one around the focus, or beside it in the same dialog.</summary>
static class Reading
{
    /// <summary>Canvas units for an arrow key, and those a second for a stick.</summary>
    const float Step = 60, StickSpeed = 1200;

    /// <summary>The share of what is seen that Page Up and Page Down leave behind.</summary>
    const float Page = 0.9f;

    /// <summary>What is left at the end of a list may be only its margin.</summary>
    const float Margin = 16;

    /// <summary>Page Up, Page Down, Home and End.</summary>
    public static bool Turn(Key key, SceneObject? from, SceneObject? dialog)
    {
        bool isDown = key is Key.PageDown or Key.End;
        if (Find(from, dialog, isDown ? -Vector2.UnitY : Vector2.UnitY, least: 0) is not { } scroll) return false;
        float way = key is Key.Home or Key.End ? scroll.Range.Y : scroll.View.Height * Page;
        return scroll.Scroll(new Vector2(0, isDown ? way : -way));
    }

    public static void Push(Vector2 stick, float time, SceneObject? from, SceneObject? dialog)
    {
        if (MathF.Abs(stick.Y) > 0.2f) Find(from, dialog, new Vector2(0, MathF.Sign(stick.Y)), least: 0)?.Scroll(new Vector2(0, -stick.Y * StickSpeed * time));
    }

    /// <summary>An arrow reads on before it leaves a text for the next control, or jumps over a part that was not seen yet.</summary>
    /// <param name="next">Where the arrow would lead.</param>
    public static bool GoesOn(Vector2 direction, Control? from, Control? next, SceneObject? dialog)
    {
        if (Find(from?.Object, dialog, direction, next == null ? 0 : Margin) is not { } scroll) return false;
        // Who has not begun to move among the controls reads only where there are none.
        if (from == null && scroll.Object.GetAllBelow<Control>().Any(control => control.CanHaveFocus)) return false;
        if (next != null)
        {
            bool isInside = next.Object.IsWithin(scroll.Object);
            Rect seen = scroll.View.PixelArea, target = AreaOf(next);
            if (isInside && seen.Grow(Step * Canvas.Above(scroll.Object)!.Scale + target.Height).Contains(target.Center)) return false;
            // A text on the other side of the focus is not on the way.
            if (!isInside && from != null && !from.Object.IsWithin(scroll.Object)
                && Vector2.Dot(seen.Center - AreaOf(from).Center, direction) is var ahead
                && (ahead < 0 || ahead > Vector2.Dot(target.Center - AreaOf(from).Center, direction))) return false;
        }

        return scroll.Scroll(new Vector2(direction.X, -direction.Y) * Step);
    }

    /// <summary>The largest one that can move this way, in the smallest part of the screen around the focus that has any.</summary>
    static ScrollView? Find(SceneObject? from, SceneObject? dialog, Vector2 direction, float least)
    {
        for (SceneObject? each = from ?? dialog; each != null; each = each == dialog ? null : each.Parent)
            if (each.GetAllBelow<ScrollView>().Where(CanMove).MaxBy(scroll => scroll.View.Width * scroll.View.Height) is { } found) return found;
        return null;

        bool CanMove(ScrollView scroll)
        {
            Vector2 left = direction.X > 0 || direction.Y < 0 ? scroll.Range - scroll.Offset : scroll.Offset;
            return (direction.X != 0 ? left.X : left.Y) > least;
        }
    }

    static Rect AreaOf(Control control) => control.Object.Get<UiRect>()?.PixelArea ?? default;
}
