/*
 * Decides from each action whether the start hint and the grade menu are visible, which failure
 * text goes with the run, and whether the chosen option is the random one. Changes are made in a
 * draft of the old state, whose result is returned. PracticeModeUIController reads that state to
 * switch its objects. The failure text must be cleared by PRACTICE_MODE_START before the run can
 * set its own.
 */
using Kelvo;

namespace Orvane;

public static class PracticeModeUIReducer
{
    public static PracticeModeUIState Reduce(PracticeModeUIState old, OrvaneAction action, ActivePlayState activePlay)
    {
        var next = new Draft<PracticeModeUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.LEARN_PANEL_PRACTICE or ACTIONS.PRACTICE_MODE_CLOSE_MENU
                or ACTIONS.PRACTICE_MODE_GRADE_SET_UP or ACTIONS.PRACTICE_MODE_GRADE_QUIT:
                next.Edit.PracticeModeStartButtonVisibility = next.Edit.GradeMenuVisibility = VISIBILITY.HIDDEN;
                next.Edit.PracticeRandomOption = false;
                break;
            // The condition holds for this label only. A real step hides the hint, a stick let go
            // does not, and the actions on the next line hide it unconditionally.
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE when old.PracticeModeStartButtonVisibility.IsVisible() && PracticeModeReducer.IsStep(action):
            case ACTIONS.TOP_MENU_PRACTICE_STOP or ACTIONS.BOTTOM_MENU_PLAY_PAUSE or ACTIONS.ERROR_POST_ERROR:
                next.Edit.PracticeModeStartButtonVisibility = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.PRACTICE_MODE_MENU_CONFIRM or ACTIONS.PRACTICE_MODE_GRADE_RETRY or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
                (next.Edit.GradeMenuVisibility, next.Edit.PracticeModeStartButtonVisibility) = (VISIBILITY.HIDDEN, VISIBILITY.VISIBLE);
                break;
            case ACTIONS.PRACTICE_MODE_START:
                // Only a start or a refresh empties the text, so it outlasts the end of the run
                // and is still there when the grades open.
                next.Edit.PracticeFailDescriptionString = "";
                break;
            case ACTIONS.PRACTICE_MODE_GRADE_OPEN:
                next.Edit.GradeMenuVisibility = VISIBILITY.VISIBLE;
                break;
            // Past the last option stands any other one.
            case ACTIONS.PRACTICE_MODE_SET_OPTION:
                // With three options, 0 to 2 are the play's own and 3 gives true. Without an
                // active play the length is null, which equals no number, so the result is false.
                next.Edit.PracticeRandomOption = action.Get<int>() == activePlay.ActivePlay?.PlayOptions.Length;
                break;
            case ACTIONS.GAME_PRACTICE_FAILED:
                next.Edit.PracticeFailDescriptionString = setFailureMessage(action.Get<PRACTICE_FAIL_TYPES>());
                break;
            case ACTIONS.GAME_REFRESH_STORE:
                // Unlike PracticeModeReducer, this resets in any mode.
                next.Replace(new());
                break;
        }

        return next.Result;
    }

    /// <summary>
    /// The controller takes an empty text for a run without failure. A new failure type therefore
    /// needs its own arm here, or its run would be shown as if nothing had gone wrong.
    /// </summary>
    public static string setFailureMessage(PRACTICE_FAIL_TYPES failure)
    {
        string ball = Terminology.Current.ball;
        return failure switch
        {
            PRACTICE_FAIL_TYPES.PASS_MISSED => $"Forgot to pass the {ball}!",
            PRACTICE_FAIL_TYPES.PASS_WRONG => $"Shouldn't have passed the {ball}!",
            PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET => "Passed to the wrong player!",
            PRACTICE_FAIL_TYPES.RECEIVE_MISSED => $"Missed the {ball}!",
            PRACTICE_FAIL_TYPES.SCREEN_MISSED => "Forgot to screen for your teammate!",
            PRACTICE_FAIL_TYPES.SHOOT_MISSED => $"Forgot to shoot the {ball}!",
            PRACTICE_FAIL_TYPES.SHOOT_WRONG => $"Shouldn't have shot the {ball}!",
            _ => "",
        };
    }
}
