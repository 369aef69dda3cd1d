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
        public TimeState TimeState;
        public VRState VRState;
    }

    /// <summary>The tier with buttons that still shows the way.</summary>
    const int LearningTier = 2;

    /// <summary>Seconds before an action is due.</summary>
    const float Notice = 0.4f;

    /// <summary>Seconds for which a line must hold before it is shown: often the user is on the way already.</summary>
    const float Patience = 0.5f;

    /// <summary>Seconds of the play for which the ghost has to stay where it is before the user is told to wait.</summary>
    const float Rest = 1.5f;

    /// <summary>Degrees on either side that somebody sees well through the player's eyes.</summary>
    const float InSight = 40;

    readonly SceneObject plate;
    readonly Label line;
    string wanted = "";
    double wantedSince;

    PracticeHint() => plate = Pill(Theme.Glass, Theme.Low).Named("PracticeHint")
        .Holding(Text("", Theme.Heading).Out(out line).Fill(new Padding(14, 0, 14, 0))).Off();

    [SceneContent(SceneState.GameSharedSceneName, order: 15)]
    public static SceneObject Screen()
    {
        var hint = new PracticeHint();
        return new SceneObject("PracticeHints", new Canvas { Rooms = NarrowWindow.FieldRooms }, hint).Holding(hint.plate);
    }

    protected override IReadOnlyList<Element> Render()
    {
        PracticeModeState run = props.PracticeModeState;
        bool isRunning = props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE && run.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING;
        if (!isRunning || props.VRState.UsingVR) Show("");
        else if (run.DifficultyTier == LearningTier && Due() is { } action && Name(action) is { Length: > 0 } name) Show(name);
        else Consider(Advice(run));
        return NoChildren;
    }

    /// <summary>Through the player's own eyes nobody sees the ghost leave behind their back, and each turn changes where it is.</summary>
    float Delay => Eyes == null ? Patience : 0;

    void Consider(string text)
    {
        if (text != wanted) (wanted, wantedSince) = (text, World.Clock.Seconds);
        if (World.Clock.Seconds - wantedSince >= (text == "" ? Patience : Delay)) Show(text);
    }

    void Show(string text)
    {
        plate.SetActive(text != "");
        if (text == "") return;
        line.Text = text;
        // In a low window the buttons beside the stick that turns the head leave it less room.
        bool isTight = props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST && NarrowWindow.IsLow(Object);
        line.Style = (isTight ? Theme.Control with { Wraps = true } : Theme.Heading) with { Align = TextAlign.Center };
        if (isTight) plate.Pin(Side.Bottom, -50, PracticeModeUI.HintAt, 390, PracticeModeUI.HintHeight);
        else plate.Pin(Side.Bottom, 0, PracticeModeUI.HintAt, PracticeModeUI.HintWidth, PracticeModeUI.HintHeight);
    }

    string Advice(PracticeModeState run)
    {
        if (props.ControlledPlayers is not { CurrentGhostPlayerId: { } ghost, CurrentControlledPlayerId: { } id }) return "";
        if (props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(id) is not { } user) return "";
        if (props.PlayerTimeBased.PlayerInstantsById.GetValueOrDefault(ghost) is not { } there) return "";

        float time = props.TimeState.AnimationTime;
        Vector3 here = user.Instant.LocationInstant.Location, goal = there.LocationInstant.Location;
        NextCatch? pass = user.IsCarrier ? null : NextCatch.Of(props.ActivePlayState, ghost, time);
        bool isAwaited = run.TimeWarped && pass?.WaitsFor(here, goal) == true;
        if (!run.GetPathDrawingVisibility()) return isAwaited ? "The play waits for you" : "";

        // The hands are still about it for a while after the ball has left them.
        if (InstantDataComputer.LetsGo(user.Instant.ActionInstant)) return "";

        float distance = Vector3.Distance(goal, here);
        if (pass is { IsSoon: true } next)
        {
            // Through the player's own eyes one does not see the ring any more.
            if (next.IsAt(here)) return "A pass comes to you: stay in the ring";
            if (isAwaited) return "The play waits for you: run to the ring" + Beside(next.Place);
            // Who runs there before the ghost does is early.
            if (distance < run.GetMinDistanceForInvisibility() && Rests(ghost, time, Delay)) return "Hold your place: a pass comes soon";
            if (next.IsStraightAhead(props.ActivePlayState, ghost, time)) return "A pass comes to you: be in the ring" + Beside(next.Place);
            if (distance <= run.GetMaxDistanceForVisibility()) return "A pass comes to you: stay with the ghost" + Beside(goal);
        }

        bool isLeftBehind = run.IsLeftBehind(user.Instant.LocationInstant, goal);
        if (isLeftBehind || (distance > run.GetMinDistanceForInvisibility() && MathF.Abs(TurnTo(goal)) > InSight))
        {
            bool isSlow = isLeftBehind && user.Instant.LocationInstant.Speed > 0 && !props.PlayerInput.SprintIsPressed;
            return (isSlow ? "Sprint after the ghost" : "Follow the ghost") + Beside(goal);
        }

        if (distance >= run.GetMinDistanceForInvisibility() || !Rests(ghost, time, Rest)) return "";
        return user.IsCarrier ? WithBall(run)
            : Next() == null && Rests(ghost, time, float.PositiveInfinity) ? "Your part is done: the play runs to its end"
            : "Hold your place";
    }

    /// <summary>Whoever looks through the player's eyes is told where to turn, and where to step for what lies at their feet.</summary>
    string Beside(Vector3 place)
    {
        const float Behind = 135, Step = 2.5f;
        if (Eyes is not { } eyes) return "";
        float turn = TurnTo(place);
        bool isNear = Vector3.Distance(place, eyes.Position) < Step;
        if (MathF.Abs(turn) < InSight) return isNear ? ", a step ahead" : "";
        if (MathF.Abs(turn) > Behind) return isNear ? ", a step back" : ", behind you";
        string side = turn < 0 ? "left" : "right";
        return isNear ? $", a step {side}" : $", on your {side}";
    }

    /// <summary>Degrees by which whoever looks through the player's eyes would have to turn.</summary>
    float TurnTo(Vector3 place) => Eyes is { } eyes ? Angles.Difference(eyes.Euler.Y, Angles.Heading(place - eyes.Position)) : 0;

    Transform? Eyes => props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST ? props.ControlledPlayers.CurrentFocusedPlayer?.Transform : null;

    bool Rests(string ghost, float time, float seconds) => !props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings.GetLocationsForPlayer(ghost)
        .Any(each => each is PlayerMoveTimingData && each.StartTime < time + seconds && each.EndTime() > time);

    /// <summary>On the easiest tier the play throws and shoots by itself.</summary>
    string WithBall(PracticeModeState run)
    {
        bool isHelped = run.DifficultyTier < LearningTier;
        return $"Hold the {Terminology.Current.ball}" + Next() switch
        {
            PlayerPassTimingData pass when ReceiverOf(pass) is { } label => isHelped ? $": it goes to {label} by itself" : $": next you pass to {label}",
            PlayerShootTimingData => isHelped ? ": the shot comes by itself" : ": next you shoot",
            _ => "",
        };
    }

    PlayerActionTimingData? Next() => PracticeModeMiddleware.NextOf(props.ActivePlayState, props.PracticeModeState);

    PlayerActionTimingData? Due()
    {
        PlayerActionTimingData? next = Next();
        bool hasBall = props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(props.ControlledPlayers.CurrentControlledPlayerId ?? "") is { IsCarrier: true };
        return next != null && props.TimeState.AnimationTime >= next.StartTime - Notice && hasBall == next is PlayerPassTimingData or PlayerShootTimingData ? next : null;
    }

    string Name(PlayerActionTimingData action) => action switch
    {
        PlayerPassTimingData { PassType: PASS_TYPES.PUMPFAKE } => "Fake a pass",
        PlayerPassTimingData pass => "Pass" + (ReceiverOf(pass) is { } label ? $" to {label}" : "") + Beside(pass.ReceiverLocation),
        PlayerShootTimingData => "Shoot",
        PlayerScreenTimingData => "Set a screen",
        _ => "",
    };

    string? ReceiverOf(PlayerPassTimingData pass) => PracticeModeMiddleware.ReceiverOf(pass, props.ActivePlayState);
}
