using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using RecordingState = Orvane.ScreenCaptureUIState.RecordingState;

namespace Orvane;

/// <summary>The small panel over a play that records the screen, and then offers the film.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ScreenRecordingUIController : OrvaneComponent<ScreenRecordingUIController.Props>
{
    public const int expandRadii = 16, collapsedRadii = 50, expandWidth = 330, collapseWidth = 240, expandHeight = 240, collapseHeight = 160;

    public static readonly IReadOnlyList<Vector2> MenuRooms = [NarrowWindow.Room];

    const float BesidePalette = 156, BesideWidePalette = 284, BesideDrawer = 400, AboveMenuInRoom = 236, TitleShift = 34;

    /// <summary>What the title takes beside its text: the arrow, the gaps, and as much air on the right as on the left.</summary>
    const float TitleRoom = 72;

    public struct Props
    {
        public PlayDrawerUIState DrawerState;
        public ScreenCaptureUIState ScreenCaptureState;
        public ActivePlayState ActivePlayState;
        public ActiveModeState ActiveModeState;
        public VRState VRState;
        public QuestionsUIState QuizState;
    }

    public required SceneObject ScreenCaptureCanvas { get; init; }

    /// <summary>Of the panel, and over the field of the sign, too.</summary>
    public required UiRect place { get; init; }

    /// <summary>Stands for the hidden panel while it records.</summary>
    public required SceneObject sign { get; init; }
    public required Label time_text { get; init; }
    public required Label signTime_text { get; init; }
    public required Toggle microphone_toggle { get; init; }
    public required Button preview_button { get; init; }
    public required Button share_button { get; init; }
    public required Button save_button { get; init; }
    public required Button discard_button { get; init; }
    public required Button recordStart_button { get; init; }
    public required Button recordStop_button { get; init; }
    public required Button confirmDiscard_button { get; init; }
    public required Button keep_button { get; init; }
    public required Button expandCollapse_button { get; init; }
    public required Button exit_button { get; init; }
    public required Label state_text { get; init; }
    public required RoundedImage cornerModifier { get; init; }
    public required UiRect menu { get; init; }
    public required UiRect title { get; init; }
    public required UiRect expandCollapseIcon { get; init; }
    public required SceneObject exitButtonObject { get; init; }
    public required SceneObject microphoneToggleObject { get; init; }
    public required SceneObject trayButtons { get; init; }
    public required SceneObject discardKeepButtons { get; init; }
    public required FadeGroup recordOn_canvasGroup { get; init; }
    public required FadeGroup recordOff_canvasGroup { get; init; }
    public required FadeGroup bottom_canvasGroup { get; init; }
    public required FadeGroup bottomTray_canvasGroup { get; init; }

    TransitionDriver? recButtonTransition;

    /// <summary>How far the panel is collapsed and its tray closed, from 0 to 1.</summary>
    float collapsed, closed = 1;

    ScreenCaptureUIState State => props.ScreenCaptureState;

    protected override void DidAwake()
    {
        expandCollapse_button.Clicked.Add(() => Dispatch(ACTIONS.SCREEN_CAPTURE_EXPAND_COLLAPSE, !State.IsExpanded));
        exit_button.Clicked.Add(() => Dispatch(ACTIONS.SCREEN_CAPTURE_EXIT));
        keep_button.Clicked.Add(() => Dispatch(ACTIONS.SCREEN_CAPTURE_DISCARD_KEEP));
        // Before the recorder hears of it: a quick answer must find the panel waiting.
        save_button.Clicked.Add(() => Dispatch(ACTIONS.SCREEN_CAPTURE_SAVING_PREVIEW));
        // After another sign-in the panel is made anew, and the film is still there.
        (collapsed, closed) = (State.IsExpanded ? 0 : 1, State.Tray.IsVisible() ? 0 : 1);
        exitButtonObject.SetActive(State.IsExpanded);
        microphoneToggleObject.SetActive(State.IsExpanded);
        ShowFace(State.Recording == RecordingState.RECORDING);
        FitPanel();
        NarrowWindow.Follow(Object, Arrange);
    }

    protected override IReadOnlyList<Element> Render()
    {
        ScreenCaptureUIState old = oldProps.ScreenCaptureState;
        ScreenCaptureCanvas.SetActive(State.Menu.IsVisible());
        state_text.Text = State.StateText;
        FitPanel();
        Arrange();

        updateInteractabilities();
        if (State.IsExpanded != old.IsExpanded) collapseOrExpand(State.IsExpanded);
        if (State.Tray != old.Tray) showOrHideTray(State.Tray.IsVisible());
        bool isRecording = State.Recording == RecordingState.RECORDING;
        if (isRecording != (old.Recording == RecordingState.RECORDING)) transitionRecordingButton(isRecording);

        // Whoever goes on to another screen still sees that it records, and where it ends.
        Object.Get<Canvas>()!.Order = isRecording ? ScreenOrder.FullMenus + 1 : ScreenOrder.Menus;
        sign.SetActive(isRecording && !State.Menu.IsVisible());
        time_text.Object.SetActive(isRecording);

        return
        [
            ScreenRecorderComponent.Element
                .RecordStartButton(recordStart_button.Clicked)
                .RecordStopButton(recordStop_button.Clicked)
                .SaveButton(save_button.Clicked)
                .PreviewButton(preview_button.Clicked)
                .ShareButton(share_button.Clicked)
                .DiscardButton(discard_button.Clicked)
                .ConfirmDiscardButton(confirmDiscard_button.Clicked)
                .MicrophoneToggle(microphone_toggle.Changed)
                .ShouldRequestDiscard(() => !State.ConfirmDiscard.IsVisible())
                .FilmName(() => props.ActivePlayState.ActivePlay?.Name ?? "")
                .OnSaveCallback(NoteSaved),
        ];
    }

    void Arrange()
    {
        ACTIVE_MODES mode = props.ActiveModeState.ActiveMode;
        bool isDrawerOpen = props.DrawerState.PlayDrawerActive, isOverField = mode is ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE;
        // A headset's quiz has a place of its own.
        bool isFlat = !props.VRState.UsingVR, hasResults = isFlat && props.QuizState.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS;
        // The pens lie at the left edge, and the menu of a headset nearly reaches it.
        bool hasPalette = props.DrawerState.HasPalette(props.ActivePlayState) && !isDrawerOpen;
        // In a small window the sign grows with the controls that it lies beside. The panel would cover some, but has to stay beside the pens.
        Object.Get<Canvas>()!.Rooms = isOverField && !hasResults && (hasPalette || !State.Menu.IsVisible()) ? NarrowWindow.FieldRooms : MenuRooms;
        bool isPaletteWide = NarrowWindow.IsLow(Object) && props.ActiveModeState.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD;
        place.OffsetMin = place.OffsetMax = !isOverField ? Vector2.Zero
            : new Vector2(!hasPalette ? 0 : isPaletteWide ? BesideWidePalette : BesidePalette, isFlat ? 0 : AboveMenuInRoom);

        // Each menu leaves another place free: the playbook beside the dates of the chosen play, a quiz below its question or beside its title.
        (Side side, float x, float y) = mode switch
        {
            _ when hasResults => (Side.TopLeft, 280, 23),
            ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE => (Side.BottomLeft, 206, 28),
            ACTIVE_MODES.SETTINGS_MENU_ACTIVE or ACTIVE_MODES.PRACTICE_MODE_SETUP => (Side.Top, 0, 23),
            ACTIVE_MODES.PLAY_MODE when isFlat && props.ActivePlayState.ShowQuestions => (Side.Left, ScreenRecordingMenu.Left, 0),
            _ => (Side.TopLeft, ScreenRecordingMenu.Left + (isDrawerOpen ? BesideDrawer : 0), ScreenRecordingMenu.Top),
        };
        sign.Pin(side, x, y, ScreenRecordingMenu.SignWidth, ScreenRecordingMenu.SignHeight);
    }

    protected override void OnFrame()
    {
        if (State.Recording != RecordingState.RECORDING) return;
        int seconds = (int)(World.Clock.UnscaledSeconds - State.StartedAt);
        time_text.Text = signTime_text.Text = $"{seconds / 60}:{seconds % 60:00}";
    }

    void updateInteractabilities()
    {
        bool isAsking = State.ConfirmDiscard.IsVisible(), hasPreview = State.Recording == RecordingState.PREVIEW_AVAILABLE;
        bool isRecording = State.Recording == RecordingState.RECORDING;
        microphone_toggle.Show(State.MicrophoneOn);
        microphone_toggle.IsInteractable = !isRecording && !isAsking && State.PlugInIsAvailable;
        preview_button.IsInteractable = share_button.IsInteractable = discard_button.IsInteractable = hasPreview;
        save_button.IsInteractable = hasPreview && !State.CurrentlySaving;
        // The film stays until its copy is done.
        confirmDiscard_button.IsInteractable = !State.CurrentlySaving;
        trayButtons.SetActive(State.Tray.IsVisible() && !isAsking);
        discardKeepButtons.SetActive(isAsking);
        if (recButtonTransition is { IsRunning: true }) return;
        recordOn_canvasGroup.IsInteractable = isRecording && !isAsking;
        recordOff_canvasGroup.IsInteractable = !isRecording && !isAsking && State.PlugInIsAvailable;
        if (!isRecording) recordOff_canvasGroup.Opacity = recordOff_canvasGroup.IsInteractable ? 1 : 0.45f;
    }

    void NoteSaved(string location, string error)
    {
        string moreInfo = "save location: " + location + (error.Length > 0 ? "\nerror: " + error : "");
        Dispatch(ACTIONS.ALERT_POST, error.Length == 0
            ? new AlertInfo("Screen recording saved to your device. See details for additional information.", moreInfo, "Recording Saved")
            : new AlertInfo("", moreInfo, "Error Saving"));
        Dispatch(ACTIONS.SCREEN_CAPTURE_SAVE_COMPLETE);
    }

    void collapseOrExpand(bool expand) => new TransitionDriver(this, 0, 1, Theme.PanelTime, reverse: expand)
    {
        OnUpdate = value =>
        {
            collapsed = value;
            FitPanel();
        },
        OnStateChange = state =>
        {
            exitButtonObject.SetActive(state == TransitionState.Off);
            microphoneToggleObject.SetActive(state == TransitionState.Off);
        },
    }.Run();

    void showOrHideTray(bool showTray) => new TransitionDriver(this, 0, 1, Theme.PanelTime, reverse: showTray)
    {
        OnUpdate = value =>
        {
            closed = value;
            FitPanel();
        },
    }.Run();

    void transitionRecordingButton(bool transitionOn)
    {
        const float Seconds = 0.5f;
        recButtonTransition = new TransitionDriver(this, 0, 1, Seconds, reverse: !transitionOn)
        {
            OnStateChange = state =>
            {
                ShowFace(isRecording: state == TransitionState.On);
                if (state is TransitionState.On or TransitionState.Off) updateInteractabilities();
            },
        };
        recButtonTransition.Run();
    }

    void ShowFace(bool isRecording)
    {
        recordOn_canvasGroup.Activate(isRecording);
        recordOff_canvasGroup.Activate(!isRecording);
    }

    /// <summary>A collapsed panel has no use for the room of its tray.</summary>
    void FitPanel()
    {
        float radius = Blend.Lerp(expandRadii, collapsedRadii, collapsed);
        cornerModifier.Corners = radius;
        expandCollapseIcon.Angle = Blend.Lerp(-90, 0, collapsed);
        bottom_canvasGroup.Opacity = 1 - 2 * collapsed;
        // In the smaller panel its unseen buttons would lie over the one that records.
        bottom_canvasGroup.BlocksPointer = bottom_canvasGroup.IsInteractable = collapsed == 0 && closed == 0;
        bottomTray_canvasGroup.Opacity = 1 - 4 * closed;
        // A longer title begins further left, so that the round corners leave it whole.
        float shift = MathF.Min(TitleShift, (collapseWidth - TitleRoom - state_text.WishWidth().Preferred) / 2);
        title.AnchoredPosition = new Vector2(shift * collapsed, title.AnchoredPosition.Y);
        menu.SizeDelta = new Vector2(
            Blend.Lerp(expandWidth, collapseWidth, collapsed), Blend.Lerp(expandHeight, collapseHeight, MathF.Max(closed, collapsed)));
    }
}
