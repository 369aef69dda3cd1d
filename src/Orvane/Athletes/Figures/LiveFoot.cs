using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>A foot of a figure that a user steers: on the ground it keeps its place, in the air it goes where the motion wants it.</summary>
sealed class LiveFoot(Legs legs, Legs.Leg leg)
{
    /// <summary>Seconds in which a lifted foot is back on the way of the motion, and which a step of its own takes.</summary>
    const float Rejoin = 0.07f, OwnStep = 0.24f;

    /// <summary>Where the toes are on the field, and where they point.</summary>
    Vector3 place;
    float heading;

    /// <summary>How far that is from where the motion alone has them.</summary>
    Vector3 offset;
    float twist;

    /// <summary>From 0 to 1 through a step that the motion does not make; none otherwise.</summary>
    float? step;

    public bool Stands { get; private set; }

    /// <param name="aside">How far from under the body the feet are.</param>
    /// <param name="seconds">How much time has passed for the player.</param>
    public void Go(Posture now, Vector3 aside, float seconds, bool otherStands, bool isSettled)
    {
        Vector3 toes = now.ToField(legs.Bones.Position(leg.Toes)) + aside;
        bool isDown = toes.Y < Footwork.Ground;
        if (isSettled) (offset, twist, step) = (Vector3.Zero, 0, null);
        else if (Stands && isDown)
        {
            (offset, twist) = ((place - toes).Flat(), Angles.Difference(now.Heading, heading));
            if (otherStands && Footwork.Strain(offset.Length(), twist) > 1) step = 0;
        }
        else if (step is { } done)
        {
            // It gets there while the body goes on.
            float next = done + seconds / OwnStep, rest = next < 1 ? (1 - Blend.Smooth(0, 1, next)) / (1 - Blend.Smooth(0, 1, done)) : 0;
            (offset, twist, step) = (offset * rest, twist * rest, next < 1 ? next : null);
        }
        else
        {
            float rest = MathF.Exp(-seconds / Rejoin);
            (offset, twist) = (offset * rest, twist * rest);
        }

        place = toes + offset;
        heading = now.Heading + twist;
        if (step is { } through) place.Y = MathF.Max(place.Y, Footwork.LiftAt(through));
        Stands = isDown && step == null;
    }

    /// <summary>How far the hip has to come down for the leg to be long enough.</summary>
    public float Missing(Posture now)
    {
        if (!Stands) return 0;
        BoneTree bones = legs.Bones;
        Vector3 hip = bones.Position(leg.Upper), ankle = now.ToBody(place - now.Place) + bones.Position(leg.Foot) - bones.Position(leg.Toes);
        return Legs.Missing(hip, ankle, legs.LengthOf(leg));
    }

    public Legs.Step StepFor(Posture now) => new(now.ToBody(place - now.Place), twist);
}
