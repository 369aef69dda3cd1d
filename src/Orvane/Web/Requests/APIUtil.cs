using System.Text.Json;
using Engine;
using static Orvane.APIRequest;

namespace Orvane;

/// <summary>What the program wants of the web service. Nothing is tried twice; what goes wrong reaches whoever asked.</summary>
public static partial class APIUtil
{
    /// <summary>For questions that are answered at once or not at all, while somebody waits.</summary>
    public static readonly TimeSpan ShortPatience = TimeSpan.FromSeconds(8);

    const int LongestFile = 8 << 20;

    /// <summary>Ends when the service answers, whatever it says.</summary>
    public static Task CheckConnectionAsync(CancellationToken cancel = default) =>
        new APIRequest(REQUEST_TYPES.CHECK_CONNECTION) { Patience = ShortPatience }.SendAsync(cancel);

    /// <summary>The playlists, and which plays there are in which versions.</summary>
    public static async Task<string> DownloadOverviewAsync(CancellationToken cancel = default)
    {
        JsonElement answer = await new APIRequest(REQUEST_TYPES.GET_OVERVIEW).Authenticate().AskAsync(cancel);
        // An empty playbook may leave out its lists. An object of other things is none, and must not take the playbook's place.
        bool isPlaybook = answer.Member("playlists") != null || answer.Member("plays") != null || !answer.EnumerateObject().Any();
        return isPlaybook ? answer.GetRawText() : throw new NotFromServiceException();
    }

    /// <summary>Complete plays, as far as the service has them.</summary>
    public static Task<JsonElement> DownloadPlays(IEnumerable<string> playIds, CancellationToken cancel = default) =>
        new APIRequest(REQUEST_TYPES.GET_PLAYS).AddUrlSuffix(string.Join(',', playIds.Select(Uri.EscapeDataString))).Authenticate().AskAsync(cancel);

    /// <summary>The whole playbook at once.</summary>
    public static async Task<string> DownloadConfigAsync(CancellationToken cancel = default) =>
        (await new APIRequest(REQUEST_TYPES.GET_CONFIG).Authenticate().SendAsync(cancel)).GetRawText();

    /// <summary>A file from anywhere on the web. Whoever has it need not know who the user is.</summary>
    public static Task<byte[]> DownloadFileFromUrlAsync(string url, CancellationToken cancel = default) =>
        Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme is "https" or "http"
            ? new WebRequest("GET", address) { LongestAnswer = LongestFile }.DownloadAsync(cancel)
            : throw new NoResponseException($"This is no web address: {url}");

    public static Task SendPlayViewedReportAsync(UsageData.AppPlayViewedEvent viewed) =>
        Report("AppPlayViewedEvent", () => UsageDataGraphQLUtility.PlayViewedReportMutation(viewed));

    public static Task SendPlayPracticedReportAsync(UsageData.AppPlayPracticedEvent practiced) =>
        Report("AppPlayPracticedEvent", () => UsageDataGraphQLUtility.PlayPracticedReportMutation(practiced));

    public static Task SendPlayQuizzedReportAsync(UsageData.AppPlayQuizzedEvent quizzed) =>
        Report("AppPlayQuizzedEvent", () => UsageDataGraphQLUtility.PlayQuizzedReportMutation(quizzed));

    /// <summary>Who the user is, and for which games there are reports.</summary>
    public static Task<string> DownloadScoutingReportUserAsync(CancellationToken cancel = default) =>
        Data(OfQueriedSport(new APIRequest(REQUEST_TYPES.SCOUTING_REPORT_USER)), cancel);

    public static Task<string> DownloadScoutingReportAsync(string id, CancellationToken cancel = default) =>
        Data(Query(ScoutingReportGraphQLUtility.ScoutingReportQuery(id)), cancel);

    /// <summary>A question about a group of players or about the opponent's figures. About anything else there are none.</summary>
    public static async Task<string?> DownloadScoutingReportQuestionAsync(
        string id, (QUESTION_SUBJECT Subject, string Group) about, CancellationToken cancel = default) => about.Subject switch
    {
        QUESTION_SUBJECT.PLAYER_STAT_GROUP => await Data(Query(ScoutingReportGraphQLUtility.PlayerQuestionQuery(id, about.Group)), cancel),
        QUESTION_SUBJECT.TEAM_STAT_GROUP => await Data(Query(ScoutingReportGraphQLUtility.TeamQuestionQuery(id, about.Group)), cancel),
        _ => null,
    };

    static APIRequest Query(string query) =>
        OfQueriedSport(new APIRequest(REQUEST_TYPES.GRAPHQL_POST)).AddFormArgs(new Dictionary<string, string?> { ["query"] = query });

    /// <summary>The service expects this sport of everybody who queries it, whatever they play.</summary>
    static APIRequest OfQueriedSport(APIRequest request) => request.AddHeader("sport", "basketball").Authenticate();

    static async Task<string> Data(APIRequest request, CancellationToken cancel)
    {
        JsonElement answer = await request.SendAsync(cancel);
        // A refused query and a hotel's page have none.
        _ = answer.Object("data");
        return answer.GetRawText();
    }

    /// <summary>Never fails: nobody waits for a report, and one that cannot be sent is lost.</summary>
    static async Task Report(string name, Func<string> mutation)
    {
        try
        {
            JsonElement answer = await Query(mutation()).SendAsync();
            Logger.Log("{0} sent. Response: {1}", name, answer.GetRawText());
        }
        catch (Exception exception)
        {
            Logger.Warn("{0} failed to send: Response: {1}", name, exception);
        }
    }
}
