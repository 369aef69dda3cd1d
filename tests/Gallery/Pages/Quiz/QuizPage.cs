/*
 * Brings the quiz of a demo play to the state that the page's name asks for, by dispatching what a
 * user's clicks would. Open splits the name into play and stage, starts the program with that
 * play, and returns as soon as the state is reached. Pages of a single question step frames until
 * one is asked and may then pass it to Answer; the results pages go to Finish, which calls Answer
 * for one question after another. Selecting and submitting are separate actions, which is why
 * "/chosen" can stop between them.
 */
using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// The quiz of a demo play at its first question: "quiz/ultimate/1". With "/chosen" something is selected, with "/right" and "/wrong"
/// the answer is shown. "quiz/start" waits for the play, "quiz/folded" and "quiz/leave" are what the panel's buttons lead to.
/// </summary>
sealed class QuizPage : Page
{
    const string Start = "quiz/start", Folded = "quiz/folded", Leave = "quiz/leave", Options = "quiz/options", Results = "quiz/results";

    static readonly string[] Stages = ["", "/chosen", "/right", "/wrong"];

    public override IEnumerable<string> Names =>
    [
        Start, Folded, Leave, Options, Results, Results + "/playlist",
        .. from play in Playbooks.NamesBelow("quiz") from stage in Stages select play + stage,
    ];

    public override void Open(World world, string name)
    {
        // Only names with a number in third place carry their own play: "quiz/ultimate/1/right"
        // does, "quiz/results/playlist" and "quiz/start" do not.
        bool isPlay = char.IsDigit(name.Split('/') is [_, _, var number, ..] ? number[0] : ' ');
        // Every name ends with the empty stage, so Last always finds one, and a longer match wins
        // because it comes later in Stages. The empty one must stay first.
        string stage = Stages.Last(name.EndsWith);
        PlayData wanted = Playbooks.Open(world, isPlay ? name[..^stage.Length] : name == Options ? "quiz/ultimate/2" : "quiz/ultimate/1");
        OrvaneStore store = ProgramPage.Start(world);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, wanted.Id);
        store.Dispatch(ACTIONS.LEARN_PANEL_SET_OPTION, wanted.PlayOption);
        if (name == Options)
        {
            store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
            store.Dispatch(ACTIONS.OPTION_QUIZ_OPEN_MENU);
            store.Dispatch(ACTIONS.OPTION_QUIZ_TOGGLE_OPTION, (true, 0));
            return;
        }

        store.Dispatch(name == Results + "/playlist" ? ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ : ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        if (name == Start) return;
        if (name.StartsWith(Results))
        {
            Finish(world, store);
            return;
        }

        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        world.Frames.StepUntil(() => store.appState.UIState.QuestionsUIState.CurrentQuestion != null, 1000);
        if (name == Folded) world.Scenes.Objects().First(each => each.Name == "MinimizeButton").Get<Engine.Ui.Button>()!.Click();
        if (name == Leave) store.Dispatch(ACTIONS.QUIZ_EARLY_EXIT, QuestionsUIState.EARLY_EXIT_DESTINATION.PLAY_MODE);
        // Folded and Leave have an empty stage and end here too, as does a wait that ran out
        // before a question came.
        if (stage.Length == 0 || store.appState.UIState.QuestionsUIState.CurrentQuestion is not { Question: var question }) return;
        Answer(store, question, isRight: stage != "/wrong");
        if (stage != "/chosen") store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
    }

    /// <summary>Answers everything, and every third question wrongly.</summary>
    static void Finish(World world, OrvaneStore store)
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, 5);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        int asked = 0;
        // Both stages end the wait, and the second condition then tells them apart: a prompt is
        // answered, the results end the loop. So does a wait that runs out.
        while (world.Frames.StepUntil(() => store.appState.UIState.QuestionsUIState is { Stage: QuestionsUIState.QUESTION_STAGE.SHOW_PROMPT }
            or { Stage: QuestionsUIState.QUESTION_STAGE.RESULTS }, 2000)
            && store.appState.UIState.QuestionsUIState.Stage != QuestionsUIState.QUESTION_STAGE.RESULTS)
        {
            // Wrong are the 2nd, 5th, 8th and so on: 2 % 3 and 5 % 3 are 2, while 1, 3 and 4 give
            // 1, 0 and 1.
            Answer(store, store.appState.UIState.QuestionsUIState.CurrentQuestion!.Question, isRight: ++asked % 3 != 2);
            store.Dispatch(ACTIONS.QUESTION_ANSWER_SUBMIT);
            store.Dispatch(ACTIONS.QUESTION_CONTINUE);
        }
    }

    static void Answer(OrvaneStore store, QuestionData question, bool isRight)
    {
        // Without multiple choice the first choice is taken whatever isRight says, and the cases
        // below make the answer wrong by clicking elsewhere.
        Choice choice = question.Choices.First(choice => choice.IsCorrect == isRight || !question.IsMultipleChoice);
        switch (choice)
        {
            case PlayerChoice players:
                string other = store.appState.ActivePlayState.ActivePlay!.Players.playerIds.First(id => !players.PlayerIDs.Contains(id));
                foreach (string id in isRight ? players.PlayerIDs : [other]) store.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, id);
                break;
            case RegionChoice { Data: var region } when question.IsMultipleChoice: store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, region.RegionId); break;
            case RegionChoice { Data: var region }:
                Vector2 place = new(region.Position.X, region.Position.Z);
                // The court's second axis is the world's Z. For a region at X 3, Z 8 with width 4,
                // the right click is at (3, 8) and the wrong one at (7, 8).
                store.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("page", isRight ? place : place + new Vector2(region.Width, 0)));
                break;
            default: store.Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, choice.Id); break;
        }
    }
}
