/*
 * Shows the parts of the side menu that suit the current play, mode and camera, and fills them.
 * Render does it all from the props, with CanChooseOption deciding on the list of options and
 * NamePlayer writing the followed player. Whether the dropdown is open is not in the props, so
 * DidAwake renders again when that changes. The fields listedPlay and wasOpen carry what the last
 * render saw to the next.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>On the right of the field: which option of the play runs, and whom the camera follows.</summary>
[AutoGenerateComponentMethods]
public sealed partial class SideMenuUIController : OrvaneComponent<SideMenuUIController.Props>
{
    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public QuestionsUIState QuestionsState;
        public SideMenuUIState SideMenuState;
        public VRState VrState;
    }

    /// <summary>
    /// Hangs on the top right corner, 300 wide and 50 high, with its right edge 25 from the
    /// window's, like the player selector.
    /// </summary>
    public static readonly UIRectResizeData OptionSelect_Standard = new((1, 1), (1, 1), (-325, -150), (-25, -100), (1, 0.5f));
    /// <summary>
    /// Centred at two fifths of the width, from -150 to 150, and only 30 high.
    /// </summary>
    public static readonly UIRectResizeData OptionSelect_Whiteboard = new((0.4f, 1), (0.4f, 1), (-150, -65), (150, -35), (0.5f, 0.5f));

    /// <summary>
    /// The play whose options the dropdown holds, so that the list is filled again only for another
    /// play.
    /// </summary>
    PlayData? listedPlay;
    bool wasOpen;

    public required SceneObject CanvasSideMenu { get; init; }
    public required SceneObject OptionSelectSideMenu { get; init; }
    public required SceneObject PlayerSelectSideMenu { get; init; }
    public required SceneObject ExpandedPlayerSelectPanel { get; init; }
    public required Dropdown OptionSelectDropdown { get; init; }
    public required Label PlayerLabelText { get; init; }

    /// <summary>Looks like the player's label on the field: numbers alone don't tell the team.</summary>
    public required RoundedImage PlayerLabelPlate { get; init; }

    bool IsExpanded => props.SideMenuState.ExpandedPlayerSelectPanelVisible;

    protected override void DidAwake() => OptionSelectDropdown.StateChanged.AddLasting(() =>
    {
        // Other changes of the dropdown pass without a render. Render brings wasOpen up to date,
        // so one opening is not rendered twice.
        if (OptionSelectDropdown.IsOpen != wasOpen) RunRender();
    });

    protected override IReadOnlyList<Element> Render()
    {
        CanvasSideMenu.SetActive(props.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
        bool canChoose = CanChooseOption();
        OptionSelectSideMenu.SetActive(canChoose);
        // The play cannot be null here, because the pattern in CanChooseOption matches only with a
        // play that has options.
        if (canChoose) ShowOptions(props.ActivePlayState.ActivePlay!);

        // The open list of options lies where the player selector is.
        wasOpen = OptionSelectDropdown.IsOpen;
        // The "or" belongs to the pattern, so this reads: the view is THIRD or FIRST, and nothing
        // else is open. It needs wasOpen from the line above.
        bool followsPlayer = props.CameraState.CameraView is CAMERA_VIEWS.THIRD or CAMERA_VIEWS.FIRST && !IsExpanded && !wasOpen;
        PlayerSelectSideMenu.SetActive(followsPlayer);
        if (followsPlayer) NamePlayer(props.ActivePlayState);

        ExpandedPlayerSelectPanel.SetActive(IsExpanded);
        return NoChildren;
    }

    void NamePlayer(ActivePlayState state)
    {
        PlayerLabelText.Text = state.ActivePlayerLabel;
        // Only after the text is set, as the plate's width comes from it.
        SideMenu.Fit(PlayerLabelPlate, PlayerLabelText);
        // Without a play, or when no player has the active id, the plate takes the neutral colour.
        // The text colour below is worked out from the plate's, so it has to follow.
        PlayerLabelPlate.Color = state.ActivePlay?.Players.GetPlayers().Find(player => player.Id == state.ActivePlayerId)?.JerseyColor ?? Theme.Ink3;
        PlayerLabelText.Color = Colors.GetOptimalTextColorForBackground(PlayerLabelPlate.Color, 0.5f);
    }

    /// <summary>
    /// A single option leaves nothing to choose, hence more than one. A missing play fails the
    /// pattern as well, without an exception.
    /// </summary>
    bool CanChooseOption() => props.ActivePlayState is { ActivePlay.PlayOptions.Length: > 1, ShowQuestions: false }
        && !IsExpanded
        && props.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE
        && props.QuestionsState.Stage != QuestionsUIState.QUESTION_STAGE.RESULTS
        && !props.VrState.UsingVR;

    void ShowOptions(PlayData play)
    {
        updateOptionSelect(props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD);
        if (listedPlay != play) OptionSelectDropdown.SetOptions(play.PlayOptions.Select(option => option.optionName));
        listedPlay = play;
        // Comes after the list is filled, so that the chosen option is looked up among those of
        // this play.
        OptionSelectDropdown.Show(play.PlayOption);
    }

    /// <summary>
    /// Sets the whole place anew at each call and only then adds the shift for a narrow window, so
    /// the 90 does not pile up from render to render.
    /// </summary>
    void updateOptionSelect(bool isWhiteboard)
    {
        (isWhiteboard ? OptionSelect_Whiteboard : OptionSelect_Standard).SetParametersOnAssociatedTransform(OptionSelectSideMenu.Get<UiRect>()!);
        // In a narrow window its usual place reaches under the buttons on the left.
        if (isWhiteboard && NarrowWindow.Holds(Object)) OptionSelectSideMenu.Get<UiRect>()!.AnchoredPosition += new Vector2(90, 0);
        OptionSelectDropdown.Object.Get<StateTint>()!.Colors = (isWhiteboard ? ButtonLook.OnBoard : ButtonLook.OnField).Plate;
    }
}
