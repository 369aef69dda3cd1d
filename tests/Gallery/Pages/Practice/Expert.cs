using System.Numerics;
using Orvane;

namespace Gallery.Pages;

/// <summary>An athlete who knows the play: runs the role's way, and passes, shoots and screens with the buttons when the play wants it.</summary>
/// <param name="late">Seconds by which a tired one is behind with the buttons, and for which they stand still in every four.</param>
/// <param name="thumbs">What they use instead of telling the store directly.</param>
sealed class Expert(OrvaneStore store, float late = 0, Action<ACTIONS, object?>? thumbs = null)
{
    /// <summary>Seconds for which the pass button is held while aiming.</summary>
    const float Aiming = 0.5f;

    readonly Action<ACTIONS, object?> use = thumbs ?? store.Dispatch;
    readonly Follower legs = new(store, thumbs);
    readonly HashSet<PlayerActionTimingData> done = [];
    ACTION_TYPES held;

    /// <summary>Pushes sticks and buttons for the next frame.</summary>
    public void Play()
    {
        OrvaneState state = store.appState;
        float time = state.TimeState.AnimationTime;
        if (time % 4 >= late || time == 0) legs.Steer();
        else use(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.Zero);
        if (state.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING) return;
        if (state.ControlledPlayersState is not { CurrentGhostPlayerId: { } ghost, CurrentControlledPlayerId: { } id, CurrentFocusedPlayer: { } user }) return;

        time -= late;
        bool hasBall = state.ControlledInstantsState.PlayerInfoForId.GetValueOrDefault(id) is { IsCarrier: true };
        PlayerActionTimingData? due = state.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings.GetActionsForPlayer(ghost)
            .FirstOrDefault(each => ButtonOf(each) != ACTION_TYPES.NONE && !done.Contains(each));
        if (due == null || time < due.StartTime - (due is PlayerPassTimingData ? Aiming : 0) || hasBall == due is PlayerScreenTimingData) return;

        Hold(ButtonOf(due));
        if (due is PlayerPassTimingData pass)
        {
            Vector3 way = Vector3.Normalize(pass.ReceiverLocation - user.Transform.Position);
            use(ACTIONS.INPUT_ACTION_JOYSTICK, Follower.OnScreen(way, user.Transform, state.CameraState));
        }

        if (time < (due is PlayerScreenTimingData ? due.EndTime() : due.StartTime)) return;
        done.Add(due);
        Hold(ACTION_TYPES.NONE);
    }

    void Hold(ACTION_TYPES button)
    {
        if (held == button) return;
        if (held != ACTION_TYPES.NONE) use(ACTIONS.INPUT_ACTION_BUTTON_UP, held);
        if (button != ACTION_TYPES.NONE) use(ACTIONS.INPUT_ACTION_BUTTON_DOWN, button);
        held = button;
    }

    static ACTION_TYPES ButtonOf(PlayerActionTimingData timing) => timing switch
    {
        PlayerPassTimingData => ACTION_TYPES.PASS,
        PlayerShootTimingData => ACTION_TYPES.SHOOT,
        PlayerScreenTimingData => ACTION_TYPES.SCREEN,
        _ => ACTION_TYPES.NONE,
    };
}
