using Kelvo;

namespace Orvane;

public sealed class PlayerFacingsState : BaseStateContainer
{
    /// <summary>Headings in degrees, clockwise from the far end of the field.</summary>
    public Dictionary<string, float> AngleForPlayer = [];
}
