namespace Orvane;

/// <summary>What an athlete's animator is asked to play. Actions last until their timing ends, requests without one until replaced.</summary>
public sealed class AnimationData(string stateName, int layerIndex, float clipDuration, float crossFadeTime, bool looping, float fillRatio)
{
    /// <summary>The length, in seconds, of a request that nothing ends.</summary>
    public const float Unlimited = 1_000_000;

    public string StateName { get; } = stateName;

    /// <summary>0 the legs, 1 the arms over them, 2 the whole body.</summary>
    public int LayerIndex { get; } = layerIndex;

    /// <summary>Seconds at normal speed.</summary>
    public float ClipDuration { get; } = clipDuration;
    public float CrossFadeTime { get; } = crossFadeTime;
    public bool Looping { get; } = looping;

    /// <summary>How many times as long as the timed action the whole motion takes: a throw follows through.</summary>
    public float FillRatio { get; } = fillRatio;

    /// <summary>Until the animator has started it.</summary>
    public bool New { get; set; } = true;

    /// <summary>On the play's clock, like everything here.</summary>
    public float? StartTime { get; set; }
    public float InstanceDuration { get; set; } = Unlimited;

    /// <summary>The fraction of the motion after which the ball leaves the hand.</summary>
    public float ReleasePercent { get; init; }

    /// <summary>A move that happens once is stretched to the length of its action; an action without a length is over at once.</summary>
    public float Speed => Looping ? 1 : ClipDuration / MathF.Max(InstanceDuration, 0.001f);

    public AnimationData StartingAt(float start)
    {
        var copy = (AnimationData)MemberwiseClone();
        (copy.StartTime, copy.New) = (start, true);
        return copy;
    }

    public float EndTime() => StartTime!.Value + InstanceDuration;

    public bool ShouldHoldBall(float time) => Math.Clamp((time - StartTime!.Value) / InstanceDuration, 0, 1) <= ReleasePercent;
}
