using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// A text, shown letter by letter. Where <see cref="IsPlain"/> is off, tags in it (b, color, size, mono, link) change parts of it. It is
/// shaped anew only when the text, its look or a width that matters has changed.
/// </summary>
public sealed class Label : Graphic, IMeasured
{
    string text = "";
    TextStyle style = new(18, 400, Color.White);
    TextVertical vertical = TextVertical.Middle;
    Padding padding;
    Shadow shadow;
    float smallestSize;
    bool isPlain = true;

    (TextStyle Style, ITextLayout Layout)? natural;
    (TextStyle Style, float Width, ITextLayout Layout)? fitted;

    public string Text
    {
        get => text;
        set { if (text != value) Change(ref text, value ?? ""); }
    }

    /// <summary>Off only for texts of our own, see <see cref="Make.RichText"/>: in what people typed a tag is just letters.</summary>
    public bool IsPlain { get => isPlain; set => Change(ref isPlain, value); }

    /// <summary>Size, weight and how lines break; the colour is the label's own.</summary>
    public TextStyle Style { get => style; set => Change(ref style, value); }

    public float FontSize { get => style.Size; set => Style = style with { Size = value }; }
    public int Weight { get => style.Weight; set => Style = style with { Weight = value }; }
    public TextAlign Align { get => style.Align; set => Style = style with { Align = value }; }
    public TextVertical Vertical { get => vertical; set => Change(ref vertical, value); }
    public Padding Padding { get => padding; set => Change(ref padding, value); }
    public Shadow Shadow { get => shadow; set => Change(ref shadow, value); }

    /// <summary>Above 0 the letters shrink to this size, if they must, to fit the area.</summary>
    public float SmallestSize { get => smallestSize; set => Change(ref smallestSize, value); }

    public override float Overhang => shadow.Color.A > 0 ? shadow.Blur * 1.5f + MathF.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y)) : 2;

    /// <summary>It has more words than room.</summary>
    public bool IsCut => PlaceIn(Object.Get<UiRect>()!.Size).Layout.IsCut;

    public Wish WishWidth()
    {
        float width = Natural(style with { Color = Color }).Size.X + padding.Width;
        // A last pixel for rounding, or a text as wide as its own wish would break.
        return new Wish(style.Wraps || style.MaxLines > 0 || smallestSize > 0 ? 0 : width, MathF.Ceiling(width));
    }

    public Wish WishHeight(float width)
    {
        float height = Fit(style with { Color = Color }, width - padding.Width).Size.Y + padding.Height;
        return new Wish(height, height);
    }

    public override void Paint(IPainter painter, Rect area)
    {
        if (text.Length == 0 || Color.A <= 0) return;
        (ITextLayout layout, Vector2 topLeft) = Place(area);
        painter.DrawText(layout, topLeft, shadow);
    }

    /// <summary>Where the text stands in a rectangle of this size, for what lies on parts of it.</summary>
    internal (ITextLayout Layout, Vector2 TopLeft) PlaceIn(Vector2 size) => Place(new Rect(0, 0, size.X, size.Y));

    /// <summary>The size of the letters after shrinking.</summary>
    public float SettledSize(Vector2 room)
    {
        TextStyle now = style with { Color = Color };
        if (smallestSize <= 0) return now.Size;
        for (; now.Size > smallestSize; now = now with { Size = MathF.Max(now.Size - 1, smallestSize) })
        {
            ITextLayout layout = Fit(now, room.X);
            if (!layout.IsCut && layout.Size.X <= room.X + 0.5f && layout.Size.Y <= room.Y + 0.5f) break;
        }

        return now.Size;
    }

    (ITextLayout Layout, Vector2 TopLeft) Place(Rect area)
    {
        var room = new Vector2(area.Width - padding.Width, area.Height - padding.Height);
        ITextLayout layout = Fit(style with { Color = Color, Size = SettledSize(room) }, room.X);
        float free = room.Y - layout.Size.Y, left = area.X + padding.Left;
        // Lines that were shaped for this width are aligned in it already.
        if (layout == natural?.Layout) left += (room.X - layout.Size.X) * (int)style.Align / 2;
        return (layout, new Vector2(left, area.Top - padding.Top - free * (int)vertical / 2));
    }

    /// <summary>A single line that has room needs no width: it stays as it is while the area changes.</summary>
    ITextLayout Fit(in TextStyle wanted, float width)
    {
        ITextLayout layout = Natural(wanted);
        if (layout.LineCount == 1 && (layout.Size.X <= width || !wanted.Wraps && wanted.MaxLines == 0)) return layout;
        if (fitted is { } known && known.Width == width && known.Style == wanted) return known.Layout;
        layout = Shaper.Shape(text, wanted, width, isPlain);
        fitted = (wanted, width, layout);
        return layout;
    }

    ITextLayout Natural(in TextStyle wanted)
    {
        if (natural is { } known && known.Style == wanted) return known.Layout;
        ITextLayout layout = Shaper.Shape(text, wanted, float.PositiveInfinity, isPlain);
        natural = (wanted, layout);
        return layout;
    }

    ITextShaper Shaper => World.Find<ITextShaper>() ?? RoughShaper.Shared;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        natural = null;
        fitted = null;
        Repaint();
        if (HasObject) Object.Get<UiRect>()?.NoteWish();
    }
}
