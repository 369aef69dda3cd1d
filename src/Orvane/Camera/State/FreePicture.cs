using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>The part of the picture that no control covers. Finds the nearest place from where all of a play lies in it.</summary>
public readonly struct FreePicture
{
    /// <summary>From the middle to the names above and to the bar below, as parts of half the picture's height.</summary>
    const float Top = 0.7f, Bottom = 0.56f;

    /// <summary>What the columns of keys on both sides take, as a part of half the picture's height.</summary>
    const float Keys = 0.38f;

    /// <summary>Up to a player's label.</summary>
    static readonly Vector3 LabelAbove = new(0, 2.2f, 0);

    readonly float halfView, side, top = Top, bottom = Bottom;

    public FreePicture(Camera? camera)
    {
        Rect picture = camera.Live()?.PixelRect ?? default;
        halfView = MathF.Tan((camera.Live()?.FieldOfView ?? 60) / 2 * Angles.ToRadians);
        side = (picture.Height > 0 ? MathF.Max(picture.Width / picture.Height, 1) : 16 / 9f) - Keys;
    }

    /// <param name="free">What is left of the window, in pixels.</param>
    public FreePicture(Camera camera, Rect free) : this(camera)
    {
        Vector2 middle = camera.PixelRect.Center;
        float half = camera.PixelRect.Height / 2;
        (top, bottom) = ((free.Top - middle.Y) / half, (middle.Y - free.Y) / half);
        side = MathF.Min(free.Right - middle.X, middle.X - free.X) / half;
    }

    /// <summary>Whether the place is in the picture, be it behind the bar.</summary>
    public bool Shows(Vector3 place, Vector3 eye, Vector3 rotation, bool isFlat)
    {
        Vector3 seen = Vector3.Transform(place - eye, Quaternion.Inverse(Angles.FromEuler(rotation.X, rotation.Y, rotation.Z)));
        float half = isFlat ? eye.Y : seen.Z * halfView;
        return MathF.Abs(seen.Y) < half && MathF.Abs(seen.X) < half * side;
    }

    /// <summary>Moves the eye as little as it takes, without turning it.</summary>
    public Vector3 StepBack(Vector3 eye, Vector3 rotation, IReadOnlyList<Vector3> places)
    {
        Quaternion turn = Angles.FromEuler(rotation.X, rotation.Y, rotation.Z);
        Vector3 right = Vector3.Transform(Vector3.UnitX, turn), up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        float top = this.top * halfView, bottom = this.bottom * halfView;

        // Every place allows the eye to be so far ahead at most, and keeps it between two planes that meet there.
        float forward = 0, highest = float.MaxValue, lowest = float.MinValue;
        foreach (Vector3 place in places)
        {
            Vector3 feet = place - eye, label = feet + LabelAbove;
            forward = MathF.Min(forward, Vector3.Dot(feet, ahead) - MathF.Abs(Vector3.Dot(feet, right)) / (side * halfView));
            highest = MathF.Min(highest, Vector3.Dot(feet, up) + bottom * Vector3.Dot(feet, ahead));
            lowest = MathF.Max(lowest, Vector3.Dot(label, up) - top * Vector3.Dot(label, ahead));
        }

        forward = MathF.Min(forward, (highest - lowest) / (top + bottom));
        float rise = MathF.Max(MathF.Min(0, highest - bottom * forward), lowest + top * forward);
        return eye + ahead * forward + up * rise;
    }

    /// <summary>The same for an eye straight above, to which the far end of the field (the lower z) is up. Its height is half of what it sees.</summary>
    public Vector3 Rise(Vector3 eye, IReadOnlyList<Vector3> places)
    {
        float near = places.Max(place => place.Z), far = places.Min(place => place.Z), x = eye.X;
        float height = MathF.Max(eye.Y, MathF.Max((near - far) / (top + bottom), places.Max(place => MathF.Abs(place.X - x)) / side));
        return new Vector3(x, height, Math.Max(Math.Min(eye.Z, far + top * height), near - bottom * height));
    }
}
