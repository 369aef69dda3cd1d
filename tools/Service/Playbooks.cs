/*
 * Keeps one playbook per team and sport as JSON text in the store and serves it at two addresses,
 * one for playlists with short headers of the plays, one for complete plays by id. Both go through
 * Tell, which finds the sender, notes the sport of the request, lets the Saves mishap rewrite the
 * stored plays, and then hands the parsed playbook to the address's own function. The noted sport
 * outlives the request, so that SportOf can tell it to callers whose own requests don't carry one.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>A playbook for each team and sport: what it holds in short, and the plays that the program asks for.</summary>
public sealed class Playbooks(Store store, Accounts accounts, Mishaps mishaps) : ISubject
{
    /// <summary>
    /// Both lists must be present even when nothing was stored, because GetProperty throws on a
    /// missing name.
    /// </summary>
    const string Nothing = """{"playlists":[],"plays":[]}""";

    /// <summary>
    /// Keyed by user id and written by each signed-in playbook request. SaveAgain also takes this
    /// object as its lock.
    /// </summary>
    readonly ConcurrentDictionary<string, string> sports = [];
    (string Text, JsonElement Read) latest;

    /// <param name="playbook">Playlists and complete plays, like the playbooks that come with the program.</param>
    public void Set(string team, string playbook, string sport = "ultimate") => store.WriteText(NameOf(team, sport), playbook);

    public string Get(string team, string sport = "ultimate") => store.ReadText(NameOf(team, sport)) ?? Nothing;

    /// <summary>Which sport a user's program is for. It says so only when it asks for plays.</summary>
    public string SportOf(Account user) => sports.GetValueOrDefault(user.Id, user.Sport);

    public void Answer(WebApplication application)
    {
        application.MapGet("/v2/api/v2/mobile/playbook/overview", context => Tell(context, playbook => new JsonObject
        {
            ["playlists"] = JsonArray.Create(playbook.GetProperty("playlists")),
            ["plays"] = new JsonArray([.. playbook.GetProperty("plays").EnumerateArray().Select(Header)]),
        }));
        application.MapGet("/v2/api/v2/mobile/playbook/plays", context => Tell(context, playbook =>
        {
            string[] wanted = context.Request.Query["play_ids"].ToString().Split(',');
            string? refused = mishaps.To(context.Request) == Mishap.Refuses ? wanted[0] : null;
            // Two plays with the same id in one playbook make ToDictionary throw.
            Dictionary<string, JsonElement> plays = playbook.GetProperty("plays").EnumerateArray().ToDictionary(play => play.GetProperty("id").GetString()!);
            return new JsonObject
            {
                ["plays"] = new JsonArray([.. wanted.Where(IsThere).Select(id => JsonObject.Create(plays[id]))]),
                ["rejectedPlaysIds"] = new JsonArray([.. wanted.Where(id => !IsThere(id)).Select(id => (JsonNode)id)]),
            };

            // For play_ids=a,b,c with c not in the playbook and the Refuses mishap on, a is
            // refused and c is unknown: "plays" holds b, "rejectedPlaysIds" holds a and c.
            bool IsThere(string id) => id != refused && plays.ContainsKey(id);
        }));
    }

    async Task Tell(HttpContext context, Func<JsonElement, JsonObject> answer)
    {
        if (accounts.Sender(context.Request) is { } sender)
        {
            string sport = sports[sender.Id] = context.Request.Query["sport"].ToString();
            // Has to come before Get below, so that the answer already carries the new
            // lastModified.
            if (mishaps.To(context.Request) == Mishap.Saves) SaveAgain(context.Request.Query["play_ids"].ToString().Split(','), sender.Team, sport);
            await context.Reply(answer(Read(Get(sender.Team, sport))));
        }
        else await context.Refuse("token", "Please sign in again.", 401);
    }

    void SaveAgain(string[] ids, string team, string sport)
    {
        // The store locks each read and each write by itself, not the pair. Without this lock, two
        // requests could read the same text and the later write would drop the other's stamps.
        lock (sports)
        {
            JsonNode playbook = JsonNode.Parse(Get(team, sport))!;
            foreach (JsonNode? play in playbook["plays"]!.AsArray())
                if (ids.Contains((string)play!["id"]!)) play["lastModified"] = DateTime.UtcNow.ToString("O");
            Set(team, playbook.ToJsonString(), sport);
        }
    }

    /// <summary>A long playbook is asked for many times in a row.</summary>
    JsonElement Read(string playbook)
    {
        (string Text, JsonElement Read) known = latest;
        // Comparing the whole text means that a playbook changed by Set or SaveAgain is parsed
        // anew. Only the last one is kept, so requests that alternate between teams parse each
        // time.
        if (known.Text != playbook) latest = known = (playbook, JsonElement.Parse(playbook));
        return known.Read;
    }

    static JsonObject Header(JsonElement play)
    {
        var header = new JsonObject();
        foreach (string name in (string[])["id", "createdAt", "lastModified"])
            header[name] = play.TryGetProperty(name, out JsonElement value) ? JsonValue.Create(value) : null;
        return header;
    }

    static string NameOf(string team, string sport) => $"playbooks/{FileStores.SafeName(team)}/{FileStores.SafeName(sport)}.json";
}
