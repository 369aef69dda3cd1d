using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Shows the playbook over the whole window, or beside the whiteboard.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlaybookUIController : OrvaneComponent<PlaybookUIController.Props>
{
    /// <summary>
    /// What the plays need, also in a window that is higher than wide; what a report needs with its quizzes; and what names need beside
    /// the whiteboard, where a fifth of the window has to do.
    /// </summary>
    static readonly IReadOnlyList<Vector2> RoomsOfPlays = [Canvas.Reference, new(850, 1100)], RoomsOfReport = [new(864, 514)],
        RoomsBesideWhiteboard = [new(680, 360)];

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public PlaybookUIState PlaybookUIState;
        public VRState VrState;
    }

    /// <summary>Of the play's clock when the playbook was opened; whatever is chosen makes it jump.</summary>
    int jumpsBefore;

    public required SceneObject PlaybookCanvas { get; init; }
    public required UiRect MenuParentRect { get; init; }

    /// <summary>Takes the keys, unless a play is shown beside the menu.</summary>
    public required Modal MenuModal { get; init; }

    public required SceneObject Panels { get; init; }
    public required SceneObject PlaylistsPanel { get; init; }

    /// <summary>There is nothing to switch to without a scouting report.</summary>
    public required SceneObject PanelSwitcher { get; init; }

    protected override void DidAwake() => MenuModal.Cancelled.Add(GoBack);

    protected override IReadOnlyList<Element> Render()
    {
        bool isWhiteboard = props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VrState.UsingVR;
        MenuParentRect.SetSizeData(isWhiteboard ? PlaybookUIState.MenuRect_Whiteboard : PlaybookUIState.MenuRect_Standard);
        MenuParentRect.Object.Get<RoundedImage>()!.Color = isWhiteboard ? Theme.Ink1 : Theme.Ink0;
        bool isChoosing = props.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE;
        if (isChoosing != MenuModal.IsEnabled) TakeKeys(isChoosing);
        PlaybookCanvas.SetActive(isChoosing || isWhiteboard);

        bool offersReports = props.PlaybookUIState.HasScoutingReport && !isWhiteboard;
        bool showsPlays = !offersReports || props.PlaybookUIState.PlaybookView == PlaybookUIState.PLAYBOOK_VIEW.PLAYLISTS;
        PlaybookCanvas.Get<Canvas>()!.Rooms = isWhiteboard ? RoomsBesideWhiteboard : showsPlays ? RoomsOfPlays : RoomsOfReport;
        PanelSwitcher.SetActive(offersReports);
        PanelSwitcher.Get<RadioButtonGroup>()!.UpdateButtonsWithoutInvoke((int)props.PlaybookUIState.PlaybookView);
        PlaylistsPanel.SetActive(showsPlays);
        if (!isChoosing || showsPlays) return NoChildren;
        Element report = ScoutingUIController.Element.Parent(Panels);
        return props.PlaybookUIState.QuizView >= PlaybookUIState.QUIZ_VIEW.ACTIVE ? [report, QuizModalController.Element] : [report];
    }

    /// <summary>
    /// Whoever has chosen a play to watch has the keys for the field again. To practise it they go on in the set-up, and others come back to
    /// where they were.
    /// </summary>
    void TakeKeys(bool isChoosing)
    {
        MenuModal.IsEnabled = isChoosing;
        OrvaneState state = GetStore().appState;
        int jumps = state.TimeState.JumpCount;
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE && jumps != jumpsBefore) World.Get<Focus>().Select(null);
        jumpsBefore = jumps;
    }

    void GoBack()
    {
        bool isAboutPlayer = props.PlaybookUIState.RosterView == PlaybookUIState.ROSTER_VIEW.PLAYER_DETAILS;
        Dispatch(isAboutPlayer ? ACTIONS.PLAYER_ROSTER_BACK : ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
    }
}
