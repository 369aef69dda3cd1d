using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>The part of the picture that no control covers. Finds the nearest place from where all of a play lies in it.</summary>
public readonly struct FreePicture
{
    /// <summary>However little of the field a play needs.</summary>
    const float SmallestShare = 0.3f;

    /// <summary>Up to a player's label, which climbs over those in front.</summary>
    static readonly Vector3 LabelAbove = new(0, 3, 0);

    /// <summary>From above: what a token is larger than its place.</summary>
    const float TokenRadius = 0.75f;

    /// <summary>From the middle of the picture, as parts of half its height.</summary>
    readonly float top, bottom, left, right;

    readonly float halfView;

    /// <param name="lens">Degrees from the lower to the upper edge of a picture with depth.</param>
    public FreePicture(Camera? camera, float lens) : this(camera, lens, Covered.From(camera))
    {
    }

    internal FreePicture(Camera? camera, float lens, Covered covered)
    {
        halfView = MathF.Tan(lens / 2 * Angles.ToRadians);
        Vector2 half = Covered.SizeOf(camera) / 2;
        top = MathF.Max(1 - covered.Top / half.Y, SmallestShare);
        bottom = MathF.Max(1 - covered.Bottom / half.Y, SmallestShare);
        right = MathF.Max((half.X - covered.Right) / half.Y, SmallestShare);
        left = MathF.Max((half.X - covered.Left) / half.Y, SmallestShare - right);
    }

    /// <summary>In a practice run the play has no bar. The controls in the lower corners are no part of it.</summary>
    public static FreePicture WithoutBar(Camera? camera, float lens) => new(camera, lens, Covered.InPractice(camera, isBetweenControls: false));

    /// <summary>What is left of it where they lie.</summary>
    public static FreePicture BetweenControls(Camera? camera, float lens) => new(camera, lens, Covered.InPractice(camera, isBetweenControls: true));

    /// <param name="free">What is left of the window, in pixels.</param>
    public FreePicture(Camera camera, float lens, Rect free) : this(camera, lens)
    {
        Vector2 middle = camera.PixelRect.Center;
        float half = camera.PixelRect.Height / 2;
        (top, bottom) = ((free.Top - middle.Y) / half, (middle.Y - free.Y) / half);
        (left, right) = ((middle.X - free.X) / half, (free.Right - middle.X) / half);
    }

    /// <summary>Whether the place is in the picture, be it behind the bar.</summary>
    public bool Shows(Vector3 place, Vector3 eye, Vector3 rotation, bool isFlat)
    {
        Vector3 seen = Vector3.Transform(place - eye, Quaternion.Inverse(Angles.FromEuler(rotation)));
        float half = isFlat ? eye.Y : seen.Z * halfView;
        return MathF.Abs(seen.Y) < half && seen.X > -half * left && seen.X < half * right;
    }

    /// <summary>How far the worst placed of them sticks out, in parts of half the picture's height; 0 when all of them lie within.</summary>
    public float Excess(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places)
    {
        Quaternion turn = Quaternion.Inverse(Angles.FromEuler(rotation));
        float worst = 0;
        foreach (Vector3 place in places)
        {
            Vector3 feet = Vector3.Transform(place - eye, turn), label = Vector3.Transform(place + LabelAbove - eye, turn);
            if (feet.Z < 1 || label.Z < 1) return float.MaxValue;
            float footAside = feet.X / (feet.Z * halfView), labelAside = label.X / (label.Z * halfView);
            float across = MathF.Max(MathF.Max(footAside, labelAside) - right, -MathF.Min(footAside, labelAside) - left);
            worst = MathF.Max(worst, MathF.Max(across, MathF.Max(-feet.Y / (feet.Z * halfView) - bottom, label.Y / (label.Z * halfView) - top)));
        }

        return worst;
    }

    /// <summary>Goes as near as it can without turning the eye, and stays on its line where that is possible.</summary>
    public Vector3 Approach(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places) => Move(eye, rotation, places, furthest: float.MaxValue);

    /// <param name="low">Where there is room above and below the places: from 0, where they are at the top of it, to 1.</param>
    public Vector3 Approach(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, float low) =>
        Move(eye, rotation, places, furthest: float.MaxValue, low);

    /// <summary>Moves the eye as little as it takes, without turning it.</summary>
    public Vector3 StepBack(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places) => Move(eye, rotation, places, furthest: 0);

    /// <param name="furthest">Metres ahead at most.</param>
    Vector3 Move(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, float furthest, float? low = null)
    {
        Quaternion turn = Angles.FromEuler(rotation);
        Vector3 aside = Vector3.Transform(Vector3.UnitX, turn), up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        var across = new Span(left * halfView, right * halfView);
        var upright = new Span(bottom * halfView, top * halfView);
        foreach (Vector3 place in places)
        {
            Vector3 feet = place - eye, label = feet + LabelAbove;
            across.Hold(Vector3.Dot(feet, aside), Vector3.Dot(feet, ahead));
            across.Hold(Vector3.Dot(label, aside), Vector3.Dot(label, ahead));
            upright.Hold(Vector3.Dot(feet, up), Vector3.Dot(feet, ahead));
            upright.Hold(Vector3.Dot(label, up), Vector3.Dot(label, ahead));
        }

        float forward = MathF.Min(furthest, MathF.Min(across.Nearest, upright.Nearest));
        return eye + ahead * forward + aside * across.Aside(forward) + up * (low is { } share ? upright.Between(forward, share) : upright.Aside(forward));
    }

    /// <summary>How high an eye straight above has to be, which is half of what it sees.</summary>
    /// <param name="heading">The direction on the field that is up in the picture, in degrees.</param>
    public float HeightAbove(IReadOnlyList<Vector3> places, float heading)
    {
        (float low, float high) = Extent(Angles.FromHeading(heading), places);
        (float near, float far) = Extent(Angles.FromHeading(heading + 90), places);
        return MathF.Max((high - low + 2 * TokenRadius) / (top + bottom), (far - near + 2 * TokenRadius) / (left + right));
    }

    /// <summary>Has the places in its middle.</summary>
    public Vector3 EyeAbove(IReadOnlyList<Vector3> places, float heading, float height)
    {
        Vector3 up = Angles.FromHeading(heading), aside = Angles.FromHeading(heading + 90);
        return up * Middle(up, bottom - top) + aside * Middle(aside, left - right) + new Vector3(0, height, 0);

        float Middle(Vector3 direction, float shift)
        {
            (float from, float to) = Extent(direction, places);
            return (from + to + shift * height) / 2;
        }
    }

    static (float From, float To) Extent(Vector3 direction, IReadOnlyList<Vector3> places) =>
        (places.Min(place => Vector3.Dot(place, direction)), places.Max(place => Vector3.Dot(place, direction)));

    /// <summary>One direction across the line of sight: how far the eye may go ahead, and how far aside it is then.</summary>
    /// <param name="below">What the picture shows on that side, for each metre of distance.</param>
    struct Span(float below, float above)
    {
        float highest = float.MaxValue, lowest = float.MinValue;

        public readonly float Nearest => (highest - lowest) / (below + above);

        public void Hold(float aside, float distance)
        {
            highest = MathF.Min(highest, aside + below * distance);
            lowest = MathF.Max(lowest, aside - above * distance);
        }

        public readonly float Between(float forward, float share) => Blend.Lerp(lowest + above * forward, highest - below * forward, share);

        public readonly float Aside(float forward) => MathF.Max(MathF.Min(0, highest - below * forward), lowest + above * forward);
    }
}
