using Engine;
using Engine.Assets;

namespace Orvane.Figures;

/// <summary>Reads the athletes while the program still starts, so that the first play need not wait for them.</summary>
sealed class EarlyModels : Component
{
    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject InInitial() => new("Early Models", new EarlyModels());

    protected override void OnCreated()
    {
        string kind = Configurator.Sport switch { SPORTS.ULTIMATE => "disc", SPORTS.SOCCER => "soccer", _ => "basketball" };
        foreach (string body in new[] { "man", "woman" })
        {
            string address = FigureModel.AddressOf($"{body}_{kind}");
            if (World.Outside.Assets.Exists(address)) World.Jobs.Forget(World.Get<ModelSet>().Load(address), address);
        }
    }
}
