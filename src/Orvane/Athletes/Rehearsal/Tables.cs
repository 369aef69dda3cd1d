using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Makes soft lines of what a play changes from one moment to the next. The future counts as much as the past.</summary>
static class Tables
{
    /// <summary>A change begins so many ticks early and ends as many late.</summary>
    const int Easing = 12;

    /// <summary>The mean of what lies around each value, the nearest counting most: a mean of means.</summary>
    public static Vector3[] Eased(Vector3[] table, int reach = Easing) => Mean(Mean(table, 1 - reach, 0), 0, reach - 1);

    /// <inheritdoc cref="Eased(Vector3[], int)"/>
    public static float[] Eased(float[] table) => [.. Eased([.. table.Select(each => new Vector3(each, 0, 0))]).Select(each => each.X)];

    /// <summary>How much each value changes in a second.</summary>
    public static Vector3[] Change(Vector3[] table)
    {
        var change = new Vector3[table.Length];
        for (int i = 0; i < table.Length; i++)
        {
            int before = Math.Max(i - 1, 0), after = Math.Min(i + 1, table.Length - 1);
            change[i] = (table[after] - table[before]) / ((after - before) * Ticks.Length);
        }

        return change;
    }

    /// <summary>Leaves out what comes and goes in less than 0.4 seconds; all but the shortest throws take longer.</summary>
    public static float[] Steady(float[] table)
    {
        const int Around = 12;
        float At(int i) => table[Math.Clamp(i, 0, table.Length - 1)];
        var steady = new float[table.Length];
        List<float> near = [.. Enumerable.Range(-Around, 2 * Around + 1).Select(At).Order()];
        for (int i = 0; i < steady.Length; i++)
        {
            steady[i] = near[Around];
            // What is near the next value stays sorted when one goes and one comes.
            float goes = At(i - Around), comes = At(i + Around + 1);
            if (goes == comes) continue;
            near.RemoveAt(near.BinarySearch(goes));
            int place = near.BinarySearch(comes);
            near.Insert(place < 0 ? ~place : place, comes);
        }

        return steady;
    }

    /// <summary>Spreads changes that are faster than so much in a second.</summary>
    public static float[] Limited(float[] table, float most)
    {
        float[] early = [.. table], late = [.. table];
        for (int i = 1; i < table.Length; i++) late[i] = Blend.Towards(late[i - 1], table[i], most * Ticks.Length);
        for (int i = table.Length - 2; i >= 0; i--) early[i] = Blend.Towards(early[i + 1], table[i], most * Ticks.Length);
        return [.. early.Zip(late, (a, b) => (a + b) / 2)];
    }

    static Vector3[] Mean(Vector3[] table, int from, int to)
    {
        var means = new Vector3[table.Length];
        // Who already runs when the play opens has run before.
        Vector3 At(int i) => i < 0 ? 2 * table[0] - table[Math.Min(-i, table.Length - 1)] : table[Math.Min(i, table.Length - 1)];
        Vector3 sum = Vector3.Zero;
        for (int i = from; i < to; i++) sum += At(i);
        for (int i = 0; i < means.Length; i++)
        {
            sum += At(i + to);
            means[i] = sum / (to - from + 1);
            sum -= At(i + from);
        }

        return means;
    }
}
