using System.Numerics;

namespace Engine.Ui;

/// <summary>Free room inside an edge, in canvas units.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public static implicit operator Padding(float all) => new(all, all, all, all);
    public float Width => Left + Right;
    public float Height => Top + Bottom;
}

/// <summary>Places the rectangles of the active children; inactive and ignored ones take no room.</summary>
public abstract class LayoutGroup : LayoutPart, IMeasured
{
    Padding padding;
    TextAlign align;
    TextVertical vertical;

    public Padding Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children gather when there is room left.</summary>
    public TextAlign Align { get => align; set => Set(ref align, value); }
    public TextVertical Vertical { get => vertical; set => Set(ref vertical, value); }

    public abstract Wish WishWidth();
    public abstract Wish WishHeight(float width);

    /// <summary>Gives every child its place for the size that the group has now.</summary>
    internal abstract void Arrange(Vector2 size);

    /// <summary>The rectangle of a child that takes part, or null.</summary>
    protected static UiRect? Part(SceneObject child) =>
        child.IsActiveSelf && child.Get<LayoutElement>() is not { IsEnabled: true, IsIgnored: true } ? child.Get<UiRect>() : null;

    /// <summary>0 at the start of what is left over, 1 at its end.</summary>
    protected float AlignX => (int)align / 2f;
    protected float AlignY => (int)vertical / 2f;

    /// <summary>Puts a child at a distance from the group's upper-left corner, downwards.</summary>
    protected static void Place(UiRect child, float left, float top, float width, float height) =>
        child.Arrange(new Vector2(0, 1), new Vector2(0, 1), new Vector2(left, -top - height), new Vector2(left + width, -top));
}
