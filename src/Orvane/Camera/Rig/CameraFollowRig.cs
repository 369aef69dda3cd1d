using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Takes its object to a target, smoothly or at once.</summary>
public sealed class CameraFollowRig : Component
{
    /// <summary>Degrees in a second. When the view turns faster, nobody knows any more where they look.</summary>
    const float FastestTurn = 150;

    /// <summary>Shares of the remaining way and turn that are made good in a second.</summary>
    float moveSpeed, turnSpeed;

    public Vector3 TargetPosition { get; private set; }
    public Quaternion TargetRotation { get; private set; } = Quaternion.Identity;

    /// <summary>False: the rig is always exactly at its target.</summary>
    public bool FollowSmoothly { get; private set; }

    public void Aim(Vector3 position, Quaternion rotation) => (TargetPosition, TargetRotation) = (position, rotation);

    public void SetSpeed(CAMERA_SPEED speed)
    {
        // On a long flight moving and turning keep step, so that the field stays in the picture.
        (moveSpeed, turnSpeed) = speed == CAMERA_SPEED.FAST ? (12, 25) : (4, 4);
        FollowSmoothly = speed != CAMERA_SPEED.INSTANT;
    }

    /// <summary>Something else that changes with the way, like the lens.</summary>
    public float Approach(float from, float to, float seconds) => FollowSmoothly ? Blend.Lerp(from, to, Math.Min(moveSpeed * seconds, 1)) : to;

    public void Arrive() => Transform.SetLocal(TargetPosition, TargetRotation);

    public void Follow(float seconds)
    {
        if (seconds <= 0) return;
        if (!FollowSmoothly)
        {
            Arrive();
            return;
        }

        float move = moveSpeed * seconds, turn = MathF.Min(turnSpeed * seconds, 1), left = Angles.Between(Transform.LocalRotation, TargetRotation);
        // Who turns far moves no faster than that, or would look past the field on the way.
        if (turn * left > FastestTurn * seconds) (move, turn) = (MathF.Min(move, FastestTurn * seconds / left), FastestTurn * seconds / left);
        Transform.SetLocal(Blend.Lerp(Transform.LocalPosition, TargetPosition, move), Blend.Turn(Transform.LocalRotation, TargetRotation, turn));
    }
}
