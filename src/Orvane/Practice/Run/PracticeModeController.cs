using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Leads a practice run: hands the player over to the user, lets the play begin with their first step, and waits for them when they are late.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class PracticeModeController : OrvaneComponent<PracticeModeController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public PracticeModeState PracticeModeState;
        public ControlledPlayersState ControlledPlayers;
        public ControlledInstantsState ControlledInstants;
        public TimeState TimeState;
    }

    /// <summary>The play never stops: who does not come at all is told in the end what they missed.</summary>
    const float SlowestPlay = 0.1f;

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Practice", new PracticeModeController());

    protected override IReadOnlyList<Element> Render()
    {
        if (props.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE) return NoChildren;
        PRACTICE_MODE_SUB_STATE old = oldProps.PracticeModeState.PracticeModeSubState, now = props.PracticeModeState.PracticeModeSubState;
        bool isNew = oldProps.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE;
        if (isNew || (old == PRACTICE_MODE_SUB_STATE.FINISHED && now == PRACTICE_MODE_SUB_STATE.INITIALIZING)) initializePracticeMode();
        else if (old == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE && now == PRACTICE_MODE_SUB_STATE.PLAYING) Dispatch(ACTIONS.PRACTICE_MODE_START);
        else if (now == PRACTICE_MODE_SUB_STATE.PLAYING && props.TimeState.AnimationTime != oldProps.TimeState.AnimationTime) applyTimeDependentEffects();
        return NoChildren;
    }

    void initializePracticeMode()
    {
        string player = props.ActivePlayState.ActivePlayerId;
        Dispatch(ACTIONS.TIME_STOP_TIME);
        Dispatch(ACTIONS.PREPARE_PLAYER_FOR_PRACTICE, player);
        Dispatch(ACTIONS.PRACTICE_MODE_INITIALIZED);
    }

    /// <summary>Slows the play just enough for the user to be where the next pass is caught.</summary>
    void applyTimeDependentEffects()
    {
        if (props.ControlledPlayers is not { CurrentGhostPlayerId: { } ghost, CurrentControlledPlayerId: { } id, CurrentFocusedPlayer: { } player }) return;
        if (props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(id) is not { } info) return;

        // A pass that has gone past is not waited for any longer.
        if (NextCatch.Of(props.ActivePlayState, ghost, props.TimeState.AnimationTime) is not { IsSoon: true } next)
        {
            checkEndTimeWarp();
            return;
        }

        float need = next.Need(player.Transform.Position);
        if (!info.IsCarrier && need > next.Left) Dispatch(ACTIONS.GAME_TIME_WARP, MathF.Max(next.Left / need, SlowestPlay));
        else checkEndTimeWarp();
    }

    void checkEndTimeWarp()
    {
        if (props.PracticeModeState.TimeWarped) Dispatch(ACTIONS.GAME_END_TIME_WARP);
    }
}
