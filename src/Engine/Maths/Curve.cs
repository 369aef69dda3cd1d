namespace Engine;

public enum CurveWrap { Clamp, Repeat }

/// <summary>One key of a <see cref="Curve"/>; the slopes are value per unit of time on its left and right side.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

/// <summary>A value over time through given keys, smooth between them.</summary>
public sealed class Curve(CurveWrap wrap, params CurveKey[] keys)
{
    readonly CurveKey[] keys = [.. keys.OrderBy(key => key.Time)];

    public Curve(params CurveKey[] keys) : this(CurveWrap.Clamp, keys) { }

    /// <summary>A straight line from (0, <paramref name="from"/>) to (1, <paramref name="to"/>).</summary>
    public static Curve Line(float from, float to, CurveWrap wrap = CurveWrap.Clamp) =>
        new(wrap, new CurveKey(0, from, to - from, to - from), new CurveKey(1, to, to - from, to - from));

    public float At(float time)
    {
        if (keys.Length == 0) return 0;
        float start = keys[0].Time, end = keys[^1].Time;
        if (wrap == CurveWrap.Repeat && end > start) time = start + Modulo(time - start, end - start);
        if (time <= start) return keys[0].Value;
        if (time >= end) return keys[^1].Value;

        int next = 1;
        while (keys[next].Time < time) next++;
        CurveKey a = keys[next - 1], b = keys[next];
        float span = b.Time - a.Time, t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.SlopeOut
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.SlopeIn;
    }

    static float Modulo(float value, float length) => value - MathF.Floor(value / length) * length;
}
