using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>What a hand points at grows a little: from afar another colour alone is easily missed.</summary>
public sealed class VRGrowWhenHovered : Component
{
    static readonly Vector2 Growth = new(1.06f);

    HandRay[] rays = [];
    List<UiRect> grown = [];

    protected override void OnCreated() => rays = [.. Object.Walk().SelectNonNull(static each => each.Get<HandRay>())];

    protected override void OnAfterFrame()
    {
        List<UiRect> now = [.. rays.SelectNonNull(Hovered).Distinct()];
        foreach (UiRect left in grown.Except(now)) left.Scale /= Growth;
        foreach (UiRect met in now.Except(grown)) met.Scale *= Growth;
        grown = now;
    }

    protected override void OnDisabled()
    {
        foreach (UiRect each in grown) each.Scale /= Growth;
        grown.Clear();
    }

    /// <summary>A slider or a text that grew would slip away from under the beam.</summary>
    static UiRect? Hovered(HandRay ray) =>
        ray.Target?.GetAbove<Control>() is { IsUsable: true } control and (Button or Toggle or Dropdown) ? control.Object.Get<UiRect>() : null;
}
