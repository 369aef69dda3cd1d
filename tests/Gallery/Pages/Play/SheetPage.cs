using Engine;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>A play in eight pictures, each with the ways that lead to the next: what it tries has to be clear from them alone.</summary>
sealed class SheetPage : Page
{
    const int Columns = 4, Rows = 2;

    public override IEnumerable<string> Names => Playbooks.NamesBelow("sheet");
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        PlayData play = Playbooks.Open(world, name);
        SceneObject page = new SceneObject("Page", new Canvas()).Holding(Plate(Theme.Ink0).Fill());
        float step = play.PlayTiming.PlayDuration / (Columns * Rows);
        for (int i = 0; i < Columns * Rows; i++)
        {
            page.Add(new SceneObject("Board", new UiRect(), new Board(play) { Time = i * step, Ahead = step })
                .At(8 + i % Columns * 318, 8 + i / Columns * 356, 310, 348));
            page.Add(Text($"{i * step:0.0} s", Theme.Caption).At(18 + i % Columns * 318, 14 + i / Columns * 356, 80, 18));
        }

        world.Scenes.Active.Add(page);
    }
}
