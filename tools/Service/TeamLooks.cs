using System.Text.Json.Nodes;

namespace Orvane.Service;

/// <summary>Colours, jerseys and courts of the teams: a list for each, in the form in which the program reads them.</summary>
public static class TeamLooks
{
    public static void Set(string team, string looks, Store store) => store.WriteText(NameOf(team), looks);

    public static JsonArray Of(string team, Store store) =>
        store.ReadText(NameOf(team)) is { } looks ? JsonNode.Parse(looks)!.AsArray() : [];

    static string NameOf(string team) => $"looks/{Engine.FileStores.SafeName(team)}.json";
}
