using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Tells a value each frame that swings between two others. All of one speed swing in step.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class Oscillator : OrvaneComponent<Oscillator.Props>
{
    public struct Props
    {
        public float CyclesPerSecond, Min, Max;
        public Action<float> OscillateUpdate;
    }

    protected override void OnFrame()
    {
        if (!mounted) return;
        float swing = MathF.Sin(props.CyclesPerSecond * 360 * (float)World.Clock.Seconds * Angles.ToRadians);
        props.OscillateUpdate(props.Min + (swing + 1) * 0.5f * (props.Max - props.Min));
    }

    protected override void Unmount() => Remove();
}
