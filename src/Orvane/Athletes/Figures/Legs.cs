using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>Leans a body, with the eyes level, and bends its legs so that the feet stand where they belong.</summary>
sealed class Legs(Animator animator)
{
    /// <summary>An ankle is never farther from the hip than this part of the leg's length.</summary>
    const float Longest = 0.98f;

    /// <summary>How much of a lean the head makes up for.</summary>
    const float Level = 0.7f;

    /// <summary>How far knees are ahead, in metres, where the motion does not say it.</summary>
    const float KneesAhead = 0.1f;

    readonly Animator animator = animator;

    public BoneTree Bones => animator.Bones;
    readonly int hips = animator.Skeleton["hips"], head = animator.Skeleton["head"];

    public Leg Left { get; } = Leg.Of(animator.Skeleton, ".L");
    public Leg Right { get; } = Leg.Of(animator.Skeleton, ".R");

    public sealed record Leg(int Upper, int Lower, int Foot, int Toes)
    {
        public static Leg Of(Skeleton skeleton, string side) =>
            new(skeleton["upper_leg" + side], skeleton["lower_leg" + side], skeleton["foot" + side], skeleton["toes" + side]);
    }

    /// <summary>What becomes of a foot, in the figure's own space: where its toes go, and how it turns about them, in degrees.</summary>
    public readonly record struct Step(Vector3 Toes, float Turn);

    /// <summary>How far an ankle can be from its hip.</summary>
    public float LengthOf(Leg leg)
    {
        BoneTree bones = animator.Bones;
        Vector3 knee = bones.Position(leg.Lower);
        return (Vector3.Distance(bones.Position(leg.Upper), knee) + Vector3.Distance(knee, bones.Position(leg.Foot))) * Longest;
    }

    /// <summary>How far a hip has to come down for a leg that is so long to reach its ankle.</summary>
    public static float Missing(Vector3 hip, Vector3 ankle, float length)
    {
        float aside = (hip - ankle).Flat().Length();
        return MathF.Max(hip.Y - ankle.Y - MathF.Sqrt(MathF.Max(length * length - aside * aside, 0)), 0);
    }

    /// <summary>Leans the whole body over its hips, towards the direction of a vector in the figure's own space.</summary>
    /// <param name="degrees">As many as the vector is long.</param>
    public void Lean(Vector3 degrees)
    {
        if (degrees.LengthSquared() < 1e-4f) return;
        BoneTree bones = animator.Bones;
        bones.Bend(hips, Angles.About(Vector3.Cross(Vector3.UnitY, degrees), degrees.Length()) * bones.Turn(hips));
    }

    /// <param name="down">Metres by which the hips come down, so that the legs are long enough.</param>
    public void Stand(Step left, Step right, Vector3 lean, float down)
    {
        (Vector3 Ankle, Quaternion Turn) toLeft = Wanted(Left, left), toRight = Wanted(Right, right);
        Quaternion upright = animator.Bones.Turn(head);
        Lean(lean);
        animator.Bones.Bend(head, Quaternion.Slerp(animator.Bones.Turn(head), upright, Level));
        animator.Bones.Shift(hips, new Vector3(0, -down, 0));
        Put(Left, toLeft.Ankle, toLeft.Turn);
        Put(Right, toRight.Ankle, toRight.Turn);
        animator.Bones.Keep();
    }

    (Vector3 Ankle, Quaternion Turn) Wanted(Leg leg, Step step)
    {
        BoneTree bones = animator.Bones;
        Quaternion turn = Angles.FromEuler(0, step.Turn, 0);
        return (step.Toes + Vector3.Transform(bones.Position(leg.Foot) - bones.Position(leg.Toes), turn), turn * bones.Turn(leg.Foot));
    }

    void Put(Leg leg, Vector3 ankle, Quaternion turn)
    {
        Reach.Limb(animator.Bones, leg.Upper, leg.Lower, leg.Foot, ankle, hint: Vector3.UnitZ * KneesAhead);
        animator.Bones.Bend(leg.Foot, turn);
    }
}
