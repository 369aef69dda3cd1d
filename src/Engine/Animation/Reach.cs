using System.Numerics;

namespace Engine.Animation;

/// <summary>Bends limbs and heads of a figure towards places, all in the figure's own space.</summary>
public static class Reach
{
    /// <summary>An arm or leg is never pulled quite straight: its joint would snap.</summary>
    const float Longest = 0.985f;

    /// <summary>Brings the end of a limb to a place, or as near as it gets. The limb swings there as a whole and then bends or stretches.</summary>
    /// <param name="steady">How much of its tilt the end keeps, from 0 to 1.</param>
    /// <param name="hint">Which way the joint points when the limb was straight before.</param>
    public static void Limb(BoneTree bones, int upper, int lower, int end, Vector3 place, float steady = 0.6f, Vector3 hint = default)
    {
        Vector3 root = bones.Position(upper), joint = bones.Position(lower), tip = bones.Position(end);
        float a = Vector3.Distance(root, joint), b = Vector3.Distance(joint, tip);
        Vector3 way = place - root, direction = way.Direction();
        float distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.02f, (a + b) * Longest);

        Vector3 side = Vector3.Transform(joint - root, Angles.FromTo(tip - root, way)) + hint;
        side = (side - direction * Vector3.Dot(side, direction)).Direction();
        if (direction == Vector3.Zero || side == Vector3.Zero) return;
        float along = (a * a - b * b + distance * distance) / (2 * distance);
        Vector3 newJoint = root + direction * along + side * MathF.Sqrt(MathF.Max(a * a - along * along, 0));

        Quaternion tilt = bones.Turn(end);
        bones.Bend(upper, Angles.FromTo(joint - root, newJoint - root) * bones.Turn(upper));
        bones.Bend(lower, Angles.FromTo(bones.Position(end) - newJoint, root + direction * distance - newJoint) * bones.Turn(lower));

        // What a hand holds keeps its tilt for the most part, and the wrist is spared.
        bones.Bend(end, Quaternion.Slerp(bones.Turn(end), tilt, steady));
    }

    /// <summary>
    /// Turns the last of some bones to look at a place; the ones before it help, each by its share. What is right behind is not
    /// looked at: the head would snap from one shoulder to the other when it passes there.
    /// </summary>
    public static void Look(BoneTree bones, ReadOnlySpan<(int Bone, float Share)> chain, Vector3 place, float most, float weight)
    {
        int head = chain[^1].Bone;
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, bones.Turn(head)), wanted = (place - bones.Position(head)).Direction();
        if (wanted == Vector3.Zero) return;
        weight *= 1 - Blend.Smooth(most + 20, 165, Angles.Between(ahead, wanted));
        Quaternion turn = Blend.Towards(Quaternion.Identity, Angles.FromTo(ahead, wanted), most);
        wanted = Vector3.Transform(ahead, Quaternion.Slerp(Quaternion.Identity, turn, weight));
        foreach ((int bone, float share) in chain)
        {
            Quaternion rest = Angles.FromTo(Vector3.Transform(Vector3.UnitZ, bones.Turn(head)), wanted);
            bones.Bend(bone, Quaternion.Slerp(Quaternion.Identity, rest, share) * bones.Turn(bone));
        }
    }
}
