using Engine;
using Engine.Animation;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane.Figures;

/// <summary>A body model with its moves and people, read once for each world.</summary>
public sealed class FigureModel
{
    readonly Dictionary<(ModelMesh Mesh, string? Face, float Build), Mesh> shaped = [];

    FigureModel(string name)
    {
        Model = World.Current.Get<ModelSet>().Get(AddressOf(name));
        FigureSheet sheet = FigureSheet.Read(World.Current.Outside.Assets, $"athletes/{name}.clips.json");
        Skeleton = Model.Skeleton ?? throw new InvalidDataException($"{name} has no skeleton.");
        Looks = sheet.Looks;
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

    /// <summary>Where in a cycle somebody begins: people who start together are not in step.</summary>
    public static float StartOf(string playerId)
    {
        uint hash = 2166136261;
        foreach (char c in playerId) hash = (hash ^ c) * 16777619;
        return (hash >> 8) / (float)(1 << 24);
    }

    /// <summary>A mesh with somebody's face and build; those who look alike share it.</summary>
    public Mesh Shaped(ModelMesh mesh, FigureLook look)
    {
        if (!shaped.TryGetValue((mesh, look.Face, look.Build), out Mesh? found))
            shaped.Add((mesh, look.Face, look.Build), found = mesh.Shape((look.Face, 1), ("build", look.Build)));
        return found;
    }
}
