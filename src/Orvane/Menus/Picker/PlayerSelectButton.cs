/*
 * Builds the template of a player's button and fills it from the props. Render stores the player
 * as the button's data, which a press sends with the select action, then colours the ring and fits
 * the width to the label. PlayerPicker supplies the player and says whether the button is
 * highlighted.
 */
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

    /// <summary>A name makes the button wider than high, up to this.</summary>
    const float MostWidth = 180;

    /// <summary>Between a name and the button's ends, and where it is cut.</summary>
    const float Air = 14, Edge = 6;

    public struct Props
    {
        public PlayerData Player;
        public bool Highlighted;
    }

    /// <summary>
    /// Has to match the name in the Template attribute below.
    /// </summary>
    static string TemplatePath(Props props) => "PlayerSelectButton";

    /// <summary>
    /// The ring's padding is (56 - 64) / 2 = -4 at the sides, and the button is inset by 4 above
    /// and below, so the ring stands out by 4 all round.
    /// </summary>
    [Template("PlayerSelectButton")]
    public static SceneObject Build() => Box(
        Pill(Color.Clear).Named("Ring").Fill(new Padding((Size - Ring) / 2, 0, (Size - Ring) / 2, 0)),
        Pressable(ButtonLook.Secondary with { Radius = Size / 2 }).Fill(new Padding(0, (Ring - Size) / 2, 0, (Ring - Size) / 2))
            .SendsWhatIsSet(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT)
            .Holding(Text("", Theme.Control with { Align = TextAlign.Center, MaxLines = 1 }).Fill(new Padding(Edge, 0, Edge, 0)).Out(out Label name))
            .Hinted(name)).Sized(Size, Ring);

    protected override IReadOnlyList<Element> Render()
    {
        PlayerData player = props.Player;
        string shortName = player.Label.Length > 2 ? player.Label[..2] : player.Label;
        Object.Name = $"{(player.TeamIsOffense ? "Offense" : "Defense")}PlayerButton ({shortName})";
        Object.GetBelow<UIButtonHandler>()!.SetData(player);
        // Takes the first image below, so the ring must stay ahead of the button in Build.
        Object.GetBelow<Image>()!.Color = props.Highlighted ? player.JerseyColor : Color.Clear;
        Label label = Object.GetBelow<Label>()!;
        (label.Text, label.Weight) = (player.Label, 700);
        // Measured in bold even if drawn lighter, so that choosing a player does not shift the
        // row. A label 60 wide gives 88, one of 20 is raised to 56, and one of 170 is held at 180.
        Object.Sized(width: Math.Clamp(label.WishWidth().Preferred + 2 * Air, Size, MostWidth));
        label.Weight = props.Highlighted ? 700 : 400;
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
