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

    /// <summary>Metres up to a player's label, which climbs over those in front.</summary>
    public const float LabelHeight = 3;
    static readonly Vector3 LabelAbove = new(0, LabelHeight, 0);

    /// <summary>From above: what a token is larger than its place.</summary>
    const float TokenRadius = 0.75f;

    /// <summary>From the middle of the picture, as parts of half its height. In a practice run less is free between the lower corners.</summary>
    readonly float top, bottom, left, right, lowSide;

    readonly float halfView;

    /// <summary>Metres that are free on the right of the line of sight, for each metre of distance.</summary>
    float Slope => right * halfView;

    /// <summary>The same between the controls in the lower corners.</summary>
    float LowSlope => lowSide * halfView;

    /// <param name="lens">Degrees from the lower to the upper edge of a picture with depth.</param>
    public FreePicture(Camera? camera, float lens) : this(camera, lens, Covered.From(camera))
    {
    }

    /// <param name="corner">What controls in a lower corner take of the picture's width.</param>
    internal FreePicture(Camera? camera, float lens, Covered covered, float corner = 0)
    {
        halfView = MathF.Tan(lens / 2 * Angles.ToRadians);
        Vector2 half = Covered.SizeOf(camera) / 2;
        bottom = MathF.Max(1 - covered.Bottom / half.Y, SmallestShare);
        top = MathF.Max(1 - covered.Top / half.Y, SmallestShare - bottom);
        right = MathF.Max((half.X - covered.Right) / half.Y, SmallestShare);
        left = MathF.Max((half.X - covered.Left) / half.Y, SmallestShare - right);
        lowSide = MathF.Max((half.X - corner) / half.Y, SmallestShare);
    }

    /// <summary>In a practice run the play has no bar.</summary>
    public static FreePicture WithoutBar(Camera? camera, float lens) => new(camera, lens, Covered.InPractice(camera), Covered.CornerInPractice(camera));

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
    public Vector3 Approach(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places) => Move(eye, rotation, places, [], furthest: float.MaxValue);

    /// <param name="share">Where there is room above and below the places: from 0, where they are at the top of it, to 1.</param>
    public Vector3 Approach(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, float share) =>
        Move(eye, rotation, places, [], furthest: float.MaxValue, share);

    /// <summary>Moves the eye as little as it takes, without turning it.</summary>
    /// <param name="low">What has to keep between the controls in the lower corners.</param>
    public Vector3 StepBack(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, params IReadOnlyList<Vector3> low) =>
        Move(eye, rotation, places, low, furthest: 0);

    /// <param name="furthest">Metres ahead at most.</param>
    Vector3 Move(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, IReadOnlyList<Vector3> low, float furthest, float? share = null)
    {
        Quaternion turn = Angles.FromEuler(rotation);
        Vector3 right = Vector3.Transform(Vector3.UnitX, turn), up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        Span across = new(left * halfView, Slope), between = new(LowSlope, LowSlope), upright = new(bottom * halfView, top * halfView);
        foreach (Vector3 place in places) Hold(place, ref across);
        foreach (Vector3 place in low) Hold(place, ref between);

        float forward = MathF.Min(furthest, MathF.Min(Span.Nearest(across, between), Span.Nearest(upright)));
        float rise = share is { } part ? upright.Between(forward, part) : Span.Aside(forward, upright);
        return eye + ahead * forward + right * Span.Aside(forward, across, between) + up * rise;

        void Hold(Vector3 place, ref Span aside)
        {
            Vector3 feet = place - eye, label = feet + LabelAbove;
            aside.Hold(Vector3.Dot(feet, right), Vector3.Dot(feet, ahead));
            aside.Hold(Vector3.Dot(label, right), Vector3.Dot(label, ahead));
            upright.Hold(Vector3.Dot(feet, up), Vector3.Dot(feet, ahead));
            upright.Hold(Vector3.Dot(label, up), Vector3.Dot(label, ahead));
        }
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
        readonly float below = below, above = above;
        float highest = float.MaxValue, lowest = float.MinValue;

        public void Hold(float aside, float distance)
        {
            highest = MathF.Min(highest, aside + below * distance);
            lowest = MathF.Max(lowest, aside - above * distance);
        }

        public readonly float Between(float forward, float share) => Blend.Lerp(lowest + above * forward, highest - below * forward, share);

        /// <summary>Some may have to keep to a smaller part of the picture than others.</summary>
        public static float Nearest(params ReadOnlySpan<Span> parts)
        {
            float nearest = float.MaxValue;
            foreach (Span one in parts)
                foreach (Span other in parts) nearest = MathF.Min(nearest, (one.highest - other.lowest) / (one.below + other.above));
            return nearest;
        }

        public static float Aside(float forward, params ReadOnlySpan<Span> parts)
        {
            float aside = 0;
            foreach (Span each in parts) aside = MathF.Min(aside, each.highest - each.below * forward);
            foreach (Span each in parts) aside = MathF.Max(aside, each.lowest + each.above * forward);
            return aside;
        }
    }
}
