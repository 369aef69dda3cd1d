using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A heading that speaks for itself with a weight. Each step of priority counts ten times as much as the one below.</summary>
public readonly record struct FacingWeight(float angle, float weight, int priority);

public static class AngleUtils
{
    static readonly float[] powersOf10 = [.. Enumerable.Range(0, 11).Select(power => MathF.Pow(10, power))];

    /// <summary>The heading from one point to another on the ground, in [0, 360); 0 for one and the same point.</summary>
    public static float GetAngle(Vector3 from, Vector3 to) => Angles.Wrap360(Angles.Heading(to - from));

    /// <summary>The mean of those headings that together weigh most within a field of view.</summary>
    public static float WeightedMeanWithinFOV(ReadOnlySpan<FacingWeight> facings, float fieldOfView)
    {
        float best = -1, start = 0;
        foreach (FacingWeight first in facings)
        {
            float total = 0;
            foreach (FacingWeight facing in facings)
                if (IsWithin(facing, first.angle, fieldOfView)) total += powersOf10[facing.priority] * facing.weight;
            if (total > best) (best, start) = (total, first.angle);
        }

        Vector3 sum = Vector3.Zero;
        foreach (FacingWeight facing in facings)
            if (IsWithin(facing, start, fieldOfView)) sum += Angles.FromHeading(facing.angle) * facing.weight;
        return sum.Flat().Direction() == Vector3.Zero ? 0 : GetAngle(Vector3.Zero, sum);
    }

    static bool IsWithin(FacingWeight facing, float start, float fieldOfView) => Angles.Wrap360(facing.angle - start) <= fieldOfView;
}
