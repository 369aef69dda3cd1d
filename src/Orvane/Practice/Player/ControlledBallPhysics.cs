using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Lets the practising user's ball go on as fast as it was when nobody has it any more, and keeps it on the field.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class ControlledBallPhysics : OrvaneComponent<ControlledBallPhysics.Props>
{
    public struct Props
    {
        public ControlledInstantsState ControlledInstants;
        public TimeState TimeState;
    }

    /// <summary>The latest two, the newest first; the speeds in metres a second of the play.</summary>
    readonly Vector3[] positionQueue = new Vector3[2], velocityQueue = new Vector3[2];

    RigidBody rb = null!;

    protected override void DidAwake()
    {
        rb = Object.Get<RigidBody>()!;
        positionQueue[0] = Transform.Position;
    }

    protected override IReadOnlyList<Element> Render()
    {
        float step = props.TimeState.AnimationTime - oldProps.TimeState.AnimationTime;
        if (step == 0) return NoChildren;

        // A ball that has just been let go has not been moved in this step.
        if (props.ControlledInstants.CurBallInstant is not BallFreeInstantData free) cachePhysicsData(step);
        else if (!free.IsSameAs(oldProps.ControlledInstants.CurBallInstant)) rb.Velocity = (velocityQueue[0] + velocityQueue[1]) / 2;
        return NoChildren;
    }

    protected override void OnFrame()
    {
        if (!rb.IsKinematic)
            Transform.Position = Vector3.Clamp(Transform.Position, CameraReferences.PlayingFieldMinDimensions, CameraReferences.PlayingFieldMaxDimensions);
    }

    protected override void Unmount() => Remove();

    void cachePhysicsData(float deltaTime)
    {
        (positionQueue[1], velocityQueue[1]) = (positionQueue[0], velocityQueue[0]);
        positionQueue[0] = Transform.Position;
        velocityQueue[0] = (positionQueue[0] - positionQueue[1]) / deltaTime;
    }
}
