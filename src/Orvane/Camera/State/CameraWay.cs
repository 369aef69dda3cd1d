using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// Takes a camera that shows all of a play nearer while a long one moves away from it, from one resting place to the next. Where it is
/// follows from the play's time alone, so that a scrubbed play looks like a watched one.
/// </summary>
public sealed class CameraWay
{
    /// <summary>In units of marks on the field: who is smaller can't be told apart, and how a play ends has to be seen well.</summary>
    const float SmallestPlayer = 20, SmallestAtEnd = 24;

    /// <summary>How large players are from the next place.</summary>
    const float GoodPlayer = 32;

    /// <summary>Steps of the play before and after a change of place over which it is spread. Each place also shows what happens in them.</summary>
    const int Calm = 3;

    readonly Vector3[] eyes;

    CameraWay(Vector3[] eyes) => this.eyes = eyes;

    public Vector3 At(float time)
    {
        float step = Math.Clamp(time / PlaceOfPlay.Step, 0, eyes.Length - 1);
        return Vector3.Lerp(eyes[(int)step], eyes[Math.Min((int)step + 1, eyes.Length - 1)], step % 1);
    }

    /// <summary>None where players are large enough from the place that shows the whole play.</summary>
    /// <param name="camera">At that place.</param>
    public static CameraWay? Along(PlaceOfPlay play, CameraState camera, FreePicture picture)
    {
        if (camera.MainCamera.Live() is not { } lens) return null;
        Vector3 whole = camera.PositionOf(CAMERA_VIEWS.FREE), rotation = camera.RotationOf(CAMERA_VIEWS.FREE);
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(rotation));
        float upright = AthleteMeasures.PlayerHeight * MathF.Cos(rotation.X * Angles.ToRadians), unit = lens.World.Get<CanvasSet>().FieldScale;
        float pixelsAtOneMetre = upright * lens.PixelRect.Height / (2 * MathF.Tan(camera.FreeLens / 2 * Angles.ToRadians)) / unit;
        float good = pixelsAtOneMetre / GoodPlayer;
        float[] distances = [.. play.Moments.Select(moment => moment.Select(place => Vector3.Dot(place - whole, ahead)).DefaultIfEmpty().Max())];
        int end = distances.Length, arrival = end - 1 - Calm;

        int from = Enumerable.Range(0, end).FirstOrDefault(step => IsSmall(step, whole), -1);
        if (from < 0) return null;
        // Before anything happens one sees where everybody starts.
        from = Math.Max(Math.Min(Math.Max(from, 2 * Calm), arrival), 0);
        var places = new Vector3[end];
        Array.Fill(places, whole);
        while (from < end)
        {
            int to = end;
            Vector3 eye = Nearer(from, to);
            while (to > from + 1 && Enumerable.Range(from, to - from).Any(step => IsSmall(step, eye)) && (to < end || arrival > from))
                eye = Nearer(from, to = to == end ? arrival : to - 1);
            Array.Fill(places, eye, from, to - from);
            from = to;
        }

        // Between two places that show something every other one shows it too, so the mean loses nobody.
        return new CameraWay([.. places.Select((_, step) => Enumerable.Range(step - Calm, 2 * Calm + 1)
            .Aggregate(Vector3.Zero, (sum, each) => sum + places[Math.Clamp(each, 0, places.Length - 1)]) / (2 * Calm + 1))]);

        bool IsSmall(int step, Vector3 eye) =>
            distances[step] - Vector3.Dot(eye - whole, ahead) > pixelsAtOneMetre / (step == end - 1 ? SmallestAtEnd : SmallestPlayer);

        // No nearer than it takes: the more of the field is seen the better.
        Vector3 Nearer(int first, int last)
        {
            IEnumerable<Vector3> seen = play.Moments.Take(Math.Max(first - Calm, 0)..Math.Min(last + Calm, places.Length)).SelectMany(moment => moment);
            Vector3 nearest = camera.Bounded(CAMERA_VIEWS.FREE, picture.Approach(whole, rotation, [.. seen]));
            float way = Vector3.Dot(nearest - whole, ahead);
            return way <= 0 ? whole : Vector3.Lerp(whole, nearest, Math.Clamp((distances[first..last].Max() - good) / way, 0, 1));
        }
    }
}
