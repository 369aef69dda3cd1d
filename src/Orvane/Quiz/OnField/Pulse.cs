using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>A ring that runs away from its middle and fades, again and again.</summary>
public sealed class Pulse : Component
{
    /// <summary>How many times its size the ring reaches.</summary>
    public float ScaleFactor { get; init; } = 5;

    /// <summary>Seconds of the growth; of it until the fading begins; and of rest after it.</summary>
    public float ScaleTime { get; init; } = 5;
    public float FadeStart { get; init; } = 1;
    public float TimeBetween { get; init; } = 1;
    public Color Color { get; set; } = Color.White;

    Visual ring = null!; // found when created
    double pulseStart;
    Vector3 startScale;

    public void ResetPulse()
    {
        pulseStart = World.Clock.Seconds;
        Transform.LocalScale = startScale;
        Marks.Tint(ring, Color);
    }

    protected override void OnCreated() => (ring, startScale) = (Object.Get<Visual>()!, Transform.LocalScale);

    protected override void OnEnabled() => ResetPulse();

    protected override void OnFrame()
    {
        if (World.Clock.Seconds - pulseStart >= ScaleTime + TimeBetween) ResetPulse();
        float time = (float)(World.Clock.Seconds - pulseStart), grown = MathF.Min(time / ScaleTime, 1);
        Transform.LocalScale = startScale * (1 + grown * (ScaleFactor - 1));
        if (time > FadeStart) Marks.Tint(ring, Color.WithAlpha(1 - Math.Clamp((time - FadeStart) / (ScaleTime - FadeStart), 0, 1)));
    }
}
