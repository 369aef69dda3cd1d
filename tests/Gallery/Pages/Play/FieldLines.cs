using System.Numerics;
using Orvane;

namespace Gallery.Pages;

/// <summary>The lines of the field as a coach sees it: x from left to right, y away from the line that is attacked, in metres.</summary>
static class FieldLines
{
    public static Vector2 Size => new(Venue.For(Configurator.Sport).Width, Venue.For(Configurator.Sport).Length);

    public static IEnumerable<Vector2[]> All()
    {
        (float width, float length) = (Size.X, Size.Y);
        yield return Box(0, 0, width, length);
        switch (Configurator.Sport)
        {
            case SPORTS.ULTIMATE:
                yield return [new(0, 18.288f), new(width, 18.288f)];
                yield return [new(0, length - 18.288f), new(width, length - 18.288f)];
                break;
            case SPORTS.BASKETBALL:
                yield return [new(0, length / 2), new(width, length / 2)];
                yield return Box(width / 2 - 1.83f, 0, 3.66f, 5.79f);
                yield return Arc(new(width / 2, 1.575f), 6.75f, -80, 80);
                yield return Arc(new(width / 2, 1.575f), 0.23f, -180, 180);
                break;
            case SPORTS.SOCCER:
                yield return [new(0, length / 2), new(width, length / 2)];
                yield return Box(width / 2 - 20.16f, 0, 40.32f, 16.5f);
                yield return Box(width / 2 - 9.16f, 0, 18.32f, 5.5f);
                yield return Box(width / 2 - 3.66f, -1.5f, 7.32f, 1.5f);
                yield return Arc(new(width / 2, length / 2), 9.15f, -180, 180);
                break;
        }
    }

    static Vector2[] Box(float x, float y, float width, float height) =>
        [new(x, y), new(x + width, y), new(x + width, y + height), new(x, y + height), new(x, y)];

    static Vector2[] Arc(Vector2 center, float radius, float from, float to) => [.. Enumerable.Range(0, 41).Select(step =>
    {
        (float sin, float cos) = MathF.SinCos(float.Lerp(from, to, step / 40f) * MathF.PI / 180);
        return center + new Vector2(sin, cos) * radius;
    })];
}
