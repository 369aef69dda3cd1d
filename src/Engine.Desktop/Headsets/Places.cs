using System.Numerics;
using Engine.Desktop.Graphics;

namespace Engine.Desktop.Headsets;

/// <summary>Headsets look along -z, the scene's cameras along +z: what is ahead there has a negative z here, and turns mirror with it.</summary>
static unsafe class Places
{
    const ulong Known = 3;

    public static XrPose Here => new() { Rotation = Quaternion.Identity };

    public static Vector3 Flip(Vector3 position) => position with { Z = -position.Z };

    public static Quaternion Flip(Quaternion rotation) => new(-rotation.X, -rotation.Y, rotation.Z, rotation.W);

    /// <summary>False while the headset does not know where the thing is.</summary>
    public static bool Locate(OpenXr xr, ulong space, ulong room, long time, out Vector3 position, out Quaternion rotation)
    {
        var location = new XrSpaceLocation { Type = XrType.SpaceLocation };
        bool isKnown = xr.Call.LocateSpace(space, room, time, &location) >= 0 && (location.Flags & Known) == Known;
        (position, rotation) = isKnown ? (Flip(location.Pose.Position), Flip(location.Pose.Rotation)) : (Vector3.Zero, Quaternion.Identity);
        return isKnown;
    }

    public static Eye ToEye(in XrView view) => new(Flip(view.Pose.Position), Flip(view.Pose.Rotation),
        MathF.Tan(view.FieldOfView.Left), MathF.Tan(view.FieldOfView.Right), MathF.Tan(view.FieldOfView.Down), MathF.Tan(view.FieldOfView.Up));
}
