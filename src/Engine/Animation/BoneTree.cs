using System.Numerics;

namespace Engine.Animation;

/// <summary>
/// A figure's bones in their places, in the figure's own space. They begin as the animator poses them; whoever makes a hand
/// reach or a head turn bends them from there, and <see cref="Reset"/> takes that back.
/// </summary>
public sealed class BoneTree
{
    readonly Animator animator;
    readonly IReadOnlyList<Bone> bones;
    readonly Pose bent;
    readonly float[] scales;
    readonly Vector3[] offsets;
    readonly Matrix4x4[] fromRest;
    readonly Placed[] placed;
    readonly SceneObject?[] hanging;
    readonly Matrix4x4[] matrices;
    Matrix4x4 matricesWorld;
    bool isPosed, isPlaced, hasMatrices;

    internal BoneTree(Animator animator)
    {
        this.animator = animator;
        bones = animator.Skeleton.Bones;
        bent = new Pose(bones.Count);
        scales = new float[bones.Count];
        Array.Fill(scales, 1);
        offsets = new Vector3[bones.Count];
        fromRest = [.. animator.Skeleton.Joints.Select(joint => joint.FromRest)];
        placed = new Placed[bones.Count];
        hanging = new SceneObject?[bones.Count];
        matrices = new Matrix4x4[animator.Skeleton.Joints.Count];
    }

    readonly record struct Placed(Vector3 Position, Quaternion Turn, float Scale);

    public Vector3 Position(int bone) => At(bone).Position;

    public Quaternion Turn(int bone) => At(bone).Turn;

    /// <summary>Turns a bone, with all that hangs on it, to a rotation in the figure's space.</summary>
    public void Bend(int bone, Quaternion turn)
    {
        int parent = bones[bone].Parent;
        bent.Turns[bone] = Quaternion.Normalize(parent < 0 ? turn : Quaternion.Inverse(At(parent).Turn) * turn);
        Move();
    }

    /// <summary>Goes back to the animator's pose.</summary>
    public void Reset()
    {
        isPosed = false;
        Move();
    }

    /// <summary>Makes a bone and all that hangs on it larger or smaller.</summary>
    public void SetScale(int bone, float scale)
    {
        if (scales[bone] == scale) return;
        scales[bone] = scale;
        Move();
    }

    /// <summary>
    /// Makes the body broader or slighter than its skeleton: the flesh around a bone, and the joints of all that hangs on it,
    /// lie farther out or in. It costs nothing while the figure moves.
    /// </summary>
    /// <param name="stretches">For each bone, in its own axes.</param>
    public void SetBuild(IReadOnlyList<Matrix4x4> stretches)
    {
        for (int i = 0; i < offsets.Length; i++)
            if (bones[i].Parent is >= 0 and int parent) offsets[i] = Vector3.Transform(bones[i].Position, stretches[parent]) - bones[i].Position;
        for (int i = 0; i < fromRest.Length; i++)
        {
            Joint joint = animator.Skeleton.Joints[i];
            fromRest[i] = joint.FromRest * stretches[joint.Bone];
        }

        Move();
    }

    /// <summary>A scene object that goes wherever the bone goes; things that a figure wears or carries are put below it.</summary>
    public SceneObject ObjectOf(int bone)
    {
        if (hanging[bone].Live() is { } known) return known;
        var made = new SceneObject(bones[bone].Name);
        made.Transform.Source = transform =>
        {
            Placed place = At(bone);
            transform.SetLocal(place.Position, place.Turn, new Vector3(place.Scale));
        };
        animator.Object.Add(made);
        return hanging[bone] = made;
    }

    public SceneObject ObjectOf(string bone) => ObjectOf(animator.Skeleton[bone]);

    /// <summary>For each joint the matrix from the resting shape of a mesh to its place in the world.</summary>
    public void WriteJoints(Span<Matrix4x4> into)
    {
        Matrix4x4 world = animator.Transform.World;
        if (!isPlaced) Place();
        if (!hasMatrices || world != matricesWorld) WorkMatrices(world);
        matrices.CopyTo(into);
    }

    void WorkMatrices(Matrix4x4 world)
    {
        (hasMatrices, matricesWorld) = (true, world);
        for (int i = 0; i < matrices.Length; i++)
        {
            Placed place = placed[animator.Skeleton.Joints[i].Bone];
            Matrix4x4 bone = Matrix4x4.CreateScale(place.Scale) * Matrix4x4.CreateFromQuaternion(place.Turn);
            bone.Translation = place.Position;
            matrices[i] = fromRest[i] * bone * world;
        }
    }

    /// <summary>Where a bone is in another pose.</summary>
    internal Vector3 Trace(Pose pose, int bone)
    {
        Vector3 place = pose.Positions[bone] + offsets[bone];
        for (int i = bones[bone].Parent; i >= 0; i = bones[i].Parent)
            place = pose.Positions[i] + offsets[i] + Vector3.Transform(place * scales[i], pose.Turns[i]);
        return place;
    }

    void Move()
    {
        if (!isPlaced) return;
        isPlaced = hasMatrices = false;
        foreach (SceneObject? each in hanging) each?.Transform.Invalidate();
    }

    ref readonly Placed At(int bone)
    {
        if (!isPlaced) Place();
        return ref placed[bone];
    }

    void Place()
    {
        if (!isPosed) bent.Take(animator.Pose);
        isPosed = isPlaced = true;
        for (int i = 0; i < placed.Length; i++)
        {
            int parent = bones[i].Parent;
            Placed above = parent < 0 ? new Placed(Vector3.Zero, Quaternion.Identity, 1) : placed[parent];
            placed[i] = new Placed(
                above.Position + Vector3.Transform((bent.Positions[i] + offsets[i]) * above.Scale, above.Turn),
                Quaternion.Normalize(above.Turn * bent.Turns[i]),
                above.Scale * scales[i]);
        }
    }
}
