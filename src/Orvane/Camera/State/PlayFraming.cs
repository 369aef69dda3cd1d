using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Shows the whole of a play that is opened, unless the user has chosen a place to look from and sees it from there.</summary>
static class PlayFraming
{
    public static bool IsNeeded(CameraState camera, PlayData play)
    {
        if (camera.FirstPlay || camera.IsFramed) return true;
        var picture = new FreePicture(camera.MainCamera);
        return Roads(play.PlayTiming.PlayerTimings).Any(road => !picture.Shows(
            road[0].GetMoveLocation(), camera.UserInputPositionOffset, camera.UserInputRotationOffset, camera.CameraView == CAMERA_VIEWS.TWO_D));
    }

    public static void Apply(CameraState camera, PlayData play)
    {
        (camera.FirstPlay, camera.IsFramed) = (false, true);
        Vector3 center = PlaceToLookAt(play.PlayTiming);
        float distance = CameraState.FirstPlayCameraOffset;

        Vector3 eye = center + new Vector3(0, distance / 1.5f, distance);
        Vector3 rotation = Angles.ToEuler(Angles.Look(center - eye)) - new Vector3(5, 0, 0);
        Vector3 above = center + new Vector3(0, distance, 0);

        var picture = new FreePicture(camera.MainCamera);
        List<Vector3> places = [.. play.PlayOptions.SelectMany(option => Roads(option.PlayerTimings)).SelectMany(road => road).SelectMany(Ends)];
        if (places.Count > 0) (eye, above) = (picture.StepBack(eye, rotation, places), picture.Rise(above, places));

        camera.SetPosition(CAMERA_VIEWS.FREE, eye);
        camera.SetRotation(CAMERA_VIEWS.FREE, rotation);
        camera.SetPosition(CAMERA_VIEWS.TWO_D, above);
        // Left and right are the same in both.
        camera.SetRotation(CAMERA_VIEWS.TWO_D, new Vector3(90, 180, 0));
    }

    /// <summary>The ways of all players but for who is far from all others, like the keeper of the other goal.</summary>
    static IEnumerable<List<PlayerLocationTimingData>> Roads(PlayerTimingContainer players)
    {
        const float Company = 32;
        List<List<PlayerLocationTimingData>> roads = [.. players.PlayerIds.Select(players.GetLocationsForPlayer).Where(road => road.Count > 0)];
        return roads.Where(road => roads.Exists(
            other => other != road && Vector3.Distance(other[0].GetMoveLocation(), road[0].GetMoveLocation()) < Company));
    }

    static IEnumerable<Vector3> Ends(PlayerLocationTimingData timing) =>
        timing is PlayerMoveTimingData move ? [move.FromLocation, move.ToLocation] : [timing.GetMoveLocation()];

    /// <summary>The middle of the players, on the field's long axis; or the nearest goal when they stand behind it.</summary>
    static Vector3 PlaceToLookAt(PlayTimingData play)
    {
        Vector3 center = play.FindPlayerCenterPoint(0) with { X = CameraReferences.CourtCenterAxes.X };
        float one = Goals.LocationOf(Goals.TargetOfOffense).Z, other = Goals.LocationOf(Goals.TargetOfDefense).Z;
        float middle = (one + other) / 2;
        float nearest = MathF.Abs(center.Z - one) <= MathF.Abs(center.Z - other) ? one : other;
        return MathF.Abs(nearest - middle) > MathF.Abs(center.Z - middle) ? center : center with { Z = nearest };
    }
}
