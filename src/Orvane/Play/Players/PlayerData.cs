using Engine;

namespace Orvane;

/// <summary>Who a player is and what they look like.</summary>
public sealed class PlayerData
{
    public string Id { get; private set; } = "";
    public string TeamId { get; init; } = "";

    /// <summary>The position's name on the field, such as "H1" or "PG".</summary>
    public string Label { get; init; } = "";

    public Color JerseyColor { get; init; }
    public Color JerseyColorSecondary { get; init; }
    public Color JerseyColorNumberFill { get; init; } = Color.White;
    public Color JerseyColorNumberOutline { get; init; } = Color.Black;
    public Color HairColor { get; init; }

    /// <summary>From 0.25, darkest, to 1, lightest.</summary>
    public float SkinTone { get; init; }

    /// <summary>In metres.</summary>
    public float Height { get; init; }

    public bool TeamIsOffense { get; init; }

    /// <summary>The play gives this player a colour of their own.</summary>
    public bool ColorOverridden { get; init; }
    public Color TeamJerseyColor { get; init; }
    public PlayerIdType playerType { get; private set; } = PlayerIdType.UNDEFINED;

    public override string ToString() => $"Label: {Label} (Id: {Id})";
}
