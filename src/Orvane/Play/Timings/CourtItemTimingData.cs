/*
 * Holds one item drawn on the field, read from a JSON entry whose outer object carries the time
 * span and whose nested "drawing" carries shape, colour, size and place. The constructor turns the
 * drawing's type name into a TYPES value, and only a text goes on to read its wording and its
 * player. The second constructor copies an item property by property.
 */
using System.Numerics;
using System.Text.Json;

namespace Orvane;

/// <summary>Something that the coach has drawn on the field for a while.</summary>
public class CourtItemTimingData : HasTimeAndDuration
{
    public enum TYPES { CONE, CIRCLE, RECTANGLE, TEXT }

    public CourtItemTimingData(JsonElement json) : base(json.Number("t"), json.Number("duration"))
    {
        JsonElement drawing = json.Object("drawing");
        Id = drawing.Text("id");
        Type = JSONTypeToPlaybookType(drawing.Text("type"));
        FillColor = drawing.Text("color");
        Height = drawing.Number("height");
        Width = drawing.Number("width");
        Location = drawing.Point("location");
        // The other shapes stop here, so their Text and Focus keep the empty strings from the
        // initialisers.
        if (Type != TYPES.TEXT) return;

        Text = drawing.Text("text");
        // Focus stands beside "drawing" in the entry, not inside it.
        if (json.Text("focus") is { Length: > 0 }) Focus = json.PlayerId("focus");
    }

    public CourtItemTimingData(CourtItemTimingData timing) : base(timing.StartTime, timing.Duration) =>
        (Id, Type, FillColor, Height, Width, Location, Text, Focus) =
        (timing.Id, timing.Type, timing.FillColor, timing.Height, timing.Width, timing.Location, timing.Text, timing.Focus);

    public string Id { get; }
    public TYPES Type { get; }

    /// <summary>As the document writes it.</summary>
    public string FillColor { get; }

    /// <summary>Metres along the field; <see cref="Width"/> lies across it.</summary>
    public float Height { get; }
    public float Width { get; }
    public Vector3 Location { get; }
    public string Text { get; } = "";

    /// <summary>The player whom a text belongs to, or empty.</summary>
    public string Focus { get; } = "";

    /// <summary>
    /// Case counts: "Circle" gives CIRCLE, but "circle" throws, which also ends the constructor
    /// that called this.
    /// </summary>
    public static TYPES JSONTypeToPlaybookType(string text) => text switch
    {
        "Circle" => TYPES.CIRCLE,
        "Rectangle" => TYPES.RECTANGLE,
        "Cone" => TYPES.CONE,
        "Text" => TYPES.TEXT,
        _ => throw new FormatException($"No such drawing type: '{text}'"),
    };
}
