namespace Engine;

/// <summary>Where time comes from.</summary>
public interface ITimeSource
{
    /// <summary>Seconds since some fixed moment; never goes back.</summary>
    double Seconds { get; }

    /// <summary>Called once before each frame; a counted source takes its step here.</summary>
    void BeginFrame(bool jobsAreRunning);
}

public sealed class RealTime : ITimeSource
{
    readonly long start = System.Diagnostics.Stopwatch.GetTimestamp();

    public double Seconds => System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalSeconds;
    public void BeginFrame(bool jobsAreRunning) { }
}

/// <summary>
/// Goes on by the same step each frame and waits while outside work runs: what is computed with it is the same every time,
/// however fast the machine is.
/// </summary>
public sealed class CountedTime(double step = 1 / 45.0) : ITimeSource
{
    public double Step { get; set; } = step;
    public double Seconds { get; private set; }

    public void BeginFrame(bool jobsAreRunning)
    {
        if (!jobsAreRunning) Seconds += Step;
    }
}

/// <summary>The times of a frame; they do not change while it runs, except <see cref="RealSeconds"/>.</summary>
public sealed class Clock(ITimeSource source)
{
    /// <summary>One hitch or a dragged window must not make everything leap.</summary>
    public const float LongestFrame = 1 / 3f;

    double last = source.Seconds;

    public ITimeSource Source => source;

    /// <summary>Seconds since the start, slowed or stopped by <see cref="Scale"/>.</summary>
    public double Seconds { get; private set; }

    /// <summary>Length of this frame, scaled and never longer than a third of a second.</summary>
    public float FrameTime { get; private set; }

    public double UnscaledSeconds { get; private set; }
    public float UnscaledFrameTime { get; private set; }

    /// <summary>Seconds since the start at this very moment.</summary>
    public double RealSeconds => source.Seconds;

    public float Scale { get; set; } = 1;
    public int Frame { get; private set; }

    internal void BeginFrame(bool jobsAreRunning)
    {
        source.BeginFrame(jobsAreRunning);
        double now = source.Seconds;
        UnscaledFrameTime = (float)(now - last);
        UnscaledSeconds += now - last;
        FrameTime = Math.Min(UnscaledFrameTime, LongestFrame) * Scale;
        Seconds += FrameTime;
        last = now;
        Frame++;
    }
}
