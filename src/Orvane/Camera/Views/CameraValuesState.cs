using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>Where the camera belongs now, worked out from the chosen view and the play.</summary>
public sealed class CameraValuesState : BaseStateContainer
{
    public Vector3 CameraPosition;

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public Vector3 CameraRotation;

    /// <summary>Half the visible height of the flat view, in metres.</summary>
    public float OrthographicSize;
    public CAMERA_PROJECTION CameraProjection = CAMERA_PROJECTION.PERSPECTIVE;
}
