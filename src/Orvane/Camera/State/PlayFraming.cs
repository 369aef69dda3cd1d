using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Shows a play that is opened where it happens, unless the user has chosen a place to look from and sees it from there.</summary>
static class PlayFraming
{
    /// <summary>
    /// A narrow lens from further back keeps who stands near a corner upright. Where a wall or the wood is in the way, the next wider
    /// one has to do.
    /// </summary>
    static readonly float[] Lenses = [36, 44, 52, CameraState.WideLens];

    /// <summary>A hall has no room to step back. A window that is higher than wide sees so little across it that these lean nobody there.</summary>
    static readonly float[] LensesForTallWindow = [.. Lenses, 70, 80, 90];

    /// <summary>Metres of the field that are seen around the smallest play.</summary>
    static float SmallestWidth => Configurator.Sport == SPORTS.BASKETBALL ? 11 : 22;

    /// <summary>The same where there is no room for more, and how far from the ball towards the others the picture may reach then.</summary>
    const float NarrowWidth = 5;
    static readonly float[] NarrowReaches = [40, 30, 20, 10, 0];

    /// <summary>
    /// Where the ball is so many metres from the middle of the others, as in a corner, they are seen together from far behind: with so
    /// many degrees less downwards.
    /// </summary>
    const float Apart = 15;
    static readonly float[] Flatter = [10, 20];

    public static bool IsNeeded(CameraState camera, PlayData play)
    {
        if (camera.FirstPlay || camera.IsFramed) return true;
        var picture = new FreePicture(camera.MainCamera, camera.FieldOfView);
        return PlaceOfPlay.Of(play.PlayTiming).All.Exists(place => !picture.Shows(
            place, camera.UserInputPositionOffset, camera.UserInputRotationOffset, camera.CameraView == CAMERA_VIEWS.TWO_D));
    }

    public static void Apply(CameraState camera, PlayData play)
    {
        (camera.FirstPlay, camera.IsFramed) = (false, true);
        Vector3 center = PlaceToLookAt(play.PlayTiming);
        // The selected option comes first: where there is no room for all, it is the one that is seen.
        PlaceOfPlay[] options = [.. play.PlayOptions.OrderByDescending(option => option == play.PlayTiming).Select(PlaceOfPlay.Of)];
        List<Vector3> all = Together(option => option.All, SmallestWidth), start = Together(option => option.Start, SmallestWidth);
        List<Vector3> everyone = [.. options.SelectMany(option => option.Everyone)];
        // Whoever idles beside the play would often be cut in half at the edge.
        (float near, float far) = (all.Max(place => place.Z), all.Min(place => place.Z));
        List<Vector3> wide = [.. all, .. everyone.Where(place => place.Z <= near && place.Z >= far)];
        // Where the user flew before the whiteboard opened is not its business.
        if (camera.BeforeWhiteboard is not { IsFramed: false })
            LookFromBehind(camera, center, [
                (wide, 0), (all, 0), (start, 0),
                .. Flatter.Where(_ => Vector3.Distance(start[0], Middle(start)) > Apart).Select(flatter => (start, flatter)),
                .. NarrowReaches.Select(reach => (Around([start[0], Blend.Towards(start[0], Middle(start), reach)], NarrowWidth), 0f)),
            ]);
        LookFromAbove(camera, all, start, everyone);

        List<Vector3> Together(Func<PlaceOfPlay, List<Vector3>> part, float width) => Around([.. options.SelectMany(part)], width);

        List<Vector3> Around(List<Vector3> places, float width)
        {
            if (places.Count == 0) places.Add(center);
            Vector3 middle = Middle(places), side = new(width / 2, 0, 0);
            return [.. places, middle - side, middle + side];
        }
    }

    public static Vector3 Middle(List<Vector3> places) => (places.Aggregate(Vector3.Min) + places.Aggregate(Vector3.Max)) / 2;

    /// <param name="wishes">What should be seen, from the most to the least. A narrow window may allow only the last.</param>
    static void LookFromBehind(CameraState camera, Vector3 center, (List<Vector3> Places, float Flatter)[] wishes)
    {
        float distance = CameraState.FirstPlayCameraOffset;
        Vector3 start = center + new Vector3(0, distance / 1.5f, distance);
        Vector3 rotation = Angles.ToEuler(Angles.Look(center - start)) - new Vector3(5, 0, 0);
        bool isTall = camera.MainCamera.Live() is { PictureSize: var size } && size.Y > size.X;
        float[] lenses = isTall && Configurator.Sport == SPORTS.BASKETBALL ? LensesForTallWindow : Lenses;
        foreach ((List<Vector3> places, float flatter) in wishes)
            foreach (float lens in lenses)
            {
                Vector3 turned = rotation with { X = rotation.X - flatter }, eye = new FreePicture(camera.MainCamera, lens).Approach(start, turned, places);
                camera.SetRotation(CAMERA_VIEWS.FREE, turned);
                camera.SetPosition(CAMERA_VIEWS.FREE, eye);
                camera.FreeLens = lens;
                if (camera.PositionOf(CAMERA_VIEWS.FREE).IsNear(eye)) return;
            }
    }

    /// <summary>
    /// With the same left and right as in the other view. A flat view cannot rise as high as a long play needs: then it shows how the
    /// play begins, and if need be from the side.
    /// </summary>
    /// <param name="everyone">Those who idle are seen too where that makes the play hardly smaller.</param>
    static void LookFromAbove(CameraState camera, List<Vector3> places, List<Vector3> start, List<Vector3> everyone)
    {
        const float Upright = 180, Sideways = 90, High = CameraState.WidestFlatView * 1.15f, Hardly = 1.3f;
        FreePicture picture = camera.BeforeWhiteboard.HasValue
            ? FreePicture.OfWhiteboard(camera.MainCamera, CameraState.WideLens) : new FreePicture(camera.MainCamera, CameraState.WideLens);
        float heading = Upright, height = picture.HeightAbove(places, heading);
        if (height > High) height = picture.HeightAbove(places = start, heading);
        if (height > High && picture.HeightAbove(places, Sideways) is var beside && beside < height)
            (height, heading) = (beside, Sideways);
        List<Vector3> more = [.. places, .. everyone];
        if (picture.HeightAbove(more, heading) is var higher && higher < MathF.Min(height * Hardly, camera.HighestFlatView)) (places, height) = (more, higher);
        camera.SetPosition(CAMERA_VIEWS.TWO_D, picture.EyeAbove(places, heading, MathF.Min(height, camera.HighestFlatView)));
        camera.SetRotation(CAMERA_VIEWS.TWO_D, new Vector3(90, heading, 0));
    }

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
