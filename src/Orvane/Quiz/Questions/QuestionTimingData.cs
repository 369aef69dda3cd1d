using System.Text.Json;

namespace Orvane;

/// <summary>A question and the stretch of an option in which it is asked.</summary>
public class QuestionTimingData : HasTimeAndDuration
{
    public QuestionTimingData(JsonElement entry, int index) : base(entry.Number("t"), entry.Number("duration")) =>
        (Question, Index) = (new QuestionData(entry.Object("questionData")), index);

    public QuestionTimingData(QuestionTimingData other) : base(other.StartTime, other.Duration) =>
        (Question, Index) = (other.Question, other.Index);

    public QuestionData Question { get; }

    /// <summary>The question's place in the document.</summary>
    public int Index { get; }
}

/// <summary>What a quiz keeps for each question.</summary>
public sealed class QuestionInstantData(QuestionTimingData timing) : QuestionTimingData(timing);

public static class QuestionInstantDataUtils
{
    /// <summary>What an option asks at this moment.</summary>
    public static List<QuestionInstantData> GetInstants(PlayTimingData option, float time) =>
        [.. option.GetCurrentQuestionsAtTime(time).Select(timing => new QuestionInstantData(timing))];
}
