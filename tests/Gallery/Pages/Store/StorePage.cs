using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages.Store;

/// <summary>A button changes the state; cards appear for new keys, change their caption, slide to their place and go.</summary>
sealed class StorePage : Page
{
    public override IEnumerable<string> Names => ["store"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Content.Register(world);
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Text("What the state says is what there is", Theme.Heading).At(40, 24, 600, 28),
            Pill(Theme.Accent).At(40, 72, 200, 48).With(new Button()).With(new NextClicker()).Holding(
                Text("Next state", Theme.Control).Fill().Set<Label>(label => label.Align = TextAlign.Center)),
            Text("From a pool", Theme.Caption, Theme.Text2).At(40, 150, 400, 18),
            Box().At(40, 180, 1200, 160).With(new PooledRow()),
            Text("Made anew each time", Theme.Caption, Theme.Text2).At(40, 380, 400, 18),
            Box().At(40, 410, 1200, 160).With(new FreshRow())));
    }

    /// <summary>Clicks the button once a second, so that pictures of the page show the way through its states.</summary>
    sealed class NextClicker : Component
    {
        double next = 1;

        protected override void OnCreated() => Object.Get<Button>()!.Clicked.Add(() => CardStore.Instance.Dispatch("next"));

        protected override void OnFrame()
        {
            if (World.Clock.Seconds < next) return;
            next++;
            Object.Get<Button>()!.Click();
        }
    }
}
