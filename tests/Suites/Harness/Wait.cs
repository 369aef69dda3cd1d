using System.Diagnostics;
using System.Runtime.CompilerServices;
using Engine;

namespace Suites;

/// <summary>
/// Lets the program run until something is as a scenario expects it. Seconds are those of the program's clock, which in a test runs ahead
/// of any other.
/// </summary>
public static class Wait
{
    public const float defaultTimeout = 10;

    /// <summary>No scenario may take longer, whatever the program's clock says.</summary>
    static readonly TimeSpan Longest = TimeSpan.FromSeconds(60);

    /// <summary>Costs no frame when the condition holds already.</summary>
    public static void Until(Func<bool> condition, float timeoutSeconds = defaultTimeout,
        [CallerArgumentExpression(nameof(condition))] string what = "", [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Run(condition, timeoutSeconds, () => $"{timeoutMessage("Wait.Until", lineNum, filePath)}: {what.TrimStart('(', ')', '=', '>', ' ')}");

    /// <summary>What has been destroyed counts as not there.</summary>
    public static T ForObject<T>(Func<T?> lookup, float timeoutSeconds = defaultTimeout,
        [CallerArgumentExpression(nameof(lookup))] string what = "", [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) where T : class
    {
        T? found = null;
        Run(() => (found = lookup()) is not (null or IMortal { IsDestroyed: true }), timeoutSeconds,
            () => $"{timeoutMessage("Wait.ForObject", lineNum, filePath)}: {what.TrimStart('(', ')', '=', '>', ' ')}");
        return found!;
    }

    public static void Frame()
    {
        World world = World.Current;
        if (world.Get<Patience>().Used.Elapsed > Longest) throw new TimeoutException($"The scenario takes longer than {Longest.TotalSeconds} s.");
        // The program's clock stands while files, web or workers are busy.
        if (world.Jobs.IsBusy) Thread.Sleep(1);
        world.Frames.Step();
    }

    public static void Seconds(float seconds)
    {
        for (double end = World.Current.Clock.Seconds + seconds; World.Current.Clock.Seconds < end;) Frame();
    }

    /// <param name="message">Says in one line who waited for what.</param>
    internal static void Run(Func<bool> condition, float timeoutSeconds, Func<string> message)
    {
        Clock clock = World.Current.Clock;
        for (double deadline = clock.RealSeconds + timeoutSeconds; !condition(); Frame())
            if (clock.RealSeconds >= deadline) throw new TimeoutException(message());
    }

    internal static string timeoutMessage(string typeName, int callerLineNum, string callerFilePath) =>
        $"{typeName} call reached timeout on line {callerLineNum} in file {Path.GetFileName(callerFilePath)}";

    sealed class Patience
    {
        public Stopwatch Used { get; } = Stopwatch.StartNew();
    }
}
