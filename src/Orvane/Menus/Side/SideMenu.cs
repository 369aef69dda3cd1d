/*
 * Builds what lies on the right of the field: the choice of a play's option, the selector of the
 * followed player, and the larger panel with both teams. All three start switched off, and
 * SideMenuUIController decides in its Render which of them show. The buttons need no code there,
 * as each sends its action itself. Fit is called back by the controller whenever it writes a
 * player's name.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class SideMenu
{
    [SceneContent(SceneState.GameSharedSceneName, order: 15)]
    public static SceneObject Build()
    {
        // The box gets no place here: the controller gives it one of two, for the field or the
        // whiteboard, before the choice is used.
        SceneObject options = Box(Dropdown(ButtonLook.OnField, "option").Fill().Out(out Dropdown dropdown)
            .With(new UIDropdownHandler { DropdownActionType = ACTIONS.SIDE_MENU_SET_OPTION })).Named("OptionSelect").Off();
        SceneObject player = PlayerSelector(out Label playerLabel, out RoundedImage playerPlate).Pin(Side.TopRight, 25, 160, 300, 56).Off();
        SceneObject panel = PlayerPanel().Pin(Side.TopRight, 25, 100, 460, 220).Off();
        SceneObject all = Box(options, player, panel).Named("SideMenuCanvas").Fill();
        return new SceneObject("SideMenu", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, new SideMenuUIController
        {
            CanvasSideMenu = all,
            OptionSelectSideMenu = options,
            OptionSelectDropdown = dropdown,
            PlayerSelectSideMenu = player,
            PlayerLabelText = playerLabel,
            PlayerLabelPlate = playerPlate,
            ExpandedPlayerSelectPanel = panel,
        }).Holding(all);
    }

    /// <summary>Between the buttons on both sides, as wide as the name wants.</summary>
    public static void Fit(RoundedImage plate, Label name)
    {
        // The up button ends at 52 and the down button begins at 300 - 57 - 52 = 191, so the
        // middle between them is about 122. At most 132 wide, the plate reaches from 56 to 188 and
        // touches neither.
        const float Middle = 122, Least = 60, Most = 132, Air = 10;
        // A name that wants 20 gives 40 and is raised to 60, one of 100 gives 120, and one of 200
        // gives 220 and is cut to 132.
        float width = Math.Clamp(name.WishWidth().Preferred + 2 * Air, Least, Most);
        plate.Object.Pin(Side.Left, Middle - width / 2, 0, width, 32);
    }

    /// <summary>
    /// The right side is counted from the right edge: 56 for the team button, 1 for the line, then
    /// the down button at 57. Fit relies on these widths.
    /// </summary>
    static SceneObject PlayerSelector(out Label name, out RoundedImage plate) => Glass().Named("PlayerSelect").Holding(
        IconButton("chevron-up", ButtonLook.Quiet, 24).Named("PlayerSwitchButton (up)").Hinted("Previous player").Pin(Side.Left, 0, 0, 52, 56)
            .Sends(ACTIONS.SIDE_MENU_SELECT_PLAYER_UP),
        Plate(Theme.Ink3, Theme.InnerRadius).Out(out plate)
            .Holding(Text("", Theme.Control with { Weight = 700, Align = TextAlign.Center, MaxLines = 1 }).Fill(new Padding(4, 0, 4, 0)).Out(out name)),
        IconButton("chevron-down", ButtonLook.Quiet, 24).Named("PlayerSwitchButton (down)").Hinted("Next player").Pin(Side.Right, 57, 0, 52, 56)
            .Sends(ACTIONS.SIDE_MENU_SELECT_PLAYER_DOWN),
        Line(Theme.LineOnGlass).Pin(Side.Right, 56, 0, 1, 32),
        IconButton("team", ButtonLook.Quiet, 24).Named("PlayerSelectExpandButton").Hinted("All players").Pin(Side.Right, 0, 0, 56, 56)
            .Sends(ACTIONS.SIDE_MENU_SELECT_PLAYER_OPEN));

    static SceneObject PlayerPanel()
    {
        // The first row carries the sign of the sport, the second a fixed one. Both rows go to the
        // PlayerPicker below as well as into the column.
        SceneObject offense = TeamRow.Build(SportIcon()).Out(out TeamRow attackers), defense = TeamRow.Build("defense").Out(out TeamRow defenders);
        return Panel().Named("ExpandedPlayerSelectPanel").With(new Forefront()).Holding(
            Text("Follow a player", Theme.Compact with { Weight = 700 }).At(20, 18, 300, 20),
            IconButton("close", ButtonLook.Quiet, 24).Named("ExitExpandedPlayerSelectButton").Pin(Side.TopRight, 4, 4, 48, 48)
                .Sends(ACTIONS.SIDE_MENU_SELECT_PLAYER_CLOSE).With(new EscapePresses()),
            Column(8, default, offense, defense).Named("PlayerPicker").Fill(new Padding(20, 60, 12, 16))
                .With(new PlayerPicker { Offense = attackers, Defense = defenders }));
    }

    /// <summary>
    /// Any sport without an arm of its own gets the disc.
    /// </summary>
    public static string SportIcon() => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => "basketball",
        SPORTS.SOCCER => "soccer-ball",
        _ => "disc",
    };
}
