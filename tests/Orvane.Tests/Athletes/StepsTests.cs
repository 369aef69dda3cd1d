/*
 * Measures how high the hips of animated players are, to see that runners stand tall and leaning
 * players sink. Both tests open a demo field and walk its player transforms; the second also steps
 * through a whole play and compares averages.
 */
using Engine;
using Engine.Animation;

namespace Orvane.Tests;

public class StepsTests
{
    [Fact]
    public void WhoRunsWhenAPlayOpensIsInFullStride()
    {
        using var field = new DemoField(SPORTS.ULTIMATE);
        field.Open(1);
        foreach (Transform player in PlayersOn(field)) Assert.InRange(Hips(player), 0.87f, 1.05f);
    }

    [Fact]
    public void WhoCutsOrStopsGoesDownIntoTheKnees()
    {
        const float Upright = 2, Leaning = 12;
        using var field = new DemoField(SPORTS.SOCCER);
        field.Open(0);
        List<float> high = [], low = [];
        while (field.Time < field.Option.PlayDuration)
        {
            field.Do(ACTIONS.TIME_UPDATE, 0.1f);
            foreach (Transform player in PlayersOn(field))
            {
                // A lean between the two limits goes into neither list, so that only clear cases
                // are compared.
                float lean = player.Object.Get<IPlayerFigure>()!.At(field.Time).Lean.Length();
                if (lean < Upright) high.Add(Hips(player));
                else if (lean > Leaning) low.Add(Hips(player));
            }
        }

        // Average throws on an empty list, so the test also fails if nobody was upright or nobody
        // leaned.
        Assert.InRange(high.Average() - low.Average(), 0.085f, 0.14f);
    }

    static IEnumerable<Transform> PlayersOn(DemoField field) => field.Store.appState.WorldObjectsState.PlayerTransformForId.Values;

    /// <summary>How high they are, in metres, in a body of everybody's size.</summary>
    static float Hips(Transform player) =>
        player.Object.GetBelow<Animator>()!.Bones.ObjectOf("hips").Transform.Position.Y / player.Object.GetBelow<Figure>()!.Scale;
}
