/*
 * Builds the recording panel, and the small sign that stands for it while it is hidden, as one
 * scene object with its ScreenRecordingUIController. Build makes the parts from the top down,
 * catches the pieces the controller needs through Out, and hands them over as its properties.
 * Sizes, places and visibility are only a start here: the controller resizes the panel, moves the
 * sign and fades the faces. TwoFaces works by itself on the microphone toggle.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class ScreenRecordingMenu
{
    /// <summary>
    /// The controller pins the sign with these as well, so that by default it lies exactly where
    /// the hidden panel would begin.
    /// </summary>
    public const float Left = 20, Top = 240, SignWidth = 104, SignHeight = 44;

    /// <summary>
    /// The same as expandHeight - collapseHeight, 240 - 160 = 80: the panel grows by just this
    /// strip when the tray opens. Change them together.
    /// </summary>
    const float Tray = 80;

    [SceneContent(SceneState.GameSharedSceneName, order: 27)]
    public static SceneObject Build()
    {
        SceneObject expand = Pressable(ButtonLook.Quiet).Named("ExpandCollapseButton").At(6, 6, 44, 44).Out(out Button expandButton);
        SceneObject arrow = Icon("chevron-right").Named("ExpandCollapseIcon").Pin(Side.Center, 0, 0, 24, 24).Out(out UiRect arrowRect);
        // The title ends at 272, and the exit button begins at 330 - 6 - 44 = 280, so a long state
        // text cannot run under it.
        SceneObject title = Box(expand.Holding(arrow), Text("", Theme.Control with { Weight = 700, MaxLines = 1 }).At(56, 6, 216, 44).Out(out Label state))
            .Named("Title").At(0, 0, 272, 56).Out(out UiRect titleRect);
        SceneObject exit = IconButton("close", ButtonLook.Quiet, 22).Named("ExitButton").Hinted("Hide")
            .Pin(Side.TopRight, 6, 6, 44, 44).Out(out Button exitButton);

        // Start and stop lie on the very same spot, so only one may show and take presses. The
        // fade groups see to that: "off" belongs to the start button and "on" to the stop button.
        SceneObject start = Face("RecordStartButton", Pill(Theme.AccentLine).Pin(Side.Center, 0, 0, 48, 48), out Button startButton, out FadeGroup off);
        SceneObject stop = Face("RecordStopButton", Plate(Theme.AccentLine, 6).Pin(Side.Center, 0, 0, 28, 28), out Button stopButton, out FadeGroup on);
        SceneObject microphone = MicrophoneSwitch(out Toggle microphoneToggle);
        // Time, record button and microphone share one middle line: 90 + 24 / 2, 68 + 68 / 2 and
        // 76 + 52 / 2 all give 102. Whoever changes a height must move its top along.
        SceneObject time = Text("", Theme.Control with { Align = TextAlign.Center, MaxLines = 1 }).Named("Time").Pin(Side.Top, -76, 90, 76, 24).Out(out Label timeLabel);

        SceneObject tray = Row(6, default,
            Tool("eye", "Preview", out Button preview), Tool("share", "Share", out Button share),
            Tool("save", "Save", out Button save), Tool("discard", "Discard", out Button discard)).Named("TrayButtons").Fill(new Padding(10, 2, 10, 10));
        // Fills the same strip as the tray's four buttons. The controller switches those off while
        // it asks, and this row on.
        SceneObject question = Row(12, default,
            Button("Clear", ButtonLook.Secondary, "discard").Named("ConfirmDiscardButton").Stretched().Sized(width: 0).Out(out Button clear),
            Button("Keep", ButtonLook.Primary).Named("KeepButton").Stretched().Sized(width: 0).Out(out Button keep))
            .Named("DiscardKeepButtons").Fill(new Padding(10, 8, 10, 16));
        SceneObject bottomTray = Box(tray, question).Named("BottomTray").Fill().With(new FadeGroup()).Out(out FadeGroup trayFade);
        // There are two fade groups, one inside the other, because two animations can run at once:
        // the outer one follows the collapsing of the panel, the inner one the closing of the
        // tray.
        SceneObject bottom = Box(bottomTray).Named("Bottom").Pin(Side.Bottom, 0, 0, ScreenRecordingUIController.expandWidth, Tray)
            .With(new FadeGroup()).Out(out FadeGroup bottomFade);

        // Starts at the height without a tray, and the mask cuts off what reaches past the edge
        // while the panel changes its size. The bottom strip comes last and so lies over the
        // record button when the panel is low, which is why the controller makes it deaf to the
        // pointer then.
        SceneObject menu = Plate(Theme.Ink1, Theme.PanelRadius, Theme.Low).Named("ScreenRecordingMenu")
            .At(Left, Top, ScreenRecordingUIController.expandWidth, ScreenRecordingUIController.collapseHeight)
            .With(new Mask()).Out(out UiRect menuRect).Out(out RoundedImage plate).Holding(title, exit, start, stop, time, microphone, bottom);
        // Panel and sign are siblings, since the sign has to show just when the panel's canvas is
        // switched off. Their common parent lets the controller shift both at once.
        SceneObject canvas = Box(menu).Named("ScreenCaptureCanvas").Fill();
        SceneObject sign = Sign(out Label signLabel);
        SceneObject place = Box(canvas, sign).Named("Place").Fill().Out(out UiRect placeRect);
        // The controller's Arrange chooses the rooms again, between these and those of the field.
        return new SceneObject("ScreenRecording", new Canvas { Rooms = ScreenRecordingUIController.MenuRooms, IsFilmed = false }, new ScreenRecordingUIController
        {
            ScreenCaptureCanvas = canvas,
            place = placeRect,
            sign = sign,
            time_text = timeLabel,
            signTime_text = signLabel,
            microphone_toggle = microphoneToggle,
            preview_button = preview,
            share_button = share,
            save_button = save,
            discard_button = discard,
            recordStart_button = startButton,
            recordStop_button = stopButton,
            confirmDiscard_button = clear,
            keep_button = keep,
            expandCollapse_button = expandButton,
            exit_button = exitButton,
            state_text = state,
            cornerModifier = plate,
            menu = menuRect,
            title = titleRect,
            expandCollapseIcon = arrowRect,
            exitButtonObject = exit,
            microphoneToggleObject = microphone,
            trayButtons = tray,
            discardKeepButtons = question,
            recordOn_canvasGroup = on,
            recordOff_canvasGroup = off,
            bottom_canvasGroup = bottomFade,
            bottomTray_canvasGroup = trayFade,
        }).Holding(place);
    }

    /// <summary>In place of the hidden panel while it records, and the way back to it.</summary>
    static SceneObject Sign(out Label time) => Pressable(ButtonLook.OnField with { Radius = SignHeight / 2 })
        .Named("RecordingSign").Hinted("Recording").Sends(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE).Off().Holding(
            Pill(Theme.AccentLine).Pin(Side.Left, 16, 0, 16, 16),
            Text("", Theme.Control with { MaxLines = 1 }).Fill(new Padding(42, 0, 8, 0)).Out(out time));

    /// <summary>The record control looks one way while it records and another way otherwise.</summary>
    static SceneObject Face(string name, SceneObject sign, out Button button, out FadeGroup fade) =>
        Pressable(ButtonLook.Quiet with { Radius = 34 }).Named(name).Pin(Side.Top, 0, 68, 68, 68).With(new FadeGroup()).Out(out button).Out(out fade)
            .Holding(Outline(Color.White, 4, 34).Fill(), sign);

    /// <summary>
    /// TwoFaces looks for the Toggle and the FadeGroup on its own object, so both have to be on it
    /// before OnCreated runs. The two icons share one spot, and the focus ring's corners are half
    /// of the 52 wide pill.
    /// </summary>
    static SceneObject MicrophoneSwitch(out Toggle toggle)
    {
        SceneObject on = Icon("microphone").Named("On").Pin(Side.Center, 0, 0, 24, 24);
        SceneObject off = Icon("microphone-off").Named("Off").Pin(Side.Center, 0, 0, 24, 24);
        return new SceneObject("MicrophoneToggle", new UiRect(), new RoundedImage { IsPill = true, Color = Theme.Ink3 }, new FocusRing { Corners = 26 },
                new FadeGroup(), new TwoFaces { On = on, Off = off })
            .With(toggle = new Toggle()).Pin(Side.Top, 84, 76, 52, 52).Holding(on, off);
    }

    /// <summary>
    /// The name serves twice: "Save" becomes the caption and, as "SaveButton", the name of the
    /// object.
    /// </summary>
    static SceneObject Tool(string icon, string name, out Button button) => Pressable(ButtonLook.Secondary).Named(name + "Button").Stretched().Sized(width: 0)
        .Out(out button).Holding(
            Icon(icon).With(ButtonLook.Secondary.ContentTint).Pin(Side.Top, 0, 13, 24, 24),
            Text(name, Theme.Caption with { Align = TextAlign.Center, MaxLines = 1 }).With(ButtonLook.Secondary.ContentTint).Pin(Side.Bottom, 0, 10, 72, 18));
}

/// <summary>Shows one of two signs on a toggle, and pales while it cannot be pressed.</summary>
sealed class TwoFaces : Component
{
    public required SceneObject On { get; init; }
    public required SceneObject Off { get; init; }

    protected override void OnCreated()
    {
        Toggle toggle = Object.Get<Toggle>()!;
        toggle.StateChanged.AddLasting(Update);
        // The event tells only of later changes, so the first look has to be set by hand.
        Update();

        void Update()
        {
            On.SetActive(toggle.IsOn);
            Off.SetActive(!toggle.IsOn);
            // An unusable toggle pales to the same 0.45 that the controller gives the start
            // button.
            Object.Get<FadeGroup>()!.Opacity = toggle.IsUsable ? 1 : 0.45f;
        }
    }
}
