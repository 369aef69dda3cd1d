using System.Text.Json;

namespace Orvane;

/// <summary>What the ball does in one option, in the document's order.</summary>
public sealed class BallTimingContainer
{
    /// <summary>Reads an option's "balls" up to the first entry that cannot be read.</summary>
    public BallTimingContainer(JsonElement option, string where = "")
    {
        JsonElement entry = option;
        try
        {
            foreach (JsonElement ball in option.Array("balls")) ballTimings.Add(BallTimingFactory.CreateBallTimingBasedOnType(entry = ball));
        }
        catch (Exception exception)
        {
            Logger.Error("Error Creating PlayTimingData {0}", $"{where}: {exception.Message} In: {entry.Quote()}");
        }
    }

    public List<BallTimingData> ballTimings { get; } = [];

    /// <summary>The one timing that applies, or none in a gap. The last one goes on for ever.</summary>
    public BallTimingData? GetBallAtTime(float time)
    {
        if (ballTimings.Count == 0) return null;

        // A play whose first throw begins at once has an empty carrier timing before it.
        bool skipsFirst = time == 0 && ballTimings.Count > 1 && ballTimings[0] is BallCarrierTimingData { Duration: 0 };
        for (int i = skipsFirst ? 1 : 0; i < ballTimings.Count; i++)
            if (ballTimings[i].IsTimingCurrent(time)) return ballTimings[i];
        return ballTimings[^1].IsRecentTiming(time) ? ballTimings[^1] : null;
    }

    /// <summary>Whoever holds the ball; nobody while it is on its way.</summary>
    public IReadOnlyList<string> GetCarriersAtTime(float time) => GetBallAtTime(time) is BallCarrierTimingData carrier ? [carrier.PlayerId] : [];

    /// <summary>Who had the ball last; during a throw that is the thrower.</summary>
    public string? GetMostRecentCarrier(float time)
    {
        for (int i = ballTimings.Count - 1; i >= 0; i--)
            if (ballTimings[i] is BallCarrierTimingData carrier && carrier.IsRecentTiming(time)) return carrier.PlayerId;
        return null;
    }
}

public static class BallTimingFactory
{
    /// <summary>An unknown kind means that somebody has the ball.</summary>
    public static BallTimingData CreateBallTimingBasedOnType(JsonElement json) => json.Enum<BallTimingData.TYPES>("type") switch
    {
        BallTimingData.TYPES.PASS_START => new BallPassStartTimingData(json),
        BallTimingData.TYPES.PASS_FLIGHT => new BallPassFlightTimingData(json),
        BallTimingData.TYPES.PASS_END => new BallPassEndTimingData(json),
        BallTimingData.TYPES.SHOOT_START => new BallShootStartTimingData(json),
        BallTimingData.TYPES.SHOOT_FLIGHT => new BallShootFlightTimingData(json),
        BallTimingData.TYPES.SHOOT_END => new BallShootEndTimingData(json),
        _ => new BallCarrierTimingData(json),
    };
}
