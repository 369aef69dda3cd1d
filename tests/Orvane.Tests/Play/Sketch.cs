/*
 * Builds small JSON play documents from nested text pieces, so a test writes only the part it
 * cares about. Wait and Move make timings, Player wraps them, Option gathers players and balls,
 * and Document adds the fixed roster and teams; Play parses the result directly into a PlayData.
 */
using System.Text.Json;
using Engine;

namespace Orvane.Tests;

/// <summary>
/// Hand-made play documents: a "1" and a "2" attack, a "9" defends. Documents count x the other way: {x: 5, y: 3} lies at (-5, 0, 3).
/// </summary>
static class Sketch
{
    public const string Teams = """
        [{"id":"o","name":"Offense","color":"#1F6FD0","playerIconStyle":"Circle","playerIds":["1","2"]},
         {"id":"d","name":"Defense","color":"#F2A51E","playerIconStyle":"Line","playerIds":["9"]}]
        """;
    /// <summary>
    /// The ids stand out of order on purpose of the roster test, which expects them sorted.
    /// </summary>
    public const string Players = """[{"id":"2","label":"C","teamId":"o"},{"id":"1","label":"pg","teamId":"o"},{"id":"9","label":"W","teamId":"d"}]""";

    public static string Wait(float t, float duration, float x, float y) =>
        $$$"""{"t":{{{t}}},"duration":{{{duration}}},"type":"WAIT","location":{"x":{{{x}}},"y":{{{y}}}}}""";

    /// <summary>
    /// The text in more goes in just before the closing brace, so it has to begin with its own
    /// comma; the same holds for Option.
    /// </summary>
    public static string Move(float t, float duration, (float X, float Y) from, (float X, float Y) to, string more = "") =>
        $$$"""
        {"t":{{{t}}},"duration":{{{duration}}},"type":"MOVE","speed":5,
         "fromLocation":{"x":{{{from.X}}},"y":{{{from.Y}}}},"toLocation":{"x":{{{to.X}}},"y":{{{to.Y}}}}{{{more}}}}
        """;

    public static string Player(string id, string locations, string actions = "", string facings = "") =>
        $$$"""{"playerId":"{{{id}}}","timings":{"locations":[{{{locations}}}],"actions":[{{{actions}}}],"facings":[{{{facings}}}]}}""";

    public static string Option(string players = "", string balls = "", float end = 10, string name = "Main", string more = "") =>
        $$$"""{"name":"{{{name}}}","end":{{{end}}},"balls":[{{{balls}}}],"players":[{{{players}}}]{{{more}}}}""";

    public static string Document(params string[] options) =>
        $$$"""{"id":"p","name":"Sketch","players":{{{Players}}},"teams":{{{Teams}}},"options":[{{{string.Join(",", options)}}}]}""";

    public static PlayData Play(params string[] options) => new(Json(Document(options)));

    /// <summary>
    /// The element reads from its JsonDocument, which therefore is not disposed here.
    /// </summary>
    public static JsonElement Json(string text) => JsonDocument.Parse(text).RootElement;

    /// <summary>A world whose log can be read.</summary>
    public static World World(List<LogEntry>? log = null, SPORTS sport = SPORTS.ULTIMATE)
    {
        var world = new World();
        if (log != null) world.Log.Written += log.Add;
        // The sport is set inside the world's scope, which closes again at once, so callers must
        // enter the world themselves before using it.
        using (world.Enter()) Configurator.Sport = sport;
        return world;
    }
}
