using Engine;

namespace Orvane;

public enum TEAM_ICON { CIRCLE, LINE }

/// <summary>One of the two sides of a play.</summary>
public sealed class TeamData
{
    public const string Offense = "Offense";
    public const string Defense = "Defense";

    public string TeamId { get; init; } = "";

    /// <summary><see cref="Offense"/> or <see cref="Defense"/>.</summary>
    public string TeamName { get; init; } = "";
    public Color TeamJerseyColor { get; init; }

    /// <summary>How the team's players are drawn in a play's preview.</summary>
    public TEAM_ICON TeamPlayerIconStyle { get; init; }
    public string[] PlayerIds { get; init; } = [];

    public bool IsDefensiveTeam() => TeamName == Defense;
}
