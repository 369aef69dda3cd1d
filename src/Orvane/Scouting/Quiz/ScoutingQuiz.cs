using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>Builds the slides of a quiz about an opponent and grades what is answered on them.</summary>
public static class ScoutingQuiz
{
    const int WrongOnEach = 2;

    /// <summary>Whether there is enough for all slides.</summary>
    public static bool CanAsk(PlaybookQuestion? question) => question switch
    {
        SliderQuestion => true,
        SingleCategoryQuestion { Answer.Length: > 0 } choice => WrongOptions(choice).Count >= WrongOnEach * choice.Answer.Length,
        _ => false,
    };

    /// <summary>One slide for each right answer, among wrong ones that no other slide has; or the range of a slider.</summary>
    public static object[][]? SlidesOf(PlaybookQuestion? question)
    {
        if (!CanAsk(question)) return null;
        if (question is SliderQuestion slider) return [[0f, HighestFor(slider.Answer)]];
        var choice = (SingleCategoryQuestion)question!;
        Random lot = World.Current.Outside.Random;
        QuestionOption[] right = [.. choice.Answer!], wrong = [.. WrongOptions(choice)];
        lot.Shuffle(right);
        lot.Shuffle(wrong);
        return [.. right.Select((answer, slide) =>
        {
            object[] options = [answer, .. wrong.AsSpan(slide * WrongOnEach, WrongOnEach)];
            lot.Shuffle(options);
            return options;
        })];
    }

    public static bool IsRight(this SingleCategoryQuestion question, QuestionOption option) =>
        Array.Exists(question.Answer!, right => right.Id == option.Id);

    public static GradedAnswer Grade(PlaybookQuestion question, object[] slide, object answer)
    {
        if (question is SliderQuestion slider)
        {
            float given = (float)answer;
            bool isClose = given == slider.Answer || MathF.Abs(slider.Answer - given) < slider.Answer * slider.ErrorMargin;
            return new GradedAnswer(isClose, Figure(given), Figure(slider.Answer));
        }

        var choice = (SingleCategoryQuestion)question;
        var chosen = (QuestionOption)slide[(int)answer];
        return new GradedAnswer(choice.IsRight(chosen), chosen.Label ?? "", slide.Cast<QuestionOption>().First(choice.IsRight).Label ?? "");
    }

    public static string Figure(float value) => value.ToString("F1", CultureInfo.InvariantCulture);

    /// <summary>Most figures lie below a hundred; the range grows for those that an estimate could not reach.</summary>
    static float HighestFor(float answer)
    {
        float highest = 100;
        while (highest < answer) highest *= 2;
        return highest;
    }

    static List<QuestionOption> WrongOptions(SingleCategoryQuestion question) =>
        [.. (question.Options ?? []).Where(option => !question.IsRight(option)).DistinctBy(option => option.Id)];
}

/// <summary>What was answered on a slide, and what is right.</summary>
public sealed record GradedAnswer(bool IsRight, string Given, string Right);
