using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>The part of the picture that no control covers. Finds the nearest place from where all of a play lies in it.</summary>
public readonly struct FreePicture
{
    /// <summary>
    /// What names, the bar with the keys beside it, and the columns on both sides take, in units of the canvases over the field. In a
    /// narrow window the keys stand above the bar.
    /// </summary>
    static readonly (float Names, float Bar, float Side) Usual = (108, 158, 150), InNarrowWindow = (160, 260, 120);

    /// <summary>A whiteboard in a small window has no keys, but a palette: above the play, or in a low window on its left.</summary>
    static readonly (float Names, float Bar, float Side) Whiteboard = (370, 125, 50), LowWhiteboard = (108, 118, 120);
    const float LowWhiteboardShift = 70;

    /// <summary>In a practice run: a line of text at the bottom, and the keys for the camera's height on the right.</summary>
    static readonly (float Bar, float Side) Practice = (92, HeightKeys);

    /// <summary>A narrow window has room enough above the stick and the buttons, and none to give away beside them.</summary>
    static readonly (float Bar, float Side) PracticeInNarrowWindow = (330, 45);

    /// <summary>How far the stick and buttons of a practice run reach in from the lower corners, and those keys from the edge.</summary>
    const float Corner = 285, HeightKeys = 100;

    /// <summary>However little of the field a play needs.</summary>
    const float SmallestShare = 0.3f;

    /// <summary>Up to a player's label, which climbs over those in front.</summary>
    static readonly Vector3 LabelAbove = new(0, 3, 0);

    /// <summary>From the middle of the picture, as parts of half its height.</summary>
    readonly float top, bottom, side;

    /// <summary>How far right of the picture's middle that of the free part lies.</summary>
    readonly float shift;

    readonly float halfView;

    /// <summary>How many times as much of the field a flat view may show in a small window, so that what is free of controls shows enough.</summary>
    public float Reach { get; }

    /// <param name="lens">Degrees from the lower to the upper edge of a picture with depth.</param>
    public FreePicture(Camera? camera, float lens) : this(camera, lens, hasBar: true, isWhiteboard: false)
    {
    }

    FreePicture(Camera? camera, float lens, bool hasBar, bool isWhiteboard, bool isBetweenControls = false)
    {
        halfView = MathF.Tan(lens / 2 * Angles.ToRadians);
        Vector2 size = Canvas.Reference;
        if (camera.Live() is { } live)
        {
            var canvases = live.World.Get<CanvasSet>();
            size = live.PictureSize / (canvases.Scale * canvases.GrowthFor(NarrowWindow.FieldRooms));
        }

        var taken = size.X >= NarrowWindow.Widest ? Usual : !isWhiteboard ? InNarrowWindow : size.X < size.Y ? Whiteboard : LowWhiteboard;
        if (!hasBar) (taken.Bar, taken.Side) = size.X < NarrowWindow.Widest ? PracticeInNarrowWindow : Practice;
        if (isBetweenControls) taken.Side = size.X < NarrowWindow.Widest ? HeightKeys : Corner;
        float half = size.Y / 2;
        top = MathF.Max(1 - taken.Names / half, SmallestShare);
        bottom = MathF.Max(1 - taken.Bar / half, SmallestShare);
        side = MathF.Max(size.X / 2 - taken.Side, SmallestShare * half) / half;
        shift = taken == LowWhiteboard ? LowWhiteboardShift / half : 0;
        Reach = size.X >= NarrowWindow.Widest ? 1 : 2 / (top + bottom);
    }

    /// <summary>In a practice run the play has no bar. The controls in the lower corners are no part of it.</summary>
    public static FreePicture WithoutBar(Camera? camera, float lens) => new(camera, lens, hasBar: false, isWhiteboard: false);

    /// <summary>What is left of it where they lie.</summary>
    public static FreePicture BetweenControls(Camera? camera, float lens) => new(camera, lens, hasBar: false, isWhiteboard: false, isBetweenControls: true);

    public static FreePicture OfWhiteboard(Camera? camera, float lens) => new(camera, lens, hasBar: true, isWhiteboard: true);

    /// <param name="free">What is left of the window, in pixels.</param>
    public FreePicture(Camera camera, float lens, Rect free) : this(camera, lens)
    {
        Vector2 middle = camera.PixelRect.Center;
        float half = camera.PixelRect.Height / 2;
        (top, bottom) = ((free.Top - middle.Y) / half, (middle.Y - free.Y) / half);
        side = MathF.Min(free.Right - middle.X, middle.X - free.X) / half;
    }

    /// <summary>Whether the place is in the picture, be it behind the bar.</summary>
    public bool Shows(Vector3 place, Vector3 eye, Vector3 rotation, bool isFlat)
    {
        Vector3 seen = Vector3.Transform(place - eye, Quaternion.Inverse(Angles.FromEuler(rotation)));
        float half = isFlat ? eye.Y : seen.Z * halfView;
        return MathF.Abs(seen.Y) < half && MathF.Abs(seen.X) < half * side;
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
            float across = MathF.Max(MathF.Abs(feet.X) / feet.Z, MathF.Abs(label.X) / label.Z) / halfView - side;
            worst = MathF.Max(worst, MathF.Max(across, MathF.Max(-feet.Y / (feet.Z * halfView) - bottom, label.Y / (label.Z * halfView) - top)));
        }

        return worst;
    }

    /// <summary>Goes as near as it can without turning the eye, and stays on its line where that is possible.</summary>
    public Vector3 Approach(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places) => Move(eye, rotation, places, furthest: float.MaxValue);

    /// <summary>Moves the eye as little as it takes, without turning it.</summary>
    public Vector3 StepBack(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places) => Move(eye, rotation, places, furthest: 0);

    /// <param name="furthest">Metres ahead at most.</param>
    Vector3 Move(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places, float furthest)
    {
        Quaternion turn = Angles.FromEuler(rotation);
        Vector3 right = Vector3.Transform(Vector3.UnitX, turn), up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        var across = new Span(side * halfView, side * halfView);
        var upright = new Span(bottom * halfView, top * halfView);
        foreach (Vector3 place in places)
        {
            Vector3 feet = place - eye, label = feet + LabelAbove;
            across.Hold(Vector3.Dot(feet, right), Vector3.Dot(feet, ahead));
            across.Hold(Vector3.Dot(label, right), Vector3.Dot(label, ahead));
            upright.Hold(Vector3.Dot(feet, up), Vector3.Dot(feet, ahead));
            upright.Hold(Vector3.Dot(label, up), Vector3.Dot(label, ahead));
        }

        float forward = MathF.Min(furthest, MathF.Min(across.Nearest, upright.Nearest));
        return eye + ahead * forward + right * across.Aside(forward) + up * upright.Aside(forward);
    }

    /// <summary>How high an eye straight above has to be, which is half of what it sees.</summary>
    /// <param name="heading">The direction on the field that is up in the picture, in degrees.</param>
    public float HeightAbove(IReadOnlyList<Vector3> places, float heading)
    {
        (float low, float high) = Extent(Angles.FromHeading(heading), places);
        (float left, float right) = Extent(Angles.FromHeading(heading + 90), places);
        return MathF.Max((high - low) / (top + bottom), (right - left) / (2 * side));
    }

    /// <summary>Has the places in its middle; where the height is too low for all of them, the first one is still well inside.</summary>
    public Vector3 EyeAbove(IReadOnlyList<Vector3> places, float heading, float height)
    {
        const float WellInside = 0.8f;
        float reach = WellInside * height;
        Vector3 up = Angles.FromHeading(heading), right = Angles.FromHeading(heading + 90);
        (float low, float high) = Extent(up, places);
        (float left, float far) = Extent(right, places);
        float first = Vector3.Dot(places[0], up), firstAside = Vector3.Dot(places[0], right);
        float along = Math.Clamp((low + high + (bottom - top) * height) / 2, first - top * height, first + bottom * height);
        float aside = Math.Clamp((left + far) / 2, firstAside - side * reach, firstAside + side * reach);
        return right * (aside - shift * height) + up * along + new Vector3(0, height, 0);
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

        public readonly float Aside(float forward) => MathF.Max(MathF.Min(0, highest - below * forward), lowest + above * forward);
    }
}
