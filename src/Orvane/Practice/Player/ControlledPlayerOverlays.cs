using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>
/// Shows the practising user who has the ball where the pass will go: a ring round the target, a pointer over it, and an arrow while they
/// aim and throw. On the easiest tier the passes happen by themselves, and nothing of it shows.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class ControlledPlayerOverlays : OrvaneComponent<ControlledPlayerOverlays.Props>
{
    public struct Props
    {
        public ControlledPlayerInfo Info;

        /// <summary>Seconds of the play since the last render; below zero when the clock went back.</summary>
        public float dT;
        public int DifficultyTier;
    }

    /// <summary>The share of its way that the arrow makes good in a second of the play.</summary>
    const float SPEED = 18;

    /// <summary>Degrees a second by which the ring turns.</summary>
    const float Spin = 25;

    /// <summary>Nearer targets need no arrow; it ends so far before both players, all in metres.</summary>
    const float NearTarget = 3, Gap = 1.25f;

    public required OverheadArrow OverheadTargetIndicator { get; init; }
    public required SceneObject Target { get; init; }

    /// <summary>Its middle lies between the two players.</summary>
    public required SceneObject TargetingArrow { get; init; }
    public required LineVisual Body { get; init; }
    public required SceneObject TargetingArrowHead { get; init; }

    Quaternion _lastRote = Quaternion.Identity;
    Vector3 _lastPos;
    float turned, half;

    static string TemplatePath(Props props) => nameof(ControlledPlayerOverlays);

    protected override IReadOnlyList<Element> Render()
    {
        // Round somebody else, a ring would send there who has no ball to pass.
        bool passes = props.Info.IsCarrier || props.Info.Instant.ActionInstant is PlayerPassBaseInstantData;
        if (props.DifficultyTier != 1 && passes && props.Info.Target is { IsDestroyed: false } target) showTarget(target);
        else hideTarget();
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    void showTarget(PlayerCharacter target)
    {
        Vector3 from = Transform.Position, to = target.Transform.Position;
        OverheadTargetIndicator.Player = target;
        OverheadTargetIndicator.Object.SetActive(props.Info.IsCarrier);

        Target.SetActive(true);
        turned = Angles.Wrap360(turned + Spin * props.dT);
        Target.Transform.Position = to;
        Target.Transform.Rotation = Angles.FromEuler(0, turned, 0);

        float distance = Vector3.Distance(from, to);
        bool isAiming = props.Info.Instant.ActionInstant is PlayerPassBaseInstantData && distance > NearTarget;
        if (isAiming) Point(from, to, distance / 2 - Gap);
        TargetingArrow.SetActive(isAiming);
    }

    /// <summary>An arrow that was not there before is at once where it belongs.</summary>
    void Point(Vector3 from, Vector3 to, float reach)
    {
        float share = TargetingArrow.IsActive ? SPEED * props.dT : 1;
        half = Blend.Lerp(half, reach, share);
        _lastPos = Transform.PointToWorld(Blend.Arc(Transform.PointToLocal(_lastPos), Transform.PointToLocal((from + to) / 2), share));
        _lastRote = Blend.Turn(_lastRote, Angles.FromEuler(0, Angles.Heading(to - from), 0), share);
        TargetingArrow.Transform.Position = _lastPos;
        TargetingArrow.Transform.Rotation = _lastRote;
        PassTargetMarks.Stretch(Body, TargetingArrowHead, half);
    }

    void hideTarget()
    {
        Target.SetActive(false);
        TargetingArrow.SetActive(false);
        OverheadTargetIndicator.Object.SetActive(false);
    }
}
