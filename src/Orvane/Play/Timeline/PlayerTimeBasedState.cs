/*
 * Pairs the instants of the current moment with the timelines they were read from, both keyed by
 * player id.
 */
using Kelvo;

namespace Orvane;

/// <summary>What the play's players do at this moment.</summary>
public sealed class PlayerTimeBasedState : BaseStateContainer
{
    public Dictionary<string, PlayerInstantData> PlayerInstantsById = [];
    public Dictionary<string, InstantTimeline> PlayerTimelinesById = [];

    /// <summary>
    /// An unknown id gives null, or with canThrow an InvalidOperationException after the error is
    /// logged.
    /// </summary>
    public PlayerInstantData? GetPlayerInstantWithId(string id, bool canThrow = false)
    {
        if (PlayerInstantsById.TryGetValue(id, out PlayerInstantData? instant) || !canThrow) return instant;
        Logger.Error("Trying to access Player {0}, from: {1}", id, PlayerInstantsById.Count);
        throw new InvalidOperationException("Invalid Access");
    }
}
