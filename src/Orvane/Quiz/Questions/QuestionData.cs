using System.Text.Json;

namespace Orvane;

public enum QUESTION_TYPE { TEXT_MULTIPLE_CHOICE, REGION_MULTIPLE_CHOICE, REGION_BLIND_CHOICE, PLAYER_MULTIPLE_CHOICE, PLAYER_BLIND_CHOICE }

public enum CHOICE_TYPE { TEXT, REGION, PLAYER }

/// <summary>
/// A question about a play. With several choices the user marks any number of them; a blind question shows none, and the first
/// choice holds the right answer.
/// </summary>
public sealed class QuestionData
{
    public QuestionData(JsonElement question)
    {
        Id = question.Text("id");
        QuestionType = JSONTypeToPlaybookType(question.Text("type"));
        Prompt = question.Text("prompt");
        TimeToAnswer = question.Number("timeToAnswer");
        PausesAnimation = question.Flag("pause");
        Explanation = question.Text("explanation");
        foreach (JsonElement choice in question.Array("choices")) Choices.Add(Choice.ByQuestionType(QuestionType, choice, Choices.Count));
    }

    public string Id { get; }
    public QUESTION_TYPE QuestionType { get; }

    /// <summary>Seconds; 1000 or more means as long as the user likes.</summary>
    public float TimeToAnswer { get; }

    /// <summary>The play stands still while the question is asked.</summary>
    public bool PausesAnimation { get; }
    public string Prompt { get; }

    /// <summary>Takes the prompt's place once the answer is shown. Many questions have none.</summary>
    public string Explanation { get; }
    public List<Choice> Choices { get; } = [];

    public CHOICE_TYPE ChoiceType => QuestionType switch
    {
        QUESTION_TYPE.REGION_MULTIPLE_CHOICE or QUESTION_TYPE.REGION_BLIND_CHOICE => CHOICE_TYPE.REGION,
        QUESTION_TYPE.PLAYER_MULTIPLE_CHOICE or QUESTION_TYPE.PLAYER_BLIND_CHOICE => CHOICE_TYPE.PLAYER,
        _ => CHOICE_TYPE.TEXT,
    };

    public bool IsMultipleChoice => QuestionType
        is QUESTION_TYPE.TEXT_MULTIPLE_CHOICE or QUESTION_TYPE.REGION_MULTIPLE_CHOICE or QUESTION_TYPE.PLAYER_MULTIPLE_CHOICE;

    /// <summary>Whether anything could be a right answer.</summary>
    public bool CanBeAnswered() => Choices.Exists(choice => choice.IsCorrect)
        && (QuestionType != QUESTION_TYPE.PLAYER_BLIND_CHOICE || ((PlayerChoice)Choices[0]).PlayerIDs.Count > 0);

    public static QUESTION_TYPE JSONTypeToPlaybookType(string text) => text switch
    {
        "TextMultipleChoice" => QUESTION_TYPE.TEXT_MULTIPLE_CHOICE,
        "DrawingMultipleChoice" => QUESTION_TYPE.REGION_MULTIPLE_CHOICE,
        "DrawingBlindChoice" => QUESTION_TYPE.REGION_BLIND_CHOICE,
        "PlayersBlindChoice" => QUESTION_TYPE.PLAYER_BLIND_CHOICE,
        _ => throw new FormatException($"No such question type: '{text}'"),
    };

    public override string ToString() =>
        $"Question Data:\n\tType: {QuestionType}\n\tTimeToAnswer: {TimeToAnswer}\n\tPause?: {PausesAnimation}\n\tChoices:\n\t{string.Join("\n\t", Choices)}";
}
