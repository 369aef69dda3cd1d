/*
 * Turns finished activities into reports for the service: a play watched, a practice run, and each
 * quiz of a test. HandleAction passes each action on unchanged; for the matching ones it copies
 * what is needed from the state into an event record, which Send gives to an APIUtil method as a
 * background job. The small helpers at the end settle how viewers, plays, names and dates are
 * written into those records.
 */
using Engine;
using static Orvane.UsageData;

namespace Orvane;

/// <summary>
/// Tells the service which plays a signed-in user watched, practised and was quizzed about. Each report is sent once, while the
/// program goes on; one that cannot be sent is lost.
/// </summary>
public sealed class UsageDataMiddleware : OrvaneMiddleware
{
    /// <summary>The tiers from 1 on.</summary>
    static readonly string[] difficultyNames = ["Learn", "Train", "Practice", "Game"];

    /// <summary>Writes each report that was sent into a developer's log.</summary>
    public bool logging { get; init; }

    /// <summary>
    /// UtcDateTime has the kind Utc, the same as Universal gives the plays' dates, so both are
    /// written alike.
    /// </summary>
    static DateTime Now => World.Current.Outside.Calendar.GetUtcNow().UtcDateTime;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // Without a user id, or with the demo user's, nothing is reported. The id is taken once
        // here and goes into each report below.
        if (state.ConfigState.CurrentUserData?.Id is not { } userId || userId == UserData.DemoId) return action;
        ActivePlayState active = state.ActivePlayState;
        switch (action.Action)
        {
            // A play that shows questions is left out here, since its quizzes are reported by the
            // next case; practice has a case of its own.
            case ACTIONS.SYSTEM_PLAY_COMPLETE
                when state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE && active is { ShowQuestions: false, ActivePlay: { } watched }:
                Send(APIUtil.SendPlayViewedReportAsync,
                    new AppPlayViewedEvent(Viewer(active, state.CameraState.CameraView), Now, Of(watched), active.ActivePlayStartTime, userId));
                break;
            case ACTIONS.IN_PLAY_QUIZ_ENDED:
            // The condition belongs to this label alone: the end of a quiz always reaches the
            // loop, quitting only while questions are shown.
            case ACTIONS.APPLICATION_QUIT when active.ShowQuestions:
                foreach (QuestionsUIState.PlayQuiz quiz in state.UIState.QuestionsUIState.ActiveTest?.TestList ?? [])
                    Send(APIUtil.SendPlayQuizzedReportAsync, Finished(quiz, userId));
                break;
            case ACTIONS.PRACTICE_MODE_END when active.ActivePlay is { } practised:
                Send(APIUtil.SendPlayPracticedReportAsync, Finished(action.Get<PlayerTestReport>(), practised, state, userId));
                break;
        }

        return action;
    }

    /// <summary>
    /// The report is complete before the job starts, so later changes of the state do not reach it.
    /// </summary>
    void Send<T>(Func<T, Task> send, T report)
    {
        World.Current.Jobs.Forget(SendAsync(), "report of what was done with a play");

        async Task SendAsync()
        {
            await send(report);
            if (logging) Logger.Log("{0}", report);
        }
    }

    /// <summary>
    /// Tiers count from 1 and the array from 0: tier 1 is "Learn" and tier 4 is "Game". Any other
    /// tier throws here, before anything is sent. The record's arguments go by position, with Now
    /// as the end time.
    /// </summary>
    static AppPlayPracticedEvent Finished(PlayerTestReport run, PlayData play, OrvaneState state, string userId) => new(
        new(state.ActivePlayState.ActivePlayerId, Clean(state.ActivePlayState.ActivePlayerLabel)), state.TimeState.PlayComplete,
        new(run.DifficultyTier, difficultyNames[run.DifficultyTier - 1]), Now, run.PerformanceMetric,
        new(play.PlayTiming.optionId, Clean(play.PlayTiming.optionName)), Of(play), state.PracticeModeState.PracticeStartTime, userId);

    /// <summary>
    /// The play's id, name and date come from the quiz and not from the active play, because one
    /// test can hold several quizzes.
    /// </summary>
    static AppPlayQuizzedEvent Finished(QuestionsUIState.PlayQuiz quiz, string userId) => new(
        quiz.QuestionsComplete, Now, quiz.Grade, new(quiz.PlayId, Clean(quiz.PlayName), Universal(quiz.PlayLastModified)),
        [.. quiz.Questions.Select(asked => new QuestionBreakdownData(asked.Question.Question.Id, asked.IsRight, Clean(asked.Question.Question.Prompt)))],
        quiz.StartTime, userId);

    /// <summary>
    /// A camera view tied to a player reports that player; any other view gives a null id and its
    /// enum name as the label.
    /// </summary>
    static AppPlayerData Viewer(ActivePlayState active, CAMERA_VIEWS view) =>
        view.IsPlayerBased() ? new(active.ActivePlayerId, Clean(active.ActivePlayerLabel)) : new(null, view.ToString());

    static AppPlayData Of(PlayData play) => new(play.Id, Clean(play.Name), Universal(play.LastModified));

    /// <summary>
    /// FromOADate reads whole days plus a fraction for the time of day, so .75 means 18:00, and
    /// leaves the kind unspecified. SpecifyKind only labels the result as UTC and shifts nothing.
    /// </summary>
    static DateTime Universal(double date) => DateTime.SpecifyKind(DateTime.FromOADate(date), DateTimeKind.Utc);

    /// <summary>The coach's lists quote these names.</summary>
    static string Clean(string name) => name.Replace("\"", "");
}
