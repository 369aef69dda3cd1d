/*
 * Shows the camera menu on a plain plate, with no field behind it. The store is first brought to
 * the state the menu reads, with a loaded play, a chosen view and an opened menu; only then is the
 * canvas added whose component renders it.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using Orvane;

namespace Gallery.Pages;

/// <summary>The menu of views and presets, alone.</summary>
sealed class ViewsMenuPage : Page
{
    public override IEnumerable<string> Names => ["camera-menu/free", "camera-menu/flat", "camera-menu/player"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText("playbooks/ultimate.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, store.appState.ConfigState.TutorialPlayId);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, name.EndsWith("flat") ? CAMERA_VIEWS.TWO_D : name.EndsWith("player") ? CAMERA_VIEWS.THIRD : CAMERA_VIEWS.FREE);
        // Only the free and flat pages choose a preset; the player page stops at the third-person
        // view.
        if (!name.EndsWith("player")) store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 1);
        // This toggles, so it opens the menu only because it is sent once, from the closed state.
        store.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas(), new Opener()).Holding(Make.Plate(Color.FromRgb(0x4F7F45)).Fill()));
    }
}

/// <summary>Mounts the menu, as the bottom bar does.</summary>
[AutoGenerateComponentMethods]
sealed partial class Opener : OrvaneComponent<Opener.Props>
{
    /// <summary>
    /// Empty, because the base class wants a type for properties and there are none to pass.
    /// </summary>
    public struct Props;

    protected override IReadOnlyList<Element> Render() => [CameraViewsUIController.Element.Key("CameraViewsMenu")];
}
