using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Around a play in a headset: large buttons in place of the small ones at a window's edge.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class VRMainMenu : OrvaneComponent<VRMainMenu.Props>
{
    SceneObject topGroup = null!, bottomGroup = null!; // found before the first render

    public struct Props
    {
        public VRState VrState;
    }

    static string TemplatePath(Props props) => nameof(VRMainMenu);

    /// <summary>At the side, so that the play can be seen.</summary>
    [Template(nameof(VRMainMenu))]
    internal static SceneObject Template() => new SceneObject(nameof(VRMainMenu), new Canvas { Order = ScreenOrder.Menus }).Holding(
        Row(16).Fitted().Pin(Side.Left, 40, -60, 160, 160),
        Row(16).Fitted().Pin(Side.Left, 40, 90, 100, 100));

    protected override void DidAwake() => (topGroup, bottomGroup) = (Object.Children[0], Object.Children[1]);

    protected override IReadOnlyList<Element> Render() =>
    [
        Make(topGroup, new IconButtonData("Change Play", () => Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU), "exchange", Large: true)),
        Make(bottomGroup, new IconButtonData("Play Tools", () => Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN), "bars")),
        Make(bottomGroup, new IconButtonData("Settings", () => Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT), "settings")),
        Make(bottomGroup, new IconButtonData("Connect", () => NetworkingMenuUIController.Open(Dispatch), "network")),
    ];

    protected override void Unmount() => Object.Destroy();

    static Element Make(SceneObject row, IconButtonData button) => IconButton.Element.Parent(row).Key(button.Text).Data(button);
}
