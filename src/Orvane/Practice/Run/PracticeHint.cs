using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>
/// One line that tells the practising user what to do next. The tiers that show the way say so all the time; on the others only a play
/// that waits for the user is explained.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class PracticeHint : OrvaneComponent<PracticeHint.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public CameraState CameraState;
        public ControlledPlayersState ControlledPlayers;
        public ControlledInstantsState ControlledInstants;
        public PlayerInputState PlayerInput;
        public PlayerTimeBasedState PlayerTimeBased;
        public PracticeModeState PracticeModeState;
        public SettingsState SettingsState;
        public TimeState TimeState;
        public VRState VRState;
    }

    /// <summary>Seconds for which a line must hold before it is shown: often the user is on the way already.</summary>
    const float Patience = 0.5f;

    /// <summary>Seconds for which a line must have been there before another one takes its place at once.</summary>
    const float Settled = 1;

    /// <summary>Of the arrow's plate, and its place over the line.</summary>
    const float ArrowSize = 72, ArrowAt = PracticeModeUI.HintAt + PracticeModeUI.HintHeight + 12;

    readonly SceneObject plate, arrow;
    readonly Label line;
    readonly UiRect needle;
    string wanted = "";
    double wantedSince, shownSince;

    /// <summary>What the arrow points to.</summary>
    Vector3? pointed;

    /// <summary>What the user had to do when the line was written; the next line must not wait for its end.</summary>
    (bool HasBall, PlayerActionTimingData? Next, bool IsDue) chapter;

    PracticeHint()
    {
        plate = Pill(Theme.Glass, Theme.Low).Named("PracticeHint").Holding(Text("", Theme.Heading).Out(out line).Fill(new Padding(14, 0, 14, 0))).Off();
        arrow = Pill(Theme.Glass, Theme.Low).Named("PracticeArrow").Pin(Side.Bottom, 0, ArrowAt, ArrowSize, ArrowSize)
            .Holding(Icon("arrow-up", Theme.Lead).Pin(Side.Center, 0, 0, 48, 48).Out(out needle)).Off();
    }

    [SceneContent(SceneState.GameSharedSceneName, order: 15)]
    public static SceneObject Screen()
    {
        var hint = new PracticeHint();
        return new SceneObject("PracticeHints", new Canvas { Rooms = NarrowWindow.FieldRooms }, hint).Holding(hint.plate, hint.arrow);
    }

    protected override IReadOnlyList<Element> Render()
    {
        PracticeModeState run = props.PracticeModeState;
        var advice = new PracticeAdvice(props, Delay);
        bool isPractice = props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE && !props.VRState.UsingVR;
        if (!isPractice || run.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING)
        {
            Show("");
            bool isWaiting = isPractice && run.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE && run.GetPathDrawingVisibility();
            Point(isWaiting && (Eyes != null || !advice.HasWayOnGround()) ? PracticeAdvice.FirstStep(props.ActivePlayState) : null);
            return NoChildren;
        }

        (string text, Vector3? place) = advice.Due();
        var now = (props.ControlledInstants.UserOf(props.ControlledPlayers) is { IsCarrier: true }, PracticeModeMiddleware.NextOf(props.ActivePlayState, run), text != "");
        if (now != chapter) Show("");
        chapter = now;
        if (text != "")
        {
            Show(text);
            place ??= advice.OnTheWay().Place;
        }
        else
        {
            (text, place) = advice.OnTheWay();
            // Else the arrow would come and go before its line does.
            if (!Consider(text) && text != "") place = pointed;
        }

        bool isNamed = plate.IsActive && line.Text.EndsWith(PracticeAdvice.OwnArrow, StringComparison.Ordinal);
        if (Eyes == null) place = isNamed && !advice.HasWayOnGround() ? advice.Soon() : null;
        Point(place);
        return NoChildren;
    }

    /// <summary>Through the player's own eyes nobody sees the ghost leave behind their back, and each turn changes where it is.</summary>
    float Delay => Eyes == null ? Patience : 0;

    /// <returns>Whether it is shown.</returns>
    bool Consider(string text)
    {
        double now = World.Clock.Seconds;
        if (text != wanted) (wanted, wantedSince) = (text, now);
        bool isFresh = plate.IsActive && text != line.Text && now - shownSince < Settled;
        if (now - wantedSince < (text == "" || isFresh ? Patience : Delay)) return false;
        Show(text);
        return true;
    }

    void Show(string text)
    {
        bool wasShown = plate.IsActive;
        plate.SetActive(text != "");
        if (text == "") return;
        if (text != line.Text || !wasShown) shownSince = World.Clock.Seconds;
        line.Text = text;
        // In a low window the buttons beside the stick that turns the head leave it less room.
        bool isTight = props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST && NarrowWindow.IsLow(Object);
        line.Style = (isTight ? Theme.Control with { Wraps = true } : Theme.Heading) with { Align = TextAlign.Center };
        if (isTight) plate.Pin(Side.Bottom, -50, PracticeModeUI.HintAt, 390, PracticeModeUI.HintHeight);
        else PracticeModeUI.Fit(plate, line);
    }

    /// <summary>
    /// Whoever looks through the player's eyes sees neither their feet nor what is behind them, and from outside a short way on the ground is
    /// hidden by who stands there: the arrow says where to push the stick.
    /// </summary>
    void Point(Vector3? place)
    {
        pointed = place;
        Transform? user = props.ControlledPlayers.CurrentFocusedPlayer?.Transform;
        arrow.SetActive(place != null && user != null);
        if (place is not { } goal || user == null) return;
        float up = Eyes != null || props.CameraState.MainCamera.Live() is not { } camera ? user.Euler.Y : Angles.Heading(camera.Transform.Forward);
        needle.Angle = -Angles.Difference(up, Angles.Heading(goal - user.Position));
    }

    Transform? Eyes => props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST ? props.ControlledPlayers.CurrentFocusedPlayer?.Transform : null;
}
