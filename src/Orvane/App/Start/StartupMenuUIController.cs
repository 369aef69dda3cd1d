/*
 * Shows a dialog in which the user picks men, women or mixed figures to run the plays. Screen
 * builds the dialog and hands its parts to the controller, which shows or hides it by the active
 * mode in the store. A pick goes out as a settings action through SettingsRadioButtonGroup, and
 * Render puts the stored setting back on the buttons. TileLook only colours the tiles, following
 * the RadioGroup on the same row.
 */
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The first screen on the field: who should run the plays?</summary>
[AutoGenerateComponentMethods]
public sealed partial class StartupMenuUIController : OrvaneComponent<StartupMenuUIController.Props>
{
    public required SceneObject StartupMenuCanvas { get; init; }
    public required Label HeaderText { get; init; }
    public required SceneObject BackgroundOverlay { get; init; }
    public required RadioButtonGroup PlayerModelButtons { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public SettingsState Settings;
        public VRState VRState;
    }

    protected override void DidAwake()
    {
        // Checked once on awaking, so a later change of UsingVR does not bring the overlay back or
        // take it away.
        if (props.VRState.UsingVR) BackgroundOverlay.SetActive(false);
        HeaderText.Text = $"Welcome to {World.Outside.Device.ProductName}!";
    }

    protected override IReadOnlyList<Element> Render()
    {
        StartupMenuCanvas.SetActive(props.ActiveModeState.ActiveMode == ACTIVE_MODES.STARTUP_MENU_ACTIVE);
        // The buttons are set only while the dialog shows, and without invoking, so that
        // displaying the stored choice is not taken for a new pick.
        if (StartupMenuCanvas.IsActiveSelf) PlayerModelButtons.UpdateButtonsWithoutInvoke(props.Settings.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS));
        return NoChildren;
    }

    [SceneContent(SceneState.GameSharedSceneName, order: 50)]
    public static SceneObject Screen()
    {
        // Three tiles of 176 with two gaps of 16 make 560, the width that the row gets in the
        // panel; 40 on either side fill the panel's 640. Another tile or size needs new numbers in
        // all of these places.
        SceneObject models = Row(16, default, Tile("Men", "men"), Tile("Women", "women"), Tile("Mixed", "mixed")).Named("PlayerModels")
            .With(new RadioGroup()).With(new TileLook())
            .With(new SettingsRadioButtonGroup { Action = ACTIONS.SETTINGS_SET_INT, Setting = SETTINGS.RADIO_PLAYER_MODELS })
            .Out(out SettingsRadioButtonGroup buttons);

        SceneObject canvas = new SceneObject("StartupMenu", new Canvas { Order = ScreenOrder.Dialogs, Rooms = [new(690, 500)] }, new Modal()).Holding(
            Plate(Theme.Veil).Fill().Out(out SceneObject overlay),
            Panel().Pin(Side.Center, 0, 0, 640, 460).Holding(
                Text("", Theme.Title with { Align = TextAlign.Center }).At(40, 32, 560, 34).Set<Label>(label => label.SmallestSize = 14).Out(out Label header),
                Text("Who should run your plays? You can change this later in Settings.", Theme.Body with { Align = TextAlign.Center }, Theme.Text2)
                    .At(40, 73, 560, 26),
                models.At(40, 124, 560, 212),
                Button("Let’s play", ButtonLook.Primary).Named("ExitButton").Sends(ACTIONS.STARTUP_MENU_CLOSE_MENU).PressedByEnter().At(40, 368, 560, 60)
                    .Set<Label>(label => (label.FontSize, label.Weight) = (20, 700))));

        // The controller sits on the parent and only the canvas is switched off, so it can still
        // render and switch the canvas on when the mode asks for it.
        return new SceneObject("Startup", new StartupMenuUIController
        {
            StartupMenuCanvas = canvas,
            HeaderText = header,
            BackgroundOverlay = overlay,
            PlayerModelButtons = buttons,
        }).Holding(canvas.Off());
    }

    static SceneObject Tile(string name, string picture)
    {
        SceneObject tile = Pressable(ButtonLook.Secondary with { Radius = Theme.PanelRadius }).Named(name).Sized(176, 212);
        // Without a picture the tile still works, with its name and check alone. The figures let
        // the pointer through, so that a press on them reaches the tile.
        if (Pictures.Load(World.Current, $"startup/{picture}.png") is { } figures)
            tile.Add(new SceneObject("Figures", new UiRect(), new Image { Sprite = figures, CatchesPointer = false }).At(8, 12, 160, 144));
        return tile.Holding(
            Text(name, Theme.Section with { Align = TextAlign.Center }).With(new StateTint(ButtonLook.Secondary.Content)).Pin(Side.Bottom, 0, 22, 160, 28),
            Pill(Theme.Accent).Named("Check").Pin(Side.TopRight, 10, 10, 28, 28).Holding(Icon("check", Theme.OnAccent).Pin(Side.Center, 0, 0, 18, 18)));
    }

    /// <summary>The chosen tile is white and has a check.</summary>
    sealed class TileLook : Component
    {
        static readonly StateColors Chosen = new(Theme.Text1, Theme.Text1), OnChosen = new(Theme.TextPaper, Theme.TextPaper);

        /// <summary>
        /// Needs a RadioGroup on the same object, which is why Screen adds that one first.
        /// </summary>
        protected override void OnCreated() => Object.Get<RadioGroup>()!.ChoiceShown.AddLasting(Follow);

        void Follow()
        {
            RadioGroup group = Object.Get<RadioGroup>()!;
            for (int i = 0; i < group.Buttons.Count; i++)
            {
                SceneObject tile = group.Buttons[i].Object;
                // The group's value is an index into its buttons: with 1, the second tile is the
                // chosen one and the others return to the secondary look.
                bool isChosen = i == group.Value;
                // Relies on the name that Tile gives to the pill; a tile without such a child
                // would fail here.
                tile.Find("Check")!.SetActive(isChosen);
                // The tint on the tile itself colours the plate, those below it the content, so
                // the two get different colours.
                foreach (StateTint tint in tile.GetAllBelow<StateTint>(alsoInactive: true))
                    tint.Colors = tint.Object == tile
                        ? isChosen ? Chosen : ButtonLook.Secondary.Plate
                        : isChosen ? OnChosen : ButtonLook.Secondary.Content;
            }
        }
    }
}
