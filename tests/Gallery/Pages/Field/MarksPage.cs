/*
 * Shows the field marks on eight standing players, one kind alone or all together, from four
 * cameras. Open sets the sport, registers the content, builds the scenery, hands the StandIns to a
 * Stage and adds the camera that the page name asks for. Stage reports each player's transform to
 * the store as it awakes, and Render then builds the mark elements, asking Has whether a kind is
 * wanted. Routes, looks and items are written as JSON text and go through the program's own timing
 * data classes.
 */
using System.Numerics;
using System.Text.Json;
using Engine;
using Engine.Rendering;
using Kelvo;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>Everything that is drawn on the field: each kind of mark alone, and all together.</summary>
public sealed class MarksPage : Page
{
    /// <summary>
    /// Stage tests for each of these except "rings". That page shows what the others have as well:
    /// the shadow, and in the view from above the circle.
    /// </summary>
    static readonly string[] Kinds = ["rings", "labels", "routes", "focus", "screen", "influence", "looks", "lanes", "items", "texts"];

    /// <summary>
    /// A HalfHeight above zero makes the camera orthographic, which only "/top" uses. The empty
    /// name belongs to the page without a suffix.
    /// </summary>
    static readonly (string Name, Vector3 Eye, float Pitch, float Yaw, float FieldOfView, float HalfHeight)[] Cameras =
    [
        ("", new(-18.2f, 4, 56), 13, 180, 45, 0), ("/first", new(-17.2f, 1.75f, 50.5f), 6, 190, 60, 0),
        ("/far", new(4, 14, 78), 17, 208, 40, 0), ("/top", new(-18.2f, 60, 43), 90, 0, 50, 11),
    ];

    /// <summary>
    /// Ten kinds and "all", each with four cameras, make 44 names such as "marks/rings/far".
    /// </summary>
    public override IEnumerable<string> Names => Kinds.Prepend("all").SelectMany(kind => Cameras.Select(camera => "marks/" + kind + camera.Name));

    public override void Open(World world, string name)
    {
        Configurator.Sport = SPORTS.ULTIMATE;
        Orvane.Content.Register(world);
        world.Scenes.Permanent.Add(new SceneObject("place", new VenueLight(Venue.Ultimate)).Add(VenueScenery.Build(Venue.Ultimate)));

        string kind = name.Split('/')[1];
        var stage = new Stage { Kinds = kind == "all" ? Kinds : [kind], IsFlat = name.EndsWith("/top", StringComparison.Ordinal) };
        (string Label, string Team, float X, float Z, float Heading)[] cast =
        [
            ("H1", "o", -18, 46, 180), ("D1", "d", -17, 44.4f, 0), ("H2", "o", -27, 45, 150), ("D2", "d", -26, 43.2f, 330),
            ("C1", "o", -12, 40, 200), ("D3", "d", -13.2f, 40.4f, 200), ("C2", "o", -19, 32, 170), ("D4", "d", -20.4f, 32.5f, 10),
        ];
        // Set before the stage joins the scene, because its DidAwake and Render both read Players.
        stage.Players = [.. cast.Select(each => StandIn.Add(world, each.Label, each.Team, new Vector3(each.X, 0, each.Z), each.Heading))];
        world.Scenes.Permanent.Add(new SceneObject("stage", stage));

        // Compares the whole name, because the first camera's empty suffix would match the end of
        // any name.
        var view = Cameras.First(each => name == "marks/" + kind + each.Name);
        var camera = new Camera { FieldOfView = view.FieldOfView, IsOrthographic = view.HalfHeight > 0, HalfHeight = view.HalfHeight };
        world.Scenes.Permanent.Add(new SceneObject("camera", camera)
        {
            Transform = { LocalPosition = view.Eye, LocalEuler = new Vector3(view.Pitch, view.Yaw, 0) },
        });
    }
}

/// <summary>Renders the marks as the program does.</summary>
[AutoGenerateComponentMethods]
sealed partial class Stage : OrvaneComponent<Stage.Props>
{
    public struct Props
    {
        public WorldObjectsState WorldObjects;
    }

    public string[] Kinds { get; init; } = [];
    public bool IsFlat { get; init; }
    public StandIn[] Players { get; set; } = [];

    protected override void DidAwake()
    {
        // Tells the store where each player stands under its ID. The looks below name their
        // players only by ID and give (0, 0) for both places.
        foreach (StandIn player in Players) Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(player.ID, player.Transform));
    }

    protected override IReadOnlyList<Element> Render()
    {
        var elements = new List<Element>();
        for (int i = 0; i < Players.Length; i++)
        {
            // The cast alternates attackers and defenders, so odd indexes are defenders and get
            // the influence mark, while even ones get a route. Index 0 is H1, who has the focus,
            // and index 4 is C1, who sets the screen.
            PlayerDisplaySettings display = new()
            {
                ShowMeshes = !IsFlat,
                ShowOverlays = true,
                ShowShadow = true,
                ShowCircle = IsFlat,
                ShowLabel = Has("labels"),
                ShowPath = Has("routes"),
                ShowFocus = Has("focus") && i == 0,
                ShowScreen = Has("screen") && i == 4,
                ShowInfluence = Has("influence") && i % 2 == 1,
                PathColor = Color.White,
                CircleArrowColor = Color.White,
                PathData = i % 2 == 0 ? Route(Players[i].Transform.Position, i) : null,
            };
            elements.Add(PlayerOverlays.Element.Key(Players[i].ID)
                .Parent(Players[i]).PlayerData(Players[i].Data).Height(Players[i].GetHeight()).Display(display));
            // From above the body is hidden, and the circle switched on by the same flag stands
            // for the player.
            Players[i].ShowBody(!IsFlat);
        }

        if (Has("looks"))
            elements.AddRange([Look("H1", "C1", 1), Look("H2", "D1", 0.3f)]);
        // Lanes run from H1 to the other three attackers, H2, C1 and C2, with the places of all
        // defenders as the opposing team.
        if (Has("lanes"))
            elements.AddRange(new[] { 2, 4, 6 }.Select(i => PassingLane.Element.Key("lane" + i)
                .CarrierLocation(Players[0].Transform.Position).ReceiverLocation(Players[i].Transform.Position)
                .OpposingTeam([.. Players.Where(player => player.Data.TeamId == "d").Select(player => player.Transform.Position)])));
        if (Has("items"))
            elements.AddRange([
                Item("Circle", "#FF7A1A", -22, 41, 3, 3), Item("Rectangle", "#2D9CFF", -9, 44, 4, 3),
                Item("Cone", "#FF7A1A", -15, 47.5f, 1, 1), Item("Cone", "#FF7A1A", -21, 47.5f, 1, 1)]);
        if (Has("texts"))
            elements.AddRange([
                Item("Text", "#FFD23F", -23, 38, 3, 2, "Dump here"),
                Item("Text", "#FFD23F", 0, 0, 2, 2, "Now cut behind your defender, as soon as the disc moves!", "C1")]);
        return elements;
    }

    bool Has(string kind) => Kinds.Contains(kind);

    static PlayerMoveInstantData Route(Vector3 from, int i)
    {
        // Only C1, at index 4, runs a curve. Playbook x has the opposite sign of world x, and
        // playbook y is world z: from (-12, 40) the control point becomes x 12 - 6 = 6, y 38.
        string bend = i == 4 ? $$$""","control":{"x":{{{-from.X - 6}}},"y":{{{from.Z - 2}}}}""" : "";
        // The index spreads the ends of the routes: H1 at (-18, 46) runs to playbook x 18 - 4.5 =
        // 13.5, y 37, and C1 at (-12, 40) to x 13.5, y 35.
        JsonElement move = Json($$$"""
            {"t":0,"duration":2,"speed":5,"fromLocation":{"x":{{{-from.X}}},"y":{{{from.Z}}}},
             "toLocation":{"x":{{{-from.X + (i - 3) * 1.5f}}},"y":{{{from.Z - 9 + i}}}}{{{bend}}}}
            """);
        // The cast relies on the instant at time 0 being a move; another kind of instant would
        // throw here.
        return (PlayerMoveInstantData)new PlayerMoveTimingData(move, "x").GetPlayerLocationInstantAtTime(0);
    }

    Element Look(string from, string to, float done) => LookCone.Element.Key(from + to).LookInstant(new LookInstantData(new LookTimingData(Json($$$"""
        {"t":0,"duration":1,"fromPathElementId":"p","fromPlayer":"{{{from}}}","toId":"{{{to}}}","fromLocation":{"x":0,"y":0},"toLocation":{"x":0,"y":0}}
        """)), done));

    /// <summary>
    /// The key and the drawing's id contain x, because the two cones share type and z and differ
    /// only there (-15 and -21). x is turned to the playbook's sign, so -22 is written as 22.
    /// </summary>
    Element Item(string type, string color, float x, float z, float width, float height, string text = "", string focus = "") => CourtItem.Element
        .Key(type + x).CameraView(IsFlat ? CAMERA_VIEWS.TWO_D : CAMERA_VIEWS.FREE).CourtItemInstant(new CourtItemInstantData(new CourtItemTimingData(Json($$$"""
        {"t":0,"duration":9,"focus":"{{{focus}}}","drawing":{"id":"{{{type}}}{{{x}}}","type":"{{{type}}}","color":"{{{color}}}",
         "width":{{{width}}},"height":{{{height}}},"location":{"x":{{{-x}}},"y":{{{z}}}},"text":"{{{text}}}"}}
        """))));

    /// <summary>
    /// The document is not disposed, because the returned element goes on reading from its memory.
    /// </summary>
    static JsonElement Json(string text) => JsonDocument.Parse(text).RootElement;
}
