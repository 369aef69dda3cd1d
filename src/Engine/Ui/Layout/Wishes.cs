/*
 * Asks a rectangle's components afresh on each call and merges their answers into one wish. Width
 * needs nothing beforehand, but Height needs a settled width, so LineLayout asks for or hands out
 * widths first.
 */
namespace Engine.Ui;

/// <summary>What all components of an object together ask for; a layout element has the last word. Nobody asking: the size that it has.</summary>
static class Wishes
{
    public static Wish Width(UiRect rect)
    {
        Wish? wish = null;
        LayoutElement? element = null;
        for (int i = 0; i < rect.Object.Components.Count; i++)
        {
            Component component = rect.Object.Components[i];
            // Of several enabled elements the last one counts. The first measured wish starts the
            // merge, later ones join through Or.
            if (component is LayoutElement { IsEnabled: true } found) element = found;
            else if (component is IMeasured measured && component.IsEnabled) wish = wish?.Or(measured.WishWidth()) ?? measured.WishWidth();
        }

        return element == null ? wish ?? Fixed(rect.Size.X)
            : element.Apply(wish, rect.Size.X, element.MinWidth, element.PreferredWidth, element.FlexibleWidth);
    }

    /// <summary>
    /// The width should be the one the rectangle will get, since a Label breaks its lines for it.
    /// </summary>
    public static Wish Height(UiRect rect, float width)
    {
        Wish? wish = null;
        LayoutElement? element = null;
        for (int i = 0; i < rect.Object.Components.Count; i++)
        {
            Component component = rect.Object.Components[i];
            if (component is LayoutElement { IsEnabled: true } found) element = found;
            else if (component is IMeasured measured && component.IsEnabled) wish = wish?.Or(measured.WishHeight(width)) ?? measured.WishHeight(width);
        }

        return element == null ? wish ?? Fixed(rect.Size.Y)
            : element.Apply(wish, rect.Size.Y, element.MinHeight, element.PreferredHeight, element.FlexibleHeight);
    }

    /// <summary>
    /// With least and preferred equal, a crowded line cannot shrink it: 120 stays 120.
    /// </summary>
    static Wish Fixed(float size) => new(size, size);
}
