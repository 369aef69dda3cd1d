using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Takes its object to a target, smoothly or at once. A target that spins is not followed until it calms down.</summary>
public sealed class CameraFollowRig : Component
{
    /// <summary>Degrees a second above which the rig stops turning with its target.</summary>
    const float SpinTurnLimit = 90;

    float moveSpeed, turnSpeed;
    float lastHeading;
    float turnAmount = 1;
    float turnAmountVelocity;

    public Vector3 TargetPosition { get; private set; }
    public Quaternion TargetRotation { get; private set; } = Quaternion.Identity;

    /// <summary>False: the rig is always exactly at its target.</summary>
    public bool FollowSmoothly { get; private set; }

    public void Aim(Vector3 position, Quaternion rotation) => (TargetPosition, TargetRotation) = (position, rotation);

    public void SetSpeed(CAMERA_SPEED speed)
    {
        (moveSpeed, turnSpeed) = speed == CAMERA_SPEED.FAST ? (12, 25) : (4, 4);
        FollowSmoothly = speed != CAMERA_SPEED.INSTANT;
    }

    public void Arrive()
    {
        Transform.SetLocal(TargetPosition, TargetRotation);
        lastHeading = Heading(TargetRotation);
    }

    public void Follow(float seconds)
    {
        if (seconds <= 0) return;
        if (!FollowSmoothly)
        {
            Arrive();
            return;
        }

        float heading = Heading(TargetRotation);
        float spin = MathF.Abs(Angles.Difference(lastHeading, heading)) / seconds;
        float wanted = Blend.Inverse(SpinTurnLimit, 0.75f * SpinTurnLimit, spin);
        turnAmount = Blend.Damp(turnAmount, wanted, ref turnAmountVelocity, turnAmount > wanted ? 0.1f : 1, seconds);
        lastHeading = heading;

        Transform.SetLocal(
            Blend.Lerp(Transform.LocalPosition, TargetPosition, moveSpeed * seconds),
            Blend.Turn(Transform.LocalRotation, TargetRotation, turnSpeed * turnAmount * seconds));
    }

    /// <summary>Seen from straight above, the upper edge of the picture tells where it is turned to.</summary>
    static float Heading(Quaternion rotation)
    {
        Vector3 forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return Angles.Heading(MathF.Abs(forward.Y) < 0.99f ? forward : Vector3.Transform(Vector3.UnitY, rotation));
    }
}
