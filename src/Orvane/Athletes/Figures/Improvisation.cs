using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>
/// A figure that a user steers. Nobody knows where it goes next, so its body follows with the weight that it has, and its feet
/// stand still until they have to step after it.
/// </summary>
sealed class Improvisation(Figure figure)
{
    /// <summary>Seconds in which a good half of a change of pace is done, and in which the body is back where the user has it.</summary>
    const float Inertia = 0.09f, Return = 0.25f;

    /// <summary>Seconds in which hips come down and up again.</summary>
    const float Sinking = 0.08f;

    readonly Cues[] cues = [new(), new(), new()];
    readonly LiveFoot left = new(figure.Legs, figure.Legs.Left), right = new(figure.Legs, figure.Legs.Right);
    Vector3 ahead, lean;
    float? last;
    float sink;

    public Posture Now { get; private set; }

    /// <param name="player">Where the user has the player.</param>
    /// <param name="scale">How much faster than the play the player goes.</param>
    /// <param name="isSettled">The clock has jumped: the figure stands as if it had always stood there.</param>
    public void Show(Transform player, PlayerInstantData instant, PlayerStanceInfo stance, float time, float scale, bool isSettled)
    {
        isSettled |= last == null || time < last;
        float step = isSettled ? 0 : (time - last!.Value) * scale;
        if (step == 0 && !isSettled) return;
        last = time;
        if (isSettled) (Now, ahead, lean, sink) = (default, player.Position, Vector3.Zero, 0);

        Move(player, step);
        Pose(instant, stance, time, step);
        Vector3 aside = Performance.UnderLean(figure, Now);
        bool leftStands = left.Stands;
        left.Go(Now, aside, step, right.Stands, isSettled);
        right.Go(Now, aside, step, leftStands && left.Stands, isSettled);
        float missing = MathF.Max(left.Missing(Now), right.Missing(Now));
        sink = isSettled ? missing : Blend.Lerp(sink, missing, Share(step, Sinking));
        figure.Legs.Stand(left.StepFor(Now), right.StepFor(Now), Now.ToBody(Now.Lean), MathF.Min(sink, Performance.LowestSink * figure.Scale));
    }

    /// <summary>The body takes up the pace of the user, and so lags behind for a moment.</summary>
    void Move(Transform player, float step)
    {
        Vector3 place = player.Position, wanted = step == 0 ? Vector3.Zero : (place - ahead) / step, velocity = Now.Velocity;
        ahead = place;
        Vector3 pull = (wanted - velocity) / Inertia;
        velocity = Vector3.Lerp(velocity, wanted, Share(step, Inertia));
        Vector3 body = step == 0 ? place : Now.Place + velocity * step;
        body = Vector3.Lerp(body, place, Share(step, Return));
        lean = Vector3.Lerp(lean, Role.Lean(pull, player.Rotation), Share(step, Inertia));
        Now = new Posture(body, player.Euler.Y, velocity, lean) { Way = Now.Way + velocity.Length() * step };
        figure.Animator.Transform.Position = body;
    }

    void Pose(PlayerInstantData instant, PlayerStanceInfo stance, float time, float step)
    {
        Animator animator = figure.Animator;
        Vector3 velocity = Now.ToBody(Now.Velocity) / PlayerCharacter.PlayerMaxSpeed;
        animator.Set("Forward", velocity.Z);
        animator.Set("Sideways", velocity.X);
        animator.Phase = Gait.Wrap(animator.Phase + step * figure.CadenceAt(Now.Velocity.Length()));
        animator.IdleSeconds = time;
        foreach (AnimationData motion in Motions.Of(instant, stance)) cues[motion.LayerIndex].Add(motion, time);
        for (int layer = 0; layer < cues.Length; layer++) cues[layer].Show(animator, layer, time);
    }

    static float Share(float step, float seconds) => 1 - MathF.Exp(-step / seconds);
}
