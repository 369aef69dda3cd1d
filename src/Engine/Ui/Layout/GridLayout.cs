/*
 * Lays children out in cells of one fixed size, whatever size they would wish for themselves.
 * Wishes and Arrange share Count, Across and Extent, so the height asked for at a width fits the
 * rows placed at it. Children that Part turns down are neither counted nor placed.
 */
using System.Numerics;

namespace Engine.Ui;

/// <summary>Equal cells in rows from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    int columns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>0 = as many as the width holds.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    public override Wish WishWidth()
    {
        int count = Count();
        // With free columns, one cell is the least and a single row of all children is preferred.
        float one = cellSize.X + Padding.Width, all = Extent(columns > 0 ? columns : count, cellSize.X, spacing.X) + Padding.Width;
        return new Wish(columns > 0 ? all : one, MathF.Max(one, all));
    }

    public override Wish WishHeight(float width)
    {
        // Rounds up: 7 children, 3 across, give (7 + 2) / 3 = 3 rows.
        int across = Across(width), rows = (Count() + across - 1) / across;
        float height = Extent(rows, cellSize.Y, spacing.Y) + Padding.Height;
        return new Wish(height, height);
    }

    internal override void Arrange(Vector2 size)
    {
        int count = Count(), across = Across(size.X), rows = (count + across - 1) / across, place = 0;
        // Columns left empty by too few children do not count, so AlignX moves the filled ones;
        // cells that overflow start at the padding.
        float left = Padding.Left + MathF.Max(0, size.X - Padding.Width - Extent(Math.Min(across, count), cellSize.X, spacing.X)) * AlignX;
        float top = Padding.Top + MathF.Max(0, size.Y - Padding.Height - Extent(rows, cellSize.Y, spacing.Y)) * AlignY;
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (Part(Object.Children[i]) is not { } child) continue;
            Place(child, left + place % across * (cellSize.X + spacing.X), top + place / across * (cellSize.Y + spacing.Y), cellSize.X, cellSize.Y);
            place++;
        }
    }

    /// <summary>
    /// The last cell needs no spacing, so one is added: 320 wide, cells 100, spacing 10 give 330 /
    /// 110 = 3. The 0.01 absorbs rounding.
    /// </summary>
    int Across(float width) => columns > 0 ? columns : Math.Max(1, (int)((width - Padding.Width + spacing.X + 0.01f) / (cellSize.X + spacing.X)));

    int Count()
    {
        int count = 0;
        for (int i = 0; i < Object.Children.Count; i++)
            if (Part(Object.Children[i]) != null) count++;
        return count;
    }

    static float Extent(int count, float size, float spacing) => count == 0 ? 0 : count * (size + spacing) - spacing;
}
