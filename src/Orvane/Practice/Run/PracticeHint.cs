using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>
/// One line that tells the practising user what to do next: when the play waits for them, and on the tier on which they have to learn the
/// buttons, when it wants an action from them.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class PracticeHint : OrvaneComponent<PracticeHint.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public ControlledPlayersState ControlledPlayers;
        public ControlledInstantsState ControlledInstants;
        public PracticeModeState PracticeModeState;
        public TimeState TimeState;
        public VRState VRState;
    }

    /// <summary>The tier with buttons that still shows the way.</summary>
    const int LearningTier = 2;

    /// <summary>Seconds for which the play is slowed before it says so: often the user is on the way already.</summary>
    const float Patience = 0.5f;

    /// <summary>Seconds before an action is due.</summary>
    const float Notice = 0.4f;

    readonly SceneObject plate;
    readonly Label line;
    double waitsSince;

    PracticeHint() => plate = Pill(Theme.Glass, Theme.Low).Named("PracticeHint").Pin(Side.Bottom, 0, PracticeModeUI.HintAt, PracticeModeUI.HintWidth, PracticeModeUI.HintHeight)
        .Holding(Text("", Theme.Heading with { Align = TextAlign.Center }).Out(out line).Fill()).Off();

    [SceneContent(SceneState.GameSharedSceneName, order: 15)]
    public static SceneObject Screen()
    {
        var hint = new PracticeHint();
        return new SceneObject("PracticeHints", new Canvas(), hint).Holding(hint.plate);
    }

    protected override IReadOnlyList<Element> Render()
    {
        PracticeModeState run = props.PracticeModeState;
        bool isRunning = props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE && run.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING;
        if (!isRunning || !run.TimeWarped) waitsSince = World.Clock.Seconds;
        string text = isRunning && !props.VRState.UsingVR ? Advice(run) : "";
        if (text != "") line.Text = text;
        plate.SetActive(text != "");
        return NoChildren;
    }

    string Advice(PracticeModeState run)
    {
        if (World.Clock.Seconds - waitsSince > Patience)
            return run.GetPathDrawingVisibility() ? "The play waits for you: run to the ring" : "The play waits for you";
        return run.DifficultyTier == LearningTier && Due() is { } action ? Name(action) : "";
    }

    /// <summary>What the play wants now and the user has not done yet.</summary>
    PlayerActionTimingData? Due()
    {
        PlayerActionTimingData? next = PracticeModeMiddleware.ScriptOf(props.ActivePlayState).ElementAtOrDefault(props.PracticeModeState.PlayerActions.Count);
        bool hasBall = props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(props.ControlledPlayers.CurrentControlledPlayerId ?? "") is { IsCarrier: true };
        return next != null && props.TimeState.AnimationTime >= next.StartTime - Notice && hasBall == next is PlayerPassTimingData or PlayerShootTimingData ? next : null;
    }

    string Name(PlayerActionTimingData action) => action switch
    {
        PlayerPassTimingData { PassType: PASS_TYPES.PUMPFAKE } => "Fake a pass",
        PlayerPassTimingData => "Pass" + (Receiver is { } label ? $" to {label}" : ""),
        PlayerShootTimingData => "Shoot",
        PlayerScreenTimingData => "Set a screen",
        _ => "",
    };

    string? Receiver => props.ControlledInstants.PlayerInfoForId[props.ControlledPlayers.CurrentControlledPlayerId!].Target is { IsDestroyed: false } target ? target.Label : null;
}
