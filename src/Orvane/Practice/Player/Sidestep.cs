using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Leads the practising user around others: nobody runs through a defender.</summary>
static class Sidestep
{
    /// <summary>Metres between the middles of two who brush past each other, and the distance at which the user begins to turn aside.</summary>
    const float Shoulders = 0.6f, Sight = 1.4f;

    /// <summary>The push, or one of the same strength that leads past whoever stands in its way.</summary>
    public static Vector3 Past(IReadOnlyList<Vector3> others, Vector3 from, Vector3 push)
    {
        float heading = Angles.Heading(push);
        Vector3? ahead = others.Where(each => Stands(each, heading)).Select(each => (Vector3?)each).MinBy(each => Vector3.Distance(from, each!.Value));
        if (push == Vector3.Zero || ahead is not { } other) return push;

        float there = Angles.Heading(other - from);
        float past = there + MathF.CopySign(Width(other), Angles.Difference(there, heading));
        // Whom two close the way to gets through between them, and is never held.
        return others.Any(each => each != other && Stands(each, past)) ? push : Angles.FromHeading(past) * push.Length();

        bool Stands(Vector3 each, float way) =>
            Vector3.Distance(from, each) < Sight && MathF.Abs(Angles.Difference(Angles.Heading(each - from), way)) < Width(each);

        // Degrees on either side that somebody takes up.
        float Width(Vector3 each) => MathF.Asin(MathF.Min(Shoulders / Vector3.Distance(from, each), 1)) * Angles.ToDegrees;
    }
}
