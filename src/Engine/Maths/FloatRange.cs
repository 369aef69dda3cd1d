namespace Engine;

/// <summary>The values from <see cref="Min"/> to <see cref="Max"/>; inverted, its shares count from the upper end.</summary>
public readonly record struct FloatRange(float Min, float Max, bool Inverted = false)
{
    public float Spread => Max - Min;

    /// <summary>Where a value lies in the range, from 0 to 1.</summary>
    public float Normalize(float v) => Invert(Blend.Inverse(Min, Max, v));

    /// <summary>The value at a share of the range.</summary>
    public float Scale(float t) => Min + Invert(t) * Spread;

    public float Clamp(float v) => Math.Clamp(v, Min, Max);

    public bool ContainsInclusive(float v) => Min <= v && v <= Max;

    public bool ContainsExclusive(float v) => Min < v && v < Max;

    /// <summary>The value that lies in one range where the given one lies in another.</summary>
    public static float ScaleBetweenRanges(float v, FloatRange from, FloatRange to) => to.Scale(from.Normalize(v));

    float Invert(float t) => Inverted ? 1 - t : t;
}
