using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A moment of a rehearsal, between two ticks that were walked through. Tables have a value for each tick.</summary>
readonly record struct Ticks(int Before, float After)
{
    /// <summary>Seconds from one tick to the next.</summary>
    public const float Length = 1 / 30f;

    public static int CountIn(float seconds) => (int)(seconds / Length) + 2;

    public static Ticks At(float time, int count)
    {
        float place = Math.Clamp(time / Length, 0, count - 1.001f);
        return new Ticks((int)place, place - (int)place);
    }

    public float In(float[] table) => Blend.Lerp(table[Before], table[Before + 1], After);

    public Vector3 In(Vector3[] table) => Vector3.Lerp(table[Before], table[Before + 1], After);
}
