using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lets buttons that stand in the room be pressed by dipping a controller into them, as one does with real keys.</summary>
public sealed class SimpleXrSelector : Component
{
    /// <summary>In metres; who comes from behind presses nothing.</summary>
    const float Depth = 0.03f;

    readonly float[] before = new float[2];
    HandRay[] hands = [];

    protected override void OnEnabled()
    {
        hands = [.. World.Scenes.Objects(alsoInactive: false).SelectNonNull(static each => each.Get<HandRay>())];
        Array.Fill(before, float.MaxValue);
    }

    protected override void OnAfterFrame()
    {
        for (int i = 0; i < hands.Length; i++)
        {
            Vector3 tip = Transform.PointToLocal(hands[i].Transform.Position);
            float depth = tip.Z * Transform.Scale.Z, last = before[i];
            before[i] = depth;
            if (last >= 0 || depth is < 0 or > Depth) continue;
            Vector3 front = Transform.PointToWorld(tip with { Z = -1 });
            PointerHit? hit = World.Get<Pointers>().FindHit(new Vector2(-1e4f), new Ray(front, Transform.Forward));
            if (hit?.Object.GetAbove<Button>() is { IsUsable: true } button && button.Object.IsWithin(Object))
                button.Click();
        }
    }
}
