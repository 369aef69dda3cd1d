using System.Numerics;
using Engine.Animation;
using Engine.Rendering;

namespace Engine.Assets;

/// <summary>
/// What a .glb file holds, already in this world's axes: a tree of nodes, some with a mesh, and for figures the skeleton
/// that bends them. One model serves everybody who shows it and never changes.
/// </summary>
public sealed class Model
{
    public required string Address { get; init; }

    /// <summary>Parents come before their children.</summary>
    public required ModelNode[] Nodes { get; init; }

    /// <summary>The joints and moves of a figure; none for things that don't bend.</summary>
    public Skeleton? Skeleton { get; init; }

    public int IndexOf(string node) => Array.FindIndex(Nodes, each => each.Name == node);

    public ModelNode? Find(string node) => Array.Find(Nodes, each => each.Name == node);

    public ModelMesh MeshOf(string node) =>
        Find(node)?.Mesh ?? throw new KeyNotFoundException($"The model \"{Address}\" has no mesh at \"{node}\".");

    /// <summary>A new tree of scene objects with the model's nodes and names; each mesh is shown by a <see cref="MeshVisual"/>.</summary>
    public SceneObject Build()
    {
        var root = new SceneObject(Path.GetFileNameWithoutExtension(Address));
        var objects = new SceneObject[Nodes.Length];
        for (int i = 0; i < Nodes.Length; i++)
        {
            ModelNode node = Nodes[i];
            SceneObject made = objects[i] = new SceneObject(node.Name);
            made.Transform.SetLocal(node.Position, node.Rotation, node.Scale);
            if (node.Mesh is { } mesh) made.Add(new MeshVisual { Mesh = mesh.Mesh, Materials = [.. mesh.Materials] });
            (node.Parent < 0 ? root : objects[node.Parent]).Add(made);
        }

        return root;
    }
}

/// <summary>A place in a model, relative to the node at <see cref="Parent"/>, or to the model where that is -1.</summary>
public sealed record ModelNode(string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public ModelMesh? Mesh { get; init; }
}

/// <summary>A mesh with the material of each slot. A material's name is the one in the file.</summary>
public sealed record ModelMesh(Mesh Mesh, Material[] Materials, Morph[] Morphs)
{
    /// <summary>The mesh with some of its shapes taken on. A shape that it does not have changes nothing; normals stay.</summary>
    public Mesh Shape(params ReadOnlySpan<(string? Morph, float Weight)> shapes)
    {
        Vector3[]? positions = null;
        foreach ((string? name, float weight) in shapes)
        {
            if (weight == 0 || Array.Find(Morphs, morph => morph.Name == name) is not { } found) continue;
            positions ??= [.. Mesh.Positions];
            for (int i = 0; i < positions.Length; i++) positions[i] += found.Moves[i] * weight;
        }

        return positions == null ? Mesh : new Mesh
        {
            Name = Mesh.Name,
            Positions = positions,
            Normals = Mesh.Normals,
            Colors = Mesh.Colors,
            TexCoords = Mesh.TexCoords,
            TexCoords2 = Mesh.TexCoords2,
            Indices = Mesh.Indices,
            Parts = Mesh.Parts,
            Joints = Mesh.Joints,
            Weights = Mesh.Weights,
        };
    }
}

/// <summary>Another shape of a mesh: how far each point moves when it is taken on in full.</summary>
public sealed record Morph(string Name, Vector3[] Moves);
