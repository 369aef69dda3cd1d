using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Puts the scene's camera where the state wants it. A flat view begins and ends with a flight: from high enough, a picture with
/// depth shows the same piece of the field, so that the change of lens goes unnoticed.
/// </summary>
public sealed class CameraWrapper : Component
{
    CameraFollowRig rig = null!; // found when created
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    float flatSize = 10;
    bool isFlat;

    /// <summary>The lens that the view asks for, in degrees.</summary>
    public float FieldOfView { get; set; } = CameraState.WideLens;

    public Camera Camera { get; private set; } = null!; // found when created

    protected override void OnCreated()
    {
        rig = Object.Get<CameraFollowRig>()!;
        Camera = Object.GetBelow<Camera>(alsoInactive: true)!;
    }

    public void SetCameraFollowSpeed(CAMERA_SPEED speed) => rig.SetSpeed(speed);

    /// <summary>The whiteboard leaves room for its panel on the right.</summary>
    public void SetCameraViewportWidth(float width) => Camera.Viewport = Camera.Viewport with { Width = width };

    public void Aim(CameraPose pose, bool usingVR) =>
        (position, rotation) = (pose.Position, Angles.FromEuler(usingVR ? pose.Rotation with { X = 0, Z = 0 } : pose.Rotation));

    public void Aim(CameraValuesState values, bool usingVR)
    {
        Aim(new CameraPose(values.CameraPosition, values.CameraRotation), usingVR);
        isFlat = values.CameraProjection == CAMERA_PROJECTION.ORTHOGRAPHIC;
        if (isFlat) flatSize = Math.Max(values.OrthographicSize, 0.1f);
    }

    /// <summary>Without a flight, for a scene that has just been opened.</summary>
    public void Arrive()
    {
        rig.Aim(position, rotation);
        rig.Arrive();
        Camera.FieldOfView = FieldOfView;
        SetFlat(isFlat);
    }

    /// <summary>Once a frame, when everything that the camera may follow is in its place.</summary>
    public void Follow()
    {
        (Vector3 position, Quaternion rotation) = World.Get<CameraShift>().Apply(this.position, this.rotation, World.Clock.FrameTime);
        Camera.FieldOfView = rig.Approach(Camera.FieldOfView, World.Get<CameraShift>().LensFor(FieldOfView), World.Clock.FrameTime);
        if (Camera.IsOrthographic && !isFlat) LeaveFlatView();
        bool isRising = isFlat && !Camera.IsOrthographic;
        rig.Aim(isRising ? position with { Y = HeightOfSameView } : position, rotation);
        rig.Follow(World.Clock.FrameTime);
        if (isRising && HasArrived) Arrive();
        else if (Camera.IsOrthographic) Camera.HalfHeight = flatSize;
    }

    /// <summary>From here a picture with depth shows as much of the ground as the flat one.</summary>
    float HeightOfSameView => flatSize / MathF.Tan(Camera.FieldOfView / 2 * Angles.ToRadians);

    bool HasArrived => !rig.FollowSmoothly
        || Vector3.Distance(Transform.LocalPosition, rig.TargetPosition) < 0.02f * rig.TargetPosition.Y
        && MathF.Abs(Quaternion.Dot(Transform.LocalRotation, rig.TargetRotation)) > 0.9999f;

    void LeaveFlatView()
    {
        Transform.LocalPosition = Transform.LocalPosition with { Y = HeightOfSameView };
        SetFlat(false);
    }

    void SetFlat(bool flat) => (Camera.IsOrthographic, Camera.HalfHeight) = (flat, flatSize);
}
