/*
 * Works out the next state of the play clock from the old one and an action. Running time is added
 * step by step, while restarts, scrubbing, mirroring and changes of option go through JumpTo,
 * which also marks the change as a jump. Some cases have guards that read the mode or the selected
 * play; when no case matches, time and completion stay as they were.
 */
using Kelvo;

namespace Orvane;

public static class TimeReducer
{
    public static TimeState Reduce(TimeState old, OrvaneAction action, ActiveModeState activeMode, ActivePlayState activePlay, VRState vr)
    {
        var next = new Draft<TimeState>(old);
        // The trigger lasts for one action: whichever comes next clears it here, and a case that
        // jumps sets it again below.
        if (old.InstantAnimationTrigger) next.Edit.InstantAnimationTrigger = false;

        switch (action.Action)
        {
            case ACTIONS.TOP_MENU_PRACTICE_START:
            case ACTIONS.TOP_MENU_PRACTICE_STOP:
            case ACTIONS.BOTTOM_MENU_RESTART:
            case ACTIONS.LEARN_PANEL_SET_OPTION:
            case ACTIONS.LEARN_PANEL_WATCH_PLAY:
            case ACTIONS.LEARN_PANEL_PLAY_QUIZ:
            case ACTIONS.LEARN_PANEL_PRACTICE:
            case ACTIONS.LEARN_PANEL_OPTION_QUIZ:
            case ACTIONS.SYSTEM_LOAD_PLAY:
            case ACTIONS.PRACTICE_MODE_GRADE_RETRY:
            case ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
            case ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
            case ACTIONS.IN_PLAY_QUIZ_RETRY:
                JumpTo(next.Edit, 0, isComplete: false);
                break;

            // Of the option that comes after a finished one there would be nothing but its end to see.
            case ACTIONS.SIDE_MENU_SET_OPTION when old.PlayComplete && activePlay.ActivePlay != null:
                JumpTo(next.Edit, 0, isComplete: false);
                break;

            // The option has been chosen by now: its length decides.
            case ACTIONS.SIDE_MENU_SET_OPTION or ACTIONS.SYSTEM_PLAY_SET_OPTION or ACTIONS.PLAY_QUIZ_SET_OPTION
                when activePlay.ActivePlay is { } play:
                JumpTo(next.Edit, old.AnimationTime, old.AnimationTime > play.PlayTiming.PlayDuration);
                break;

            // Time and completion are kept; the jump serves only to set the trigger and raise the
            // count.
            case ACTIONS.SETTINGS_SET_INT or ACTIONS.PRACTICE_MODE_TOGGLE_MIRROR_PLAY or ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY:
                JumpTo(next.Edit, old.AnimationTime, old.PlayComplete);
                break;

            case ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME when CanScrub(activeMode.ActiveMode, vr) && activePlay.ActivePlay is { } play:
                SetTime(next.Edit, action.Get<float>(), play);
                break;
            case ACTIONS.TIME_SET_TIME when activePlay.ActivePlay is { } play:
                SetTime(next.Edit, action.Get<float>(), play);
                break;

            case ACTIONS.SYSTEM_PLAY_COMPLETE:
                next.Edit.PlayComplete = true;
                break;
            case ACTIONS.TIME_UPDATE:
                next.Edit.AnimationTime += action.Get<float>();
                break;
            case ACTIONS.QUESTION_TIME_REWIND:
                // Goes back by twice the given step without marking a jump: with a step of 0.1, 5
                // becomes 4.8, and 0.1 stops at 0.
                next.Edit.AnimationTime = Math.Max(old.AnimationTime - 2 * action.Get<float>(), 0);
                next.Edit.PlayComplete = false;
                break;
        }

        return next.Result;
    }

    /// <summary>
    /// The "or" belongs to the pattern, so both menus need VR while play mode does not.
    /// </summary>
    static bool CanScrub(ACTIVE_MODES mode, VRState vr) => mode == ACTIVE_MODES.PLAY_MODE
        || (vr.UsingVR && mode is ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.SETTINGS_MENU_ACTIVE);

    static void SetTime(TimeState state, float time, PlayData play)
    {
        float end = play.PlayTiming.PlayDuration;
        time = Math.Clamp(time, 0, end);
        // Completion can be kept here but not begin: with an end of 8, a wish for 9 lands on 8 and
        // stays complete only if it was; any earlier time clears it.
        JumpTo(state, time, state.PlayComplete && time >= end);
    }

    static void JumpTo(TimeState state, float time, bool isComplete)
    {
        (state.AnimationTime, state.PlayComplete, state.InstantAnimationTrigger) = (time, isComplete, true);
        state.JumpCount++;
    }
}
