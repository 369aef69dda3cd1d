/*
 * Turns each action into the next PracticeModeState, leading a run from SETUP through
 * INITIALIZING, WAITING_TO_MOVE and PLAYING to FINISHED. Changes go into a draft made from the old
 * state, while the conditions read the old state itself. What the player does is recorded along
 * the way, and a screen still open in that record is closed when its button is let go. Elapsed
 * times count from RealtimePlayWasStarted, so PRACTICE_MODE_STORE_START_TIME has to arrive before
 * the actions that are timed by it.
 */
using System.Numerics;
using Engine;
using Kelvo;
using ActionData = Orvane.PlayerTestPerformance.ActionData;

namespace Orvane;

public static class PracticeModeReducer
{
    public static PracticeModeState Reduce(
        PracticeModeState old, OrvaneAction action, ActivePlayState activePlay, ActiveModeState activeMode,
        ControlledPlayersState controlledPlayers, TimeState time)
    {
        var next = new Draft<PracticeModeState>(old);
        if (action.Action == ACTIONS.TOP_MENU_PRACTICE_START)
        {
            next.Edit.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.SETUP;
            return next.Result;
        }

        // The start action is handled above this test, so it works in whatever mode is active.
        // Outside the two practice modes a refresh gives a fresh state and other actions hand back
        // the same old object; inside them a refresh has no case and the run goes on.
        if (activeMode.ActiveMode is not (ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE))
            return action.Action == ACTIONS.GAME_REFRESH_STORE ? new() : old;

        switch (action.Action)
        {
            case ACTIONS.TOP_MENU_PRACTICE_STOP:
            // The condition belongs to this label alone: a stop finishes from any sub state, but a
            // completion counts only while PLAYING, so one that comes late can't end a run that is
            // being prepared again.
            case ACTIONS.GAME_PRACTICE_COMPLETE when old.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING:
                next.Edit.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.FINISHED;
                break;
            case ACTIONS.GAME_PRACTICE_FAILED:
                next.Edit.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.FINISHED;
                next.Edit.FailReason = action.Get<PRACTICE_FAIL_TYPES>();
                break;

            case ACTIONS.PRACTICE_MODE_TIER_SELECT:
                next.Edit.DifficultyTier = action.Get<int>();
                break;
            case ACTIONS.PRACTICE_MODE_MENU_CONFIRM or ACTIONS.PRACTICE_MODE_GRADE_RETRY or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
                prepareToStart(next.Edit);
                break;
            case ACTIONS.PRACTICE_MODE_INITIALIZED:
                next.Edit.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE;
                break;
            // PLAYING is reached only from here, so PRACTICE_MODE_INITIALIZED must have come
            // first; steps in other sub states change nothing.
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE when old.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE && IsStep(action):
                next.Edit.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.PLAYING;
                break;
            case ACTIONS.PRACTICE_MODE_START:
                next.Edit.PracticeStartTime = World.Current.Outside.Calendar.GetUtcNow().UtcDateTime;
                break;
            case ACTIONS.PRACTICE_MODE_STORE_START_TIME:
                next.Edit.RealtimePlayWasStarted = action.Get<float>();
                break;

            case ACTIONS.GAME_TIME_WARP:
                // The real time that slowing down adds to one frame: at a sent scale of 0.25 a
                // frame of 0.02 s gives 0.02 * (4 - 1) = 0.06 s, and at 1 it gives none. Each such
                // action adds its own entry.
                float extra = World.Current.Clock.UnscaledFrameTime * (1 / action.Get<float>() - 1);
                next.Edit.TimeWarped = true;
                next.Edit.TimeWarpAmount.Add((SinceStart(old), extra));
                break;
            case ACTIONS.GAME_END_TIME_WARP when old.TimeWarped:
                next.Edit.TimeWarped = false;
                break;

            case ACTIONS.GAME_RECORD_PLAYER_ACTION:
                (ACTION_TYPES kind, float at) = action.Get<(ACTION_TYPES, float)>();
                // Without a focused player the place and direction are zero vectors. Above tier 1
                // the duration starts at 0, which marks a screen as still held.
                next.Edit.PlayerActions.Add(Record(old, kind, at, controlledPlayers.CurrentFocusedPlayer?.Transform));
                break;
            case ACTIONS.INPUT_ACTION_BUTTON_UP when action.Get<ACTION_TYPES>() == ACTION_TYPES.SCREEN:
                checkScreenCompletion(old, ref next, time.AnimationTime);
                break;
        }

        return next.Result;
    }

    /// <summary>A stick that is let go is no step: the key that closed a menu must not start the run.</summary>
    public static bool IsStep(OrvaneAction action) => action.Data is not Vector2 { X: 0, Y: 0 };

    /// <summary>
    /// Puts in new lists instead of emptying the present ones, so a state handed out earlier keeps
    /// its records. The tier and the start times stay as they were.
    /// </summary>
    static void prepareToStart(PracticeModeState state)
    {
        state.PracticeModeSubState = PRACTICE_MODE_SUB_STATE.INITIALIZING;
        (state.TimeWarped, state.TimeWarpAmount, state.PlayerActions, state.FailReason) = (false, [], [], PRACTICE_FAIL_TYPES.NONE);
    }

    /// <summary>On the easiest tier the play itself ends a screen; on the others it lasts as long as the button is held.</summary>
    static ActionData Record(PracticeModeState state, ACTION_TYPES kind, float at, Transform? player) => new(
        kind, at, state.DifficultyTier == 1 ? float.MaxValue : 0, player?.Position ?? Vector3.Zero, player?.Forward ?? Vector3.Zero, SinceStart(state));

    static void checkScreenCompletion(PracticeModeState old, ref Draft<PracticeModeState> next, float time)
    {
        for (int i = 0; i < old.PlayerActions.Count; i++)
        {
            // On tier 1 the duration is float.MaxValue, so nothing matches there. A screen begun
            // at 3.2 and let go at 4.7 gets 1.5, and its RealTime moves from the press to the
            // release.
            if (old.PlayerActions[i] is not { Action: ACTION_TYPES.SCREEN, Duration: 0 } held) continue;
            next.Edit.PlayerActions[i] = held with { Duration = time - held.StartTime, RealTime = SinceStart(old) };
        }
    }

    /// <summary>
    /// Uses the real clock, not the animation time. Until a new start time is stored, it still
    /// counts from the one before.
    /// </summary>
    static float SinceStart(PracticeModeState state) => (float)World.Current.Clock.RealSeconds - state.RealtimePlayWasStarted;
}
