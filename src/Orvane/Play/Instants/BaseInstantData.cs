namespace Orvane;

/// <summary>What a timing means at one moment. Once it stands in the state it is only read.</summary>
public abstract class BaseInstantData : HasTimeAndDuration
{
    /// <summary>For instants that last until another one takes their place.</summary>
    public const float Unbounded = float.MaxValue;

    protected BaseInstantData(float start, float duration, float t) : base(start, duration) => UpdatePercentDone(t);
    protected BaseInstantData(HasTimeAndDuration timing, float t) : this(timing.StartTime, timing.Duration, t) { }

    /// <summary>The elapsed fraction, from 0 before the start to 1 from the end on.</summary>
    public float PercentDone { get; private set; }

    public void UpdatePercentDone(float t) => PercentDone = ComputePercentDone(t);

    /// <summary>Whether this goes on with what the other one began, so that what was built for it can be kept.</summary>
    public virtual bool IsSameAs(BaseInstantData? other) => other?.GetType() == GetType();
}

public abstract class BasePlayerInstantData : BaseInstantData
{
    protected BasePlayerInstantData(PlayerTimingData timing, float t) : base(timing, t) => PlayerId = timing.PlayerId;
    protected BasePlayerInstantData(string playerId, float start, float duration, float t) : base(start, duration, t) => PlayerId = playerId;

    public string PlayerId { get; }
}
