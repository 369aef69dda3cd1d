using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Large buttons for a hand that points from afar: a row of tall ones over a row of low ones. All menus in the room look like this.</summary>
readonly struct VRMenuRows(SceneObject menu)
{
    const string Template = "VRMainMenu";

    readonly SceneObject top = menu.Find("TopRow")!, bottom = menu.Find("BottomRow")!;

    public static string TemplatePath => Template;

    [Template(Template)]
    internal static SceneObject Build() => new SceneObject(Template, new Canvas { Order = ScreenOrder.Menus }).Holding(
        Panel().Pin(Side.Center, 0, 0, 0, 0).With(new VerticalLayout { Padding = 24, Spacing = 12 }).Fitted(width: true)
            .Holding(Line("TopRow"), Line("BottomRow")));

    public Element Tall(string caption, string icon, Action press) => Make(top, new IconButtonData(caption, press, icon, Large: true));

    public Element Low(string caption, string icon, Action press) => Make(bottom, new IconButtonData(caption, press, icon));

    /// <summary>Gives the middle of the screens to something else.</summary>
    public void PutAside()
    {
        const float Edge = 12;
        bottom.SetActive(false);
        top.Parent!.Set<VerticalLayout>(panel => panel.Padding = Edge).Pin(Side.Left, Edge, 0, 0, 0);
    }

    static SceneObject Line(string name) => Row(12).Named(name).Set<HorizontalLayout>(row => row.Align = TextAlign.Center);

    static Element Make(SceneObject row, IconButtonData button) => IconButton.Element.Parent(row).Key(button.Text).Data(button);
}
