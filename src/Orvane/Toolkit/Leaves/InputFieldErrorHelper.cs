using Engine;

namespace Orvane;

/// <summary>Marks a field of a form as wrong.</summary>
public sealed class InputFieldErrorHelper : Component
{
    public required SceneObject errorVisual { get; init; }

    public void SetVisibility(bool visible) => errorVisual.SetActive(visible);
}
