using Engine;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Every demo play from above, running at its own speed.</summary>
sealed class BoardPage : Page
{
    public override IEnumerable<string> Names => Playbooks.NamesBelow("board");
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        PlayData play = Playbooks.Open(world, name);
        var board = new Board(play);
        float width = Math.Min(680 * board.Ratio, 860);
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            new SceneObject("Board", new UiRect(), board, new Runs()).At(20, 20, width, 680),
            Text(play.Name, Theme.PlayName).At(width + 50, 20, 1180 - width, 34),
            Text(play.PlayTiming.optionName, Theme.Section, Theme.Text2).At(width + 50, 58, 1180 - width, 28),
            Text("", Theme.Title).Named("Time").At(width + 50, 100, 300, 40),
            Text(play.Description, Theme.Body).Set<Label>(label => label.Vertical = TextVertical.Top).At(width + 50, 160, 1180 - width, 400)));
    }

    /// <summary>Follows the world's clock and begins anew a second after the end.</summary>
    sealed class Runs : Component
    {
        protected override void OnFrame()
        {
            Board board = Object.Get<Board>()!;
            board.Time = (float)World.Clock.Seconds % (board.Length + 1);
            Object.Root.Find("Time")!.Get<Label>()!.Text = $"{Math.Min(board.Time, board.Length):0.00} of {board.Length:0.00} s";
        }
    }
}
