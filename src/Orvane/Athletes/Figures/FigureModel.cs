using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

/// <summary>A body model with its moves and people, read once for each world.</summary>
public sealed class FigureModel
{
    readonly Dictionary<(ModelMesh Mesh, string? Face), Mesh> shaped = [];
    readonly Dictionary<float, Matrix4x4[]> builds = [];
    readonly FigureSheet.Girth girth;

    FigureModel(string name)
    {
        Model = World.Current.Get<ModelSet>().Get(AddressOf(name));
        FigureSheet sheet = FigureSheet.Read(World.Current.Outside.Assets, $"athletes/{name}.clips.json");
        Skeleton = Model.Skeleton ?? throw new InvalidDataException($"{name} has no skeleton.");
        (Looks, girth) = (sheet.Looks, sheet.Build);
        (Layers, Stride) = FigureMoves.Plan(Skeleton, sheet);
    }

    public Model Model { get; }
    public Skeleton Skeleton { get; }
    public IReadOnlyList<FigureLook> Looks { get; }
    public IReadOnlyList<LayerPlan> Layers { get; }

    /// <summary>Tells how far the figure gets in one cycle of its steps.</summary>
    public Gait Stride { get; }

    public static string AddressOf(string name) => $"athletes/{name}.glb";

    /// <param name="name">"man_disc", "woman_soccer" and so on.</param>
    public static FigureModel Get(string name)
    {
        var models = World.Current.Get<Dictionary<string, FigureModel>>();
        if (!models.TryGetValue(name, out FigureModel? model)) models.Add(name, model = new FigureModel(name));
        return model;
    }

    /// <summary>A mesh with somebody's face; those who look alike share it.</summary>
    public Mesh Shaped(ModelMesh mesh, FigureLook look)
    {
        if (!shaped.TryGetValue((mesh, look.Face), out Mesh? found)) shaped.Add((mesh, look.Face), found = mesh.Shape((look.Face, 1)));
        return found;
    }

    /// <summary>How a body of this build is stretched around each of its bones.</summary>
    /// <param name="build">From -1, slight, to 1, strong.</param>
    public IReadOnlyList<Matrix4x4> StretchesOf(float build)
    {
        if (!builds.TryGetValue(build, out Matrix4x4[]? stretches))
            builds.Add(build, stretches = [.. Enumerable.Range(0, Skeleton.Bones.Count).Select(bone => Stretch(bone, build))]);
        return stretches;
    }

    Matrix4x4 Stretch(int bone, float build)
    {
        string name = Skeleton.Bones[bone].Name.Split('.')[0];
        if (girth.Trunk.TryGetValue(name, out float share)) return Matrix4x4.CreateScale(1 + share * build, 1, 1 + share * build / 2);
        if (!girth.Limbs.TryGetValue(name, out share)) return Matrix4x4.Identity;

        // A limb runs to its next joint and keeps its length.
        float more = share * build;
        Vector3 along = Skeleton.Bones.First(next => next.Parent == bone).Position.Direction();
        Vector3 x = Row(Vector3.UnitX), y = Row(Vector3.UnitY), z = Row(Vector3.UnitZ);
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);

        Vector3 Row(Vector3 axis) => axis * (1 + more) - along * (more * Vector3.Dot(axis, along));
    }
}
