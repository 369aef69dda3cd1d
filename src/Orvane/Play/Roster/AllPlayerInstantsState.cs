using Kelvo;

namespace Orvane;

/// <summary>What everybody on the field does at this moment, whatever moves them, in the roster's order.</summary>
public sealed class AllPlayerInstantsState : BaseStateContainer
{
    public OrderedDictionary<string, PlayerInstantData> InstantForId = new();
}
