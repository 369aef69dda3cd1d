using System.Numerics;

namespace Engine.Animation;

/// <summary>A walking or running clip that covers <see cref="Stride"/> metres in one cycle, towards a heading relative to the figure.</summary>
public readonly record struct GaitLoop(Clip Clip, float Heading, float Speed, float Stride);

/// <summary>
/// Walks and runs in all directions. How far the figure gets in one cycle depends on its speed alone, never on its heading:
/// so the phase of the steps follows from the way that was covered, and whoever plays, scrubs or rewinds to a moment sees
/// the same foot on the ground. Loops are chosen by their stride, which keeps that foot where it stands.
/// </summary>
public sealed class Gait : Motion
{
    const float Sector = 45;
    const float Standing = 0.02f;

    /// <summary>Who stands and turns faster than this, in degrees a second, begins to lift the feet.</summary>
    const float SlowestTurn = 15, FastestTurn = 70, MostStepping = 0.8f, TurnOfTwoSteps = 90;

    readonly Clip idle;
    readonly GaitLoop[][] directions;
    readonly GaitLoop[] measure;

    /// <param name="idle">Standing still.</param>
    /// <param name="loops">Loops for the headings 0, 45, ... 315 degrees.</param>
    /// <param name="measure">The loops straight ahead that set the stride for each speed; a figure's gaits share them.</param>
    public Gait(Clip idle, IEnumerable<GaitLoop> loops, IEnumerable<GaitLoop> measure)
    {
        this.idle = idle;
        directions = [.. Enumerable.Range(0, 8).Select(_ => Array.Empty<GaitLoop>())];
        foreach (var group in loops.GroupBy(loop => Index(loop.Heading))) directions[group.Key] = [.. group.OrderBy(loop => loop.Stride)];
        if (directions.Any(each => each.Length == 0)) throw new ArgumentException("A gait needs loops in all eight directions.");
        this.measure = [.. measure.OrderBy(loop => loop.Speed)];
    }

    /// <summary>Metres covered in one cycle of two steps, at a speed in metres a second.</summary>
    public float StrideAt(float speed)
    {
        GaitLoop below = default;
        foreach (GaitLoop loop in measure)
        {
            if (speed <= loop.Speed) return Blend.Lerp(below.Stride, loop.Stride, (speed - below.Speed) / (loop.Speed - below.Speed));
            below = loop;
        }

        return below.Stride;
    }

    /// <summary>Cycles a second at a speed.</summary>
    public float CadenceAt(float speed) => speed < Standing ? 0 : speed / StrideAt(speed);

    public override void Pose(Pose into, float seconds, Animator animator)
    {
        into.BeginSum();
        Vector2 velocity = animator.Velocity;
        float speed = velocity.Length(), standing = 1;
        if (speed >= Standing)
        {
            float heading = MathF.Atan2(velocity.X, velocity.Y) * Angles.ToDegrees;
            standing = AddLoops(into, animator.Phase, Angles.Wrap360(heading), StrideAt(speed));
        }

        float stepping = standing * Blend.Smooth(SlowestTurn, FastestTurn, animator.Turning) * MostStepping;
        if (stepping > 0) AddLoop(into, measure[0].Clip, Wrap(animator.Heading / TurnOfTwoSteps), stepping);
        if (standing > 0) idle.AddTo(into, Wrap(animator.IdleSeconds / idle.Seconds) * idle.Seconds, standing - stepping);
        into.EndSum();
    }

    public static float Wrap(float cycles) => cycles - MathF.Floor(cycles);

    /// <summary>Blends the two neighbouring directions so that together they cover the stride along the heading. Returns the share left for standing.</summary>
    float AddLoops(Pose into, float phase, float heading, float stride)
    {
        int first = (int)(heading / Sector) % 8, second = (first + 1) % 8;
        float past = heading - MathF.Floor(heading / Sector) * Sector;
        float toSecond = MathF.Sin(past * Angles.ToRadians), toFirst = MathF.Sin((Sector - past) * Angles.ToRadians);

        // Two ways at an angle add up to less than their lengths.
        float wanted = stride * (toFirst + toSecond) / MathF.Sin(Sector * Angles.ToRadians);
        float a = MathF.Min(wanted, directions[first][^1].Stride), b = MathF.Min(wanted, directions[second][^1].Stride);
        float share = a * toSecond / (a * toSecond + b * toFirst);
        return AddDirection(into, directions[first], phase, a, 1 - share) + AddDirection(into, directions[second], phase, b, share);
    }

    static float AddDirection(Pose into, GaitLoop[] loops, float phase, float stride, float weight)
    {
        if (weight <= 0) return 0;
        int above = 0;
        while (above < loops.Length - 1 && loops[above].Stride < stride) above++;
        float low = above == 0 ? 0 : loops[above - 1].Stride;
        float high = Math.Clamp((stride - low) / (loops[above].Stride - low), 0, 1);
        AddLoop(into, loops[above].Clip, phase, weight * high);
        if (above == 0) return weight * (1 - high);
        AddLoop(into, loops[above - 1].Clip, phase, weight * (1 - high));
        return 0;
    }

    static void AddLoop(Pose into, Clip clip, float phase, float weight)
    {
        if (weight > 0) clip.AddTo(into, phase * clip.Seconds, weight);
    }

    static int Index(float heading) => (int)MathF.Round(Angles.Wrap360(heading) / Sector) % 8;
}
