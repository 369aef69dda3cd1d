using Engine;

namespace Orvane;

/// <summary>Which parts of one player are drawn at one moment.</summary>
public readonly record struct PlayerDisplaySettings
{
    public bool ShowMeshes { get; init; }

    /// <summary>The switch above all marks but the shadow.</summary>
    public bool ShowOverlays { get; init; }
    public bool ShowShadow { get; init; }
    public bool ShowPath { get; init; }
    public bool ShowLabel { get; init; }
    public bool ShowInfluence { get; init; }
    public bool ShowFocus { get; init; }
    public bool ShowScreen { get; init; }

    /// <summary>The flat circle that stands for the player when seen from above.</summary>
    public bool ShowCircle { get; init; }

    /// <summary>The way that the route shows; none while the player waits.</summary>
    public PlayerMoveInstantData? PathData { get; init; }
    public Color PathColor { get; init; }
    public Color CircleArrowColor { get; init; }
}
