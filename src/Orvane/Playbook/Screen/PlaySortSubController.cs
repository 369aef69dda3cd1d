using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lights a control that changes how plays are listed, for as long as its change is on.</summary>
public sealed class PlaySortSubController : Component
{
    static readonly Color backgroundOn = new(0.396f, 0.392f, 0.4f);

    Color backgroundOff;

    public required StateTint Background { get; init; }

    public void SetOn(bool change) => Background.Colors = Background.Colors with { Normal = change ? backgroundOn : backgroundOff };

    protected override void OnCreated() => backgroundOff = Background.Colors.Normal;
}
