using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Takes down what the user selects for a question, and judges it.</summary>
public static class Answering
{
    /// <summary>Nothing selected yet.</summary>
    public static object?[] Blank(QuestionData question) =>
        question.IsMultipleChoice ? [.. question.Choices.Select(_ => (object)false)] : [null];

    /// <summary>Selects what a choice, a region, a place or a player stands for; a choice or player that was selected already is taken back.</summary>
    public static void Select(QuestionData question, object?[] answers, object? selected)
    {
        switch (question.QuestionType)
        {
            case QUESTION_TYPE.TEXT_MULTIPLE_CHOICE:
                Toggle((int)selected!);
                break;
            case QUESTION_TYPE.REGION_MULTIPLE_CHOICE:
                foreach (Choice choice in question.Choices)
                    if (((RegionChoice)choice).Data.RegionId == (string?)selected) Toggle(choice.Id);
                break;
            case QUESTION_TYPE.REGION_BLIND_CHOICE:
                (_, Vector2 place) = ((string, Vector2))selected!;
                answers[0] = new Vector3(place.X, 0, place.Y);
                break;
            case QUESTION_TYPE.PLAYER_BLIND_CHOICE:
                var players = (List<string>)(answers[0] ??= new List<string>());
                if (!players.Remove((string)selected!)) players.Add((string)selected!);
                break;
        }

        void Toggle(int choice) => answers[choice] = !(bool)answers[choice]!;
    }

    /// <summary>Whether a region or player, named as it is when it is selected, is among the answers.</summary>
    public static bool IsSelected(QuestionData question, object?[] answers, object? choice) => question.QuestionType switch
    {
        QUESTION_TYPE.REGION_MULTIPLE_CHOICE => question.Choices.Exists(each => ((RegionChoice)each).Data.RegionId == (string?)choice
            && (bool)answers[each.Id]!),
        QUESTION_TYPE.PLAYER_BLIND_CHOICE => answers[0] is List<string> players && players.Contains((string)choice!),
        _ => false,
    };

    /// <summary>Whether there is anything to submit.</summary>
    public static bool HasAnswer(QuestionData question, object?[] answers) =>
        question.IsMultipleChoice ? answers.Contains(true) : answers[0] is Vector3 or List<string> { Count: > 0 };

    /// <summary>Right is who selected all that is right and nothing else.</summary>
    /// <returns>The verdict, and what is to be kept of the answer.</returns>
    public static (bool IsRight, object? Answer) Grade(QuestionData question, object?[] answers) => question.QuestionType switch
    {
        QUESTION_TYPE.TEXT_MULTIPLE_CHOICE or QUESTION_TYPE.REGION_MULTIPLE_CHOICE =>
            (question.Choices.TrueForAll(choice => (bool)answers[choice.Id]! == choice.IsCorrect), answers.Cast<bool>().ToList()),
        QUESTION_TYPE.REGION_BLIND_CHOICE when answers[0] is Vector3 place => (((RegionChoice)question.Choices[0]).ContainsLocation(place), place),
        QUESTION_TYPE.PLAYER_BLIND_CHOICE when answers[0] is List<string> players =>
            (players.ToHashSet().SetEquals(((PlayerChoice)question.Choices[0]).PlayerIDs), players),
        _ => (false, null),
    };
}
