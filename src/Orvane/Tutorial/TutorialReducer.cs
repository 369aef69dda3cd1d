/*
 * Turns actions into the next TutorialState: which tutorial runs, at which step, and which may
 * still start. Tutorials that are completed or skipped are also recorded through StorageManager,
 * and Offer reads those records back to rebuild the list. AvailableTutorials and LastActions are
 * shared by all copies of the state, so a change to them shows in the old state too.
 */
using Kelvo;

namespace Orvane;

public static class TutorialReducer
{
    public static TutorialState Reduce(TutorialState old, OrvaneAction action)
    {
        var next = new Draft<TutorialState>(old);
        switch (action.Action)
        {
            case ACTIONS.TUTORIAL_START:
                next.Edit.CurrentTutorial = action.Get<Tutorials.SEGMENT>();
                next.Edit.TutorialIsActive = true;
                GoToStep(next.Edit, 0);
                break;
            case ACTIONS.TUTORIAL_ADVANCE:
                // No upper limit is checked here: after the last of four steps the index becomes
                // 4, which TutorialComponent takes as complete.
                GoToStep(next.Edit, old.ActiveTutorialStepIndex + 1);
                break;
            case ACTIONS.TUTORIAL_COMPLETE_BY_USER or ACTIONS.TUTORIAL_USER_SKIP:
                SetTutorialValue(old.CurrentTutorial, true);
                End(next.Edit);
                break;
            // Not marked as done: it comes back at the next start.
            case ACTIONS.TUTORIAL_TRIGGER_EARLY_EXIT:
                End(next.Edit);
                break;
            case ACTIONS.TUTORIAL_USER_STOP_SHOWING:
                foreach (Tutorials.SEGMENT segment in All) SetTutorialValue(segment, true);
                EndAll(next.Edit);
                break;
            case ACTIONS.TUTORIAL_USER_SHOW_LATER:
                // Nothing is stored, so the same tutorials are offered again at the next
                // INITIALIZE_SETTINGS_FROM_STORAGE.
                EndAll(next.Edit);
                break;
            case ACTIONS.TUTORIAL_USER_EXIT:
                next.Edit.UiStatus = TutorialState.TutorialUiStatus.USER_EXIT;
                break;
            case ACTIONS.TUTORIAL_USER_EXIT_RETURN:
                next.Edit.UiStatus = TutorialState.TutorialUiStatus.SHOW_TEXT;
                break;
            case ACTIONS.TUTORIAL_SETTINGS_RESET:
                // The stored values must be reset first, because Offer reads them.
                foreach (Tutorials.SEGMENT segment in All) SetTutorialValue(segment, false);
                Offer(next.Edit);
                break;
            case ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE:
                Offer(next.Edit);
                break;
        }

        // A step is over when the right thing was done in it, so every action counts while a tutorial runs.
        if (old.TutorialIsActive) next.Edit.LastActions.Add(action.Action);
        // After TUTORIAL_ADVANCE the set has been cleared and then given that same action; after
        // TUTORIAL_START it is empty if no tutorial was active before.
        return next.Result;
    }

    static Tutorials.SEGMENT[] All => Enum.GetValues<Tutorials.SEGMENT>();

    static void GoToStep(TutorialState state, int step)
    {
        state.ActiveTutorialStepIndex = step;
        // A step that is finished while the exit question is open must not hand the question on to
        // the next step.
        state.UiStatus = TutorialState.TutorialUiStatus.SHOW_TEXT;
        state.LastActions.Clear();
    }

    static void End(TutorialState state)
    {
        state.AvailableTutorials.Remove(state.CurrentTutorial);
        state.TutorialIsActive = false;
    }

    static void EndAll(TutorialState state)
    {
        state.AvailableTutorials.Clear();
        state.TutorialIsActive = false;
    }

    /// <summary>Every tutorial that the user is not done with.</summary>
    static void Offer(TutorialState state)
    {
        state.AvailableTutorials.Clear();
        state.AvailableTutorials.AddRange(All.Where(segment => !GetTutorialValueFromMemory(segment)));
    }

    /// <summary>
    /// A segment with nothing stored counts as not done. The key holds the enum name, as in
    /// "tutorials.PLAY_CONTROLS", so renaming a member loses its record.
    /// </summary>
    static bool GetTutorialValueFromMemory(Tutorials.SEGMENT segment) => StorageManager.GetValue(segment.ToStorageString(), false);

    static void SetTutorialValue(Tutorials.SEGMENT segment, bool isDone) => StorageManager.SetValue(segment.ToStorageString(), isDone);
}
