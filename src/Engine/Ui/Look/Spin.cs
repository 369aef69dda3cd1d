namespace Engine.Ui;

/// <summary>Turns its rectangle once a second, clockwise.</summary>
public sealed class Spin : Component
{
    protected override void OnFrame() => Object.Get<UiRect>()!.Angle = (float)(World.Clock.UnscaledSeconds % 1) * -360;
}
