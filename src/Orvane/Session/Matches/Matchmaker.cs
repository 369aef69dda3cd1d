using System.Net;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>What the program asks of the match service: who hosts, and how to get in. Answers come in a later frame.</summary>
public sealed class Matchmaker
{
    /// <summary>Players, without the host.</summary>
    public const int MostClients = 20;

    /// <summary>
    /// What the service knows of this device's session: it stands on the list, is lost, or the same user hosts on another device now. A service
    /// that does not answer may still know it, or another one that took its place.
    /// </summary>
    public enum Listing { Stands, Unknown, Lost, Replaced }

    const string Matches = "/v2/api/v2/matches";

    static readonly JsonSerializerOptions Web = new(JsonSerializerDefaults.Web);

    static readonly TimeSpan LastPatience = TimeSpan.FromSeconds(1);

    /// <summary>The program ends: what is said now has to be out before that.</summary>
    public bool IsLastChance { get; set; }

    /// <summary>The service has not answered yet.</summary>
    public bool IsJoining { get; private set; }

    /// <summary>What this device has joined.</summary>
    public SessionMatch? Joined { get; private set; }

    /// <summary>What this device has created, and what it has ended last.</summary>
    long? own, ended;

    /// <summary>Put together while the user is signed in, since they are also sent after a log-out.</summary>
    APIRequest? leaving, ending;

    /// <summary>The service is out of reach, refuses or answers nonsense: nothing that the program could do about.</summary>
    public static bool IsTrouble(Exception exception) => exception
        is NoResponseException or FailureStatusCodeException or NotAuthenticatedException
        or JsonException or FormatException or InvalidOperationException;

    /// <summary>Makes this device's session known. Fails like every request to the web service.</summary>
    public async Task Create(string coachName, long creationTime, Invitation invitation)
    {
        // The farthest address is the one that works for everybody.
        (string host, int port) = invitation.Addresses[^1];
        JsonElement answer = await Ask("POST", "").AddPostArgs(new Dictionary<string, string?>
        {
            ["maxClients"] = JsonSerializer.Serialize(MostClients),
            ["data"] = JsonSerializer.Serialize(
                new { CoachName = coachName, HostAddress = host, HostPort = port, CreationTime = creationTime }),
            ["invitation"] = JsonSerializer.Serialize(invitation, Web),
        }).SendAsync();
        own = answer.Member("id")?.GetInt64() ?? throw new JsonException("The match service gave no id.");
        ending = Ask("DELETE", $"/{own}");
    }

    /// <summary>Says that the session still stands.</summary>
    public async Task<Listing> StayAlive()
    {
        if (own is not { } id) return Listing.Lost;
        try
        {
            JsonElement answer = await Ask("POST", $"/{id}/alive").SendAsync();
            return answer.Member("replacedBy") == null ? Listing.Stands : Listing.Replaced;
        }
        catch (FailureStatusCodeException exception) when (exception.Status == (int)HttpStatusCode.NotFound)
        {
            return Listing.Lost;
        }
        catch (Exception exception) when (IsTrouble(exception))
        {
            return Listing.Unknown;
        }
    }

    /// <summary>The open sessions, the oldest first. The service may not know yet that this device's own is over.</summary>
    public async Task<List<SessionMatch>> List(int page, int perPage, long createdAfter)
    {
        JsonElement answer = await Ask("GET", "", $"&page={page}&per_page={perPage}&created_after={createdAfter}").SendAsync();
        return [.. answer.OptionalArray("matches").Select(Read).Where(match => match.Id != ended).Take(perPage)];
    }

    public async Task<Invitation> Join(SessionMatch match)
    {
        JsonElement answer;
        IsJoining = true;
        try { answer = await Ask("POST", $"/{match.Id}/join").SendAsync(); }
        finally { IsJoining = false; }
        if (answer.Object("invitation").Deserialize<Invitation>(Web)
            is not { Key: not null, Certificate: not null, Addresses.Count: > 0 } invitation)
            throw new JsonException("The match service gave no invitation.");
        (Joined, leaving) = (match, Ask("POST", $"/{match.Id}/leave"));
        return invitation;
    }

    public void Leave()
    {
        Send(leaving);
        (Joined, leaving) = (null, null);
    }

    public void Destroy()
    {
        Send(ending);
        (ended, own, ending) = (own ?? ended, null, null);
    }

    /// <summary>Nothing when there is no relay.</summary>
    public static async Task<RelayAccess?> FindRelay()
    {
        var request = new APIRequest($"{Globals.GetBaseURL()}/v2/api/v2/relay", "GET") { Patience = APIUtil.ShortPatience };
        JsonElement answer = await request.Authenticate().SendAsync();
        if (answer.Member("host") == null) return null;
        var address = new NetworkAddress(answer.RequiredText("host"), (int)answer.Number("port"));
        return new RelayAccess(address, answer.RequiredText("user"), answer.RequiredText("password"));
    }

    static SessionMatch Read(JsonElement match)
    {
        JsonElement data = match.Object("data");
        return new SessionMatch(
            match.Member("id")!.Value.GetInt64(), data.Text("CoachName"), data.Text("HostAddress"), (int)data.Number("HostPort"),
            data.Member("CreationTime")?.GetInt64() ?? 0);
    }

    void Send(APIRequest? request)
    {
        if (request == null) return;
        if (!IsLastChance)
        {
            World.Current.Jobs.Forget(Tell(request), "leaving a session");
            return;
        }

        // There is no later frame in which an answer could be awaited.
        SynchronizationContext? frames = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        try { request.SendAsync().Wait(LastPatience); }
        catch (AggregateException) { }
        finally { SynchronizationContext.SetSynchronizationContext(frames); }
    }

    /// <summary>The service finds out by itself what it is not told here, and often knows it already: a session ends with its coach.</summary>
    static async Task Tell(APIRequest request)
    {
        try { await request.SendAsync(); }
        catch (Exception exception) when (IsTrouble(exception)) { }
    }

    static APIRequest Ask(string method, string path, string query = "")
    {
        string address = $"{Globals.GetBaseURL()}{Matches}{path}?sport={Configurator.GetURLSportKey()}{query}";
        return new APIRequest(address, method) { Patience = APIUtil.ShortPatience }.Authenticate();
    }
}
