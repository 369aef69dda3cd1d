namespace Orvane;

public sealed partial class QuestionsUIState
{
    /// <summary>The questions of one option of a play, and how they were answered.</summary>
    /// <param name="play">Asks about the option that is selected now.</param>
    public sealed class PlayQuiz(PlayData play)
    {
        /// <summary>In universal time.</summary>
        public DateTime StartTime { get; set; }
        public string PlayId { get; } = play.Id;
        public int OptionNumber { get; } = play.PlayOption;
        public string PlayName { get; } = play.Name;
        public string OptionName { get; } = play.PlayTiming.optionName;
        public double PlayLastModified { get; } = play.LastModified;
        public PlayerStorage Players { get; set; } = play.Players;

        /// <summary>None is not answered yet.</summary>
        public List<(QuestionInstantData Question, bool? IsRight)> Questions { get; } =
            [.. play.PlayTiming.QuestionsTimings.Select(timing => (new QuestionInstantData(timing), (bool?)null))];

        /// <summary>By the question's id: whether each choice was selected, the place, or the players.</summary>
        public Dictionary<string, object> Answers { get; private set; } = [];

        public bool QuestionsComplete => Questions.Count == 0 || Questions[^1].IsRight != null;

        /// <summary>0 to 100.</summary>
        public int Grade => GradeOf(Questions);

        public bool IsIn(Config playbook) => playbook.GetPlayWithId(PlayId)?.OptionsWithQuestions().Contains(OptionNumber) == true;

        public QuestionInstantData? NextQuestion => Questions.Find(question => question.IsRight == null).Question;

        public void Reset()
        {
            for (int i = 0; i < Questions.Count; i++) Questions[i] = (Questions[i].Question, null);
            Answers = [];
        }

        public bool HasQuestionsOfType(CHOICE_TYPE type) => Questions.Exists(question => question.Question.Question.ChoiceType == type);

        internal static int GradeOf(IReadOnlyCollection<(QuestionInstantData Question, bool? IsRight)> questions) =>
            questions.Count == 0 ? 0 : (int)MathF.Round(questions.Count(question => question.IsRight == true) * 100f / questions.Count);
    }
}
