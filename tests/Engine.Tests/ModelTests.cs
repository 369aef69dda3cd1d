/*
 * Loads a shipped figure through the ModelSet of a world and checks its skeleton, node order,
 * shapes, materials, skin weights and triangle winding. Each test enters the scope of its own
 * world before it asks for the set. FacingOut turns the winding of a mesh into one share between 0
 * and 1, which the figure test compares with a limit.
 */
using System.Numerics;
using Engine.Assets;
using Engine.Rendering;

namespace Engine.Tests;

public class ModelTests
{
    [Fact]
    public async Task AFigureArrivesMirroredWithItsSkinAndShapes()
    {
        using var world = new World(new Outside { Assets = DiskFiles.Shipped });
        using World.Scope scope = world.Enter();
        Model man = world.Get<ModelSet>().Get("athletes/man_disc.glb");
        // Get and Load must hand out the same object, whichever is asked first for a path.
        Assert.Same(man, await world.Get<ModelSet>().Load("athletes/man_disc.glb"));

        Assert.Equal(31, man.Skeleton!.Joints.Count);
        // With parents before children, one pass in list order can place each node after its
        // parent; node 0 must have a negative parent.
        Assert.All(man.Nodes, (node, i) => Assert.True(node.Parent < i));
        // The athlete looks along +z, so the left leg is at -x.
        Assert.True(man.Find("upper_leg.L")!.Position.X < -0.05f);

        ModelMesh near = man.MeshOf("near");
        Assert.Equal(["face broad", "face long", "face round", "build"], near.Morphs.Select(morph => morph.Name));
        Assert.Equal(["skin", "hair", "clothes", "clothes2", "uncoloured"], near.Materials.Select(material => material.Name));
        Mesh mesh = near.Mesh;
        Assert.All(near.Morphs, morph => Assert.Equal(mesh.Positions.Length, morph.Moves.Length));
        Assert.InRange(mesh.Positions.Max(point => point.Y), 1.8f, 1.9f);
        // The dot product with (1, 1, 1, 1) adds up the four weights of a point.
        Assert.All(mesh.Weights, weights => Assert.Equal(1, Vector4.Dot(weights, Vector4.One), 3));
        Assert.InRange(FacingOut(mesh), 0.95f, 1);
    }

    [Fact]
    public void AMissingModelSaysWhichOneItIs()
    {
        using var world = new World(new Outside { Assets = DiskFiles.Shipped });
        using World.Scope scope = world.Enter();
        Assert.Contains("athletes/nobody.glb", Assert.Throws<FileNotFoundException>(() => world.Get<ModelSet>().Get("athletes/nobody.glb")).Message);
    }

    /// <summary>The share of triangles whose corners run clockwise seen from the side that their normals point to; hems and locks have two sides.</summary>
    static float FacingOut(Mesh mesh)
    {
        int right = 0;
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            uint a = mesh.Indices[i], b = mesh.Indices[i + 1], c = mesh.Indices[i + 2];
            Vector3 side = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
            // Adding the three corner normals is enough, as only the sign counts. A triangle
            // without area gives 0 and does not count as right.
            if (Vector3.Dot(side, mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c]) > 0) right++;
        }

        return right / (mesh.Indices.Length / 3f);
    }
}
