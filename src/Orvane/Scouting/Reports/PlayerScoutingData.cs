/*
 * Turns one JSON object into a player's weight, throwing hand and list of attributes, all read
 * while the object is being built. A missing hand or an unknown attribute type throws a
 * FormatException out of the constructor, so the record is either whole or not there at all.
 * GetAttribute then searches the finished list.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>What scouts say of a player's way of playing.</summary>
public sealed class PlayerScoutingData(JsonElement json)
{
    public float Weight { get; } = json.Number("weight");
    /// <summary>
    /// Has to be a JSON true or false; an absent member, a null or the text "true" throws.
    /// </summary>
    public bool IsLeftHanded { get; } = json.Member("leftHanded") is { ValueKind: JsonValueKind.True or JsonValueKind.False } hand
        ? hand.GetBoolean() : throw new FormatException("It is not said with which hand the player throws.");
    public List<PlayerAttribute> Attributes { get; } = [.. json.Array("attributes").Select(entry => new PlayerAttribute(entry))];

    /// <summary>
    /// The first of its type, or null when the player has none.
    /// </summary>
    public PlayerAttribute? GetAttribute(ATTRIBUTES attribute) => Attributes.Find(known => known.AttributeType == attribute);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"ScoutingData:\n\tWeight: {Weight}\tLefty?: {IsLeftHanded}\tAttributes:\n\t {string.Join("\n\t", Attributes)}");
}

public enum ATTRIBUTES { SHOOTING_THREE, DRIVE, POST_UP }

/// <summary>How good a player is at something, and from where on the field.</summary>
public sealed class PlayerAttribute(JsonElement json)
{
    public ATTRIBUTES AttributeType { get; } = GetAttributeFromStringType(json.Text("type"));
    /// <summary>
    /// Cut towards zero, so 7.9 counts as 7.
    /// </summary>
    public int AttributeLevel { get; } = (int)json.Number("level");
    public Color AttributeColor { get; } =
        json.Text("color") is { Length: > 0 } color ? Colors.UnparsedHexStringToColor(color) : Color.Black;
    /// <summary>
    /// The x is mirrored and the y becomes depth: x 3, y 5 gives (-3, 0, 5).
    /// </summary>
    public List<Vector3> Locations { get; } =
        [.. json.OptionalArray("locations").Select(place => new Vector3(-place.Number("x", 0), 0, place.Number("y", 0)))];

    public static ATTRIBUTES GetAttributeFromStringType(string? attributeType) =>
        attributeType == "shooting_three" ? ATTRIBUTES.SHOOTING_THREE : throw new FormatException($"Invalid AttributeType:{attributeType}");

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"attrType: {AttributeType}: {AttributeLevel}");
}
