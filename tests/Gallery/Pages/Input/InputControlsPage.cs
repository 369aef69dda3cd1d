/*
 * Shows the on-screen controls for play or practice over a plain green plate, with one input held
 * down. Open takes sport, control type, view and mode from the page name, and dispatches the
 * settings before it loads the shared game scene and sets the mode. The controller page holds a
 * button of a simulated controller. The other pages start Hold, which presses and drags the
 * pointer later, while the frames run.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>The controls over the field, with one of them held from half a second on.</summary>
sealed class InputControlsPage : Page
{
    public override IEnumerable<string> Names =>
        ["input/sticks", "input/keys", "input/practice", "input/practice-aiming", "input/practice-basketball", "input/practice-controller"];

    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        bool hasController = name.EndsWith("controller");
        if (hasController || name.EndsWith("basketball")) Configurator.Sport = SPORTS.BASKETBALL;
        Orvane.Content.Register(world);
        OrvaneStore store = OrvaneStore.Instance;
        bool practises = name.Contains("practice");
        // Only "input/keys" asks for keys; the practice pages get joysticks like "input/sticks".
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)(name == "input/keys" ? CONTROL_TYPES.KEYS : CONTROL_TYPES.JOYSTICKS)));
        if (practises)
        {
            store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, name.EndsWith("aiming") ? CAMERA_VIEWS.DRIVE : CAMERA_VIEWS.PRACTICE_FIRST);
            store.appState.PracticeModeState.DifficultyTier = 2;
        }

        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        store.Dispatch(ACTIONS.SET_MODE, practises ? ACTIVE_MODES.PRACTICE_MODE_SETUP : ACTIVE_MODES.PLAY_MODE);
        world.Scenes.Permanent.Add(new SceneObject("Ground", new Canvas { Order = -1 }).Holding(Make.Plate(Color.FromRgb(0x4F7F45)).Fill()));
        if (hasController)
        {
            world.Input.ButtonNames = new ButtonNames("Cross", "Circle", "Square", "Triangle", "L2", "R2", "Options", "Share");
            world.Input.Controller = new ControllerState { IsPresent = true, South = true };
        }
        else world.Jobs.Forget(Hold(world, practises ? new(1130, 195) : name == "input/keys" ? new(115, 64) : new(135, 135)));
    }

    static async Task Hold(World world, Vector2 at)
    {
        await world.Jobs.Seconds(0.5f);
        // Turns canvas units into input positions: at scale 2, (135, 135) is pressed at (270, 270)
        // and dragged to (294, 320). No PointerUp follows, so the control stays held.
        float scale = world.Get<CanvasSet>().Scale;
        world.Input.Post(new InputEvent(InputKind.PointerDown) { Position = at * scale });
        world.Input.Post(new InputEvent(InputKind.PointerMove) { Position = (at + new Vector2(12, 25)) * scale });
    }
}
