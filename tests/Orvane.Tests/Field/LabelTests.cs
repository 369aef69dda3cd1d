/*
 * Loads the initial scene with the shipped assets, steps until a play is active, then clicks three
 * player labels through the window's camera and checks that each click makes that player the
 * active one and switches to the third-person view.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane.Tests;

public sealed class LabelTests() : StoreFixture(new Outside { Assets = DiskFiles.Shipped })
{
    [Fact]
    public void A_click_on_a_label_chooses_its_player()
    {
        Engine.Paint.Paintbox.Install(world);
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => state.ActivePlayState.IsPlayActive() && hand.Sees("PlayPauseButtonContainer"), 400);
        hand.Wait(2);
        Camera camera = world.Get<CameraSet>().OfWindow!;
        foreach (string player in (string[])["C4", "H2", "D3"])
        {
            // The click before left the view at THIRD, so each round returns to FREE; otherwise
            // the view half of the assertion would hold without a click.
            store.Dispatch(ACTIONS.CAMERA_SHOW_PLAY);
            store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
            hand.Wait(2);
            FieldLabel label = world.Scenes.Objects(alsoInactive: false).Select(each => each.Get<FieldLabel>()).First(each => each?.Text == player)!;
            hand.Click(label.AreaIn(camera)!.Value.Center);
            string chosen = state.ActivePlayState.ActivePlayerId;
            Assert.Equal((player, CAMERA_VIEWS.THIRD), (state.ActivePlayState.ActivePlay!.Players.GetPlayerWithId(chosen)!.Label, state.CameraState.CameraView));
        }
    }
}
