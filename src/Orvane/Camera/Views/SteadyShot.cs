using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Finds the place and the lens from which a practising player is large in the picture, and all that they have to see is in it too. The
/// camera never turns for that: it steps back, rises and moves aside.
/// </summary>
/// <param name="rotation">Pitch, heading and roll.</param>
/// <param name="height">The camera is as high as the user wants it, or higher.</param>
readonly struct SteadyShot(Camera? camera, Vector3 rotation, float height)
{
    /// <summary>The player's height as a part of the picture's, and how low the feet are below its middle as a part of half of it.</summary>
    const float Size = 0.19f, Feet = 0.52f;

    /// <summary>What would make the player smaller than this has to leave the picture.</summary>
    float SmallestSize => Blend.Lerp(0.025f, 0.051f, Breadth);

    /// <summary>
    /// Degrees. Seen from behind a far ball the player would be tiny; from further off still, and with a longer lens, both are about as
    /// large. The widest is for places where a wall or the trees leave no room to step back.
    /// </summary>
    const float LongestLens = 20, WidestLens = 78;

    /// <summary>What sticks out of the picture by so much, in parts of half its height, is still seen.</summary>
    const float Hardly = 0.01f;

    readonly Quaternion turn = Angles.FromEuler(rotation);

    float UsualLens => Blend.Lerp(70, 50, Breadth);

    /// <summary>1 for a picture as wide as usual, less for a narrower one.</summary>
    float Breadth => BreadthOf(camera);

    public static float BreadthOf(Camera? camera) =>
        camera.Live() is { PictureSize: { Y: > 0 } size } ? MathF.Min(size.X / size.Y / (16 / 9f), 1) : 1;

    /// <summary>Where not everything can be seen, the player is pictured without what is only good to see, and then without what is far away.</summary>
    /// <param name="low">What had better keep clear of the controls in the lower corners.</param>
    /// <param name="besides">What had better be in the picture too.</param>
    /// <returns>The player's height as a part of the picture's, too: 0 when one of the places is missing.</returns>
    public (CameraPose Pose, float Size) Of(Vector3 player, List<Vector3> places, List<Vector3> low, List<Vector3> besides)
    {
        const int Steps = 7;
        Shot best = WithBestLens(player, [.. places, .. besides], low);
        if (IsGood(best)) return (best.Pose, best.Size);
        float kept = 0, given = 1;
        for (int i = 0; i < Steps; i++)
        {
            float between = (kept + given) / 2;
            Shot next = WithBestLens(player, [.. Nearer(places, 2 * between - 1), .. Nearer(besides, 2 * between)], Nearer(low, 2 * between));
            if (IsGood(next)) (best, given) = (next, between);
            else kept = between;
        }

        return (best.Pose, given <= 0.5f ? best.Size : 0);

        List<Vector3> Nearer(List<Vector3> all, float share) => share <= 0 ? all : all.ConvertAll(place => Blend.Lerp(place, player, share));
    }

    readonly record struct Shot(CameraPose Pose, float Size, float Excess);

    bool IsGood(Shot shot) => shot.Excess < Hardly && shot.Size > SmallestSize;

    /// <summary>How small the player gets has a single lowest point between the longest and the widest lens.</summary>
    Shot WithBestLens(Vector3 player, List<Vector3> places, List<Vector3> low)
    {
        const int Steps = 9;
        const float Golden = 0.618f;
        float from = LongestLens, to = WidestLens;
        float first = to - Golden * (to - from), second = from + Golden * (to - from);
        (Shot a, Shot b) = (Stand(player, first, places, low), Stand(player, second, places, low));
        for (int i = 0; i < Steps; i++)
            if (Cost(a) < Cost(b))
            {
                (to, second, b) = (second, first, a);
                first = to - Golden * (to - from);
                a = Stand(player, first, places, low);
            }
            else
            {
                (from, first, a) = (first, second, b);
                second = from + Golden * (to - from);
                b = Stand(player, second, places, low);
            }

        return Cost(a) < Cost(b) ? a : b;
    }

    float Cost(Shot shot)
    {
        const float Unusual = 0.004f, Out = 1000;
        float lens = shot.Pose.Lens - UsualLens;
        return 1 / MathF.Min(shot.Size, Size) + Unusual * lens * lens + Out * MathF.Min(shot.Excess, 1000);
    }

    /// <summary>The nearest place for a lens, and how far something sticks out of the picture there.</summary>
    Shot Stand(Vector3 player, float lens, List<Vector3> places, List<Vector3> low)
    {
        float wide = HalfView(CameraState.WideLens), half = HalfView(lens);
        Vector3 up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        // A camera that the user has raised is as high as they want it with the usual lens.
        float feet = Feet * MathF.Sqrt(Breadth), asHigh = height / (up.Y * feet * wide - ahead.Y);
        float distance = MathF.Max(PracticeFraming.PlayerHeight / (2 * Size * wide), asHigh) * wide / half;
        FreePicture picture = FreePicture.WithoutBar(camera, lens);
        Vector3 eye = default;
        // Stepping back alone would lift the player towards the middle of the picture.
        for (int i = 0; i < 3; i++)
        {
            eye = picture.StepBack(player + distance * (feet * half * up - ahead), rotation, places, low);
            distance = Vector3.Dot(player - eye, ahead);
        }

        Venue venue = Venue.For(Configurator.Sport);
        eye = Vector3.Clamp(eye, venue.RoomMin, venue.RoomMax);
        float size = PracticeFraming.PlayerHeight / (2 * half * MathF.Max(Vector3.Dot(player - eye, ahead), 1));
        return new Shot(new CameraPose(eye, rotation) { Lens = lens }, size, picture.Excess(eye, rotation, places));
    }

    static float HalfView(float lens) => MathF.Tan(lens / 2 * Angles.ToRadians);
}
