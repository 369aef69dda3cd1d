using System.Numerics;
using System.Text.Json;

namespace Orvane;

/// <summary>One option of a play: everything that happens in it, by time.</summary>
public sealed class PlayTimingData
{
    /// <summary>In seconds. Every moment of a play is worked out ahead, and nobody learns one that goes on for ever.</summary>
    const float LongestPlay = 600;

    /// <param name="playName">For messages about what cannot be read.</param>
    public PlayTimingData(JsonElement option, string playName)
    {
        optionName = option.Text("name");
        optionShortName = option.Text("shortName");
        optionId = option.Text("optionId");
        optionColor = option.Text("color");
        PlayDuration = option.Seconds("end", atMost: LongestPlay);
        string where = $"{playName} - {optionName}";
        BallTimings = new BallTimingContainer(option, where);
        PlayerTimings = new PlayerTimingContainer(option, where);
        LookTimings = [.. option.OptionalArray("looks").Select(look => new LookTimingData(look))];
        if (option.Member("drawings") is not null)
            CourtItemTimings = [.. option.Object("drawings").EnumerateObject().Select(drawing => new CourtItemTimingData(drawing.Value))];
        QuestionsTimings = [.. option.OptionalArray("questions")
            .Select((question, index) => new QuestionTimingData(question, index))
            .Where(timing => timing.Question.CanBeAnswered())
            .OrderBy(timing => timing.StartTime)];
    }

    public string optionName { get; }
    public string optionShortName { get; }
    public string optionId { get; }

    /// <summary>As the document writes it.</summary>
    public string optionColor { get; }

    public BallTimingContainer BallTimings { get; }
    public List<LookTimingData> LookTimings { get; }
    public PlayerTimingContainer PlayerTimings { get; }
    public List<CourtItemTimingData> CourtItemTimings { get; } = [];

    /// <summary>By start time; questions that nobody could answer rightly are left out.</summary>
    public List<QuestionTimingData> QuestionsTimings { get; }

    /// <summary>Seconds.</summary>
    public float PlayDuration { get; }

    public List<LookTimingData> GetCurrentLooksAtTime(float time) => LookTimings.FindAll(look => look.IsTimingCurrent(time));

    /// <summary>What is on the field when the option ends stays there.</summary>
    public List<CourtItemTimingData> GetCurrentItemsAtTime(float time)
    {
        time = Math.Min(time, PlayDuration);
        return CourtItemTimings.FindAll(item => item.IsTimingCurrent(time));
    }

    public List<QuestionTimingData> GetCurrentQuestionsAtTime(float time) => QuestionsTimings.FindAll(question => question.IsTimingCurrent(time));

    /// <summary>Where the ball is, as a place to look at.</summary>
    public Vector3 FindPlayCenterPoint(float time)
    {
        Dictionary<string, PlayerTimingSet> players = PlayerTimings.GetPlayerTimingsByIdAtTime(time);
        if (BallTimings.ballTimings.Count == 0 && players.Count > 0) return FindPlayerCenterPoint(time);

        string? carrier = BallTimings.GetMostRecentCarrier(time);
        if (carrier != null && players.GetValueOrDefault(carrier)?.PlayerLocationTiming is { } location) return location.GetMoveLocation();
        Vector2 field = Globals.GetFieldDimensionsBySport();
        return new Vector3(-field.X / 2, 0, field.Y / 2);
    }

    /// <summary>The middle of all players.</summary>
    public Vector3 FindPlayerCenterPoint(float time)
    {
        Vector3 sum = Vector3.Zero;
        int count = 0;
        foreach (PlayerTimingSet player in PlayerTimings.GetPlayerTimingsByIdAtTime(time).Values)
        {
            if (player.PlayerLocationTiming is not { } location) continue;
            sum += location.GetMoveLocation();
            count++;
        }

        Vector2 field = Globals.GetFieldDimensionsBySport();
        return count > 0 ? sum / count : new Vector3(field.X, 0, field.Y / 2);
    }

    /// <summary>Turns players, ball and looks round the line with this x; what is drawn on the field and asked stays.</summary>
    public void Mirror(float axis, IEnumerable<string> playerIds)
    {
        foreach (string id in playerIds) PlayerTimings.Mirror(id, axis);
        foreach (BallTimingData ball in BallTimings.ballTimings) ball.Mirror(axis);
        foreach (LookTimingData look in LookTimings) look.Mirror(axis);
    }
}
