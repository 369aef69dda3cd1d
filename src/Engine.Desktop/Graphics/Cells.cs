using System.Numerics;

namespace Engine.Desktop.Graphics;

/// <summary>Squares of a flat grid in which something lies, so that what is costly is done only there.</summary>
sealed class Cells(float size)
{
    readonly HashSet<(int X, int Y)> cells = [];

    public void Clear() => cells.Clear();

    public void Add(Vector2 min, Vector2 max)
    {
        for (int y = (int)MathF.Floor(min.Y / size); y * size < max.Y; y++)
            for (int x = (int)MathF.Floor(min.X / size); x * size < max.X; x++) cells.Add((x, y));
    }

    /// <summary>Gives each row of neighbours as one rectangle; no two overlap.</summary>
    public void Visit(Action<Rect> visit)
    {
        foreach ((int x, int y) in cells)
        {
            if (cells.Contains((x - 1, y))) continue;
            int end = x + 1;
            while (cells.Contains((end, y))) end++;
            visit(new Rect(x * size, y * size, (end - x) * size, size));
        }
    }
}
