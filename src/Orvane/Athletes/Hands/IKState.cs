using Kelvo;

namespace Orvane;

/// <summary>What the hands of those reach for whom a user steers. Each pass makes a new map; old ones are never changed.</summary>
public sealed class IKState : BaseStateContainer
{
    public IReadOnlyDictionary<string, IkData> IkDataById = new Dictionary<string, IkData>();
}
