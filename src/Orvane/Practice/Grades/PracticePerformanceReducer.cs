/*
 * Keeps the graded runs for the grade screen. Opening the grades adds a run and derives its
 * display information from the run and the active play; loading a play empties the list.
 */
using Kelvo;

namespace Orvane;

public static class PracticePerformanceReducer
{
    public static PracticePerformanceState Reduce(PracticePerformanceState old, OrvaneAction action, ActivePlayState activePlay)
    {
        var next = new Draft<PracticePerformanceState>(old);
        switch (action.Action)
        {
            case ACTIONS.SYSTEM_LOAD_PLAY:
                (next.Edit.PastPlayerPerformances, next.Edit.PlayerPerformance) = ([], null);
                break;
            case ACTIONS.PRACTICE_MODE_GRADE_OPEN:
                var run = action.Get<PlayerTestPerformance>();
                // A new list, so that the one in the old state stays as it was.
                next.Edit.PastPlayerPerformances = [.. old.PastPlayerPerformances, run];
                next.Edit.PlayerPerformance = run;
                next.Edit.DisplayInfo = extractDisplayInfo(run, activePlay);
                break;
            case ACTIONS.GAME_REFRESH_STORE:
                // Unlike after loading a play, PlayerPerformance is then the placeholder run and
                // not null.
                next.Replace(new());
                break;
        }

        return next.Result;
    }

    static PracticePerformanceState.GradeDisplayInformation extractDisplayInfo(PlayerTestPerformance run, ActivePlayState activePlay)
    {
        string mirrored = activePlay.MirrorPlay ? " (Mirror)" : "";
        // The option is named just where the play has several, as in "Name (Mirror) [Option]".
        string option = activePlay.ActivePlay is { PlayOptions.Length: > 1 } play ? $" [{play.PlayTiming.optionName}]" : "";
        return new() { PlayName = run.PlayName + mirrored + option, DifficultyTier = run.DifficultyTier, ActionGrades = run.ActionScores };
    }
}
