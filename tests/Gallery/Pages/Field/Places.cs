/*
 * Builds a sport's scenery and its whiteboard drawing in the same world and shows them through one
 * camera, or through all the sport's cameras tiled in one picture. Open reads sport and view from
 * the page name, moves the drawing to a layer of its own and collects the views. AddCamera gives
 * each view a camera that sees either that layer or all the others, so scenery and drawing never
 * appear in the same view.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>Each sport's place from five cameras and as a drawing on the whiteboard: all in one picture, or one alone.</summary>
public sealed class Places : Page
{
    const int DrawingLayer = 20;

    readonly record struct View(string Name, Vector3 Eye, float Pitch, float Yaw, float FieldOfView, float HalfHeight = 0);

    /// <summary>
    /// The keys must equal the Key of each Venue, because Open looks the views up by it.
    /// </summary>
    static readonly Dictionary<string, View[]> Views = new()
    {
        ["ultimate"] =
        [
            new("endzone", new(-18.2f, 4, 56), 13, 180, 45), new("first", new(-14.2f, 1.7f, 51.5f), 4, 200, 55),
            new("sideline", new(-41, 3.4f, 47), 8, 101, 42), new("broadcast", new(4.8f, 9.5f, 62), 19, 220, 42),
            new("top", new(-18.3f, 60, 40), 90, 0, 50, 20),
        ],
        ["soccer"] =
        [
            new("endzone", new(-34.5f, 4, 48), 11, 180, 45), new("first", new(-30.2f, 1.7f, 39), 4, 195, 55),
            new("sideline", new(-73, 3.4f, 38), 3, 101, 30), new("broadcast", new(6, 14, 50), 20, 230, 42),
            new("top", new(-34.5f, 60, 22), 90, 0, 50, 25),
        ],
        ["basketball"] =
        [
            new("sideline", new(-17.6f, 2.2f, 10.3f), 9, 118, 60), new("first", new(-10.6f, 1.7f, 13.4f), 9, 129, 52),
            new("endzone", new(-7.6f, 4.3f, 18), 17, 180, 55), new("broadcast", new(0.55f, 8.6f, 17), 33, 212, 55),
            new("top", new(-7.62f, 40, 8), 90, 0, 50, 9), new("nba", new(0.55f, 8.6f, 17), 33, 212, 55),
        ],
    };

    /// <summary>
    /// Each sport gives its bare name first, then its views, then the whiteboard: "places/soccer",
    /// "places/soccer/endzone" and so on to "places/soccer/whiteboard".
    /// </summary>
    public override IEnumerable<string> Names =>
        Views.SelectMany(place => place.Value.Select(view => $"{place.Key}/{view.Name}").Prepend(place.Key).Append(place.Key + "/whiteboard"))
            .Select(name => "places/" + name);

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        Venue venue = new[] { Venue.Ultimate, Venue.Soccer, Venue.Basketball }.First(each => each.Key == words[1]);
        bool isNba = words[^1] == "nba";
        SceneObject scenery = VenueScenery.Build(venue);
        // Just one of the two sets of court lines is active at a time; scenery without them is
        // left as it is.
        scenery.Find("nbaCourtLines")?.SetActive(isNba);
        scenery.Find("ncaaCourtLines")?.SetActive(!isNba);
        world.Scenes.Permanent.Add(new SceneObject("place", new VenueLight(venue)).Add(scenery));
        SceneObject drawing = WhiteboardDrawing.Build(venue, venue == Venue.Basketball ? "ncaa" : venue.Key);
        foreach (SceneObject each in drawing.Walk()) each.Layer = DrawingLayer;
        world.Scenes.Permanent.Add(drawing);

        // Without "nba" each sport has five views and the whiteboard, which fill the grid of three
        // by two. The whiteboard's half height is a little over half the length, which leaves a
        // margin.
        View[] views =
            [.. Views[venue.Key].Where(view => view.Name != "nba" || isNba), new("whiteboard", venue.Center with { Y = 60 }, 90, 0, 50, venue.Length * 0.53f)];
        // Three words ask for a single view over the full picture. Otherwise i / 3 is a
        // whole-number division that gives the row: view 4 lies at (1/3, 0), in the middle of the
        // lower row.
        if (words.Length == 3) AddCamera(world, views.First(view => view.Name == words[2]), Rect.Unit);
        else for (int i = 0; i < views.Length; i++) AddCamera(world, views[i], new Rect(i % 3 / 3f, 0.5f - i / 3 * 0.5f, 1 / 3f, 0.5f));
    }

    static void AddCamera(World world, View view, Rect part)
    {
        bool isDrawing = view.Name == "whiteboard";
        // The mask has one bit per layer: 1u << 20 shows the drawing alone, and its complement
        // shows everything else.
        var camera = new Camera
        {
            FieldOfView = view.FieldOfView,
            IsOrthographic = view.HalfHeight > 0,
            HalfHeight = view.HalfHeight,
            Viewport = part,
            VisibleLayers = isDrawing ? 1u << DrawingLayer : ~(1u << DrawingLayer),
        };
        world.Scenes.Permanent.Add(new SceneObject(view.Name, camera)
        {
            Transform = { LocalPosition = view.Eye, LocalEuler = new Vector3(view.Pitch, view.Yaw, 0) },
        });
    }
}
