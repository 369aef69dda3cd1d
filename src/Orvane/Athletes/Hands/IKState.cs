using Kelvo;

namespace Orvane;

/// <summary>What every player's hands reach for. Each pass makes a new map; old ones are never changed.</summary>
public sealed class IKState : BaseStateContainer
{
    public IReadOnlyDictionary<string, IkData> IkDataById = new Dictionary<string, IkData>();
}
