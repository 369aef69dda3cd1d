/*
 * Keeps the bottom bar in step with the store. DidAwake sets visibility and speed text for the
 * first time and registers the resizing with NarrowWindow. From then on Render brings the
 * ready-built scene objects up to date, comparing props with oldProps where a change has to start
 * something, such as a slide or a toast. Its only child element is the camera views menu, while
 * that is open. OnFrame looks after the speed label alone, and computeDerivedState holds the rules
 * for what is visible and can be pressed.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The bar below the field: play, time, speed and camera.</summary>
[AutoGenerateComponentMethods]
public sealed partial class BottomMenuUIController : OrvaneComponent<BottomMenuUIController.Props>
{
    /// <summary>
    /// Distance from the sides of the canvas in a window of ordinary width; BottomMenu.Build starts
    /// with the same 270.
    /// </summary>
    public const float Margin = 270;

    const float MarginOnWhiteboard = 15, MarginInNarrowWindow = 20;

    public struct Props
    {
        public ARState ARState;
        public BottomMenuUIState BottomMenuState;
        public GameSpeedState SpeedState;
        public PlayModeStateContainer PlayModeState;
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public CameraPresetsState CameraPresetsState;
        public PlayDrawerUIState PlayDrawerState;
        public TimeState TimeState;
        public NetworkState Network;
        public VRState VrState;
    }

    /// <summary>What the speed's button says, and of which speed.</summary>
    (float Speed, string Text) speed = (float.NaN, "");

    public readonly record struct DerivedState(
        VISIBILITY Visibility, VISIBILITY CameraLockVisibility, VISIBILITY CameraPresetsVisibility, bool CameraModeButtonInteractable,
        bool CanPlayPause, bool PlaySpeedButtonInteractable, bool IsPlaying);

    /// <summary>All that belongs to the bar, also the menu that opens above it.</summary>
    public required SceneObject BottomControlsShelfCanvas { get; init; }
    public required UiRect BottomMenu_UiRect { get; init; }
    public required Button PlayPauseButton { get; init; }
    public required Button RestartButton { get; init; }
    public required Button PlaySpeedButton { get; init; }
    public required Button CameraModeButton { get; init; }
    public required ImageSwitchButton PlayPauseImage { get; init; }
    public required SceneObject PlayPauseButtonContainer { get; init; }
    public required SceneObject RestartButtonContainer { get; init; }
    public required ScrubberSubController Scrubber { get; init; }
    public required Label PlaySpeedText { get; init; }

    /// <summary>
    /// Worked out from the props at each call, so there is no copy to keep in step. A client in a
    /// session can change neither play nor speed, but may still choose its camera view.
    /// </summary>
    public DerivedState computeDerivedState()
    {
        // Who has joined a session sees the host's clock.
        bool isClient = props.Network.Status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT;
        return new DerivedState(
            Visibility: props.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE ? VISIBILITY.VISIBLE : VISIBILITY.HIDDEN,
            CameraLockVisibility: VISIBILITY.VISIBLE,
            CameraPresetsVisibility: VISIBILITY.VISIBLE,
            CameraModeButtonInteractable: !props.ARState.Active && !props.ActivePlayState.ShowQuestions,
            CanPlayPause: props.ActivePlayState.IsPlayActive() && !isClient,
            PlaySpeedButtonInteractable: !isClient,
            IsPlaying: !props.SpeedState.Paused);
    }

    protected override void DidAwake()
    {
        // The shelf is a child of this component's object, so hiding it leaves the component
        // itself on.
        BottomControlsShelfCanvas.SetActive(computeDerivedState().Visibility.IsVisible());
        // -1 stands for no earlier speed: it differs from the real one, so updatePlaySpeed does
        // not return early but fills the label. It dispatches its toast here too.
        updatePlaySpeed(-1, props.SpeedState.BasePlayModeSpeed);
        NarrowWindow.Follow(Object, resizeForWhiteboard);
    }

    protected override IReadOnlyList<Element> Render()
    {
        DerivedState derived = computeDerivedState();
        BottomControlsShelfCanvas.SetActive(derived.Visibility.IsVisible());
        updateButtonVisibility();
        // A change of whiteboard jumps, a change of drawer slides. If both come in one render, the
        // jump has already reached the new margin and the slide has no way left to go.
        if (IsWhiteboard(props) != IsWhiteboard(oldProps)) resizeForWhiteboard();
        if (props.PlayDrawerState.PlayDrawerActive != oldProps.PlayDrawerState.PlayDrawerActive) MakeRoomForDrawer();
        // Without a play the clock runs too, but there is nothing to pause.
        PlayPauseImage.UpdateMenu(!derived.IsPlaying || !props.ActivePlayState.IsPlayActive());
        updatePlaySpeed(oldProps.SpeedState.BasePlayModeSpeed, props.SpeedState.BasePlayModeSpeed);

        PlayPauseButton.IsInteractable = RestartButton.IsInteractable = derived.CanPlayPause;
        CameraModeButton.IsInteractable = derived.CameraModeButtonInteractable;
        PlaySpeedButton.IsInteractable = derived.PlaySpeedButtonInteractable;
        updateScrubber();

        bool offersViews = props.CameraPresetsState.CameraViewsMenuVisibility.IsVisible();
        // Escape is listened for only while there is a menu to close; with NoChildren the menu
        // goes away.
        CameraModeButton.Object.Get<EscapePresses>()!.IsEnabled = offersViews;
        if (!offersViews) return NoChildren;
        return [CameraViewsUIController.Element.Key("CameraViewsMenu").Parent(BottomControlsShelfCanvas)];
    }

    /// <summary>While somebody looks round the play all but stands still, and would seem to hang.</summary>
    protected override void OnFrame()
    {
        const float HardlyMoving = 0.7f;
        // Read from the store, as the looks are not among the props.
        OrvaneState state = GetStore().appState;
        bool isSlow = !state.GameSpeedState.Paused && LookTimeRamp.GetSpeedMultiplier(state.LooksState.LookInstants) < HardlyMoving;
        PlaySpeedText.Text = isSlow ? "Slow" : SpeedText;
    }

    /// <summary>
    /// Makes the text anew only when the speed has changed, since OnFrame asks for it in every
    /// frame. The first speed kept is NaN, which equals nothing, so the first call always makes it.
    /// </summary>
    string SpeedText
    {
        get
        {
            float now = props.SpeedState.BasePlayModeSpeed;
            if (speed.Speed != now) speed = (now, Texts.Localized(now) + "x");
            return speed.Text;
        }
    }

    void updateButtonVisibility()
    {
        bool isOver = props.TimeState.PlayComplete;
        Button gone = isOver ? PlayPauseButton : RestartButton;
        // They share a place, and so whoever works with keys stays there.
        if (gone.HasFocusRing) World.Get<Focus>().GoBackTo(isOver ? RestartButton : PlayPauseButton);
        // Only after the focus has moved, while the button that had it was still shown. One of the
        // two is on and the other off.
        PlayPauseButtonContainer.SetActive(!isOver);
        RestartButtonContainer.SetActive(isOver);
    }

    /// <summary>
    /// In VR the bar keeps its ordinary layout, even in the whiteboard view.
    /// </summary>
    static bool IsWhiteboard(in Props props) => props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VrState.UsingVR;

    /// <summary>Where the bar begins. Beside the open drawer the play button stays in reach.</summary>
    float LeftMargin
    {
        get
        {
            if (!props.PlayDrawerState.PlayDrawerActive) return RightMargin;
            // The open drawer decides alone, also in a narrow window: with an OffsetMax.X of 300
            // the bar begins at 315.
            return MarginOnWhiteboard + (IsWhiteboard(props) ? PlayDrawerUIState.Drawer_Whiteboard : PlayDrawerUIState.Drawer_Standard).OffsetMax.X;
        }
    }

    /// <summary>
    /// The whiteboard goes before the narrow window: 15, else 20, else 270.
    /// </summary>
    float RightMargin => IsWhiteboard(props) ? MarginOnWhiteboard : NarrowWindow.Holds(Object) ? MarginInNarrowWindow : Margin;

    /// <summary>
    /// Starts from where the edge is now, so a drawer closed halfway through its opening does not
    /// make the bar jump. The target is read once, at the start; only the left edge moves.
    /// </summary>
    void MakeRoomForDrawer() => new TransitionDriver(this, BottomMenu_UiRect.OffsetMin.X, LeftMargin, Theme.PanelTime, timingCurve: TimingCurves.EaseOut)
    {
        OnUpdate = left => BottomMenu_UiRect.OffsetMin = BottomMenu_UiRect.OffsetMin with { X = left },
    }.Run();

    void resizeForWhiteboard()
    {
        bool isWhiteboard = IsWhiteboard(props);
        // On the whiteboard the bar ends at four fifths of the width, less the margin: on a canvas
        // 1000 wide that is 800 - 15 = 785. The right offset is negative because it counts from
        // the anchor.
        BottomMenu_UiRect.AnchorMax = BottomMenu_UiRect.AnchorMax with { X = isWhiteboard ? 0.8f : 1 };
        BottomMenu_UiRect.OffsetMin = BottomMenu_UiRect.OffsetMin with { X = LeftMargin };
        BottomMenu_UiRect.OffsetMax = BottomMenu_UiRect.OffsetMax with { X = -RightMargin };
        BottomMenu_UiRect.Object.Get<RoundedImage>()!.Color = isWhiteboard ? Theme.Ink1 : Theme.Glass;
    }

    void updatePlaySpeed(float oldSpeed, float newSpeed)
    {
        // Render calls this every time; without the check each render would post a toast.
        if (oldSpeed == newSpeed) return;
        PlaySpeedText.Text = SpeedText;
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, SpeedText + " Speed");
    }

    /// <summary>The range first: a value past the old end would be cut.</summary>
    void updateScrubber()
    {
        // Without a play, range and value are both 0. The calls are skipped as long as
        // ScrubberSubController has found no handler.
        Scrubber.SliderHandler?.SetMaxValue(props.ActivePlayState.ActivePlay?.PlayTiming.PlayDuration ?? 0);
        Scrubber.SliderHandler?.ManuallySetValue(props.ActivePlayState.IsPlayActive() ? props.TimeState.AnimationTime : 0);
    }
}
