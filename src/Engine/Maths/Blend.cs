using System.Numerics;

namespace Engine;

/// <summary>Ways to get from one value to another.</summary>
public static class Blend
{
    public static float Lerp(float from, float to, float factor) => from + (to - from) * Math.Clamp(factor, 0, 1);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float factor) => Vector3.Lerp(from, to, Math.Clamp(factor, 0, 1));

    /// <summary>Where a value lies between two others, clamped to 0..1; 0 when the two are the same.</summary>
    public static float Inverse(float from, float to, float value) =>
        from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    /// <summary>Like <see cref="Inverse"/>, but it starts and ends gently.</summary>
    public static float Smooth(float from, float to, float value)
    {
        float t = Inverse(from, to, value);
        return t * t * (3 - 2 * t);
    }

    public static float Towards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        Vector3 way = to - from;
        float length = way.Length();
        return length <= step || length < 1e-9f ? to : from + way / length * step;
    }

    /// <summary>Turns towards a rotation by at most so many degrees.</summary>
    public static Quaternion Towards(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Angles.Between(from, to);
        return angle <= degrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    /// <summary>The direction moves along the great circle, the length in a straight line.</summary>
    public static Vector3 Arc(Vector3 from, Vector3 to, float factor)
    {
        factor = Math.Clamp(factor, 0, 1);
        float a = from.Length(), b = to.Length();
        if (a < 1e-6f || b < 1e-6f) return Vector3.Lerp(from, to, factor);

        Vector3 start = from / a, end = to / b;
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(start, end), -1, 1));
        float length = a + (b - a) * factor;
        if (angle < 1e-4f) return Vector3.Lerp(start, end, factor) * length;

        Vector3 axis = Vector3.Cross(start, end);
        if (axis.LengthSquared() < 1e-8f) axis = Vector3.Cross(start, MathF.Abs(start.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX);
        return Vector3.Transform(start, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle * factor)) * length;
    }

    /// <summary>The normalised straight blend along the shorter arc; the factor is clamped to 0..1.</summary>
    public static Quaternion Turn(Quaternion from, Quaternion to, float factor) =>
        Quaternion.Lerp(from, to, Math.Clamp(factor, 0, 1));

    /// <summary>Critically damped motion that reaches its target in about <paramref name="time"/> seconds without overshooting.</summary>
    public static float Damp(float current, float target, ref float velocity, float time, float step)
    {
        if (step <= 0) return current;
        (float decay, float speed) = DampFactors(time, step);
        float difference = current - target;
        float change = (velocity + speed * difference) * step;
        velocity = (velocity - speed * change) * decay;
        float next = target + (difference + change) * decay;
        if (target - current > 0 != next > target) return next;
        velocity = 0;
        return target;
    }

    /// <inheritdoc cref="Damp(float, float, ref float, float, float)"/>
    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float time, float step)
    {
        if (step <= 0) return current;
        (float decay, float speed) = DampFactors(time, step);
        Vector3 difference = current - target;
        Vector3 change = (velocity + speed * difference) * step;
        velocity = (velocity - speed * change) * decay;
        Vector3 next = target + (difference + change) * decay;
        if (Vector3.Dot(target - current, next - target) <= 0) return next;
        velocity = Vector3.Zero;
        return target;
    }

    static (float Decay, float Speed) DampFactors(float time, float step)
    {
        float speed = 2 / MathF.Max(time, 0.0001f);
        float x = speed * step;
        return (1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x), speed);
    }
}
