using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>One question to the web service: put together, sent once, and forgotten.</summary>
public sealed class APIRequest(string url, string httpMethod)
{
    public enum REQUEST_TYPES
    {
        AUTHENTICATE, ADMIN, GET_CONFIG, GET_OVERVIEW, GET_PLAYS, SEND_TEST_RESULTS, REGISTER, CHECK_CONNECTION, CUSTOM_URL, GRAPHQL_POST,
        SCOUTING_REPORT_USER,
    }

    /// <summary>The field of a form that the service finds fault with.</summary>
    public enum FIELD { NONE, LOGIN_EMAIL, LOGIN_PASS, REG_EMAIL, REG_FIRST_NAME, REG_LAST_NAME, REG_PASS, REG_PASS_CONFIRM }

    const string TokenHeader = "x-access-token";

    readonly Dictionary<string, string?> headers = [];
    IReadOnlyDictionary<string, string?> postArguments = Nothing, formArguments = Nothing;

    public APIRequest(REQUEST_TYPES kind) : this(Globals.GetBaseURL() + relativeUrlByRequestType(kind), httpTypeByRequestType(kind)) { }

    /// <inheritdoc cref="WebRequest.Timeout"/>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(30);

    static Dictionary<string, string?> Nothing => [];

    /// <summary>Adds who is asking. Nothing is sent for somebody who is not signed in.</summary>
    public APIRequest Authenticate() =>
        Globals.HasValidAuthToken() ? AddHeader(TokenHeader, Globals.GetAuthToken()) : throw new NotAuthenticatedException();

    public APIRequest AddHeader(string name, string? value)
    {
        headers.Add(name, value);
        return this;
    }

    public APIRequest AddUrlSuffix(string suffix)
    {
        url += suffix;
        return this;
    }

    /// <summary>Members of a JSON body; their values are JSON already.</summary>
    public APIRequest AddPostArgs(IReadOnlyDictionary<string, string?>? arguments)
    {
        postArguments = arguments ?? Nothing;
        return this;
    }

    public APIRequest AddFormArgs(IReadOnlyDictionary<string, string?>? arguments)
    {
        formArguments = arguments ?? Nothing;
        return this;
    }

    /// <inheritdoc cref="HTTPRequestExtensions.SendAsync"/>
    public async Task<JsonElement> SendAsync(CancellationToken cancel = default) => await Prepared().SendAsync(cancel);

    /// <summary>For answers that matter: also fails, with <see cref="NotFromServiceException"/>, when somebody else answered.</summary>
    public async Task<JsonElement> AskAsync(CancellationToken cancel = default) => await Prepared().AskAsync(cancel) ?? throw new NotFromServiceException();

    WebRequest Prepared() => prepareToSend(new WebRequest(httpMethod, new Uri(url, UriKind.Absolute)) { Timeout = Patience });

    /// <summary>What somebody types or is known by must not follow a redirection to another server.</summary>
    WebRequest prepareToSend(WebRequest request) =>
        (request with { FollowsRedirects = false }).AddHeaders(headers).AddPostArguments(postArguments).AddFormArgs(formArguments);

    static string httpTypeByRequestType(REQUEST_TYPES kind) => kind switch
    {
        REQUEST_TYPES.AUTHENTICATE or REQUEST_TYPES.ADMIN or REQUEST_TYPES.REGISTER or REQUEST_TYPES.SEND_TEST_RESULTS
            or REQUEST_TYPES.GRAPHQL_POST => "POST",
        _ => "GET",
    };

    static string relativeUrlByRequestType(REQUEST_TYPES kind)
    {
        string sport = Configurator.GetURLSportKey();
        return kind switch
        {
            REQUEST_TYPES.AUTHENTICATE => "/v2/api/v2/login",
            REQUEST_TYPES.ADMIN => "/v2/api/v2/hidden/login",
            REQUEST_TYPES.GET_CONFIG => $"/v2/api/v2/mobile/timings?sport={sport}&version=11",
            REQUEST_TYPES.GET_OVERVIEW => $"/v2/api/v2/mobile/playbook/overview?sport={sport}",
            REQUEST_TYPES.GET_PLAYS => $"/v2/api/v2/mobile/playbook/plays?sport={sport}&version=11&play_ids=",
            REQUEST_TYPES.SEND_TEST_RESULTS => "/v2/api/v2/analytics/reports",
            REQUEST_TYPES.REGISTER => "/v2/api/v2/register",
            REQUEST_TYPES.CHECK_CONNECTION => "/v2/api/v2/ping",
            REQUEST_TYPES.GRAPHQL_POST => "/graphql/",
            REQUEST_TYPES.SCOUTING_REPORT_USER => $"/graphql?query={Uri.EscapeDataString(ScoutingReportGraphQLUtility.UserQuery())}",
            _ => throw new KeyNotFoundException($"{kind} has no address of its own."),
        };
    }
}
