using Kelvo;

namespace Orvane;

/// <summary>
/// Everybody who is on the field, in order: the play's players, the practising user's copy of one of them, the users of a session.
/// </summary>
public sealed class PlayerDataState : BaseStateContainer
{
    public OrderedDictionary<string, PlayerData> PlayerDataById = new();
}
