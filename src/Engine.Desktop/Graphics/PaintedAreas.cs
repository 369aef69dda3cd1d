using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>Finds the parts of a bitmap where something is painted: a screen over the field is mostly clear, and clear pixels cost as much as others.</summary>
sealed class PaintedAreas(CanvasBitmap bitmap)
{
    const int Tile = 16;

    readonly int columns = (bitmap.Width + Tile - 1) / Tile, rows = (bitmap.Height + Tile - 1) / Tile;
    readonly HashSet<(int Column, int Row)> painted = [];
    readonly List<PixelArea> areas = [];
    bool isStale;

    /// <summary>Looks again at a part that changed.</summary>
    public void Update(PixelArea changed)
    {
        for (int row = changed.Y / Tile; row * Tile < changed.Y + changed.Height; row++)
        {
            for (int column = changed.X / Tile; column * Tile < changed.X + changed.Width; column++)
            {
                isStale |= IsPainted(AreaOf(column, row, 1, 1)) ? painted.Add((column, row)) : painted.Remove((column, row));
            }
        }
    }

    /// <summary>Few rectangles that hold everything painted and do not overlap.</summary>
    public List<PixelArea> All
    {
        get
        {
            if (isStale) Join();
            isStale = false;
            return areas;
        }
    }

    /// <summary>Runs of tiles; equal ones below each other become one.</summary>
    void Join()
    {
        areas.Clear();
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int first = column;
                while (column < columns && painted.Contains((column, row))) column++;
                if (column == first) continue;
                PixelArea run = AreaOf(first, row, column - first, 1);
                int above = areas.FindIndex(area => area.X == run.X && area.Width == run.Width && area.Y + area.Height == run.Y);
                if (above < 0) areas.Add(run);
                else areas[above] = areas[above] with { Height = areas[above].Height + run.Height };
            }
        }
    }

    PixelArea AreaOf(int column, int row, int wide, int high) =>
        new PixelArea(column * Tile, row * Tile, wide * Tile, high * Tile).Intersect(bitmap.Whole);

    bool IsPainted(PixelArea area)
    {
        for (int y = area.Y; y < area.Y + area.Height; y++)
            if (bitmap.Pixels.AsSpan((y * bitmap.Width + area.X) * 4, area.Width * 4).ContainsAnyExcept((byte)0)) return true;
        return false;
    }
}
