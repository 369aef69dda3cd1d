using Engine;

namespace Orvane;

/// <summary>Shows a fill while something is active.</summary>
public sealed class ActiveFillButton : Component
{
    public required SceneObject WhenActive { get; init; }

    public void UpdateSubController(bool isActive) => WhenActive.SetActive(isActive);
}
