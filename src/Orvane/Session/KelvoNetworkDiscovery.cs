using System.Net;
using Engine;

namespace Orvane;

/// <summary>Asks all devices of the local network who hosts a session.</summary>
public readonly record struct DiscoveryRequest;

/// <summary>A host on the local network. The address comes from the answer's sender, not from the answer.</summary>
public readonly record struct DiscoveryResponse(IPEndPoint? EndPoint, Uri uri, long serverId);

/// <summary>
/// How hosts on the local network are found without the match service. Nothing asks for them yet: only the service hands out the
/// invitations without which nobody gets in.
/// </summary>
public sealed class KelvoNetworkDiscovery(KelvoNetworkManager manager)
{
    public event Action<DiscoveryResponse>? OnServerFound;

    /// <summary>Tells hosts apart, whatever their addresses.</summary>
    public long ServerId { get; set; } = World.Current.Outside.Random.NextInt64();

    /// <summary>What a host answers; nothing when this device is none.</summary>
    public DiscoveryResponse? ProcessRequest(DiscoveryRequest _) =>
        manager.Invitation is { Addresses: [var near, ..] } ? new(null, new UriBuilder("tls", near.Host, near.Port).Uri, ServerId) : null;

    public void ProcessResponse(DiscoveryResponse answer, IPEndPoint sender)
    {
        Uri uri = new UriBuilder(answer.uri) { Host = $"{sender.Address}" }.Uri;
        OnServerFound?.Invoke(answer with { EndPoint = sender, uri = uri });
    }
}
