using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Where one foot comes down through a whole role. On the ground it stays in its place, whatever the body above it does; when the body
/// has gone or turned too far it makes a step of its own.
/// </summary>
/// <param name="leg">How far an ankle can be from its hip, in metres.</param>
sealed class Footwork(int ticks, float leg)
{
    /// <summary>Toes that the motion has higher than this, in metres, are in the air.</summary>
    internal const float Ground = 0.05f;

    /// <summary>How far body and foot get from each other before the foot steps after it: in metres, and in degrees.</summary>
    const float Farthest = 0.15f, MostTwist = 35;

    /// <summary>No step looks farther ahead for its place than so many ticks.</summary>
    public const int Ahead = 30;

    /// <summary>No step takes fewer ticks.</summary>
    const int Quickest = 7;

    /// <summary>How high the toes are lifted at least in the middle of a step, in metres.</summary>
    const float Clearance = 0.08f;

    /// <summary>The part of a step in which the foot only rises, and only sinks.</summary>
    const float Upright = 0.1f;

    /// <summary>The part of a step in which the foot's weight goes off it, and comes back.</summary>
    const float Unloads = 0.3f;

    readonly float[] heights = new float[ticks], headings = new float[ticks];
    readonly Vector3[] places = new Vector3[ticks], hips = new Vector3[ticks], ankles = new Vector3[ticks];
    readonly List<Footfall> footfalls = [];
    bool stands;

    /// <summary>When the foot left the ground, when it may come down again, and for how many ticks the motion has had it in the air.</summary>
    int left, free, lifted;

    /// <param name="Swing">From 0 to 1, how much of the way to the next place is the motion's own.</param>
    readonly record struct Footfall(float Lands, float Leaves, Vector3 Place, float Heading, float Swing = 0);

    /// <summary>Where the toes belong on the field, and their heading in degrees.</summary>
    /// <param name="Weight">How much of the body the foot carries.</param>
    public readonly record struct Sole(Vector3 Place, float Heading, float Weight);

    /// <summary>What the motion alone would do with the foot, and where the body looks.</summary>
    public void Note(int tick, Vector3 toes, Vector3 ankle, float heading) =>
        (places[tick], heights[tick], ankles[tick], headings[tick]) = (toes.Flat(), toes.Y, ankle - toes, heading);

    public void NoteHip(int tick, Vector3 hip) => hips[tick] = hip;

    /// <summary>Goes on by a tick with both feet: while one steps of its own accord the other stands.</summary>
    public static void Plan(Footwork left, Footwork right, int tick)
    {
        (Footwork first, Footwork second) = left.Strain(tick) > right.Strain(tick) ? (left, right) : (right, left);
        first.Go(tick, second.stands);
        second.Go(tick, first.stands);
    }

    /// <summary>The foot stands at a tick that has been planned, or it is known where it will.</summary>
    public bool Knows(int tick) => stands || (footfalls.Count > 0 && footfalls[^1].Lands > tick);

    /// <summary>How far the hip has to come down at a tick, in metres, for the leg to be long enough.</summary>
    public float Missing(int tick)
    {
        Sole sole = At(tick * Ticks.Length, places[tick] with { Y = heights[tick] }, headings[tick]);
        Vector3 ankle = sole.Place + Vector3.Transform(ankles[tick], Angles.FromEuler(0, sole.Heading - headings[tick], 0));
        return Legs.Missing(hips[tick], ankle, leg) * sole.Weight;
    }

    /// <summary>
    /// On the ground the foot keeps its place. In the air it swings as the motion has it, from one place to the next; where the motion
    /// does not lift it, it makes a plain step.
    /// </summary>
    /// <param name="toes">Where the motion has the foot at this moment.</param>
    /// <param name="heading">Where the body looks.</param>
    public Sole At(float time, Vector3 toes, float heading)
    {
        float now = time / Ticks.Length;
        int last = footfalls.Count - 1;
        while (last > 0 && footfalls[last].Lands > now) last--;
        if (last < 0) return new Sole(toes, heading, 0);
        Footfall from = footfalls[last], to = footfalls[Math.Min(last + 1, footfalls.Count - 1)];
        if (now < from.Lands) return Coming(from, now / from.Lands, toes, heading);
        if (now <= from.Leaves) return new Sole(from.Place with { Y = toes.Y }, from.Heading, 1);

        float done = from == to ? 0 : (now - from.Leaves) / (to.Lands - from.Leaves);
        (Vector3 Place, float Heading) leaving = OffsetOf(from, from.Leaves), landing = OffsetOf(to, to.Lands);
        Vector3 swing = Vector3.Lerp(leaving.Place, landing.Place, Blend.Smooth(0, 1, done)) + toes;
        swing = Vector3.Lerp(from.Place, swing, Blend.Smooth(0, 2 * Upright, done));
        swing = Vector3.Lerp(to.Place, swing, Blend.Smooth(0, 2 * Upright, 1 - done));
        Vector3 step = Vector3.Lerp(from.Place, to.Place, Blend.Smooth(Upright, 1 - Upright, done));
        float lift = from == to ? 0 : LiftAt(done);
        return new Sole(
            Vector3.Lerp(step, swing, from.Swing) with { Y = MathF.Max(toes.Y, lift) },
            heading + Blend.Lerp(leaving.Heading, landing.Heading, Blend.Smooth(0, 1, done)),
            1 - Blend.Smooth(0, Unloads, MathF.Min(done, 1 - done)));
    }

    /// <summary>A foot that is in the air when the play opens.</summary>
    Sole Coming(Footfall to, float done, Vector3 toes, float heading)
    {
        (Vector3 Place, float Heading) landing = OffsetOf(to, to.Lands);
        float share = Blend.Smooth(0, 1, done);
        return new Sole(toes + landing.Place * share, heading + landing.Heading * share, 1 - Blend.Smooth(0, Unloads, 1 - done));
    }

    /// <summary>How far a foot on the ground is from where the motion has it.</summary>
    (Vector3 Place, float Heading) OffsetOf(Footfall footfall, float tick)
    {
        Ticks moment = Ticks.At(tick * Ticks.Length, places.Length);
        return (footfall.Place - moment.In(places), footfall.Heading - moment.In(headings));
    }

    void Go(int tick, bool otherStands)
    {
        bool isDown = IsDown(tick);
        if (!isDown) lifted++;
        if (!stands && isDown && tick >= free) Land(tick);
        else if (stands && (!isDown || (otherStands && Strain(tick) > 1))) Leave(tick);
    }

    void Land(int tick)
    {
        // It comes down in the middle of where it will be wanted.
        Vector3 place = Vector3.Zero;
        float heading = 0;
        int until = tick;
        for (; until < Math.Min(tick + Ahead, places.Length) && IsDown(until) && Strain(tick, until) < 2; until++)
        {
            place += places[until];
            heading += headings[until];
        }

        stands = true;
        if (footfalls.Count > 0) footfalls[^1] = footfalls[^1] with { Swing = Blend.Smooth(0.4f, 0.9f, lifted / (float)(tick - left)) };
        footfalls.Add(new Footfall(Crossing(tick), float.MaxValue, place / (until - tick), heading / (until - tick)));
    }

    void Leave(int tick)
    {
        stands = false;
        (left, free, lifted) = (tick, tick + Quickest, IsDown(tick) ? 0 : 1);
        footfalls[^1] = footfalls[^1] with { Leaves = Crossing(tick) };
    }

    /// <summary>When the foot passed the ground's height on its way to a tick.</summary>
    float Crossing(int tick)
    {
        if (tick == 0 || IsDown(tick) == IsDown(tick - 1)) return tick;
        return tick - (heights[tick] - Ground) / (heights[tick] - heights[tick - 1]);
    }

    bool IsDown(int tick) => heights[tick] < Ground;

    /// <summary>How badly the foot stands where it is; from 1 on it has to step.</summary>
    float Strain(int tick) => stands ? Strain(footfalls[^1].Place, footfalls[^1].Heading, tick) : 0;

    float Strain(int from, int tick) => Strain(places[from], headings[from], tick);

    float Strain(Vector3 place, float heading, int tick) =>
        Strain(Vector3.Distance(place, places[tick]), heading - headings[tick]);

    /// <param name="done">How much of a step, from 0 to 1.</param>
    internal static float LiftAt(float done) => Clearance * (1 - MathF.Pow(2 * done - 1, 4));

    internal static float Strain(float distance, float twist) => MathF.Max(distance / Farthest, MathF.Abs(twist) / MostTwist);
}
