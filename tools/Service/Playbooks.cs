using System.Text.Json.Nodes;
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>A playbook for each team and sport: what it holds in short, and the plays that the program asks for.</summary>
public sealed class Playbooks(Store store, Accounts accounts) : ISubject
{
    const string Nothing = """{"playlists":[],"plays":[]}""";

    /// <param name="playbook">Playlists and complete plays, like the playbooks that come with the program.</param>
    public void Set(string team, string playbook, string sport = "ultimate") => store.WriteText(NameOf(team, sport), playbook);

    public string Get(string team, string sport = "ultimate") => store.ReadText(NameOf(team, sport)) ?? Nothing;

    public void Answer(WebApplication application)
    {
        application.MapGet("/v2/api/v2/mobile/playbook/overview", context => Tell(context, playbook => new JsonObject
        {
            ["playlists"] = playbook["playlists"]!.DeepClone(),
            ["plays"] = new JsonArray([.. playbook["plays"]!.AsArray().Select(Header)]),
        }));
        application.MapGet("/v2/api/v2/mobile/playbook/plays", context => Tell(context, playbook =>
        {
            string[] wanted = context.Request.Query["play_ids"].ToString().Split(',');
            Dictionary<string, JsonNode> plays = playbook["plays"]!.AsArray().ToDictionary(play => (string)play!["id"]!, play => play!);
            return new JsonObject
            {
                ["plays"] = new JsonArray([.. wanted.Where(plays.ContainsKey).Select(id => plays[id].DeepClone())]),
                ["rejectedPlaysIds"] = new JsonArray([.. wanted.Where(id => !plays.ContainsKey(id)).Select(id => (JsonNode)id)]),
            };
        }));
    }

    async Task Tell(HttpContext context, Func<JsonNode, JsonObject> answer)
    {
        if (accounts.Sender(context.Request) is { } sender)
            await context.Reply(answer(JsonNode.Parse(Get(sender.Team, context.Request.Query["sport"].ToString()))!));
        else await context.Refuse("token", "Please sign in again.", 401);
    }

    static JsonObject Header(JsonNode? play) => new()
    {
        ["id"] = play!["id"]!.DeepClone(),
        ["createdAt"] = play["createdAt"]?.DeepClone(),
        ["lastModified"] = play["lastModified"]?.DeepClone(),
    };

    static string NameOf(string team, string sport) => $"playbooks/{FileStores.SafeName(team)}/{FileStores.SafeName(sport)}.json";
}
