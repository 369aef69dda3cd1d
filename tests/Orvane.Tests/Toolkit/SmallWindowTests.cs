using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class SmallWindowTests : StoreFixture
{
    public SmallWindowTests() : base(new Outside { Assets = new DiskFiles(Path.Combine(AppContext.BaseDirectory, "assets")) }) => Content.Register(world);

    [Theory]
    [InlineData(1280, 720, 44)]
    [InlineData(640, 360, 22)]
    [InlineData(400, 720, 25)]
    [InlineData(720, 1280, 25)]
    public void A_play_can_be_used_in_any_window(int width, int height, float least)
    {
        world.Get<StartOptions>().OpensDemoPlay = true;
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("BottomControls"));
        hand.Wait(1);
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.STARTUP_MENU_ACTIVE) hand.Click("ExitButton");
        // The window changes while the play is shown.
        world.Screen.Resize(new Vector2(width, height), 1);
        hand.Wait(0.5f);

        Control[] controls = [.. world.Scenes.Objects(alsoInactive: false).Select(each => each.Get<Control>()).OfType<Control>().Where(control => control.IsUsable)];
        Assert.InRange(controls.Length, 7, 100);
        foreach (Control control in controls)
        {
            Rect area = control.Object.Get<UiRect>()!.PixelArea;
            Assert.True(area.Height >= least, $"{control.Object} is {area.Height} pixels high.");
            Assert.True(world.Get<Pointers>().FindHit(area.Center)?.Object.IsWithin(control.Object) == true, $"{control.Object} at {area} is covered by {world.Get<Pointers>().FindHit(area.Center)?.Object}.");
        }
    }
}
