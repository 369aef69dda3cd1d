using Engine;
using Engine.Assets;

namespace Orvane;

/// <summary>Reads the athletes while the program still starts, and what a coach may have put on the field, so that no play need wait for them.</summary>
sealed class EarlyModels : Component
{
    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject InInitial() => new("Early Models", new EarlyModels());

    protected override void OnCreated()
    {
        string kind = Configurator.Sport switch { SPORTS.ULTIMATE => "disc", SPORTS.SOCCER => "soccer", _ => "basketball" };
        string[] bodies = [.. new[] { "man", "woman" }.Select(body => FigureModel.AddressOf($"{body}_{kind}"))];
        foreach (string address in bodies.Concat([CourtItemTemplates.ConeModel, CourtItemTemplates.SignModel]))
        {
            if (World.Outside.Assets.Exists(address)) World.Jobs.Forget(World.Get<ModelSet>().Load(address), address);
        }
    }
}
