namespace Orvane;

/// <summary>What the ball does in one option, in the document's order.</summary>
public sealed class BallTimingContainer
{
    public List<BallTimingData> ballTimings { get; } = [];
}
