/*
 * Turns the state of a quiz into the elements that show its answers. The question's type decides
 * how the answers are read: multiple choice has a bool for each choice, while blind choice keeps
 * in the first entry a tapped place or a list of player ids. A missing question, missing answers
 * or another type gives no elements.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>What there is to choose from, and what was chosen: on the panel, or on the field.</summary>
/// <param name="onPanel">Holds the texts.</param>
/// <param name="onField">Holds the rest.</param>
sealed class AnswerElements(SceneObject onPanel, SceneObject onField)
{
    /// <summary>
    /// Choice ids double as indices into the answers, so they must lie within that list, and the
    /// entries there must be set: a null fails the cast to bool.
    /// </summary>
    public IReadOnlyList<Element> Of(QuestionsUIState quiz, WorldObjectsState world)
    {
        if (quiz is not { CurrentQuestion.Question: { } question, Answers: { } answers }) return [];
        bool isAnswered = quiz.Stage == QuestionsUIState.QUESTION_STAGE.SHOW_ANSWER;
        return question.QuestionType switch
        {
            QUESTION_TYPE.TEXT_MULTIPLE_CHOICE => [.. question.Choices.Select(choice => TextAnswer.Element.Key($"{choice.Id}").Parent(onPanel)
                .Choice((TextChoice)choice).QuestionIsAnswered(isAnswered).AnswerIsSelected((bool)answers[choice.Id]!))],
            QUESTION_TYPE.REGION_MULTIPLE_CHOICE => [.. question.Choices.Select(choice =>
                Region(choice, choice.IsCorrect).QuestionIsAnswered(isAnswered).AnswerIsSelected((bool)answers[choice.Id]!))],
            QUESTION_TYPE.REGION_BLIND_CHOICE => Place(question, answers[0], isAnswered, quiz.SubmissionIsCorrect),
            QUESTION_TYPE.PLAYER_BLIND_CHOICE => Players((PlayerChoice)question.Choices[0], (List<string>?)answers[0], isAnswered, world),
            _ => [],
        };
    }

    RegionAnswerElement Region(Choice choice, bool isRight) =>
        RegionAnswer.Element.Key($"region-{choice.Id}").Parent(onField).RegionChoice((RegionChoice)choice).SubmissionIsCorrect(isRight);

    /// <summary>
    /// With nothing tapped there is no indicator. Once answered, the right region is added as if
    /// selected, so it looks the same whether or not the user found it.
    /// </summary>
    List<Element> Place(QuestionData question, object? tapped, bool isAnswered, bool isRight)
    {
        var elements = new List<Element>();
        Color? verdict = isAnswered && !isRight ? Globals.Colors.IncorrectLight : null;
        if (tapped is Vector3 place) elements.Add(RegionSelectIndicator.Element.Parent(onField).Location(place).Color(verdict));
        if (isAnswered) elements.Add(Region(question.Choices[0], isRight: true).QuestionIsAnswered(true).AnswerIsSelected(true));
        return elements;
    }

    /// <summary>Those who were picked, and with the answer also those who were missed.</summary>
    List<Element> Players(PlayerChoice right, List<string>? picked, bool isAnswered, WorldObjectsState world)
    {
        var elements = new List<Element>();
        // Distinct keeps a player who was both picked and right from appearing twice under one
        // key. Picked A and B with B and C right gives A, B and C, of which only A is marked
        // wrong.
        foreach (string id in (picked ?? []).Concat(isAnswered ? right.PlayerIDs : []).Distinct())
        {
            // Ids without a live player character in the world are passed over.
            if (world.PlayerTransformForId.GetValueOrDefault(id).Live()?.Object.Get<PlayerCharacter>() is not { } player) continue;
            elements.Add(PlayerSelectIndicator.Element.Key($"playerSelect-{id}").Parent(onField).Player(player)
                .QuestionIsAnswered(isAnswered).AnswerIsSelected(true).ChoiceIsCorrect(right.PlayerIDs.Contains(id)));
        }

        return elements;
    }
}
