/*
 * Keeps hosted sessions in memory only, so they are gone when the service restarts. Requests pass
 * through Tell: it finds the sender, reads the body, takes the lock, drops sessions that fell
 * silent and then runs the handler for the address. A handler returns what to reply, or null for a
 * 404. It runs under the lock and so must not wait for anything, and since the reply is sent after
 * the lock is released, it has to hand out copies of stored JSON.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>
/// The sessions that coaches host. A team sees its own, and only who joins is given the invitation. A session goes when its host
/// ends it or is no longer heard of.
/// </summary>
public sealed class Matches(Store store, Accounts accounts) : ISubject
{
    const string Address = "/v2/api/v2/matches";

    /// <summary>
    /// Host is the account as it was when the session was created; a later change of team does not
    /// reach it.
    /// </summary>
    sealed record Match(Account Host, string Sport, int MaxClients, JsonObject Data, JsonNode Invitation)
    {
        public HashSet<string> Joined { get; } = [];
        public DateTime LastHeard { get; set; } = DateTime.UtcNow;
    }

    sealed record Relay(string Host, int Port, string Secret);

    /// <summary>
    /// Also the object that is locked: code that runs outside a handler has to lock it first, as
    /// Count does.
    /// </summary>
    readonly Dictionary<long, Match> matches = [];

    /// <summary>
    /// Silent sessions still count until the next signed-in request clears them away.
    /// </summary>
    public int Count
    {
        get { lock (matches) return matches.Count; }
    }

    /// <summary>A host that is silent for so long is gone. It speaks every 20 seconds.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromMinutes(1);

    public void Answer(WebApplication application)
    {
        application.MapPost(Address, context => Tell(context, Create));
        application.MapGet(Address, context => Tell(context, List));
        application.MapPost($"{Address}/{{id}}/join", context => Tell(context, Join));
        application.MapPost($"{Address}/{{id}}/leave", context =>
            Tell(context, (context, sender, _) => Done(Find(context, sender)?.Joined.Remove(sender.Id) == true)));
        application.MapPost($"{Address}/{{id}}/alive", context => Tell(context, (context, sender, _) =>
        {
            // A coach who hosts again from another device replaces the session. The first device
            // still reports the old id, which finds nothing, and is told the new one. Without any
            // session of theirs in this sport it gets the 404.
            if (FindOwn(context, sender) is not { } match) return OwnIn(context, sender) is { } newer ? new JsonObject { ["replacedBy"] = newer } : null;
            match.LastHeard = DateTime.UtcNow;
            return [];
        }));
        application.MapDelete($"{Address}/{{id}}", context =>
            Tell(context, (context, sender, _) => Done(FindOwn(context, sender) != null && matches.Remove(IdIn(context)))));
        application.MapGet("/v2/api/v2/relay", context => Tell(context, (_, sender, _) => LoginForRelay(sender)));
    }

    /// <summary>One request after the other, and none of somebody who is not signed in. No answer means that there is no such session for them.</summary>
    async Task Tell(HttpContext context, Func<HttpContext, Account, JsonNode?, JsonObject?> answer)
    {
        if (accounts.Sender(context.Request) is not { } sender)
        {
            await context.Refuse("token", "Please sign in again.", 401);
            return;
        }

        // Read before the lock, which cannot span an await. Without a Content-Length the
        // comparison is false and the body counts as missing.
        JsonNode? body = context.Request.ContentLength > 0 ? await JsonNode.ParseAsync(context.Request.Body) : null;
        JsonObject? found;
        lock (matches)
        {
            // A Dictionary allows removing during the walk; adding would break it.
            foreach ((long id, Match match) in matches)
                if (DateTime.UtcNow - match.LastHeard > Patience) matches.Remove(id);
            found = answer(context, sender, body);
        }

        if (found != null) await context.Reply(found);
        else await context.Refuse("match", "There is no such session, or it is full.", 404);
    }

    JsonObject? Create(HttpContext context, Account sender, JsonNode? body)
    {
        if (body?["data"] is not JsonObject data || body["invitation"] is not JsonObject invitation) return null;
        // Who hosts anew has ended what was before.
        while (OwnIn(context, sender) is { } old) matches.Remove(old);
        long id = RandomNumberGenerator.GetInt32(int.MaxValue);
        JsonObject shown = data.DeepClone().AsObject();
        // Nobody passes for somebody else.
        shown["CoachName"] = sender.LastName.Length > 0 ? sender.LastName : sender.Email;
        matches[id] = new Match(sender, SportIn(context), (int?)body["maxClients"] ?? 20, shown, invitation.DeepClone());
        return new JsonObject { ["id"] = id };
    }

    JsonObject List(HttpContext context, Account sender, JsonNode? _)
    {
        // Missing, unreadable and negative numbers become 0, so a request without per_page gets an
        // empty list. With page=2 and per_page=10, 20 sessions are skipped and the next 10 shown.
        int Number(string name) => int.TryParse(context.Request.Query[name], CultureInfo.InvariantCulture, out int number) ? Math.Max(number, 0) : 0;
        _ = long.TryParse(context.Request.Query["created_after"], CultureInfo.InvariantCulture, out long after);
        // Runs only when the array below is filled, still under the lock. Without a CreationTime
        // the comparison is false and the session is not listed.
        IEnumerable<JsonNode> open = from each in matches
                                     where MaySee(sender, each.Value) && each.Value.Sport == SportIn(context) && (long?)each.Value.Data["CreationTime"] > after
                                     orderby (long?)each.Value.Data["CreationTime"]
                                     select new JsonObject { ["id"] = each.Key, ["data"] = each.Value.Data.DeepClone() };
        return new JsonObject { ["matches"] = new JsonArray([.. open.Skip(Number("page") * Number("per_page")).Take(Number("per_page"))]) };
    }

    JsonObject? Join(HttpContext context, Account sender, JsonNode? _)
    {
        // A full session stops newcomers only: with room for 2 and both in, a third gets null,
        // while either of the two may join again and receives the invitation once more.
        if (Find(context, sender) is not { } match || match.Joined.Count >= match.MaxClients && !match.Joined.Contains(sender.Id)) return null;
        match.Joined.Add(sender.Id);
        return new JsonObject { ["id"] = IdIn(context), ["data"] = match.Data.DeepClone(), ["invitation"] = match.Invitation.DeepClone() };
    }

    /// <summary>A login that coturn can check by itself, since both know the secret. "relay.json" in the service's folder names the relay.</summary>
    JsonObject LoginForRelay(Account sender)
    {
        // Without a relay the answer is an empty object and not null, so it does not become a 404.
        if (store.Read<Relay>("relay.json") is not { } relay) return [];
        // The name starts with the second at which the login runs out, six hours from now. The
        // password is computed from the whole name, so a changed time or id no longer fits it.
        string user = $"{DateTimeOffset.UtcNow.AddHours(6).ToUnixTimeSeconds()}:{sender.Id}";
        string password = Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(relay.Secret), Encoding.UTF8.GetBytes(user)));
        return new JsonObject { ["host"] = relay.Host, ["port"] = relay.Port, ["user"] = user, ["password"] = password };
    }

    static JsonObject? Done(bool isDone) => isDone ? [] : null;
    /// <summary>
    /// Ids are never negative, so -1 finds no session.
    /// </summary>
    static long IdIn(HttpContext context) => long.TryParse(context.Request.RouteValues["id"]?.ToString(), CultureInfo.InvariantCulture, out long id) ? id : -1;
    static string SportIn(HttpContext context) => context.Request.Query["sport"].ToString();

    /// <summary>
    /// An empty team is no team: two people without one do not see each other's sessions.
    /// </summary>
    static bool MaySee(Account sender, Match match) => sender.Id == match.Host.Id || sender.Team.Length > 0 && sender.Team == match.Host.Team;

    /// <summary>The session that somebody hosts in a sport. There is one at most.</summary>
    long? OwnIn(HttpContext context, Account sender) =>
        matches.Where(each => each.Value.Host.Id == sender.Id && each.Value.Sport == SportIn(context)).Select(each => (long?)each.Key).FirstOrDefault();

    Match? Find(HttpContext context, Account sender) => matches.GetValueOrDefault(IdIn(context)) is { } match && MaySee(sender, match) ? match : null;
    Match? FindOwn(HttpContext context, Account sender) => Find(context, sender) is { } match && match.Host.Id == sender.Id ? match : null;
}
