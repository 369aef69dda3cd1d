using Kelvo;

namespace Orvane;

/// <summary>What the play's players do at this moment.</summary>
public sealed class PlayerTimeBasedState : BaseStateContainer
{
    public Dictionary<string, PlayerInstantData> PlayerInstantsById = [];
    public Dictionary<string, InstantTimeline> PlayerTimelinesById = [];
}
