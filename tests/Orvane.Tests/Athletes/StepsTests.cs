using Engine.Animation;
using Orvane.Figures;

namespace Orvane.Tests;

public class StepsTests
{
    [Fact]
    public void WhoRunsWhenAPlayOpensIsInFullStride()
    {
        using var field = new DemoField(SPORTS.ULTIMATE);
        field.Open(1);
        foreach (Engine.Transform player in field.Store.appState.WorldObjectsState.PlayerTransformForId.Values)
        {
            float hips = player.Object.GetBelow<Animator>()!.Bones.ObjectOf("hips").Transform.Position.Y / player.Object.GetBelow<Figure>()!.Scale;
            Assert.InRange(hips, 0.87f, 1.05f);
        }
    }
}
