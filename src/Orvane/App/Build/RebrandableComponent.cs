using Engine;

namespace Orvane;

/// <summary>Shows something that belongs to a club's brand.</summary>
public abstract class RebrandableComponent : Component
{
    public abstract void Rebrand(BrandContent brand);

    /// <summary>What a brand changes here.</summary>
    public abstract IEnumerable<Component> GetObject();
}
