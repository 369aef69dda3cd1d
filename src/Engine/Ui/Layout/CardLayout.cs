using System.Numerics;

namespace Engine.Ui;

/// <summary>Children in equal columns, as many as the width holds. Each row is as high as its highest child.</summary>
public sealed class CardLayout : LayoutGroup
{
    float leastWidth = 100, spacing;

    /// <summary>Of a column. In less room there is still one.</summary>
    public float LeastWidth { get => leastWidth; set => Set(ref leastWidth, value); }
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    public override Wish WishWidth() => new Wish(leastWidth, leastWidth).Plus(Padding.Width);

    public override Wish WishHeight(float width)
    {
        float height = Walk(width, places: false);
        return new Wish(height, height);
    }

    internal override void Arrange(Vector2 size) => Walk(size.X, places: true);

    /// <summary>Goes through the rows and says how high they are together.</summary>
    float Walk(float width, bool places)
    {
        float room = width - Padding.Width, top = Padding.Top, bottom = top;
        int columns = Math.Max(1, (int)((room + spacing) / (leastWidth + spacing)));
        float each = (room - (columns - 1) * spacing) / columns;
        UiRect[] parts = [.. Object.Children.Select(Part).OfType<UiRect>()];
        for (int first = 0; first < parts.Length; first += columns)
        {
            ReadOnlySpan<UiRect> row = parts.AsSpan(first, Math.Min(columns, parts.Length - first));
            float height = 0;
            foreach (UiRect part in row) height = MathF.Max(height, Wishes.Height(part, each).Preferred);
            for (int i = 0; places && i < row.Length; i++) Place(row[i], Padding.Left + i * (each + spacing), top, each, height);
            bottom = top + height;
            top = bottom + spacing;
        }

        return bottom + Padding.Bottom;
    }
}
