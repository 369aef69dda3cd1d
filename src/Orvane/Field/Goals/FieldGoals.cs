using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The two goals of a place as things that balls meet, and as flat drawings.</summary>
static class FieldGoals
{
    /// <summary>Puts the goals of a place under one object. A sport without goals has two empty ones in its end zones.</summary>
    public static SceneObject Gather(Venue venue, SceneObject scenery, out Transform goal0, out Transform goal1)
    {
        SceneObject low = scenery.Find("goal0") ?? new SceneObject("goal0") { Transform = { LocalPosition = venue.Goal } };
        SceneObject high = scenery.Find("goal1") ?? new SceneObject("goal1") { Transform = { LocalPosition = venue.OtherGoal } };
        (goal0, goal1) = (low.Transform, high.Transform);
        return new SceneObject("GoalMeshes").Add(low, high);
    }

    /// <summary>What balls meet. It stands apart from what is seen, so that a ball flies the same in every view.</summary>
    public static SceneObject Harden(Venue venue) => new SceneObject("GoalBodies").Add(
        new SceneObject("goal0") { Transform = { LocalPosition = venue.Goal } }.Add([.. Bodies(venue, 1)]),
        new SceneObject("goal1") { Transform = { LocalPosition = venue.OtherGoal } }.Add([.. Bodies(venue, -1)]));

    public static SceneObject Draw(Venue venue, Color color)
    {
        SceneObject low = new("goal0") { Transform = { LocalPosition = venue.Goal with { Y = 0 } } };
        SceneObject high = new("goal1") { Transform = { LocalPosition = venue.OtherGoal with { Y = 0 }, LocalEuler = new Vector3(0, 180, 0) } };
        foreach (SceneObject goal in (ReadOnlySpan<SceneObject>)[low, high])
        {
            if (venue == Venue.Soccer)
                goal.Add(Marks.Line("frame", 0.12f, color, Marks.Order.Item, new(-3.66f, 0), new(-3.66f, -2), new(3.66f, -2), new(3.66f, 0)));
            if (venue == Venue.Basketball)
            {
                goal.Add(
                    Marks.Ring("rim", 0.2286f, 0.06f, color, Marks.Order.Item),
                    Marks.Line("board", 0.08f, color, Marks.Order.Item, new(-0.915f, -0.381f), new(0.915f, -0.381f)));
            }
        }

        return new SceneObject("GoalDrawing").Add(low, high);
    }

    /// <param name="field">1 where the field lies towards +z.</param>
    static IEnumerable<SceneObject> Bodies(Venue venue, int field)
    {
        if (venue == Venue.Basketball)
        {
            yield return Solid("rim", Vector3.Zero, new RingCollider { IsSolid = true });
            yield return Solid("board", new Vector3(0, 0.38f, -0.4f * field), new BoxCollider { IsSolid = true, Size = new Vector3(1.83f, 1.07f, 0.04f) });
        }

        if (venue == Venue.Soccer)
        {
            // The net hangs down from 0.9 m behind the bar to 2 m behind the line.
            SceneObject back = Solid("back", new Vector3(0, 1.22f, -1.5f * field), Net(7.32f, 2.7f, 0.1f));
            back.Transform.LocalEuler = new Vector3(25 * field, 0, 0);
            yield return back;
            yield return Solid("roof", new Vector3(0, 2.49f, -0.45f * field), Net(7.32f, 0.1f, 0.9f));
            foreach (int side in new[] { -1, 1 }) yield return Solid("side", new Vector3(3.71f * side, 1.22f, -field), Net(0.1f, 2.44f, 2));
        }
    }

    static BoxCollider Net(float width, float height, float depth) =>
        new() { IsSolid = true, Bounce = 0.15f, Hold = 0.5f, Size = new Vector3(width, height, depth) };

    static SceneObject Solid(string name, Vector3 place, Collider body) =>
        new(name, body) { Layer = SceneLayers.PhysicsBarriers, Transform = { LocalPosition = place } };
}
