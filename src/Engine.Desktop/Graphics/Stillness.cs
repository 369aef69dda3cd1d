using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>
/// Knows whether a camera stands still before the same scenery. Then last picture's scenery can be shown again, and one strip
/// after the other is drawn anew with every pixel: it grows sharp at once, clouds drift on, and the rest of the time belongs to the athletes.
/// </summary>
sealed class Stillness
{
    public const int Strips = 12;

    /// <summary>Once every strip is sharp only clouds drift. Their soft shadows need a strip in so many pictures; in the sky their edges would jump.</summary>
    const int Slowly = 8;

    /// <summary>Pixels that the picture may move from where it came to rest. A camera that settles must not wake the scenery again and again.</summary>
    const float Calm = 0.25f, Restless = 0.6f;
    const int Patience = 3;

    /// <summary>So far away, in metres, is most of what is looked at.</summary>
    const float Usual = 10;

    /// <summary>Where the camera came to rest: the scenery was drawn from there, however slowly the camera has crept on since.</summary>
    CameraShot rest;
    int scenery, calm;

    /// <summary>The scenery of the last picture is still right, or nearly.</summary>
    public bool IsStill => calm >= Patience;

    /// <summary>What was drawn while the camera moved has to do for this picture.</summary>
    public bool IsFirst => calm == Patience;

    /// <summary>Every strip has been drawn since the camera stands still.</summary>
    public bool IsComplete => Pictures >= Strips;
    public int Strip => (IsComplete ? (Pictures - Strips) / Pace : Pictures) % Strips;

    /// <summary>This picture has a strip to draw.</summary>
    public bool IsDue => !IsComplete || (Pictures - Strips) % Pace == 0;

    /// <summary>A strip is drawn in this picture.</summary>
    /// <param name="isChanging">Clouds drift over the scenery.</param>
    public bool Needs(bool isChanging) => IsDue && (isChanging || !IsComplete);

    /// <summary>The strip's edges in a picture, in pixels.</summary>
    public (int From, int To) StripBetween(float left, float width) =>
        ((int)(left + width / Strips * Strip), (int)MathF.Ceiling(left + width / Strips * (Strip + 1)));

    /// <summary>Since the first strip.</summary>
    int Pictures => calm - Patience - 1;

    int Pace => SeesSky ? 1 : Slowly;

    /// <summary>The upper edge of the picture lies above the horizon.</summary>
    bool SeesSky => !rest.Camera.IsOrthographic
        && Vector3.Transform(new Vector3(0, MathF.Tan(rest.FieldOfView / 2 * Angles.ToRadians), 1), rest.Rotation).Y > 0;

    /// <param name="pixelsPerMetre">A metre away, or anywhere in a flat view.</param>
    /// <param name="scenery">Changes whenever the scenery does.</param>
    public void Note(in CameraShot shot, float pixelsPerMetre, int scenery)
    {
        bool isSame = scenery == this.scenery && shot.Camera == rest.Camera;
        float moved = isSame ? Moved(shot, pixelsPerMetre) : float.MaxValue;
        this.scenery = scenery;
        calm = moved < (IsStill ? Restless : Calm) ? calm + 1 : 0;
        if (calm == 0) rest = shot;
    }

    /// <summary>What was drawn is not what will be seen next.</summary>
    public void Wake() => calm = 0;

    float Moved(in CameraShot shot, float pixelsPerMetre)
    {
        float way = Vector3.Distance(shot.Position, rest.Position) / (shot.Camera.IsOrthographic ? 1 : Usual);
        float turn = 2 * (shot.Rotation - rest.Rotation).Length();
        float zoom = MathF.Abs(shot.FieldOfView - rest.FieldOfView) * Angles.ToRadians + MathF.Abs(shot.HalfHeight - rest.HalfHeight);
        return (way + turn + zoom) * pixelsPerMetre;
    }

    /// <summary>The view without what lies left and right of the strip; a little more, for the edges there.</summary>
    public Matrix4x4 Narrow(in Matrix4x4 view)
    {
        const float Half = 1f / Strips;
        float middle = (2 * Strip + 1) * Half - 1, scale = 1 / (Half * 1.1f);
        return view * new Matrix4x4(scale, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -middle * scale, 0, 0, 1);
    }
}
