namespace Engine;

public sealed record WebRequest(string Method, Uri Address)
{
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];
    public byte[]? Body { get; init; }
    public string? ContentType { get; init; }

    /// <summary>How long the server may keep silent, also in the middle of its answer.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Whether a redirection may lead to another server, as in a browser, which repeats neither method nor body there. Within the same
    /// server every request follows, as it is.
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
                if (redirects < MostRedirects && OnSameServer(request, response) is { } next)
                {
                    request = request with { Address = next };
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
        // The last one: an address that is none of the web, from wherever it came.
        catch (Exception exception) when (exception is HttpRequestException or IOException or NotSupportedException)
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
        HttpClient client = request.FollowsRedirects ? following : staying;
        return await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation).ConfigureAwait(false);
    }

    /// <summary>Where a server sends a request on to itself; nothing when it answered, or sent it elsewhere.</summary>
    static Uri? OnSameServer(WebRequest request, HttpResponseMessage response)
    {
        // "See other" (303) asks for another request, not for this one.
        if ((int)response.StatusCode is not (301 or 302 or 307 or 308) || response.Headers.Location is not { } location) return null;
        var next = new Uri(request.Address, location);
        return Uri.Compare(next, request.Address, UriComponents.SchemeAndServer, UriFormat.Unescaped, StringComparison.OrdinalIgnoreCase) == 0 ? next : null;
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
