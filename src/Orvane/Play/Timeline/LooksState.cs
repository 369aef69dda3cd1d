using Kelvo;

namespace Orvane;

public sealed class LooksState : BaseStateContainer
{
    public List<LookInstantData> LookInstants = [];
}
