using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane.Figures;

/// <summary>
/// Keeps a foot that is on the ground where it came down, also when its owner slows down, speeds up or runs a bend while it stands:
/// there the loops alone would let it slide.
/// </summary>
sealed class Footing(Figure figure, bool isLeft)
{
    /// <summary>The part of a cycle in which a lifted foot forgets where it stood, or gets ready for where it will stand.</summary>
    const float Forgetting = 0.15f;

    /// <summary>Farther than this, in metres, a foot is not held back: the leg is not long enough.</summary>
    const float Farthest = 0.3f;

    /// <summary>Metres a second by which a foot leaves the way of the loops.</summary>
    const float Speed = 2.5f;

    readonly Animator animator = figure.Animator;
    readonly int toes = figure.Animator.Skeleton[isLeft ? "toes.L" : "toes.R"];

    /// <summary>From where the loops have the foot to where it belongs, in the figure's space.</summary>
    public Vector3 Offset { get; private set; }

    /// <param name="step">Seconds since the last moment, in either direction; none after a jump of the clock.</param>
    public void Work(in Strides? strides, float time, float? step)
    {
        Vector3 wanted = strides is { } steps ? Wanted(steps, time) : Vector3.Zero;
        Offset = step is { } passed ? Blend.Towards(Offset, wanted, Speed * MathF.Abs(passed)) : wanted;
    }

    Vector3 Wanted(in Strides strides, float time)
    {
        float foot = isLeft ? 0 : 0.5f, count = strides.CountAt(time) - foot, step = MathF.Floor(count), phase = count - step;
        float stance = strides.StanceOf(step + foot);
        Vector3 offset = phase < stance
            ? Hold(strides, step, phase, stance)
            : Hold(strides, step, stance, stance) * (1 - Blend.Smooth(stance, stance + Forgetting, phase))
                + Hold(strides, step + 1, 0, strides.StanceOf(step + 1 + foot)) * Blend.Smooth(1 - Forgetting, 1, phase);
        float length = offset.Length();
        return length > Farthest ? offset * (Farthest / length) : offset;
    }

    /// <summary>What a step lacks at one of its phases to stand where it stands when the body is right above it.</summary>
    Vector3 Hold(in Strides strides, float step, float phase, float stance)
    {
        float foot = isLeft ? 0 : 0.5f, middle = stance / 2;
        Vector3 body = strides.PlaceAt(strides.TimeOf(step + foot + middle)) - strides.PlaceAt(strides.TimeOf(step + foot + phase));
        Vector3 leg = animator.StepAt(toes, Gait.Wrap(foot + middle)) - animator.StepAt(toes, Gait.Wrap(foot + phase));
        return (animator.Transform.DirectionToLocal(body) + leg).Flat();
    }
}
