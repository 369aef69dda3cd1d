using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>Brings a figure's hands and eyes to places, from the pose that its motion has. All ways are in the figure's own space.</summary>
sealed class Arms(Animator animator)
{
    /// <summary>How near to the shoulder hands come at all, in metres.</summary>
    const float ShortestReach = 0.3f;

    /// <summary>What is farther from the shoulder than an arm is long draws the hand less and less, in metres.</summary>
    const float ArmsLength = 0.65f, FarthestReach = 0.95f;

    /// <summary>Metres from which arms begin to stretch towards a ball that flies past, and at which they are stretched.</summary>
    const float StretchFrom = 7, StretchedAt = 3;

    /// <summary>How far ahead stretched arms stay of what has passed, as a part of their length.</summary>
    const float Ahead = 0.7f;

    /// <summary>Degrees by which the eyes leave the way that the body looks.</summary>
    const float FarthestLook = 85;

    readonly Animator animator = animator;
    readonly (int Bone, float Share)[] spine = [(animator.Skeleton["chest"], 0.15f), (animator.Skeleton["neck"], 0.4f), (animator.Skeleton["head"], 1)];

    public Arm Left { get; } = Arm.Of(animator.Skeleton, isLeft: true);
    public Arm Right { get; } = Arm.Of(animator.Skeleton, isLeft: false);

    public sealed record Arm(int Upper, int Lower, int Hand, bool IsLeft)
    {
        public static Arm Of(Skeleton skeleton, bool isLeft)
        {
            string side = isLeft ? ".L" : ".R";
            return new(skeleton["upper_arm" + side], skeleton["lower_arm" + side], skeleton["hand" + side], isLeft);
        }
    }

    public Vector3 Head => animator.Bones.Position(spine[^1].Bone);

    public void Look(Vector3 direction, float weight) => Reach.Look(animator.Bones, spine, Head + direction, FarthestLook, weight);

    /// <summary>How far a hand goes to bring the wrist to a place; not at all when that is out of reach.</summary>
    public Vector3 WayTo(Arm arm, Vector3 wrist, float weight)
    {
        Vector3 place = animator.Transform.PointToLocal(wrist), shoulder = animator.Bones.Position(arm.Upper);
        weight *= 1 - Blend.Smooth(ArmsLength, FarthestReach, Vector3.Distance(place, shoulder));
        return (place - animator.Bones.Position(arm.Hand)) * weight;
    }

    /// <summary>Stretches both arms towards a ball that may be out of reach.</summary>
    public void StretchTo(Vector3 ball, float weight)
    {
        Vector3 place = animator.Transform.PointToLocal(ball);
        weight *= 1 - Blend.Smooth(StretchedAt, StretchFrom, Vector3.Distance(place, Head));
        foreach (Arm arm in (ReadOnlySpan<Arm>)[Left, Right])
        {
            Vector3 shoulder = animator.Bones.Position(arm.Upper), way = (place - shoulder).Direction();
            Vector3 hand = shoulder + (way with { Z = MathF.Max(way.Z, Ahead) }).Direction() * ArmsLength;
            Put(arm, (hand - animator.Bones.Position(arm.Hand)) * weight, Quaternion.Identity, 0);
        }
    }

    /// <summary>Moves a hand out of the way of the motion.</summary>
    /// <param name="palm">How the hand is turned at the end of the way, in the world.</param>
    /// <param name="turned">How much of that it is.</param>
    public void Put(Arm arm, Vector3 way, Quaternion palm, float turned)
    {
        if (way == Vector3.Zero) return;
        BoneTree bones = animator.Bones;
        Vector3 shoulder = bones.Position(arm.Upper), reach = bones.Position(arm.Hand) + way - shoulder;

        // On its way up a hand passes in front of the shoulder, not through it.
        float tooNear = ShortestReach - reach.Length();
        if (tooNear > 0) reach = (reach + Vector3.UnitZ * 2 * tooNear).Direction() * ShortestReach;
        Reach.Limb(bones, arm.Upper, arm.Lower, arm.Hand, shoulder + reach);
        if (turned == 0) return;
        palm = Quaternion.Inverse(animator.Transform.Rotation) * palm;
        bones.Bend(arm.Hand, Quaternion.Slerp(bones.Turn(arm.Hand), palm, Blend.Smooth(0, 1, turned)));
    }
}
