/*
 * Makes a skeleton from the nodes without a mesh, the first skin and the file's animations. A
 * bone's number is its place in the filtered list, and parents, joints and the tracks of clips all
 * refer to it. Clips are sampled anew at evenly spaced frames, with a turn and a position for each
 * bone in each frame.
 */
using System.Numerics;
using Engine.Animation;
using SharpGLTF.Schema2;
using FileAnimation = SharpGLTF.Schema2.Animation;

namespace Engine.Assets;

/// <summary>Reads the bones and clips of a .glb file. Every node without a mesh is a bone: some bend nothing and only carry things.</summary>
static class SkeletonFile
{
    public static Skeleton Read(ModelRoot file, List<Node> order)
    {
        Node[] nodes = [.. order.Where(node => node.Mesh == null)];
        Bone[] bones = [.. nodes.Select(node =>
        {
            var place = node.LocalTransform.GetDecomposed();
            // A parent that has a mesh is not in the list, so its child gets -1 just as a bone at
            // the top does.
            return new Bone(node.Name ?? "", Array.IndexOf(nodes, node.VisualParent), Mirror.Point(place.Translation), Mirror.Turn(place.Rotation));
        })];
        Skin skin = file.LogicalSkins[0];
        Joint[] joints = [.. skin.Joints.Select((joint, i) => new Joint(Array.IndexOf(nodes, joint), Mirror.Matrix(skin.InverseBindMatrices[i])))];
        return new Skeleton(bones, joints, [.. file.LogicalAnimations.Select(clip => ReadClip(clip, nodes, bones))]);
    }

    static Clip ReadClip(FileAnimation file, Node[] nodes, Bone[] bones)
    {
        var turns = new (float Time, Quaternion Turn)[bones.Length][];
        var positions = new (float Time, Vector3 Position)[bones.Length][];
        foreach (AnimationChannel channel in file.Channels)
        {
            int bone = Array.IndexOf(nodes, channel.TargetNode);
            if (channel.GetRotationSampler() is { } turn) turns[bone] = [.. turn.GetLinearKeys().Select(key => (key.Key, Mirror.Turn(key.Value)))];
            if (channel.GetTranslationSampler() is { } way) positions[bone] = [.. way.GetLinearKeys().Select(key => (key.Key, Mirror.Point(key.Value)))];
        }

        // The file works its length out anew each time it is asked.
        float seconds = file.Duration;
        // The longest track sets the number of frames. With 61 keys over 2 seconds they lie 2/60 s
        // apart, the first at 0 and the last at the end.
        int frames = Math.Max(turns.Max(keys => keys?.Length ?? 1), positions.Max(keys => keys?.Length ?? 1));
        var allTurns = new Quaternion[frames * bones.Length];
        var allPositions = new Vector3[frames * bones.Length];
        for (int bone = 0; bone < bones.Length; bone++)
        {
            Quaternion last = Quaternion.Identity;
            for (int frame = 0; frame < frames; frame++)
            {
                float time = frames > 1 ? seconds * frame / (frames - 1) : 0;
                Quaternion turn = At(turns[bone], time, bones[bone].Turn, Quaternion.Slerp);
                // A turn and its negative are the same, but a plain blend between them would go
                // the long way round, so neighbouring frames are kept on one side.
                if (Quaternion.Dot(last, turn) < 0) turn = -turn;
                allTurns[frame * bones.Length + bone] = last = turn;
                allPositions[frame * bones.Length + bone] = At(positions[bone], time, bones[bone].Position, Vector3.Lerp);
            }
        }

        return new Clip(file.Name ?? "", seconds, bones.Length, allTurns, allPositions);
    }

    /// <summary>
    /// Keys must rise in time; outside them the nearest one holds. With keys at 0, 0.5 and 1, time
    /// 0.6 finds next = 2 and blends by 0.1 / 0.5 = 0.2. The key before next is earlier than time,
    /// so the divisor is above zero.
    /// </summary>
    static T At<T>((float Time, T Value)[]? keys, float time, T rest, Func<T, T, float, T> between)
    {
        if (keys == null || keys.Length == 0) return rest;
        int next = Array.FindIndex(keys, key => key.Time >= time);
        if (next <= 0) return keys[next < 0 ? ^1 : 0].Value;
        (float start, T from) = keys[next - 1];
        return between(from, keys[next].Value, (time - start) / (keys[next].Time - start));
    }
}
