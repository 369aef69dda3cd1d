using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Keeps every player and ball in the picture, from a line beside or behind the play.</summary>
/// <param name="ownPlayer">Where the practising player will start, while practice is set up: the view is centred there.</param>
readonly struct PracticeFraming(
    CameraState camera, WorldObjectsState worldObjects, ControlledPlayersState controlledPlayers, bool isSetUp, bool usingVR, Vector3? ownPlayer)
{
    /// <summary>The camera never looks from lower than this.</summary>
    public const float PlayerHeight = AthleteMeasures.PlayerHeight;

    readonly float height = Math.Max(camera.UserInputPositionOffset.Y, PlayerHeight);
    readonly float halfView = camera.FieldOfView / 2 * Angles.ToRadians;

    List<Vector3> PointsOfInterest() =>
    [
        .. worldObjects.PlayerTransformForId.Values.Concat(worldObjects.BallTransformForType.Values)
            .Concat(controlledPlayers.ControllablePlayersById.Values.Select(player => player.Live()?.Transform))
            .SelectNonNull(thing => thing.Live()).Select(thing => thing.Position),
    ];

    /// <summary>From behind the play, down the field.</summary>
    public CameraPose? Drive()
    {
        (Vector3 center, float radius) = VectorUtils.CalcCircleAroundPoints(PointsOfInterest());
        float root = radius * radius + 4 * radius * height / MathF.Tan(halfView) - 4 * height * height;
        float back = root >= 0 ? (radius + MathF.Sqrt(root)) / 2 + 2 : 0;
        float least = CameraReferences.PracticeDriveMinZOffset * (usingVR ? 2 : 1);
        float x = ownPlayer?.X ?? CameraReferences.PracticeDriveCameraPositionLine.X;
        var eye = new Vector3(x, height, CameraReferences.PracticeConstrainDriveZPosition(center.Z + Math.Max(back, least)));

        Vector3 direction = new(0, center.Y - height, center.Z - eye.Z);
        if (isSetUp) direction = Vector3.Transform(direction, Angles.FromEuler(0, -12, 0));
        return CameraPose.LookingAt(eye, eye + direction);
    }

    /// <summary>From beside the field, across it.</summary>
    public CameraPose? Broadside()
    {
        List<Vector3> points = PointsOfInterest();
        if (points.Count == 0) return null;

        Vector3 center = VectorUtils.CalcCircleAroundPoints(points).Center;
        if (ownPlayer is { } own) center.Z = own.Z;

        // Far enough down for the nearest player to be seen.
        float line = CameraReferences.PracticeBroadsideCameraPositionLine.X;
        float angle = halfView + MathF.Atan((line - (points.Max(point => point.X) + 1)) / height);
        if (angle < MathF.PI / 2) center.X = Math.Max(center.X, line - height * MathF.Tan(angle));

        var eye = new Vector3(line, height, center.Z);
        return CameraPose.LookingAt(eye, center);
    }
}
