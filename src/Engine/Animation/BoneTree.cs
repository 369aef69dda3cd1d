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
    readonly Pose bent, kept;
    readonly float[] scales;
    readonly Vector3[] offsets;
    readonly Matrix4x4[] fromRest;
    readonly Placed[] placed;
    readonly SceneObject?[] hanging;
    readonly Matrix4x4[] matrices;
    readonly bool[] isPlaced;
    Matrix4x4 matricesWorld;
    bool isPosed, isKept, hasMatrices;

    internal BoneTree(Animator animator)
    {
        this.animator = animator;
        bones = animator.Skeleton.Bones;
        (bent, kept) = (new Pose(bones.Count), new Pose(bones.Count));
        scales = new float[bones.Count];
        Array.Fill(scales, 1);
        offsets = new Vector3[bones.Count];
        fromRest = [.. animator.Skeleton.Joints.Select(joint => joint.FromRest)];
        (placed, isPlaced) = (new Placed[bones.Count], new bool[bones.Count]);
        hanging = new SceneObject?[bones.Count];
        matrices = new Matrix4x4[animator.Skeleton.Joints.Count];
    }

    readonly record struct Placed(Vector3 Position, Quaternion Turn, float Scale);

    public Vector3 Position(int bone) => At(bone).Position;

    public Quaternion Turn(int bone) => At(bone).Turn;

    /// <summary>Turns a bone, with all that hangs on it, to a rotation in the figure's space.</summary>
    public void Bend(int bone, Quaternion turn)
    {
        TakePose();
        int parent = bones[bone].Parent;
        bent.Turns[bone] = Quaternion.Normalize(parent < 0 ? turn : Quaternion.Inverse(At(parent).Turn) * turn);
        Move(bone);
    }

    /// <summary>Moves a bone, with all that hangs on it, by a way in the figure's space.</summary>
    public void Shift(int bone, Vector3 way)
    {
        TakePose();
        int parent = bones[bone].Parent;
        bent.Positions[bone] += parent < 0 ? way : Vector3.Transform(way, Quaternion.Inverse(At(parent).Turn)) / At(parent).Scale;
        Move(bone);
    }

    /// <summary>Makes the bones as they are now what <see cref="Reset"/> goes back to, until the animator moves.</summary>
    public void Keep()
    {
        TakePose();
        kept.CopyFrom(bent);
        isKept = true;
    }

    /// <summary>Goes back to the animator's pose, or to what was kept of it.</summary>
    public void Reset()
    {
        isPosed = false;
        Move(0);
    }

    /// <summary>The animator has another pose.</summary>
    internal void Forget()
    {
        isKept = false;
        Reset();
    }

    /// <summary>Makes a bone and all that hangs on it larger or smaller.</summary>
    public void SetScale(int bone, float scale)
    {
        if (scales[bone] == scale) return;
        scales[bone] = scale;
        Move(bone);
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

        Move(0);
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
        if (!hasMatrices || world != matricesWorld) WorkMatrices(world);
        matrices.CopyTo(into);
    }

    void WorkMatrices(Matrix4x4 world)
    {
        (hasMatrices, matricesWorld) = (true, world);
        for (int i = 0; i < matrices.Length; i++)
        {
            Placed place = At(animator.Skeleton.Joints[i].Bone);
            Matrix4x4 bone = Matrix4x4.CreateScale(place.Scale) * Matrix4x4.CreateFromQuaternion(place.Turn);
            bone.Translation = place.Position;
            matrices[i] = fromRest[i] * bone * world;
        }
    }

    /// <summary>A bone takes along all that hangs on it, and leaves the others where they are.</summary>
    void Move(int bone)
    {
        hasMatrices = false;
        for (int i = bone; i < isPlaced.Length; i++)
        {
            if (!isPlaced[i] || (i != bone && bones[i].Parent >= 0 && isPlaced[bones[i].Parent])) continue;
            isPlaced[i] = false;
            hanging[i]?.Transform.Invalidate();
        }
    }

    ref readonly Placed At(int bone)
    {
        if (!isPlaced[bone]) Place(bone);
        return ref placed[bone];
    }

    void Place(int bone)
    {
        TakePose();
        Placed above = bones[bone].Parent < 0 ? new Placed(Vector3.Zero, Quaternion.Identity, 1) : At(bones[bone].Parent);
        placed[bone] = new Placed(
            above.Position + Vector3.Transform((bent.Positions[bone] + offsets[bone]) * above.Scale, above.Turn),
            Quaternion.Normalize(above.Turn * bent.Turns[bone]),
            above.Scale * scales[bone]);
        isPlaced[bone] = true;
    }

    void TakePose()
    {
        if (!isPosed) bent.CopyFrom(isKept ? kept : animator.Pose);
        isPosed = true;
    }
}
