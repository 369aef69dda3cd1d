using Kelvo;

namespace Orvane;

public sealed class LooksState : BaseStateContainer
{
    public List<LookInstantData> LookInstants = [];

    /// <summary>The first look that a player is taking, if any.</summary>
    public LookInstantData? LookOf(string playerId)
    {
        foreach (LookInstantData look in LookInstants)
            if (look.FromPlayer == playerId) return look;
        return null;
    }
}
