using Kelvo;

namespace Orvane;

/// <summary>The quiz that runs: its questions, the answer being given and the time left for it.</summary>
public sealed partial class QuestionsUIState : BaseStateContainer
{
    public enum QUESTION_STAGE { NONE, SHOW_PROMPT, SHOW_ANSWER, RESULTS }

    public enum EARLY_EXIT_DESTINATION { PLAY_MODE, PLAYBOOK_MENU }

    public static readonly UIRectResizeData Timer_Standard = new((1, 1), (1, 1), (-80, -80), (-20, -20), (1, 1));
    public static readonly UIRectResizeData Timer_Narrow = new((1, 1), (1, 1), (-230, -50), (-180, 0), (1, 1));
    public static readonly UIRectResizeData Instructions_Standard = new((0, 0), (1, 1), (80, 0), (-160, 0), (1, 1));
    public static readonly UIRectResizeData Instructions_Narrow = new((0, 0), (1, 1), (80, 0), (-250, 0), (1, 1));

    public PlayTest? ActiveTest;
    public PlayQuiz? CurrentQuiz;
    public QuestionInstantData? CurrentQuestion;

    /// <summary>0 to 100.</summary>
    public int OverallGrade;
    public VISIBILITY EarlyExit = VISIBILITY.HIDDEN;
    public EARLY_EXIT_DESTINATION EarlyExitDestination = EARLY_EXIT_DESTINATION.PLAY_MODE;
    public QUESTION_STAGE Stage = QUESTION_STAGE.NONE;

    /// <summary>In seconds; may go below 0.</summary>
    public float TimeRemaining;

    /// <summary>Whether each choice is selected; or one entry, the place or the players that were picked.</summary>
    public object?[]? Answers;
    public bool SubmissionIsCorrect;

    public static bool ShouldDisplay(QUESTION_STAGE stage) => stage != QUESTION_STAGE.NONE;

    /// <summary>What the user is to do.</summary>
    public static string PromptTypeText(QUESTION_TYPE type) => type switch
    {
        QUESTION_TYPE.PLAYER_MULTIPLE_CHOICE or QUESTION_TYPE.PLAYER_BLIND_CHOICE => "Select the correct player(s)",
        QUESTION_TYPE.REGION_BLIND_CHOICE => $"Choose a region on the {Terminology.Current.Court}",
        QUESTION_TYPE.REGION_MULTIPLE_CHOICE => $"Select the correct region(s) on the {Terminology.Current.Court}",
        _ => "Choose the correct answer(s)",
    };
}
