using System.Numerics;

namespace Engine.Animation;

/// <summary>A joint of a figure, placed relative to the bone at <see cref="Parent"/>, or to the figure where that is -1.</summary>
public readonly record struct Bone(string Name, int Parent, Vector3 Position, Quaternion Turn);

/// <summary>A bone that bends a mesh, and the matrix from the mesh's resting shape into the bone's own space.</summary>
public readonly record struct Joint(int Bone, Matrix4x4 FromRest);

/// <summary>The bones of a figure, parents before children, and the moves that it knows. Shared by all who look alike; never changes.</summary>
public sealed class Skeleton(Bone[] bones, Joint[] joints, Clip[] clips)
{
    readonly Dictionary<string, int> boneByName = bones.Select((bone, i) => (bone.Name, i)).ToDictionary(each => each.Name, each => each.i);
    readonly Dictionary<string, Clip> clipByName = clips.ToDictionary(clip => clip.Name);

    public IReadOnlyList<Bone> Bones { get; } = bones;

    /// <summary>In the order in which the points of skinned meshes count them.</summary>
    public IReadOnlyList<Joint> Joints { get; } = joints;
    public IReadOnlyCollection<Clip> Clips => clipByName.Values;

    public int this[string bone] =>
        boneByName.TryGetValue(bone, out int index) ? index : throw new KeyNotFoundException($"There is no bone called \"{bone}\".");

    public bool Has(string bone) => boneByName.ContainsKey(bone);

    public Clip Clip(string name) =>
        clipByName.TryGetValue(name, out Clip? clip) ? clip : throw new KeyNotFoundException($"There is no clip called \"{name}\".");
}
