using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Keeps a line from getting thinner than a pixel, where it would vanish in places.</summary>
public sealed class HairLine : Component
{
    /// <summary>In metres, wherever that is more.</summary>
    public required float Width { get; init; }

    protected override void OnAfterFrame()
    {
        LineVisual line = Object.Get<LineVisual>()!;
        if (World.Get<CameraSet>().OfWindow is not { } camera) return;
        Vector3 middle = Transform.PointToWorld((line.Points[0] + line.Points[line.Points.Count / 2]) / 2);
        line.Width = MathF.Max(Width, 1 / camera.PixelsPerMetre(Vector3.Distance(camera.Transform.Position, middle)));
    }
}
