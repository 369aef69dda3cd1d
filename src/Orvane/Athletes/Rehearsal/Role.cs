using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>
/// What one player does in a rehearsed option. The play changes speeds, directions and looks at once; a body eases from one into the
/// next, and so cuts corners by up to a step.
/// </summary>
/// <param name="start">Where in the cycles of steps and breath the player begins, from 0 to 1.</param>
/// <param name="scale">How long the player's legs are; 1 is everybody's measure.</param>
/// <param name="others">Those who came before: the player keeps out of their step.</param>
sealed class Role(int ticks, float start, float scale, Role[] others)
{
    /// <summary>What somebody leans at most, in degrees: into a start, against a stop, and into a turn.</summary>
    const float Starting = 18, Stopping = 12, Turning = 17;

    const float Gravity = 9.81f;

    /// <summary>Degrees a second.</summary>
    const float FastestTurn = 500;

    /// <summary>Degrees from which on a turn is one right round: that goes past the same side there and back.</summary>
    const float RightRound = 170, Past = 50;

    /// <summary>Metres within which one sees that two run in step, and the part of a cycle that they keep apart.</summary>
    const float Nearby = 7, OutOfStep = 0.25f;

    /// <summary>The part by which somebody's steps get quicker or slower for that.</summary>
    const float GivesWay = 0.1f;

    /// <summary>Head and hands begin so many ticks early, and end as many late.</summary>
    const int Glance = 8, Grasp = 4;

    readonly Cues[] cues = [new(), new(), new()];
    float[]? steps;
    readonly float[] ways = new float[ticks];
    float[] headings = new float[ticks];
    Vector3[] places = new Vector3[ticks], velocities = [], leans = [];
    Vector3[] gazes = new Vector3[ticks], hands = new Vector3[ticks], shields = new Vector3[ticks];

    public int Count => ticks;
    public float Start => start;

    /// <summary>What a layer of the animator shows.</summary>
    public Cues Layer(int layer) => cues[layer];

    public Posture At(float time)
    {
        Ticks moment = Ticks.At(time, ticks);
        return new Posture(moment.In(places), moment.In(headings), moment.In(velocities), moment.In(leans))
        {
            Way = moment.In(ways),
            Gaze = moment.In(gazes),
            Hands = moment.In(hands),
            Shields = moment.In(shields),
        };
    }

    /// <summary>Notes what the play asks for at a tick.</summary>
    public void Add(int tick, PlayerInstantData instant, float facing, PlayerStanceInfo stance, Attention attention)
    {
        // A damaged play may ask for an angle that is none.
        if (!(MathF.Abs(facing) < 3600)) facing = 0;
        headings[tick] = tick == 0 ? facing : headings[tick - 1] + Turn(headings[tick - 1], facing);
        places[tick] = instant.LocationInstant.Location;
        gazes[tick] = attention.GazeOf(instant);
        hands[tick] = attention.HandsOf(instant);
        shields[tick] = stance.TripleThreatType switch
        {
            TRIPLE_THREAT_TYPE.LEFT => Vector3.UnitX,
            TRIPLE_THREAT_TYPE.RIGHT => Vector3.UnitY,
            _ => Vector3.Zero,
        };
        foreach (AnimationData motion in Motions.Of(instant, stance)) cues[motion.LayerIndex].Add(motion, tick * Ticks.Length);
    }

    /// <summary>Makes one movement of it, after the last tick.</summary>
    public void Learn()
    {
        headings = Tables.Limited(Tables.Eased(Tables.Steady(headings)), FastestTurn);
        places = Tables.Eased(places);
        velocities = Tables.Change(places);
        leans = Tables.Change(velocities);
        for (int i = 0; i < ticks; i++) leans[i] = Lean(leans[i], Angles.FromEuler(0, headings[i], 0));
        for (int i = 1; i < ticks; i++) ways[i] = ways[i - 1] + Vector3.Distance(places[i], places[i - 1]);
        gazes = Tables.Eased(gazes, Glance);
        hands = Tables.Eased(hands, Grasp);
        shields = Tables.Eased(shields, Grasp);
    }

    /// <summary>By tick: how many cycles of two steps the player has done.</summary>
    public float[] StepsIn(Gait gait)
    {
        if (steps != null) return steps;
        steps = new float[ticks];
        steps[0] = start;
        for (int i = 1; i < ticks; i++)
            steps[i] = steps[i - 1] + gait.CadenceAt(velocities[i].Length() / scale) * (1 + GivesWay * Push(i, gait)) * Ticks.Length;
        return steps;
    }

    /// <summary>From -1 to 1: how much slower or faster steps have to be for the player to get out of the step of those nearby.</summary>
    float Push(int tick, Gait gait)
    {
        float push = 0;
        foreach (Role other in others)
        {
            if (Vector3.DistanceSquared(places[tick], other.places[tick]) > Nearby * Nearby) continue;
            float ahead = Gait.Wrap(steps![tick - 1] - other.StepsIn(gait)[tick - 1] + 0.5f) - 0.5f;
            push += MathF.CopySign(MathF.Max(1 - MathF.Abs(ahead) / OutOfStep, 0), ahead);
        }

        return Math.Clamp(push, -1, 1);
    }

    static float Turn(float from, float to)
    {
        float way = Angles.Difference(from, to);
        bool isOtherSide = MathF.Abs(way) > RightRound && MathF.Abs(Angles.Difference(from + way / 2, Past)) > 90;
        return isOtherSide ? way - MathF.Sign(way) * 360 : way;
    }

    internal static Vector3 Lean(Vector3 acceleration, Quaternion heading)
    {
        Vector3 own = Vector3.Transform(acceleration, Quaternion.Inverse(heading)) * (Angles.ToDegrees / Gravity);
        return Vector3.Transform(new Vector3(Most(own.X, Turning), 0, Most(own.Z, own.Z > 0 ? Starting : Stopping)), heading);

        static float Most(float wanted, float most) => most * MathF.Tanh(wanted / most);
    }
}
