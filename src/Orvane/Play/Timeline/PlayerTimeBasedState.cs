using Engine;
using Kelvo;

namespace Orvane;

/// <summary>What the play's players do at this moment.</summary>
public sealed class PlayerTimeBasedState : BaseStateContainer
{
    public Dictionary<string, PlayerInstantData> PlayerInstantsById = [];
    public Dictionary<string, InstantTimeline> PlayerTimelinesById = [];

    public PlayerInstantData? GetPlayerInstantWithId(string id, bool canThrow = false)
    {
        if (PlayerInstantsById.TryGetValue(id, out PlayerInstantData? instant) || !canThrow) return instant;
        World.Current.Log.Error($"Trying to access Player {id}, from: {PlayerInstantsById.Count}");
        throw new InvalidOperationException("Invalid Access");
    }
}
