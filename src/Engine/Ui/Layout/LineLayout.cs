using System.Numerics;

namespace Engine.Ui;

/// <summary>One child below the other.</summary>
public sealed class VerticalLayout() : LineLayout(isVertical: true);

/// <summary>One child beside the other, from left to right.</summary>
public sealed class HorizontalLayout() : LineLayout(isVertical: false);

/// <summary>
/// Children in a line. Each gets what it prefers; when that is too much all come nearer to their least, and what is left over
/// goes to the flexible ones.
/// </summary>
public abstract class LineLayout(bool isVertical) : LayoutGroup
{
    float spacing;
    bool fillsAcross = true;

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Whether children are as thick as the line, or as they like.</summary>
    public bool FillsAcross { get => fillsAcross; set => Set(ref fillsAcross, value); }

    public override Wish WishWidth() => (isVertical ? Across(null) : Along(0)).Plus(Padding.Width);

    public override Wish WishHeight(float width) => (isVertical ? Along(width - Padding.Width) : Across(width - Padding.Width)).Plus(Padding.Height);

    internal override void Arrange(Vector2 size)
    {
        float width = size.X - Padding.Width, height = size.Y - Padding.Height, room = isVertical ? height : width;
        var share = new Share(Along(width), room);
        float at = (isVertical ? Padding.Top : Padding.Left) + share.Unused * (isVertical ? AlignY : AlignX);
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (Part(Object.Children[i]) is not { } child) continue;
            if (isVertical)
            {
                float across = fillsAcross ? width : MathF.Min(width, Wishes.Width(child).Preferred);
                float along = share.Of(Wishes.Height(child, across));
                Place(child, Padding.Left + (width - across) * AlignX, at, across, along);
                at += along + spacing;
            }
            else
            {
                float along = share.Of(Wishes.Width(child));
                float across = fillsAcross ? height : MathF.Min(height, Wishes.Height(child, along).Preferred);
                Place(child, at, Padding.Top + (height - across) * AlignY, along, across);
                at += along + spacing;
            }
        }
    }

    /// <summary>The sum of the children's wishes along the line.</summary>
    Wish Along(float width)
    {
        Wish sum = default;
        int count = 0;
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (Part(Object.Children[i]) is not { } child) continue;
            Wish wish = isVertical ? Wishes.Height(child, fillsAcross ? width : MathF.Min(width, Wishes.Width(child).Preferred)) : Wishes.Width(child);
            sum = new Wish(sum.Min + wish.Min, sum.Preferred + wish.Preferred, sum.Flexible + wish.Flexible);
            count++;
        }

        return sum.Plus(Math.Max(0, count - 1) * spacing);
    }

    /// <summary>The largest wish across the line; heights need the widths that the line would hand out.</summary>
    Wish Across(float? width)
    {
        Wish most = default;
        Share share = width is { } room ? new Share(Along(0), room) : default;
        for (int i = 0; i < Object.Children.Count; i++)
            if (Part(Object.Children[i]) is { } child)
                most = most.Or(width == null ? Wishes.Width(child) : Wishes.Height(child, share.Of(Wishes.Width(child))));
        return most with { Flexible = 0 };
    }

    /// <summary>Divides the room among wishes.</summary>
    readonly struct Share(Wish sum, float room)
    {
        readonly float more = sum.Flexible > 0 ? MathF.Max(0, room - sum.Preferred) / sum.Flexible : 0;
        readonly float shrink = sum.Preferred > sum.Min ? Math.Clamp((sum.Preferred - room) / (sum.Preferred - sum.Min), 0, 1) : 0;

        public float Unused => sum.Flexible > 0 ? 0 : MathF.Max(0, room - sum.Preferred);

        public float Of(Wish wish) => wish.Preferred - (wish.Preferred - wish.Min) * shrink + wish.Flexible * more;
    }
}
