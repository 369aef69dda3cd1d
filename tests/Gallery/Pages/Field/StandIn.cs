/*
 * Puts a player figure into the world that stands still, yet serves marks and balls as an
 * IPlayerFigure. The Add that takes a label writes a small PlayerData as JSON and passes it to the
 * other Add, which builds the body from a template, places it and colours its materials. The
 * constructor is private, so other classes get a StandIn only from Add, with its
 * ReferenceTransforms already set.
 */
using System.Numerics;
using System.Text.Json;
using Engine;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>An athlete who only stands there, with what marks and balls want to know of a player.</summary>
sealed class StandIn : Component, IPlayerFigure
{
    static readonly Dictionary<string, TeamData> Teams = new()
    {
        ["o"] = new TeamData(JsonDocument.Parse("""{"id":"o","name":"Offense","color":"#1F6FD0","playerIconStyle":"Circle","playerIds":[]}""").RootElement),
        ["d"] = new TeamData(JsonDocument.Parse("""{"id":"d","name":"Defense","color":"#F2A51E","playerIconStyle":"Circle","playerIds":[]}""").RootElement),
    };

    StandIn(PlayerData data) => Data = data;

    public PlayerData Data { get; }
    public string ID => Data.Id;
    public PlayerTransforms ReferenceTransforms { get; private set; }

    public float GetHeight() => Figure.Height;

    public void ShowBody(bool show)
    {
        // Switches only the meshes, so the object itself stays active and marks parented to it can
        // still show.
        foreach (var mesh in Object.GetBelow<Figure>(alsoInactive: true)!.Meshes) mesh.IsEnabled = show;
    }

    /// <param name="team">"o" attacks, "d" defends.</param>
    public static StandIn Add(World world, string label, string team, Vector3 place, float heading, string template = "Ultimate-man") =>
        Add(world, new PlayerData(JsonDocument.Parse($$"""{"id":"{{label}}","label":"{{label}}","teamId":"{{team}}"}""").RootElement, Teams),
            place, heading, template);

    public static StandIn Add(World world, PlayerData data, Vector3 place, float heading, string template)
    {
        var player = new StandIn(data);
        // The template must already be among the world's templates.
        SceneObject body = world.Templates.Find(template)!.Build();
        body.Add(player);
        body.Transform.LocalPosition = place;
        body.Transform.LocalEuler = new Vector3(0, heading, 0);
        world.Scenes.Permanent.Add(body);

        Figure figure = body.GetBelow<Figure>()!;
        figure.MaterialOf("clothes").Color = player.Data.JerseyColor;
        figure.MaterialOf("clothes2").Color = data.TeamIsOffense ? Color.FromRgb(0xE9ECEF) : Color.FromRgb(0x2A2B30);
        figure.MaterialOf("skin").Color = Color.FromRgb(0xB98A6A);
        figure.MaterialOf("hair").Color = Color.FromRgb(0x3A2618);
        // Clear number materials leave the jersey without digits.
        foreach (string digit in new[] { "back_1", "back_2", "front_1", "front_2" }) figure.MaterialOf("number_" + digit).Color = Color.Clear;
        // Comes last, so ReferenceTransforms still has its default value while the body is added
        // to the scene and coloured.
        player.ReferenceTransforms = PlayerTransforms.AddToPlayer(body.Transform, male: true);
        return player;
    }
}
