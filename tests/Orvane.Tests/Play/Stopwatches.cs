using System.Diagnostics;

namespace Orvane.Tests;

static class Stopwatches
{
    /// <summary>The quickest of many runs in milliseconds: the others waited for somebody else's work.</summary>
    public static double Fastest(int runs, Action action)
    {
        double fastest = double.MaxValue;
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return fastest;
    }
}
