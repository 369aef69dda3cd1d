using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Shows a play that is opened where it happens, unless the user has chosen a place to look from and sees it from there.</summary>
static class PlayFraming
{
    /// <summary>A narrow lens from further back keeps who stands near a corner upright; where there is no room for that, a wider one has to do.</summary>
    static readonly float[] Lenses = [36, 44, 52, CameraState.WideLens];

    /// <summary>A picture that is hardly wider than high shows so little on both sides that these lean nobody there.</summary>
    static readonly float[] LensesForNarrowPicture = [.. Lenses, 70, 80, 90];

    /// <summary>From far behind a long play its end is not much smaller than its beginning.</summary>
    static readonly float[] FarLenses = [22, 26, 30];

    /// <summary>Degrees downwards.</summary>
    static readonly float[] Pitches = [24, 28, 32, 36, 40, 45, 50, 55];

    /// <summary>Where the play is in the free part of the picture, if that is higher: at its top, in its middle, or at its lower edge.</summary>
    static readonly float[] Lows = [0, 0.5f, 1];

    /// <summary>Metres of the field that are seen around the smallest play.</summary>
    static float SmallestWidth => Configurator.Sport == SPORTS.BASKETBALL ? 11 : 22;

    /// <summary>Brings both views to a play that is opened, each unless it shows the play from where the user has put it.</summary>
    public static void Open(CameraState camera, PlayData play)
    {
        foreach (CAMERA_VIEWS view in (ReadOnlySpan<CAMERA_VIEWS>)[CAMERA_VIEWS.FREE, CAMERA_VIEWS.TWO_D])
        {
            // The whiteboard looks at the view from before it when it gives that back.
            bool comesBack = view == camera.BeforeWhiteboard?.View && view != camera.CameraView;
            if (!comesBack && IsNeeded(camera, view, play)) camera.SetFraming(view, FRAMING.PLAY);
        }

        camera.FirstPlay = false;
        Refresh(camera, play);
    }

    public static bool IsNeeded(CameraState camera, CAMERA_VIEWS view, PlayData play)
    {
        if (camera.FirstPlay || camera.FramingOf(view) == FRAMING.PLAY) return true;
        var picture = new FreePicture(camera.MainCamera, camera.FreeLens);
        List<Vector3> places = PlaceOfPlay.Of(play.PlayTiming).All;
        return (view == CAMERA_VIEWS.FREE && camera.FreeFraming == FRAMING.MOVED && IsFarAway(camera, play, Middle(places)))
            || places.Exists(place => !picture.Shows(place, camera.PositionOf(view), camera.RotationOf(view), view == CAMERA_VIEWS.TWO_D));
    }

    /// <summary>Whoever only turned the camera a little after a long play would see a short one as small as that.</summary>
    static bool IsFarAway(CameraState camera, PlayData play, Vector3 middle)
    {
        const float MuchSmaller = 1.4f;
        var framed = new CameraState { MainCamera = camera.MainCamera, IsBesideDrawer = camera.IsBesideDrawer };
        Apply(framed, play);
        return Reach(camera) > Reach(framed) * MuchSmaller;

        float Reach(CameraState from) => Vector3.Distance(from.PositionOf(CAMERA_VIEWS.FREE), middle) * MathF.Tan(from.FreeLens / 2 * Angles.ToRadians);
    }

    /// <summary>Brings the present view to the play, and with the first one the other, too.</summary>
    public static void Apply(CameraState camera, PlayData play)
    {
        if (camera.FirstPlay) (camera.FreeFraming, camera.FlatFraming) = (FRAMING.PLAY, FRAMING.PLAY);
        camera.FirstPlay = false;
        camera.SetFraming(camera.CameraView, FRAMING.PLAY);
        Refresh(camera, play);
    }

    /// <summary>Moves whatever view goes along with the plays, and leaves the places alone that are the user's.</summary>
    public static void Refresh(CameraState camera, PlayData? play)
    {
        if (play == null)
        {
            if (camera is { IsFramed: true, BeforeWhiteboard: not null }) ShowField(camera);
            return;
        }

        if (camera is { FreeFraming: not FRAMING.PLAY, FlatFraming: not FRAMING.PLAY }) return;
        Vector3 center = PlaceToLookAt(play.PlayTiming);
        PlaceOfPlay[] options = [.. play.PlayOptions.Select(PlaceOfPlay.Of)];
        var controls = new PlayControls(options.Length > 1, camera.IsBesideDrawer, camera.BeforeWhiteboard.HasValue);
        List<Vector3> all = [.. options.SelectMany(option => option.All)], everyone = [.. options.SelectMany(option => option.Everyone)];
        if (all.Count == 0) all.Add(center);
        Vector3 middle = Middle(all), side = new(SmallestWidth / 2, 0, 0);
        all.AddRange([middle - side, middle + side]);
        // Whoever idles beside the play would often be cut in half at the edge.
        (float near, float far) = (all.Max(place => place.Z), all.Min(place => place.Z));
        List<Vector3> wide = [.. all, .. everyone.Where(place => place.Z <= near && place.Z >= far)];
        if (camera.FreeFraming == FRAMING.PLAY)
        {
            var covered = Covered.From(camera.MainCamera, controls with { IsWhiteboard = false });
            LookFromBehind(camera, covered, center, null, wide, all);
            if (Ways().Any(way => way != null) && !(LookFromBehind(camera, covered, center, FarLenses, all) && Ways().All(way => way == null)))
                LookFromBehind(camera, covered, center, null, wide, all);
            camera.Ways = [.. Ways()];

            IEnumerable<CameraWay?> Ways()
            {
                var picture = new FreePicture(camera.MainCamera, camera.FreeLens, covered);
                return options.Select(option => CameraWay.Along(option, camera, picture));
            }
        }

        if (camera.FlatFraming == FRAMING.PLAY) LookFromAbove(camera, controls, all, [.. all, .. everyone], wide);
    }

    /// <summary>On a whiteboard without a play there is room for one anywhere.</summary>
    public static void ShowField(CameraState camera)
    {
        Venue field = Venue.For(Configurator.Sport);
        LookFromAbove(camera, new(HasOptions: false, camera.IsBesideDrawer, IsWhiteboard: true), [default, new(-field.Width, 0, field.Length)]);
    }

    /// <summary>Goes along with a play while it runs or is scrubbed, and turns round with it.</summary>
    public static CameraState Follow(CameraState camera, ActivePlayState activePlay, TimeState time, bool hasTurned)
    {
        if (activePlay.ActivePlay is not { } play) return camera;
        var next = new Draft<CameraState>(camera);
        if (hasTurned) Refresh(next.Edit, play);
        if (camera is { IsFramed: true, CameraView: CAMERA_VIEWS.FREE }
            && next.Result.Ways.ElementAtOrDefault(play.PlayOption)?.At(time.AnimationTime) is { } eye && eye != next.Result.PositionOf(CAMERA_VIEWS.FREE))
            next.Edit.SetPosition(CAMERA_VIEWS.FREE, eye);
        return next.Result;
    }

    public static Vector3 Middle(List<Vector3> places) => (places.Aggregate(Vector3.Min) + places.Aggregate(Vector3.Max)) / 2;

    /// <summary>Whether nothing of that is out of sight.</summary>
    /// <param name="wishes">What should be seen, from the most to the least.</param>
    static bool LookFromBehind(CameraState camera, Covered covered, Vector3 center, float[]? lenses, params List<Vector3>[] wishes)
    {
        Vector2 size = Covered.SizeOf(camera.MainCamera);
        lenses ??= size.X - covered.Left - covered.Right < size.Y * 1.1f ? LensesForNarrowPicture : Lenses;
        foreach (List<Vector3> places in wishes)
        {
            (CameraPose pose, float clarity) = (from pitch in Pitches from lens in lenses from low in Lows select Look(places, pitch, lens, low))
                .MaxBy(look => look.Clarity);
            camera.SetRotation(CAMERA_VIEWS.FREE, pose.Rotation);
            camera.SetPosition(CAMERA_VIEWS.FREE, pose.Position);
            camera.FreeLens = pose.Lens;
            if (clarity > 0) return true;
        }

        return false;

        // Below 0 where not all of the places are in the free part of the picture.
        (CameraPose Pose, float Clarity) Look(List<Vector3> places, float pitch, float lens, float low)
        {
            const float Hardly = 0.002f, OffCenter = 0.8f;
            var picture = new FreePicture(camera.MainCamera, lens, covered);
            var rotation = new Vector3(pitch, 180, 0);
            Vector3 eye = camera.Bounded(CAMERA_VIEWS.FREE, picture.Approach(center, rotation, places, low));
            var pose = new CameraPose(eye, rotation) { Lens = lens };
            float excess = picture.Excess(eye, rotation, places);
            return (pose, excess > Hardly ? -excess : Clarity(pose, places, isTall: size.Y > size.X) * (low == 0.5f ? 1 : OffCenter));
        }
    }

    /// <summary>How large players are seen. From low over the ground those behind each other are one crowd; a tall picture has room to part them.</summary>
    static float Clarity(CameraPose pose, List<Vector3> places, bool isTall)
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(pose.Rotation));
        Vector3 furthest = places.MaxBy(place => Vector3.Dot(place, ahead)) - pose.Position;
        Vector3 nearest = places.MinBy(place => Vector3.Dot(place, ahead)) - pose.Position;
        float steepness = MathF.Min(pose.Position.Y / furthest.Length(), isTall ? 0.6f : 0.45f);
        return MathF.Sqrt(steepness) / (Vector3.Dot(furthest + nearest, ahead) * MathF.Tan(pose.Lens / 2 * Angles.ToRadians));
    }

    /// <summary>With the same left and right as in the other view, or from the side where a long play is seen larger from there.</summary>
    /// <param name="more">With whoever idles elsewhere, who is seen too where that makes the play hardly smaller.</param>
    static void LookFromAbove(CameraState camera, PlayControls controls, List<Vector3> places, params List<Vector3>[] more)
    {
        const float Upright = 180, Sideways = 90, HardlySmaller = 1.3f, AsLarge = 1.1f;
        FreePicture[] pictures = Pictures(controls), withoutDrawer = Pictures(controls with { HasDrawer = false });
        // Whoever opens the drawer sees the same players aside, and not turned.
        float wanted = Best(withoutDrawer, places).Height;
        List<Vector3> seen = more.Append(places).First(all => Best(withoutDrawer, all).Height <= wanted * HardlySmaller);
        if (controls.IsWhiteboard)
        {
            // Who draws wants to draw up to the goals.
            List<Vector3> withGoals = [.. seen, Goals.LocationOf(Goals.TargetOfOffense).Flat(), Goals.LocationOf(Goals.TargetOfDefense).Flat()];
            ((float play, float way, _), (float whole, float other, _)) = (Best(withoutDrawer, seen), Best(withoutDrawer, withGoals));
            if (way == other && whole <= play * AsLarge) seen = withGoals;
        }

        (float height, float heading, FreePicture picture) = Best(pictures, seen);
        camera.HeightOfPlay = height;
        camera.SetPosition(CAMERA_VIEWS.TWO_D, picture.EyeAbove(seen, heading, height));
        camera.SetRotation(CAMERA_VIEWS.TWO_D, new Vector3(90, heading, 0));

        FreePicture[] Pictures(PlayControls around) =>
            [.. Covered.FromAbove(camera.MainCamera, around).Select(covered => new FreePicture(camera.MainCamera, CameraState.WideLens, covered))];

        (float Height, float Heading, FreePicture Picture) Best(FreePicture[] free, List<Vector3> all)
        {
            float upright = Lowest(withoutDrawer, all, Upright).Height;
            bool isLong = upright > CameraState.WidestFlatView * HardlySmaller && Lowest(withoutDrawer, all, Sideways).Height < upright;
            return Lowest(free, all, isLong ? Sideways : Upright);
        }

        static (float Height, float Heading, FreePicture Picture) Lowest(FreePicture[] pictures, List<Vector3> all, float heading) =>
            pictures.Select(picture => (picture.HeightAbove(all, heading), heading, picture)).MinBy(each => each.Item1);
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
