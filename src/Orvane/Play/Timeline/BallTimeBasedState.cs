using Kelvo;

namespace Orvane;

/// <summary>What the play's ball does at this moment.</summary>
public sealed class BallTimeBasedState : BaseStateContainer
{
    /// <summary>One, or none while no play is open.</summary>
    public List<BallInstantData> BallInstants = [];

    public BallInstantData? CurBallInstant() => BallInstants.Count > 0 ? BallInstants[0] : null;

    public bool IsPlayerCarrier(string? playerId) => BallInstantDataUtils.GetCarrierId(CurBallInstant()) == playerId;
}
