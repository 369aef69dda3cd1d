using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>Who a player is and what they look like.</summary>
public sealed class PlayerData
{
    public PlayerData(JsonElement player, IReadOnlyDictionary<string, TeamData> teams)
    {
        Id = player.RequiredText("id");
        Label = player.RequiredText("label");
        TeamId = player.Text("teamId");
        SetPlayerType(PlayerIdType.AUTONOMOUS);
        if (!teams.TryGetValue(TeamId, out TeamData? team))
            throw new FormatException($"Player \"{Label}\" is in a team \"{TeamId}\" that the play doesn't have.");

        TeamJerseyColor = team.TeamJerseyColor;
        TeamIsOffense = team.TeamName == TeamData.Offense;
        string ownColor = player.Text("colorOverride");
        ColorOverridden = ownColor.Length > 0;
        JerseyColor = ColorOverridden ? Colors.UnparsedHexStringToColor(ownColor) : TeamJerseyColor;
        Appearance = Appearance.Of(Id, Label);
    }

    /// <summary>A player whom no play knows, such as another user.</summary>
    public PlayerData(string id, Color color, PlayerIdType idType)
    {
        (Id, Label, JerseyColor) = (id, "SF", color);
        SetPlayerType(idType);
        Appearance = Appearance.Of(Id, Label);
    }

    public string Id { get; private set; }
    public string TeamId { get; } = "";

    /// <summary>The position's name on the field, such as "H1" or "PG".</summary>
    public string Label { get; }

    /// <summary>Setting it chooses a second colour that goes with it.</summary>
    public Color JerseyColor
    {
        get;
        set => (field, JerseyColorSecondary) = (value, Contrasting(value));
    }

    public Color JerseyColorSecondary { get; set; }
    public Color JerseyColorNumberFill { get; set; } = Color.White;
    public Color JerseyColorNumberOutline { get; set; } = Color.Black;

    public Appearance Appearance { get; }
    public Color HairColor => Appearance.HairColor;
    public float SkinTone => Appearance.SkinTone;
    public float Height => Appearance.Height;

    public bool TeamIsOffense { get; }

    /// <summary>The play gives this player a colour of their own.</summary>
    public bool ColorOverridden { get; }
    public Color TeamJerseyColor { get; } = Color.Clear;
    public PlayerIdType playerType { get; private set; } = PlayerIdType.UNDEFINED;

    public void SetPlayerType(PlayerIdType type) => (Id, playerType) = (IdAsType(type), type);

    /// <summary>The id that the player would have if something else moved them.</summary>
    public string IdAsType(PlayerIdType type) =>
        PlayerIdUtils.PrefixByType[type] + (playerType == PlayerIdType.UNDEFINED ? Id : PlayerIdUtils.BaseId(Id));

    public PlayerData Clone() => (PlayerData)MemberwiseClone();

    public override string ToString() => $"Label: {Label} (Id: {Id})";

    static Color Contrasting(Color color) => Color.Lerp(color, color.Lightness >= 0.25f ? Color.Black : Color.White, 0.75f);
}
