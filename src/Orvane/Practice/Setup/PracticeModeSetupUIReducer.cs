/*
 * Decides whether the practice setup menu is visible. The first group of actions shows it, the
 * second, which closes, confirms, starts the run or leaves the grade menu, hides it; other actions
 * keep the flag. Changes are made through a Draft of the old state.
 */
using Kelvo;

namespace Orvane;

public static class PracticeModeSetupUIReducer
{
    public static PracticeModeSetupUIState Reduce(PracticeModeSetupUIState old, OrvaneAction action)
    {
        var next = new Draft<PracticeModeSetupUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.TOP_MENU_PRACTICE_STOP or ACTIONS.LEARN_PANEL_PRACTICE or ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
                next.Edit.PracticeModeSetupMenuVisibile = true;
                break;
            case ACTIONS.PRACTICE_MODE_CLOSE_MENU or ACTIONS.PRACTICE_MODE_MENU_CONFIRM or ACTIONS.PRACTICE_MODE_START
                or ACTIONS.PRACTICE_MODE_GRADE_RETRY or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION or ACTIONS.PRACTICE_MODE_GRADE_QUIT:
                next.Edit.PracticeModeSetupMenuVisibile = false;
                break;
        }

        return next.Result;
    }
}
