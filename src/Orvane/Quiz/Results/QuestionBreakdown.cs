using System.Numerics;

namespace Orvane;

/// <summary>One question of a test that is over.</summary>
public abstract class QuestionBreakdown
{
    /// <summary>From 1.</summary>
    public int QuestionNumber { get; init; }

    /// <summary>False also when it was never answered.</summary>
    public bool IsCorrect { get; init; }

    /// <summary>Whether each choice was selected, the players or the place; none when nothing was.</summary>
    public object? Answer { get; init; }
}

public sealed class PlayBreakdown : QuestionBreakdown
{
    public required PlayerStorage Players { get; init; }
    public required QuestionData Question { get; init; }

    public string YourAnswer => Answer switch
    {
        List<bool> selected when !selected.Contains(true) => "No Answer",
        List<string> { Count: 0 } or null => "No Answer",
        _ when Question.ChoiceType == CHOICE_TYPE.REGION => "Incorrect region",
        List<bool> selected => string.Join(", ", Question.Choices.Where(choice => selected[choice.Id])),
        List<string> ids => string.Join(", ", Labels(ids)),
        _ => "",
    };

    public string CorrectAnswer => string.Join(", ", Question.Choices.Where(choice => choice.IsCorrect).SelectMany(choice => choice switch
    {
        TextChoice text => [text.Text],
        RegionChoice region => [$"Region on {Terminology.Current.court}, {Place(region.Data.Position)}"],
        PlayerChoice players => Labels(players.PlayerIDs),
        _ => [],
    }));

    /// <summary>As one sees it in the play's picture, where the far end is above.</summary>
    static string Place(Vector3 at)
    {
        Vector2 field = Globals.GetFieldDimensionsBySport();
        string side = (-at.X / field.X) switch { < 0.4f => "on the left", > 0.6f => "on the right", _ => "in the middle" };
        (string end, float way) = at.Z < field.Y / 2 ? ("far", at.Z) : ("near", field.Y - at.Z);
        return $"{side}, {MathF.Abs(way):0} m from the {end} end line";
    }

    IEnumerable<string> Labels(IEnumerable<string> ids) => ids.Select(id => Players.GetPlayerWithId(id)?.Label).OfType<string>();
}
