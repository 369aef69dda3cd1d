/*
 * Reads a drawn area of the field from JSON and tells whether a point lies in it. RegionData holds
 * the place, size and shape, and RegionChoice makes it an answer to a question. The values are
 * read once, on construction, and have no setters.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane;

public enum REGION_TYPE { RECTANGLE, ELLIPSE }

/// <summary>An area of the field.</summary>
public sealed class RegionData(JsonElement drawing)
{
    public string RegionId { get; } = drawing.Text("id");
    public Color RegionColor { get; } = Colors.UnparsedHexStringToColor(drawing.RequiredText("color"));

    /// <summary>The middle.</summary>
    public Vector3 Position { get; } = drawing.Point("location");

    /// <summary>Metres across the field; <see cref="Height"/> lies along it.</summary>
    public float Width { get; } = drawing.Number("width");
    public float Height { get; } = drawing.Number("height");
    public REGION_TYPE RegionShape { get; } = JSONTypeToPlaybookType(drawing.Text("type"));

    /// <summary>Of the box around it.</summary>
    public IEnumerable<Vector3> Corners() =>
        from x in (float[])[-0.5f, 0.5f] from z in (float[])[-0.5f, 0.5f] select Position + new Vector3(x * Width, 0, z * Height);

    /// <summary>
    /// An unknown shape throws while the region is being constructed, and so the question that
    /// holds it cannot be built either.
    /// </summary>
    public static REGION_TYPE JSONTypeToPlaybookType(string text) => text switch
    {
        "Rectangle" => REGION_TYPE.RECTANGLE,
        "Circle" => REGION_TYPE.ELLIPSE,
        _ => throw new FormatException($"No such region shape choice type: '{text}'"),
    };

    public override string ToString() =>
        $"\t\tID: {RegionId}\n\t\tPosition: {Position}\n\t\tSize: ({Width}, {Height})\n\t\tShape: {RegionShape}\n\t\tColor: {RegionColor}";
}

public sealed class RegionChoice(JsonElement choice, int id) : Choice(choice, id)
{
    public RegionData Data { get; } = new(choice.Object("drawing"));

    /// <summary>Whether a point of the field lies in the region or on its edge.</summary>
    public bool ContainsLocation(Vector3 point)
    {
        Vector3 from = point - Data.Position;
        // Distances are measured in half sizes, so the edge lies at 1. In an area of 10 by 4, a
        // point 4 across and 1.6 along from the middle gives 0.8 and 0.8: inside the rectangle,
        // but outside the ellipse, as 0.64 + 0.64 = 1.28. With a width or height of zero the
        // result is infinite or not a number, and no point lies inside.
        float x = from.X / (Data.Width / 2), z = from.Z / (Data.Height / 2);
        // Only the rectangle looks at the height of the point, which may be half a metre above or
        // below the middle; the ellipse ignores it.
        return Data.RegionShape switch
        {
            REGION_TYPE.ELLIPSE => x * x + z * z <= 1,
            REGION_TYPE.RECTANGLE => MathF.Abs(x) <= 1 && MathF.Abs(z) <= 1 && MathF.Abs(from.Y) <= 0.5f,
            _ => false,
        };
    }

    public override string ToString() => $"{base.ToString()}\n{Data}";
}
