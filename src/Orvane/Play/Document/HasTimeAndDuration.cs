namespace Orvane;

/// <summary>Something that lasts for a while on an option's own clock. Times are seconds since the option's start.</summary>
public abstract class HasTimeAndDuration(float time, float duration)
{
    public float StartTime { get; set; } = time;

    /// <summary>What a document lets end before it begins has no length.</summary>
    public float Duration { get; set; } = Math.Max(duration, 0);

    public float EndTime() => StartTime + Duration;

    /// <summary>Both ends count.</summary>
    public bool IsTimingCurrent(float curTime) => StartTime <= curTime && curTime <= StartTime + Duration;

    /// <summary>Has begun, and may be over.</summary>
    public bool IsRecentTiming(float curTime) => curTime >= StartTime;

    public float ComputePercentDone(float curTime)
    {
        if (curTime < StartTime) return 0;
        return curTime >= StartTime + Duration ? 1 : (curTime - StartTime) / Duration;
    }

    /// <summary>A copy of the same class that shares everything it refers to.</summary>
    public HasTimeAndDuration InternalClone() => (HasTimeAndDuration)MemberwiseClone();

    public override string ToString() => $"{GetType().Name} {StartTime} to {EndTime()}";
}

public static class TimingDataExtensions
{
    /// <inheritdoc cref="HasTimeAndDuration.InternalClone"/>
    public static T Clone<T>(this T timing) where T : HasTimeAndDuration => (T)timing.InternalClone();
}
