namespace Orvane;

/// <summary>A question about an opponent, as the service words it.</summary>
public class PlaybookQuestion
{
    public string? Prompt { get; set; }
    public string? __Typename { get; set; }
}

public sealed class SingleCategoryQuestion : PlaybookQuestion
{
    /// <summary>The right ones; there may be several.</summary>
    public QuestionOption[]? Answer { get; set => field = Known(value); }
    public QuestionOption[]? Options { get; set => field = Known(value); }

    /// <summary>Where the service fails with one of them, it sends a null.</summary>
    static QuestionOption[]? Known(QuestionOption?[]? sent) => sent?.OfType<QuestionOption>().ToArray();
}

public sealed class SliderQuestion : PlaybookQuestion
{
    public float Answer { get; set; }

    /// <summary>As a fraction of the answer.</summary>
    public float ErrorMargin { get; set; }
}

public sealed class SortQuestion : PlaybookQuestion
{
    public int Choose { get; set; }
    public ValueQuestionOption[]? Options { get; set; }
}

public sealed class MatchQuestion : PlaybookQuestion
{
    public ValueQuestionOption[]? Options { get; set; }
}

public sealed class MultipleChoiceQuestion : PlaybookQuestion
{
    public ValueQuestionOption[]? Answer { get; set; }
    public ValueQuestionOption[]? Options { get; set; }
}

public sealed class MultiCategoryQuestion : PlaybookQuestion
{
    public QuestionCategory[]? Categories { get; set; }
}

public class QuestionOption
{
    public string? Id { get; set; }
    public string? Label { get; set; }
}

public sealed class ValueQuestionOption : QuestionOption
{
    public float Value { get; set; }
}

public sealed class QuestionCategory
{
    public string? Category { get; set; }
    public QuestionOption[]? Options { get; set; }
}
