using Engine;

namespace Orvane.Service;

/// <summary>A network that has this service and, round it, an internet that can fail. Nothing of a test gets any further.</summary>
public sealed class TestNetwork(StandIn service) : IWebClient, IDisposable
{
    /// <summary>A busy machine must not look like a broken network, however soon the program would give up.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly WebClient client = new();

    public bool IsOnline { get; set; } = true;

    /// <summary>Everything that was asked, in order.</summary>
    public List<WebRequest> Requests { get; } = [];

    public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default)
    {
        Requests.Add(request);
        if (!IsOnline) return Task.FromResult(new WebAnswer(0, "There is no network.", []));
        return request.Address.Authority == service.Address.Authority
            ? client.Send(request with { Timeout = Patience }, cancellation) : Task.FromResult(new WebAnswer(200, "OK", "<html></html>"u8.ToArray()));
    }

    public void Dispose() => client.Dispose();
}
