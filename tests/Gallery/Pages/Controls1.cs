using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Every control in every state.</summary>
sealed class Controls1 : Page
{
    public override IEnumerable<string> Names => ["controls-1"];
    public override bool HasField => false;

    public override void Open(World world, string name) => world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
        Plate(Theme.Ink0).Fill(),
        Text("Controls and their states", Theme.Heading).At(40, 20, 500, 28),
        Text("Rest", Theme.Caption, Theme.Text2).At(140, 60, 112, 18).Set<Label>(label => label.Align = TextAlign.Center),
        Text("Primary", Theme.Compact, Theme.Text2).At(40, 101, 100, 20)));
}
