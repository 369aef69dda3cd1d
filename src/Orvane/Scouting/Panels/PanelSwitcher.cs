using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Leads from the plays to what is known about the opponent. The panels above it end where it begins.</summary>
public sealed class PanelSwitcher : Component
{
    public const float Height = 100;

    public required UiRect Panels { get; init; }

    /// <summary>Its segments stand in the order of <see cref="PlaybookUIState.PLAYBOOK_VIEW"/>.</summary>
    public static SceneObject Build(UiRect panels) =>
        Choice(("stats", "Team Info"), ("team", "Roster"), ("player-groups", "Groups"), ("playbook", "Plays")).Named("PanelSwitcher")
            .With(new RadioButtonGroup { Action = ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT }).With(new PanelSwitcher { Panels = panels })
            .Pin(Side.Bottom, 0, 8, 560, 84);

    protected override void OnEnabled() => Panels.OffsetMin = new Vector2(0, Height);
    protected override void OnDisabled() => Panels.OffsetMin = Vector2.Zero;
}
