using Engine;

namespace Orvane;

/// <summary>Shows a fill while something is active.</summary>
public sealed class ActiveFillButton : Component
{
    public required SceneObject WhenActive { get; init; }

    public void UpdateSubController(bool isActive) => WhenActive.SetActive(isActive);
}

/// <summary>Marks a field of a form as wrong.</summary>
public sealed class InputFieldErrorHelper : Component
{
    public required SceneObject errorVisual { get; init; }

    public void SetVisibility(bool visible) => errorVisual.SetActive(visible);
}
