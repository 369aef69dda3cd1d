using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Keeps a far ball large enough to be seen: it never looks smaller than a few pixels.</summary>
sealed class FarBall(float diameter) : Component
{
    const float SmallestPixels = 11, LargestScale = 3;

    protected override void OnAfterFrame()
    {
        Camera? camera = null;
        foreach (Camera each in World.Get<CameraSet>().All)
            if (each is { Target: null, IsOrthographic: false }) camera ??= each;
        if (camera == null) return;

        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        float pixels = diameter / MathF.Max(distance, 0.1f) * camera.PixelRect.Height / (2 * MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians));
        Transform.LocalScale = new Vector3(Math.Clamp(SmallestPixels / pixels, 1, LargestScale));
    }
}
