using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Writes a button's hint into its box and hides it until something shows it.</summary>
public sealed class UITooltipButtonHandler : Component
{
    public string TooltipMessage { get; init; } = "";
    public required SceneObject Canvas { get; init; }

    protected override void OnFirstFrame()
    {
        if (TooltipMessage.Length > 0 && Canvas.GetBelow<Label>(alsoInactive: true) is { } label) label.Text = TooltipMessage;
        Canvas.SetActive(false);
    }
}
