/*
 * Builds a flat drawing of a venue from filled shapes and lines, whose outlines come from
 * venues/markings.json. A large sheet goes down first, then areas, spots and lines, each with its
 * own paint order. Outlines turns the file's number lists into world points, and Layer fills them
 * into one mesh.
 */
using System.Numerics;
using System.Text.Json;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>A place as a coach would put it on paper: white ground, grey lines, pale end zones. It lies flat on the ground.</summary>
public static class WhiteboardDrawing
{
    public static readonly Color Ground = Color.White;
    public static readonly Color Line = Color.FromRgb(0xA6A4AB);
    public static readonly Color Area = Color.FromRgb(0xEDF0F3);

    /// <param name="markings">The name of a set of lines: ultimate, soccer, nba, ncaa.</param>
    public static SceneObject Build(Venue venue, string markings)
    {
        var drawing = new SceneObject("drawing");
        drawing.Add(Layer("sheet", Ground, Marks.Order.Paper, [Sheet(venue)]));
        using var file = JsonDocument.Parse(World.Current.Outside.Assets.Read("venues/markings.json") ?? "{}"u8.ToArray());
        // Without the file or the named set, the bare sheet is the whole drawing. A set that
        // exists must hold areas, spots and lines, though each may be an empty list.
        if (!file.RootElement.TryGetProperty(markings, out JsonElement shapes)) return drawing;

        drawing.Add(Layer("areas", Area, Marks.Order.PaperArea, Outlines(shapes, "areas")));
        drawing.Add(Layer("spots", Line, Marks.Order.PaperSpot, Outlines(shapes, "spots")));
        float width = venue == Venue.Basketball ? 0.06f : 0.12f;
        foreach (Vector2[] outline in Outlines(shapes, "lines"))
            drawing.Add(Marks.Line("line", width, Line, Marks.Order.PaperLine, outline).With(new HairLine { Width = width }));
        return drawing;
    }

    /// <summary>
    /// Runs through the outlines at once, while the parsed file is still open; a lazy sequence kept
    /// until after Build would read a disposed document.
    /// </summary>
    static SceneObject Layer(string name, Color color, Marks.Order order, IEnumerable<Vector2[]> outlines)
    {
        var shape = new FlatShape();
        foreach (Vector2[] outline in outlines) shape.Fill(outline);
        return new SceneObject(name, Marks.Visual(shape.ToMesh(name), color, order));
    }

    /// <summary>Reaches further than any camera sees.</summary>
    static Vector2[] Sheet(Venue venue)
    {
        const float Beyond = 150;
        // The field runs to negative x, so the sheet's far side is too: for soccer left is -69.12
        // - 150 = -219.12 and far is 109.2 + 150 = 259.2.
        float left = -venue.Width - Beyond, far = venue.Length + Beyond;
        return [new(Beyond, -Beyond), new(left, -Beyond), new(left, far), new(Beyond, far)];
    }

    static IEnumerable<Vector2[]> Outlines(JsonElement shapes, string kind)
    {
        foreach (JsonElement outline in shapes.GetProperty(kind).EnumerateArray())
        {
            float[] numbers = [.. outline.EnumerateArray().Select(each => each.GetSingle())];
            // Numbers come in pairs of x and z, with x negated to match the world: 3, 5 becomes
            // (-3, 5). An odd count throws at the last pair.
            yield return [.. numbers.Chunk(2).Select(pair => new Vector2(-pair[0], pair[1]))];
        }
    }
}
