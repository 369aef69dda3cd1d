using System.Numerics;

namespace Engine.Ui;

/// <summary>The edges or corner of the parent from which something is placed.</summary>
public enum Side { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Puts a tree of a screen together in the order in which one would describe it.</summary>
public static class Placing
{
    /// <summary>Keeps a distance from the parent's upper-left corner, rightwards and downwards.</summary>
    public static SceneObject At(this SceneObject each, float x, float y, float width, float height) =>
        each.Pin(Side.TopLeft, x, y, width, height);

    /// <summary>Keeps a distance from a side of the parent, inwards; in the middle of a side x goes right and y down.</summary>
    public static SceneObject Pin(this SceneObject each, Side side, float x, float y, float width, float height)
    {
        var anchor = new Vector2((int)side % 3 / 2f, 1 - (int)side / 3 / 2f);
        var way = new Vector2(anchor.X == 1 ? -x : x, anchor.Y == 0 ? y : -y);
        var size = new Vector2(width, height);
        UiRect rect = each.GetOrAdd<UiRect>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchor, anchor, anchor);
        (rect.OffsetMin, rect.OffsetMax) = (way - anchor * size, way + (Vector2.One - anchor) * size);
        return each;
    }

    /// <summary>Fills the parent but for a margin.</summary>
    public static SceneObject Fill(this SceneObject each, Padding margin = default)
    {
        UiRect rect = each.GetOrAdd<UiRect>();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(margin.Left, margin.Bottom), new Vector2(-margin.Right, -margin.Top));
        return each;
    }

    /// <summary>The size that a layout group gives it.</summary>
    public static SceneObject Sized(this SceneObject each, float? width = null, float? height = null)
    {
        LayoutElement element = each.GetOrAdd<LayoutElement>();
        if (width != null) element.MinWidth = element.PreferredWidth = width;
        if (height != null) element.MinHeight = element.PreferredHeight = height;
        return each;
    }

    /// <summary>Takes what its neighbours in a row or column leave.</summary>
    public static SceneObject Stretched(this SceneObject each, bool down = false)
    {
        LayoutElement element = each.GetOrAdd<LayoutElement>();
        if (down) element.FlexibleHeight = 1;
        else element.FlexibleWidth = 1;
        return each;
    }

    /// <summary>Is as large as its content likes and grows from its pivot.</summary>
    /// <param name="margin">Keeps it so far inside its parent, for dialogs with much to read.</param>
    public static SceneObject Fitted(this SceneObject each, bool width = false, bool height = true, float? margin = null)
    {
        each.Add(new FitToContent { Width = width, Height = height, Margin = margin });
        return each;
    }

    public static SceneObject Holding(this SceneObject each, params ReadOnlySpan<SceneObject> children) => each.Add(children);

    public static SceneObject Named(this SceneObject each, string name)
    {
        each.Name = name;
        return each;
    }

    public static SceneObject Off(this SceneObject each)
    {
        each.SetActive(false);
        return each;
    }

    /// <summary>Says this while the mouse rests on it: for signs without a text.</summary>
    public static SceneObject Hinted(this SceneObject control, string text)
    {
        control.GetOrAdd<Tooltip>().Text = text;
        return control;
    }

    /// <summary>Writes out a name while the mouse rests on it, if it is cut short.</summary>
    public static SceneObject Hinted(this SceneObject control, Label name)
    {
        control.GetOrAdd<Tooltip>().Label = name;
        return control;
    }

    /// <summary>This control, or the first empty field of this form, has the focus when its screen, menu or dialog comes up.</summary>
    public static SceneObject FocusedFirst(this SceneObject each) => each.With(new FirstFocus());

    /// <summary>Enter in a text field of this button's form, or anywhere in its dialog, presses it.</summary>
    public static SceneObject PressedByEnter(this SceneObject each) => each.Set<Button>(button => button.IsDefault = true);

    /// <summary>Binds the segments of a choice to pages, of which one is shown: <c>Choice("Offense", "Defense").Opens(offense, defense)</c>.</summary>
    public static SceneObject Opens(this SceneObject choice, params IReadOnlyList<SceneObject> pages) => choice.With(new Tabs { Pages = pages });

    public static SceneObject With(this SceneObject each, Component component)
    {
        each.Add(component);
        return each;
    }

    /// <summary>Changes one of the object's components, or one below it.</summary>
    public static SceneObject Set<T>(this SceneObject each, Action<T> change) where T : class
    {
        change(each.Part<T>());
        return each;
    }

    /// <summary>Hands a component out to the field that wants it.</summary>
    public static SceneObject Out<T>(this SceneObject each, out T component) where T : class
    {
        component = typeof(T) == typeof(SceneObject) ? (T)(object)each : each.Part<T>();
        return each;
    }

    static T Part<T>(this SceneObject each) where T : class =>
        each.GetBelow<T>(alsoInactive: true) ?? throw new ArgumentException($"{each.Name} has no {typeof(T).Name}.");
}
