namespace Orvane;

/// <summary>One option of a play: everything that happens in it, by time.</summary>
public sealed class PlayTimingData
{
    public string? optionName { get; init; }
    public string? optionShortName { get; init; }
    public string? optionId { get; init; }
    public string? optionColor { get; init; }

    public BallTimingContainer BallTimings { get; init; } = new();
    public List<LookTimingData> LookTimings { get; init; } = [];
    public PlayerTimingContainer PlayerTimings { get; init; } = new();
    public List<CourtItemTimingData> CourtItemTimings { get; init; } = [];

    /// <summary>By start time; questions that nobody could answer rightly are left out.</summary>
    public List<QuestionTimingData> QuestionsTimings { get; init; } = [];

    /// <summary>Seconds.</summary>
    public float PlayDuration { get; init; }
}
