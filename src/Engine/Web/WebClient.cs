namespace Engine;

public sealed record WebRequest(string Method, Uri Address)
{
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];
    public byte[]? Body { get; init; }
    public string? ContentType { get; init; }

    /// <summary>How long the server may keep silent, also in the middle of its answer.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Whether a redirection may lead to another server. What has a body goes there only whole. Within the same server every request
    /// follows, as it is.
    /// </summary>
    public bool FollowsRedirects { get; init; } = true;

    /// <summary>An answer longer than this is refused.</summary>
    public int LongestAnswer { get; init; } = 64 << 20;
}

/// <summary>An answer of a server. Without one (no network, no such host, time is up) the status is 0 and the reason says why.</summary>
public sealed record WebAnswer(int Status, string Reason, byte[] Body)
{
    public string Text => System.Text.Encoding.UTF8.GetString(Body);
}

/// <summary>Sends requests without cookies or a cache. Never fails: what goes wrong is in the answer.</summary>
public interface IWebClient
{
    Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default);
}

public sealed class NoWeb : IWebClient
{
    public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default) =>
        Task.FromResult(new WebAnswer(0, "There is no network.", []));
}

public sealed class WebClient : IWebClient, IDisposable
{
    const int MostRedirects = 5;

    readonly HttpClient following = Client(followsRedirects: true), staying = Client(followsRedirects: false);

    public async Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        limit.CancelAfter(request.Timeout);
        try
        {
            for (int redirects = 0; ; redirects++)
            {
                using HttpResponseMessage response = await Ask(request, limit.Token).ConfigureAwait(false);
                if (redirects < MostRedirects && Next(request, response) is { } next)
                {
                    request = next;
                    continue;
                }

                byte[] body = await ReadBody(response, request, limit).ConfigureAwait(false);
                return new WebAnswer((int)response.StatusCode, response.ReasonPhrase ?? "", body);
            }
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            return new WebAnswer(0, "The server did not answer in time.", []);
        }
        // The last two: an address that is none, or none of the web, from wherever it came.
        catch (Exception exception) when (exception is HttpRequestException or IOException or NotSupportedException or UriFormatException)
        {
            return new WebAnswer(0, exception.Message, []);
        }
    }

    public void Dispose()
    {
        following.Dispose();
        staying.Dispose();
    }

    async Task<HttpResponseMessage> Ask(WebRequest request, CancellationToken cancellation)
    {
        using var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Address);
        message.Headers.CacheControl = new() { NoCache = true, NoStore = true };
        if (request.Body != null)
        {
            message.Content = new ByteArrayContent(request.Body);
            if (request.ContentType != null) message.Content.Headers.TryAddWithoutValidation("Content-Type", request.ContentType);
        }

        foreach ((string name, string value) in request.Headers) message.Headers.TryAddWithoutValidation(name, value);
        // The one that follows by itself makes a GET without a body of a POST, and what that brings would pass for a success.
        HttpClient client = request.FollowsRedirects && message.Method == HttpMethod.Get ? following : staying;
        return await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation).ConfigureAwait(false);
    }

    /// <summary>The request that a redirection asks for; nothing when the server answered, or sent it where it may not go.</summary>
    static WebRequest? Next(WebRequest request, HttpResponseMessage response)
    {
        if (response.Headers.Location is not { } location) return null;
        var address = new Uri(request.Address, location);
        bool isSameServer = Uri.Compare(address, request.Address, UriComponents.SchemeAndServer, UriFormat.Unescaped, StringComparison.OrdinalIgnoreCase) == 0;
        bool mayLeave = request.FollowsRedirects && (address.Scheme == Uri.UriSchemeHttps || request.Address.Scheme == Uri.UriSchemeHttp);
        return (int)response.StatusCode switch
        {
            301 or 302 when isSameServer => request with { Address = address },
            307 or 308 when isSameServer || mayLeave => request with { Address = address },
            // The server took the request, and shows there what came of it.
            303 when mayLeave => request with { Method = "GET", Address = address, Body = null, ContentType = null },
            _ => null,
        };
    }

    static async Task<byte[]> ReadBody(HttpResponseMessage response, WebRequest request, CancellationTokenSource limit)
    {
        await using Stream stream = await response.Content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
        using var body = new MemoryStream();
        var part = new byte[16384];
        while (await stream.ReadAsync(part, limit.Token).ConfigureAwait(false) is > 0 and int count)
        {
            if (body.Length + count > request.LongestAnswer) throw new IOException("The answer is too long.");
            body.Write(part, 0, count);
            limit.CancelAfter(request.Timeout);
        }

        return body.ToArray();
    }

    static HttpClient Client(bool followsRedirects) =>
        new(new SocketsHttpHandler { UseCookies = false, AllowAutoRedirect = followsRedirects, PooledConnectionLifetime = TimeSpan.FromMinutes(5) })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
}
