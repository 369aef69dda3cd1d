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
    /// <summary>Farther than this, in metres, a foot is not held back: the leg is not long enough.</summary>
    const float Farthest = 0.4f;

    /// <summary>Metres a second by which a foot leaves the way of the loops.</summary>
    const float Speed = 5;

    /// <summary>How high a foot is lifted at least on its way to another place, in metres, and from how far on.</summary>
    const float Clearance = 0.07f, LiftsFrom = 0.15f;

    /// <summary>Toes that the loops have higher than this, in metres, are off the ground.</summary>
    const float Ground = 0.04f;

    /// <summary>Degrees a second by which a foot follows the body's turn, in the air and on the ground.</summary>
    const float Swivel = 1500, Shuffle = 40;

    /// <summary>Degrees by which hips turn over a standing foot before they take it along.</summary>
    const float Twist = 30;

    /// <summary>Metres by which a foot stands behind or ahead of a body that has come to rest.</summary>
    const float Stagger = 0.13f;

    readonly Animator animator = figure.Animator;
    readonly int toes = figure.Animator.Skeleton[isLeft ? "toes.L" : "toes.R"];

    /// <summary>Where the body looked when it put the foot down, in degrees.</summary>
    float heading;

    /// <summary>From where the loops have the foot to where it belongs, in the figure's space.</summary>
    public Vector3 Offset { get; private set; }

    /// <param name="step">Seconds since the last moment, in either direction; none after a jump of the clock.</param>
    public void Work(Strides? strides, float time, float? step)
    {
        if (step == null || strides == null) heading = animator.Heading;
        Vector3 wanted = strides == null ? Vector3.Zero : Wanted(strides, time, MathF.Abs(step ?? 0));
        Offset = step is { } passed ? Blend.Towards(Offset, wanted, Speed * MathF.Abs(passed)) : wanted;
    }

    Vector3 Wanted(Strides strides, float time, float passed)
    {
        (Strides.Contact last, Strides.Contact next) = strides.ContactsAt(time, isLeft);
        Vector3 now = Loop(strides, time), offset;
        bool isUp = last != next || now.Y > Ground * figure.Scale;
        float behind = Angles.Difference(heading, animator.Heading), most = (isUp ? Swivel : Shuffle) * passed;
        behind -= Math.Clamp(behind, -most, most);
        heading = animator.Heading - Math.Clamp(behind, -Twist, Twist);

        Vector3 from = Stand(strides, last);
        float lift = 0;
        if (last == next)
        {
            offset = from - now;
        }
        else
        {
            // In the air the foot goes the way of the loops, from the one place to the other.
            float done = (time - last.Leaves) / (next.Lands - last.Leaves);
            Vector3 to = Stand(strides, next);
            offset = Vector3.Lerp(from - Loop(strides, last.Leaves), to - Loop(strides, next.Lands), Blend.Smooth(0, 1, done));
            lift = Clearance * MathF.Sin(done * MathF.PI) * Blend.Smooth(0, LiftsFrom, Vector3.Distance(from, to));
            lift = MathF.Max(lift - now.Y, 0);
        }

        offset = offset.Flat();
        float length = offset.Length();
        return (length > Farthest ? offset * (Farthest / length) : offset) + Vector3.UnitY * lift;
    }

    /// <summary>Where the foot stands: beside the middle of the way that the body makes meanwhile, so that the leg reaches it all the time.</summary>
    Vector3 Stand(Strides strides, Strides.Contact contact)
    {
        Vector3 body = strides.PlaceAt(contact.Middle), way = (strides.PlaceAt(contact.Lands) + strides.PlaceAt(contact.Leaves)) / 2 - body;
        Vector3 velocity = Local(strides.VelocityAt(contact.Middle)) / figure.Scale;
        if (way.Length() > Stagger) way = way.Direction() * Stagger;
        float middle = (isLeft ? 0 : 0.5f) + figure.Model.Stride.StanceAt(velocity.Length()) / 2;
        Vector3 leg = animator.StepAt(toes, Gait.Wrap(middle), new Vector2(velocity.X, velocity.Z));
        return Local(body + way) + Vector3.Transform(leg, Angles.FromEuler(0, heading - animator.Heading, 0));
    }

    /// <summary>Where the loops have the foot at a moment.</summary>
    Vector3 Loop(Strides strides, float time)
    {
        Vector3 velocity = Local(strides.VelocityAt(time)) / figure.Scale;
        return Local(strides.PlaceAt(time)) + animator.StepAt(toes, Gait.Wrap(strides.CountAt(time)), new Vector2(velocity.X, velocity.Z));
    }

    /// <summary>Turned like the figure, but seen from the middle of the field.</summary>
    Vector3 Local(Vector3 way) => animator.Transform.DirectionToLocal(way);
}
