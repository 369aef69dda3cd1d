namespace Orvane;

/// <summary>
/// The referee of a practice run: at each step of the clock it compares what the user does with what the play wants from the player
/// whose place they take.
/// </summary>
public sealed class PracticeModeMiddleware : OrvaneMiddleware
{
    /// <summary>Seconds after the last window.</summary>
    const float LastMoment = 0.1f;

    /// <summary>What the play still wants, the next thing first.</summary>
    List<PlayerActionTimingData> ControlledPlayerTimings = [];

    /// <summary>The user had the ball at the last step.</summary>
    bool hadBall;

    /// <summary>The kind of an action that goes on and has been judged.</summary>
    ACTION_TYPES judged;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.TIME_UPDATE when state is
            {
                ActiveModeState.ActiveMode: ACTIVE_MODES.PRACTICE_MODE,
                PracticeModeState.PracticeModeSubState: PRACTICE_MODE_SUB_STATE.PLAYING,
            }:
                checkFailureConditions(state, dispatch);
                checkSuccessConditions(state, dispatch);
                checkForPlayerAction(state, dispatch);
                break;
            case ACTIONS.PRACTICE_MODE_INITIALIZED:
                ControlledPlayerTimings = ScriptOf(state.ActivePlayState);
                (hadBall, judged) = (true, ACTION_TYPES.NONE);
                break;
        }

        return action;
    }

    /// <summary>All that a play wants from the chosen player, in its order.</summary>
    internal static List<PlayerActionTimingData> ScriptOf(ActivePlayState play)
    {
        var script = new List<PlayerActionTimingData>();
        float merged = 0;
        foreach (PlayerActionTimingData timing in play.ActivePlay?.PlayTiming.PlayerTimings.GetActionsForPlayer(play.ActivePlayerId) ?? [])
        {
            if (GhostScript.KindOf(timing) == ACTION_TYPES.NONE) continue;
            bool goesOn = timing is PlayerScreenTimingData && script.LastOrDefault() is PlayerScreenTimingData screen
                && MathF.Abs(screen.EndTime() + merged - timing.StartTime) < GhostScript.Touching;
            merged = goesOn ? merged + timing.Duration : 0;
            if (!goesOn) script.Add(timing);
        }

        return script;
    }

    /// <summary>What the play wants next and the user has not done yet. A screen that it did not want is recorded, too, and uses up nothing.</summary>
    internal static PlayerActionTimingData? NextOf(ActivePlayState play, PracticeModeState run)
    {
        List<PlayerActionTimingData> script = ScriptOf(play);
        int done = 0;
        foreach (PlayerTestPerformance.ActionData action in run.PlayerActions)
            if (done < script.Count && GhostScript.KindOf(script[done]) == action.Action) done++;
        return script.ElementAtOrDefault(done);
    }

    /// <summary>To whom the play has the pass go, whoever the user aims at.</summary>
    internal static PlayerData? ReceiverOf(PlayerPassTimingData pass, ActivePlayState play) =>
        play.ActivePlay is { } data && InstantDataComputer.FlightOf(pass, data.PlayTiming.BallTimings.ballTimings) is { } flight
            ? data.Players.GetPlayerWithId(flight.ToPlayerId) : null;

    void checkFailureConditions(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (ControlledPlayerTimings.FirstOrDefault() is not { } due || state.TimeState.AnimationTime <= actionTimeLimit(due, state)) return;
        Fail(dispatch, GhostScript.KindOf(due) switch
        {
            ACTION_TYPES.PASS => PRACTICE_FAIL_TYPES.PASS_MISSED,
            ACTION_TYPES.RECEIVE => PRACTICE_FAIL_TYPES.RECEIVE_MISSED,
            ACTION_TYPES.SHOOT => PRACTICE_FAIL_TYPES.SHOOT_MISSED,
            _ => PRACTICE_FAIL_TYPES.SCREEN_MISSED,
        });
    }

    static void checkSuccessConditions(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (!state.TimeState.PlayComplete || state.ActivePlayState.ActivePlay is not { } play) return;
        float end = play.PlayTiming.PlayDuration + state.PracticeModeState.GetActionTimingWindow() + LastMoment;
        if (state.TimeState.AnimationTime >= end) dispatch(new(ACTIONS.GAME_PRACTICE_COMPLETE));
    }

    void checkForPlayerAction(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.ControlledPlayersState.CurrentControlledPlayerId is not { } id) return;
        ControlledPlayerInfo? player = state.ControlledInstantsState.PlayerInfoForId.GetValueOrDefault(id);
        if (player != null)
        {
            if (checkReceivePass(player, dispatch)) Record(ACTION_TYPES.RECEIVE);
            ACTION_TYPES kind = getActionType(player.Instant.ActionInstant);
            if (kind != judged) judged = ACTION_TYPES.NONE;
            if (kind != ACTION_TYPES.NONE && checkPlayerActionTiming(state, dispatch, player.Instant.ActionInstant!)) Record(kind);
        }

        hadBall = player is { IsCarrier: true };

        void Record(ACTION_TYPES kind) => dispatch(new(ACTIONS.GAME_RECORD_PLAYER_ACTION, (kind, state.TimeState.AnimationTime)));
    }

    /// <summary>
    /// Whoever has the ball and had none has caught it, early or late. On a slow machine its flight can be over for a step before the
    /// hands have it.
    /// </summary>
    bool checkReceivePass(ControlledPlayerInfo player, Action<OrvaneAction> dispatch)
    {
        if (ControlledPlayerTimings.FirstOrDefault() is not PlayerReceiveTimingData || hadBall || !player.IsCarrier) return false;
        ControlledPlayerTimings.RemoveAt(0);
        dispatch(new(ACTIONS.GAME_END_TIME_WARP));
        return true;
    }

    /// <summary>
    /// Whether an action is to be recorded. It goes on for a while and is judged once: a right pass must not be a wrong one a moment later,
    /// when the next thing is due. Only a held screen can be a second one.
    /// </summary>
    bool checkPlayerActionTiming(OrvaneState state, Action<OrvaneAction> dispatch, PlayerActionInstantData action)
    {
        ACTION_TYPES kind = getActionType(action);
        if (ControlledPlayerTimings.FirstOrDefault() is not { } due || !timingIsWithinAcceptableRange(due, state)) return false;
        bool isRight = GhostScript.KindOf(due) == kind, isFirst = judged != kind;
        if (!isFirst && !(kind == ACTION_TYPES.SCREEN && isRight)) return false;

        judged = kind;
        bool isAtTarget = due is not PlayerPassTimingData pass || IsSamePass(pass, action);
        if (isRight && isAtTarget) ControlledPlayerTimings.RemoveAt(0);
        else if (kind == ACTION_TYPES.SHOOT) Fail(dispatch, PRACTICE_FAIL_TYPES.SHOOT_WRONG);
        else if (kind == ACTION_TYPES.PASS) Fail(dispatch, isRight ? PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET : PRACTICE_FAIL_TYPES.PASS_WRONG);
        return kind == ACTION_TYPES.SCREEN || (isRight && isAtTarget);
    }

    /// <summary>A fake goes to nobody.</summary>
    static bool IsSamePass(PlayerPassTimingData due, PlayerActionInstantData action) =>
        due.PassType == PASS_TYPES.PUMPFAKE || (action is PlayerPassInstantData pass && Engine.Vectors.IsNear(pass.ReceiverLocation, due.ReceiverLocation));

    static bool timingIsWithinAcceptableRange(PlayerActionTimingData timing, OrvaneState state)
    {
        float time = state.TimeState.AnimationTime;
        return timing.StartTime - state.PracticeModeState.GetActionTimingWindow() < time && time < actionTimeLimit(timing, state);
    }

    static float actionTimeLimit(PlayerActionTimingData timing, OrvaneState state) => timing.EndTime() + state.PracticeModeState.GetActionTimingWindow();

    static void Fail(Action<OrvaneAction> dispatch, PRACTICE_FAIL_TYPES reason) => dispatch(new(ACTIONS.GAME_PRACTICE_FAILED, reason));

    static ACTION_TYPES getActionType(PlayerActionInstantData? action) => action switch
    {
        PlayerPassInstantData => ACTION_TYPES.PASS,
        PlayerShootInstantData => ACTION_TYPES.SHOOT,
        PlayerScreenInstantData => ACTION_TYPES.SCREEN,
        _ => ACTION_TYPES.NONE,
    };
}
