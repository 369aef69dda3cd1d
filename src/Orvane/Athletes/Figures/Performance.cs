using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>
/// A figure in its role. It goes through the role ahead of the clock, to learn where its feet come down, and shows any moment whole and
/// at once.
/// </summary>
sealed class Performance
{
    const int Layers = 3;

    /// <summary>Metres from the ground to the hips, and how far they come down at most for legs that are too short.</summary>
    const float HipHeight = 0.95f;
    internal const float LowestSink = 0.14f;

    /// <summary>Metres by which hips come down for each degree of lean: who sets off, turns or stops does it from the knees.</summary>
    const float Crouch = 0.006f;

    /// <summary>How much of the lean the feet make up for: outside of a bend, and behind a start.</summary>
    const float Aside = 0.6f, Behind = 0.15f;

    /// <summary>Hips begin to come down so many ticks before they have to.</summary>
    const int Softness = 4;

    readonly Figure figure;

    /// <summary>By tick: how many cycles of two steps are done, and how far hips come down: with a lean, and for legs that are too short.</summary>
    readonly float[] steps, sinks;
    readonly Footwork left, right;

    /// <summary>Up to which tick the motion is known, the steps that follow from it, and how low the hips are.</summary>
    int noted, planned, learnt;
    float shown;
    bool isPosed;

    public Performance(Figure figure, Role role)
    {
        (this.figure, Role) = (figure, role);
        (steps, sinks) = (role.StepsIn(figure.Model.Stride), new float[role.Count]);
        left = new Footwork(role.Count, figure.Legs.LengthOf(figure.Legs.Left));
        right = new Footwork(role.Count, figure.Legs.LengthOf(figure.Legs.Right));
    }

    public Role Role { get; }

    /// <summary>The moment that is shown.</summary>
    public Posture Now { get; private set; }

    /// <summary>Where a point of the body is at another moment than the one that is shown.</summary>
    public Vector3 PlaceOf(Transform point, float time)
    {
        float now = shown;
        Show(time);
        Vector3 place = Now.ToField(figure.Animator.Transform.PointToLocal(point.Position));
        Show(now);
        return place;
    }

    public void Show(float time)
    {
        if (isPosed && time == shown)
        {
            figure.Animator.Bones.Reset();
            return;
        }

        Learn(time);
        (shown, Now, isPosed) = (time, Role.At(time), true);
        Pose(time, Now);
        Legs legs = figure.Legs;
        legs.Stand(StepOf(left, legs.Left, time, Now), StepOf(right, legs.Right, time, Now), Now.ToBody(Now.Lean), SinkAt(time));
    }

    /// <summary>Goes on with the role until everything is known that a moment depends on.</summary>
    void Learn(float time)
    {
        int until = Math.Min((int)(time / Ticks.Length) + 2 * Softness + 2, sinks.Length);
        while (learnt < until)
        {
            if (planned == sinks.Length || (planned > learnt && left.Knows(learnt) && right.Knows(learnt)))
            {
                float crouch = Role.At(learnt * Ticks.Length).Lean.Length() * Crouch * figure.Scale;
                sinks[learnt] = MathF.Min(MathF.Max(crouch, MathF.Max(left.Missing(learnt), right.Missing(learnt))), LowestSink * figure.Scale);
                learnt++;
                continue;
            }

            while (noted < Math.Min(planned + Footwork.Ahead, sinks.Length)) Note(noted++);
            Footwork.Plan(left, right, planned++);
        }
    }

    /// <summary>What the motion alone makes of the body.</summary>
    void Pose(float time, Posture now)
    {
        Animator animator = figure.Animator;
        Vector3 velocity = now.ToBody(now.Velocity) / PlayerCharacter.PlayerMaxSpeed;
        animator.Set("Forward", velocity.Z);
        animator.Set("Sideways", velocity.X);
        animator.Phase = Gait.Wrap(Ticks.At(time, sinks.Length).In(steps));
        animator.IdleSeconds = time + Role.Start * 10;
        for (int layer = 0; layer < Layers; layer++) Role.Layer(layer).Show(animator, layer, time);
    }

    /// <summary>Learns what the motion alone does with the legs at a tick.</summary>
    void Note(int tick)
    {
        float time = tick * Ticks.Length;
        Posture now = Role.At(time);
        Pose(time, now);
        Legs legs = figure.Legs;
        Vector3 aside = UnderLean(figure, now);
        Vector3 OnField(int bone) => now.ToField(figure.Animator.Bones.Position(bone));
        left.Note(tick, OnField(legs.Left.Toes) + aside, OnField(legs.Left.Foot) + aside, now.Heading);
        right.Note(tick, OnField(legs.Right.Toes) + aside, OnField(legs.Right.Foot) + aside, now.Heading);
        legs.Lean(now.ToBody(now.Lean));
        left.NoteHip(tick, OnField(legs.Left.Upper));
        right.NoteHip(tick, OnField(legs.Right.Upper));
    }

    Legs.Step StepOf(Footwork foot, Legs.Leg leg, float time, Posture now)
    {
        Vector3 toes = now.ToField(figure.Animator.Bones.Position(leg.Toes)) + UnderLean(figure, now);
        Footwork.Sole sole = foot.At(time, toes, now.Heading);
        return new Legs.Step(now.ToBody(sole.Place - now.Place), sole.Heading - now.Heading);
    }

    /// <summary>How far down the hips are: on a soft line below all that the legs ask for.</summary>
    float SinkAt(float time)
    {
        Ticks moment = Ticks.At(time, sinks.Length);
        return Blend.Lerp(Soft(moment.Before), Soft(moment.Before + 1), moment.After);

        float Soft(int tick)
        {
            float sum = 0;
            for (int i = 1 - Softness; i < Softness; i++) sum += Deepest(tick + i) * (Softness - Math.Abs(i));
            return sum / (Softness * Softness);
        }

        float Deepest(int tick)
        {
            int from = Math.Clamp(tick - Softness, 0, sinks.Length - 1), until = Math.Clamp(tick + Softness + 1, from + 1, sinks.Length);
            float deepest = 0;
            foreach (float each in sinks.AsSpan(from..until)) deepest = MathF.Max(deepest, each);
            return deepest;
        }
    }

    /// <summary>How far from under the body its feet are when it leans.</summary>
    internal static Vector3 UnderLean(Figure figure, Posture now)
    {
        Vector3 lean = now.ToBody(now.Lean) * (-Angles.ToRadians * HipHeight * figure.Scale);
        return Vector3.Transform(new Vector3(lean.X * Aside, 0, lean.Z * Behind), now.Turn);
    }
}
