using System.Numerics;

namespace Engine.Desktop.Graphics;

/// <summary>Grows around the pixels that shapes in the scene may cover.</summary>
struct ScreenBounds(Matrix4x4 view, Vector2 size)
{
    /// <summary>Metres before the eye. What reaches over that can be anywhere in the picture.</summary>
    const float Near = 0.05f;

    Vector2 min = new(float.MaxValue), max = new(float.MinValue);

    /// <summary>From the lower left; empty where nothing was added.</summary>
    public readonly Rect Pixels => min.X > max.X ? default : Rect.FromCorners(min, max);

    /// <summary>A shape lies between its corners.</summary>
    public void Add(ReadOnlySpan<Vector3> corners)
    {
        int behind = 0;
        (Vector2 least, Vector2 most) = (min, max);
        foreach (Vector3 corner in corners)
        {
            Vector4 seen = Vector4.Transform(new Vector4(corner, 1), view);
            if (seen.W < Near)
            {
                behind++;
                continue;
            }

            Vector2 pixel = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2 * size;
            (least, most) = (Vector2.Min(least, pixel), Vector2.Max(most, pixel));
        }

        if (behind == corners.Length) return;
        (min, max) = behind > 0 ? (Vector2.Zero, size) : (least, most);
    }

    public void Add(Vector3 center, float radius)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = center + radius * new Vector3((i & 1) * 2 - 1, (i >> 1 & 1) * 2 - 1, (i >> 2) * 2 - 1);
        Add(corners);
    }
}
