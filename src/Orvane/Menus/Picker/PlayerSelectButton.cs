using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>A player to be chosen; a ring in the jersey's colour marks the active one.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PlayerSelectButton : OrvaneComponent<PlayerSelectButton.Props>
{
    public const float Size = 56, Ring = 64;

    public struct Props
    {
        public PlayerData Player;
        public bool Highlighted;
    }

    static string TemplatePath(Props props) => "PlayerSelectButton";

    [Template("PlayerSelectButton")]
    public static SceneObject Build() => Box(
        Pill(Color.Clear).Named("Ring").Pin(Side.Center, 0, 0, Ring, Ring),
        Pressable(ButtonLook.Secondary with { Radius = Size / 2 }).Pin(Side.Center, 0, 0, Size, Size)
            .SendsWhatIsSet(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT)
            .Holding(Text("", Theme.Control with { Align = TextAlign.Center, Weight = 400 }).Fill())).Sized(Size, Ring);

    protected override IReadOnlyList<Element> Render()
    {
        PlayerData player = props.Player;
        string shortName = player.Label.Length > 2 ? player.Label[..2] : player.Label;
        Object.Name = $"{(player.TeamIsOffense ? "Offense" : "Defense")}PlayerButton ({shortName})";
        Object.GetBelow<UIButtonHandler>()!.SetData(player);
        Object.GetBelow<Image>()!.Color = props.Highlighted ? player.JerseyColor : Color.Clear;
        Label label = Object.GetBelow<Label>()!;
        (label.Text, label.Weight) = (player.Label, props.Highlighted ? 700 : 400);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
