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
        if (World.Get<CameraSet>().OfWindow is not { IsOrthographic: false } camera) return;
        float pixels = diameter * camera.PixelsPerMetre(Vector3.Distance(camera.Transform.Position, Transform.Position));
        Transform.LocalScale = new Vector3(Math.Clamp(SmallestPixels / pixels, 1, LargestScale));
    }
}
