using System.Text;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>Everything that the program sends to a server goes through here.</summary>
public static class HTTPRequestExtensions
{
    /// <summary>A form with a longer value travels in parts, each as it is; in one line most of it would be percent signs.</summary>
    const int LongestInLine = 256;

    static readonly JsonElement Empty = JsonElement.Parse("{}");

    public static WebRequest AddHeaders(this WebRequest request, IEnumerable<KeyValuePair<string, string?>> headers) =>
        request with { Headers = [.. request.Headers, .. Present(headers)] };

    /// <summary>Makes the body one JSON object of these members; their values are JSON already.</summary>
    public static WebRequest AddPostArguments(this WebRequest request, IReadOnlyCollection<KeyValuePair<string, string?>> arguments) =>
        arguments.Count == 0 ? request : request with
        {
            Body = Encoding.UTF8.GetBytes($"{{{string.Join(',', Present(arguments).Select(each => $"\"{each.Name}\":{each.Value}"))}}}"),
            ContentType = request.ContentType ?? "application/json",
        };

    public static WebRequest AddFormArgs(this WebRequest request, IEnumerable<KeyValuePair<string, string?>> fields)
    {
        (string Name, string Value)[] present = [.. Present(fields)];
        if (present.Length == 0) return request;
        using HttpContent form = present.Any(field => field.Value.Length > LongestInLine) ? InParts(present)
            : new FormUrlEncodedContent(present.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var body = new MemoryStream();
        form.CopyTo(body, null, default);
        return request with { Body = body.ToArray(), ContentType = form.Headers.ContentType!.ToString() };
    }

    /// <summary>
    /// The answer's JSON object, or an empty one when it is something else. Fails with <see cref="NoResponseException"/> or
    /// <see cref="FailureStatusCodeException"/>.
    /// </summary>
    public static async Task<JsonElement> SendAsync(this WebRequest request, CancellationToken cancel = default) =>
        await request.AskAsync(cancel) ?? Empty;

    /// <summary>The answer's JSON object; nothing when it is something else, like the page of a hotel. Fails as <see cref="SendAsync"/> does.</summary>
    public static async Task<JsonElement?> AskAsync(this WebRequest request, CancellationToken cancel = default)
    {
        World world = World.Current;
        request = request.Introduce(world);
        WebAnswer answer = Mocks.HTTPRequestSend is { } hook ? await AskHook(hook, request).WaitAsync(cancel)
            : await world.Jobs.Await(world.Outside.Web.Send(request, cancel));
        if (answer.Status <= 0) throw new NoResponseException(answer.Reason);
        if (answer.Status is < 200 or > 299) throw new FailureStatusCodeException(answer.Status, answer.Text);
        // A playbook is long enough to hold up a frame.
        return await world.Jobs.Run(() => ObjectIn(answer.Body), cancel);
    }

    /// <summary>What the server sent, whatever it is. Fails as <see cref="SendAsync"/> does.</summary>
    public static async Task<byte[]> DownloadAsync(this WebRequest request, CancellationToken cancel = default)
    {
        World world = World.Current;
        WebAnswer answer = await world.Jobs.Await(world.Outside.Web.Send(request.Introduce(world), cancel));
        if (answer.Status <= 0 || answer.Status < 400 && answer.Body.Length == 0) throw new NoResponseException(answer.Reason);
        return answer.Status is >= 200 and < 400 ? answer.Body : throw new FailureStatusCodeException(answer.Status, answer.Reason);
    }

    /// <summary>Gateways turn away who doesn't say what they are.</summary>
    static WebRequest Introduce(this WebRequest request, World world) =>
        request.AddHeaders([new("User-Agent", $"Orvane/{world.Outside.Device.Version}")]);

    static Task<WebAnswer> AskHook(Action<WebRequest, MockRequestCallback> hook, WebRequest request)
    {
        var answer = new TaskCompletionSource<WebAnswer>();
        hook(request, (status, text) => answer.TrySetResult(text == null ? new WebAnswer(0, "", []) : new WebAnswer(status, "", Encoding.UTF8.GetBytes(text))));
        return answer.Task;
    }

    static JsonElement? ObjectIn(byte[] body)
    {
        try
        {
            JsonElement json = JsonElement.Parse(body);
            return json.ValueKind == JsonValueKind.Object ? json : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static MultipartFormDataContent InParts(IEnumerable<(string Name, string Value)> fields)
    {
        string boundary = Guid.NewGuid().ToString("N");
        var form = new MultipartFormDataContent(boundary);
        // Quotes round it are allowed, and not every server reads them.
        form.Headers.ContentType!.Parameters.Single().Value = boundary;
        foreach ((string name, string value) in fields)
        {
            var part = new StringContent(value);
            // Common servers take a part that names its type for a file.
            part.Headers.ContentType = null;
            form.Add(part, $"\"{name}\"");
        }

        return form;
    }

    static IEnumerable<(string Name, string Value)> Present(IEnumerable<KeyValuePair<string, string?>> entries) =>
        from entry in entries where entry.Value != null select (entry.Key, entry.Value);
}
