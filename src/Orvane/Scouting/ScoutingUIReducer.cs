/*
 * Works out the next state of the playbook's screen from an action, the state before it and the
 * configuration. A quiz starts as ACTIVE without slides, gets them from Ask once its question is
 * loaded, then goes through select, submit and next for each slide until it reaches RESULTS.
 * Guards on the cases look at the old state and let an action that comes at the wrong moment pass
 * without effect. The question itself lives in the configuration; only slides, answers and
 * position are kept here.
 */
using Engine;
using Kelvo;
using static Orvane.PlaybookUIState;

namespace Orvane;

/// <summary>What the playbook's screen shows of an opponent: panel, player, and the quiz about them.</summary>
static class ScoutingUIReducer
{
    public static void Reduce(ref Draft<PlaybookUIState> next, PlaybookUIState old, ConfigState config, OrvaneAction action)
    {
        // The configuration has to hold the new question before SCOUTING_REPORT_QUESTION_LOADED
        // comes through; the middleware therefore dispatches LOAD_SCOUTING_REPORT_QUESTION first.
        PlaybookQuestion? question = config.ActiveScoutingReportQuestion;
        switch (action.Action)
        {
            case ACTIONS.SCOUTING_REPORT_USER_LOADED:
                next.Edit.HasScoutingReport = config.ScoutingReportUser.ScoutingReports.Length > 0;
                // With no reports there is no opponent to show, so the view falls back to the
                // playlists.
                if (!next.Edit.HasScoutingReport) next.Edit.PlaybookView = PLAYBOOK_VIEW.PLAYLISTS;
                break;
            case ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT:
                (next.Edit.PlaybookView, next.Edit.RosterView) = (action.Get<PLAYBOOK_VIEW>(), ROSTER_VIEW.ROSTER);
                EndQuiz(next.Edit, QUIZ_VIEW.OFF);
                break;
            case ACTIONS.PLAYER_ROSTER_PLAYER_DETAILS:
                (next.Edit.FocusedPlayerId, next.Edit.RosterView) = (action.Get<string>(), ROSTER_VIEW.PLAYER_DETAILS);
                break;
            case ACTIONS.PLAYER_ROSTER_BACK or ACTIONS.FETCH_SCOUTING_REPORT:
                next.Edit.RosterView = ROSTER_VIEW.ROSTER;
                break;

            case ACTIONS.SELECT_PLAY_MENU_TOGGLE_QUIZZING:
                EndQuiz(next.Edit, action.Get<bool>() ? QUIZ_VIEW.VISIBLE : QUIZ_VIEW.OFF);
                break;
            case ACTIONS.SELECT_PLAY_MENU_START_QUIZ:
                // Clears the last quiz; the new one has no slides until its question arrives.
                EndQuiz(next.Edit, QUIZ_VIEW.ACTIVE);
                next.Edit.QuizSubject = SubjectOf(action.Get<(QUESTION_SUBJECT, string)>());
                next.Edit.QuizStartTime = World.Current.Outside.Calendar.GetUtcNow().UtcDateTime;
                break;
            case ACTIONS.SELECT_PLAY_MENU_END_QUIZ:
                EndQuiz(next.Edit, QUIZ_VIEW.VISIBLE);
                break;
            case ACTIONS.QUIZ_EARLY_EXIT_END:
                EndQuiz(next.Edit, QUIZ_VIEW.OFF);
                break;

            case ACTIONS.LOAD_SCOUTING_REPORT_QUESTION:
                // The middleware sends this action without data when fetching failed; one with
                // data takes the error away again.
                next.Edit.ErrorBuildingQuestion = action.Data == null;
                break;
            // A question that arrives after the user has left the quiz is dropped by this guard.
            case ACTIONS.SCOUTING_REPORT_QUESTION_LOADED when old.QuizView == QUIZ_VIEW.ACTIVE:
                Ask(next.Edit, question);
                break;
            // Uses the question that is already loaded, with fresh slides and no answers, and
            // fetches nothing.
            case ACTIONS.SCOUTING_REPORT_QUIZ_RETRY:
                next.Edit.QuizView = QUIZ_VIEW.ACTIVE;
                Ask(next.Edit, question);
                break;
            // Once the answer is revealed, the choice can no longer change.
            case ACTIONS.SCOUTING_REPORT_QUIZ_SELECT_ANSWER when !old.QuestionIsRevealed:
                next.Edit.QuestionAnswer = action.Data;
                break;
            case ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER
                when question != null && old is { QuestionSlides: { } slides, QuestionAnswer: { } answer }:
                next.Edit.QuestionIsRevealed = true;
                // Copied before the grade is written, because the old state still holds the same
                // array and must not change. It is not null here, as Ask sets it whenever there
                // are slides.
                next.Edit.QuizAnswers = [.. old.QuizAnswers!];
                next.Edit.QuizAnswers[old.QuestionSlideIndex] = ScoutingQuiz.Grade(question, slides[old.QuestionSlideIndex], answer);
                break;
            // With three slides, indexes 0 and 1 move on; at 2 the test is 3 < 3, so the next case
            // shows the results. Without slides the comparison with null is false and leads there
            // too.
            case ACTIONS.SCOUTING_REPORT_QUIZ_NEXT_QUESTION when old.QuestionSlideIndex + 1 < old.QuestionSlides?.Length:
                next.Edit.QuestionSlideIndex++;
                (next.Edit.QuestionAnswer, next.Edit.QuestionIsRevealed) = (null, false);
                break;
            // Only the slides go; QuizAnswers stays, so the grades are still there with the
            // results.
            case ACTIONS.SCOUTING_REPORT_QUIZ_NEXT_QUESTION or ACTIONS.SCOUTING_REPORT_QUIZ_END:
                (next.Edit.QuizView, next.Edit.QuestionSlides) = (QUIZ_VIEW.RESULTS, null);
                break;
        }
    }

    /// <summary>Nothing of one quiz is seen in the next.</summary>
    static void EndQuiz(PlaybookUIState next, QUIZ_VIEW view)
    {
        (next.QuizView, next.QuizAnswers, next.ErrorBuildingQuestion) = (view, null, false);
        // No question means no slides, no answers and index 0.
        Ask(next, null);
    }

    /// <summary>
    /// Makes one empty place for each slide, so three slides give three nulls; a null means not yet
    /// graded. Slides and answers are set together, and submitting relies on their equal length.
    /// </summary>
    static void Ask(PlaybookUIState next, PlaybookQuestion? question)
    {
        next.QuestionSlides = ScoutingQuiz.SlidesOf(question);
        next.QuizAnswers = next.QuestionSlides == null ? null : new GradedAnswer?[next.QuestionSlides.Length];
        (next.QuestionSlideIndex, next.QuestionAnswer, next.QuestionIsRevealed) = (0, null, false);
    }

    /// <summary>
    /// Joins the kind of subject and the group's name: PLAYER_STAT_GROUP with
    /// "bestThreePointShooters" gives "Player Stats: Best Three-Point Shooters".
    /// </summary>
    static string SubjectOf((QUESTION_SUBJECT Subject, string Group) about)
    {
        string subject = about.Subject switch
        {
            QUESTION_SUBJECT.PLAYER_STATS => "Individual Player Stats",
            QUESTION_SUBJECT.PLAYER_STAT_GROUP => "Player Stats",
            QUESTION_SUBJECT.TEAM_STAT_GROUP => "Team Stats",
            _ => "",
        };
        // These texts are the service's member names, as in ReportSelection, and have to change
        // along with them.
        string group = about.Group switch
        {
            TeamInfoPanelController.Offense => "Offense",
            TeamInfoPanelController.Defense => "Defense",
            "bestThreePointShooters" => "Best Three-Point Shooters",
            "bestFreeThrowShooters" => "Best Free Throw Shooters",
            "worstFreeThrowShooters" => "Worst Free Throw Shooters",
            "bestOffensiveRebounders" => "Best Offensive Rebounders",
            _ => "",
        };
        return $"{subject}: {group}";
    }
}
