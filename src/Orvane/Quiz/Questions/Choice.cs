/*
 * Reads one entry of a question's choices into an object of the fitting kind. The type of the
 * question decides on the kind, not the entry, so all choices of a question are of one class, and
 * other code can cast or filter by it.
 */
using System.Text.Json;

namespace Orvane;

/// <summary>One of the answers that a question offers or expects.</summary>
public abstract class Choice(JsonElement choice, int id)
{
    public bool IsCorrect { get; } = choice.Flag("correct");

    /// <summary>The choice's place in the question.</summary>
    public int Id { get; } = id;

    /// <summary>
    /// Text is the fallback: a question type without a case here is read as text.
    /// </summary>
    public static Choice ByQuestionType(QUESTION_TYPE type, JsonElement choice, int id) => type switch
    {
        QUESTION_TYPE.REGION_MULTIPLE_CHOICE or QUESTION_TYPE.REGION_BLIND_CHOICE => new RegionChoice(choice, id),
        QUESTION_TYPE.PLAYER_MULTIPLE_CHOICE or QUESTION_TYPE.PLAYER_BLIND_CHOICE => new PlayerChoice(choice, id),
        _ => new TextChoice(choice, id),
    };

    public override string ToString() => $"{GetType().Name}, IsCorrect = {IsCorrect}";
}

public sealed class TextChoice(JsonElement choice, int id) : Choice(choice, id)
{
    public string Text { get; } = choice.Text("text");

    public override string ToString() => Text;
}

/// <summary>
/// The ids get the autonomous prefix as they are read, so that they can be compared directly with
/// the ids of players in the play.
/// </summary>
public sealed class PlayerChoice(JsonElement choice, int id) : Choice(choice, id)
{
    /// <summary>Those who together are the answer.</summary>
    public List<string> PlayerIDs { get; } = [.. choice.Array("playerIds").Select(player => PlayerIdUtils.AutonomousPrefix + player)];
}
