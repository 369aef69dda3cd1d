using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>Keeps a far ball large enough to be seen: it never looks smaller than a letter.</summary>
sealed class FarBall(float diameter) : Component
{
    const float SmallestSize = 11, LargestScale = 3;

    protected override void OnAfterFrame()
    {
        if (World.Get<CameraSet>().OfWindow is not { IsOrthographic: false } camera) return;
        float pixels = diameter * camera.PixelsPerMetre(Vector3.Distance(camera.Transform.Position, Transform.Position));
        Transform.LocalScale = new Vector3(Math.Clamp(SmallestSize * World.Get<CanvasSet>().FieldScale / pixels, 1, LargestScale));
    }
}
