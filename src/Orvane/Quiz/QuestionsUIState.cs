using Kelvo;

namespace Orvane;

/// <summary>The quiz that runs: its questions, the answer being given and the time left for it.</summary>
public sealed class QuestionsUIState : BaseStateContainer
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

    /// <summary>The questions of one option of a play, and how they were answered.</summary>
    public sealed class PlayQuiz
    {
        public DateTime StartTime { get; set; }
        public required string PlayId { get; init; }
        public int OptionNumber { get; init; }
        public string PlayName { get; init; } = "";
        public string OptionName { get; init; } = "";
        public double PlayLastModified { get; init; }
        public PlayerStorage? Players { get; set; }

        /// <summary>None is not answered yet.</summary>
        public List<(QuestionInstantData Question, bool? IsRight)> Questions { get; init; } = [];
        public Dictionary<string, object> Answers { get; } = [];
    }

    /// <summary>Quizzes that are taken one after the other.</summary>
    public sealed class PlayTest(PlayTest.QUIZ_SOURCE source, string subject, IEnumerable<PlayQuiz> quizzes)
    {
        public enum QUIZ_SOURCE { PLAYLIST_QUIZ, PLAY_QUIZ, OPTION_QUIZ, PRACTICE, SCOUTING_REPORT }

        /// <summary>Those that have begun.</summary>
        public List<PlayQuiz> TestList { get; } = [];
        public Queue<PlayQuiz> testQueue { get; } = new(quizzes);
        public QUIZ_SOURCE QuizSource { get; } = source;
        public string QuizSubHeader { get; } = subject;

        public string? QuizHeader => QuizSource switch
        {
            QUIZ_SOURCE.PLAYLIST_QUIZ => "Playlist Quiz",
            QUIZ_SOURCE.PLAY_QUIZ => "In-Play Quiz",
            QUIZ_SOURCE.PRACTICE => "Play Practice",
            QUIZ_SOURCE.SCOUTING_REPORT => "Scouting Report Quiz",
            _ => null,
        };
    }
}
