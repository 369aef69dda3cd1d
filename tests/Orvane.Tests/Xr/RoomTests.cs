using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

/// <summary>Somebody with a headset stands on the field during a play.</summary>
public sealed class RoomTests : StoreFixture
{
    TrackedDevice head = new() { IsPresent = true, Position = new Vector3(0.5f, 1.7f, 0), Rotation = Quaternion.Identity };
    TrackedDevice left = Held(-0.2f), right = Held(0.2f);

    public RoomTests() : base(new Outside
    {
        Assets = new DiskFiles(Path.Combine(AppContext.BaseDirectory, "assets")),
        Device = new DeviceFacts { HasHeadset = true },
    })
    {
        Content.Register(world);
        store.Dispatch(ACTIONS.VR_SET_ACTIVE, VRManager.UsingVR());
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText("playbooks/ultimate.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        world.Scenes.LoadNow(SceneState.VRSceneName);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, state.ConfigState.Config.PlaysById.Keys[0]);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        Steps(0.2f);
    }

    [Fact]
    public void A_jump_ends_where_the_arc_does_and_looks_where_the_stick_points()
    {
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, new Vector3(-18, 0, 40)));
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.VR, Vector3.Zero));
        right = right with { Stick = new Vector2(0, 1) };
        Steps(0.2f);
        Assert.Equal((true, HAND.RIGHT), (state.VRState.CurrentTeleport.Teleporting, state.VRState.CurrentTeleport.Hand));
        right = right with { Stick = new Vector2(1, 0) };
        Steps(0.1f);
        Vector3 aimed = state.VRState.CurrentTeleport.Destination;
        Assert.InRange(aimed.Z, 44, 50);

        right = right with { Stick = Vector2.Zero };
        Steps(0.1f);
        Assert.False(state.VRState.CurrentTeleport.Teleporting);
        Transform rig = Find("OrvaneVrRig").Transform;
        Assert.True(Vector3.Distance(aimed, rig.PointToWorld(head.Position).Flat()) < 0.01f);
        Assert.Equal(90, rig.Euler.Y, 12f);
    }

    [Fact]
    public void A_hand_clicks_what_it_points_at_on_the_menu()
    {
        left = left with { Menu = true };
        Steps(0.1f);
        Assert.True(state.UIState.VRMenuState.Visibility.IsVisible());

        PointAt(Find("PlayPauseButtonContainer"));
        Assert.True(state.UIState.VRMenuState.RightPointerOnMenu);
        right = right with { Trigger = 1 };
        Steps(0.1f);
        right = right with { Trigger = 0 };
        Steps(0.1f);
        Assert.False(state.GameSpeedState.Paused);
    }

    [Fact]
    public void A_stick_scrolls_the_list_that_its_hand_points_at()
    {
        left = left with { Menu = true };
        SceneObject content = Make.Scrolling(Make.Column(0, default, Make.Box().Sized(300, 5000)).Fitted()).Fill();
        world.Scenes.Permanent.Add(new SceneObject("Long", new Canvas { Order = ScreenOrder.Developer }).Holding(content));
        Steps(0.2f);
        ScrollView list = content.GetBelow<ScrollView>()!;
        PointAt(list.Object);
        Assert.True(list.Range.Y > 0);
        float before = list.Offset.Y;
        right = right with { Stick = new Vector2(0, -1) };
        Steps(0.5f);
        Assert.InRange(list.Offset.Y - before, 50, 600);
    }

    static TrackedDevice Held(float x) => new()
    {
        IsPresent = true,
        Position = new Vector3(x, 1.2f, 0.3f),
        Rotation = Quaternion.Identity,
        AimPosition = new Vector3(x, 1.2f, 0.3f),
        AimRotation = Quaternion.Identity,
    };

    /// <summary>Turns the right hand to a control on the surface that hangs in the room.</summary>
    void PointAt(SceneObject control)
    {
        var menu = Find("MenuWorldQuad").Get<Engine.Rendering.ScreenVisual>()!;
        Vector2 place = (control.Get<UiRect>()!.PixelArea.Center / world.Screen.Size - new Vector2(0.5f)) * menu.Size;
        Vector3 target = menu.Transform.LocalPosition + Vector3.Transform(new Vector3(place, 0), menu.Transform.LocalRotation);
        right = right with { AimRotation = Angles.Look(target - right.AimPosition) };
        Steps(0.1f);
    }

    SceneObject Find(string name) => world.Scenes.Objects().First(each => each.Name == name);

    void Steps(float seconds)
    {
        double end = world.Clock.Seconds + seconds;
        while (world.Clock.Seconds < end)
        {
            world.Input.Headset = new HeadsetState(head, left, right);
            world.Frames.Step();
        }
    }
}
