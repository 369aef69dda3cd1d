/*
 * Listens on a TCP port and turns each connection, direct or through the relay, into a line once
 * Admission.LetIn has accepted its key. The constructor starts two background loops: one accepts
 * sockets, the other publishes the invitation and then answers the relay's knocks. Both hand their
 * connections to Welcome, which puts finished lines into a channel that the frame loop empties
 * through Next. Cancelling the shared token source ends the loops and whatever admissions are
 * still under way.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Threading.Channels;

namespace Engine;

/// <summary>Encrypted connections straight to the host, or through a relay that cannot read them.</summary>
public sealed class TlsNetwork : INetwork
{
    public IDoor Open(Task<RelayAccess?> relay) => new TlsDoor(relay);
    public ILine Call(Invitation invitation) => new TlsLine(invitation);
}

/// <summary>Takes connections and lets in those who have the key.</summary>
sealed class TlsDoor : IDoor
{
    /// <summary>Virtual machines can give a device dozens.</summary>
    const int MostAddresses = 12;

    /// <summary>
    /// Port 0 lets the system choose a free one; TakeOthers reads it back for the invitation.
    /// </summary>
    readonly TcpListener listener = TcpListener.Create(0);
    readonly X509Certificate2 certificate = Admission.NewCertificate();
    readonly string fingerprint, key = Admission.NewKey();
    readonly Channel<ILine> arrived = Channel.CreateUnbounded<ILine>();
    readonly Strangers strangers = new();
    readonly CancellationTokenSource end = new();

    public TlsDoor(Task<RelayAccess?> relay)
    {
        // Fingerprint and listener must be ready before the tasks start, since TakeOthers uses the
        // fingerprint and the bound port.
        fingerprint = Admission.FingerprintOf(certificate);
        listener.Start();
        _ = Task.Run(TakeNeighbours);
        _ = Task.Run(() => TakeOthers(relay));
    }

    public Invitation? Invitation { get; private set; }
    public string? Trouble { get; private set; }
    public ILine? Next() => arrived.Reader.TryRead(out ILine? line) ? line : null;

    public void Dispose()
    {
        // Comes first, so that TakeOthers takes the failures that follow for the end and reports
        // no trouble.
        end.Cancel();
        listener.Dispose();
        // From here on TryWrite fails, so a guest admitted too late is disposed by Welcome instead
        // of staying in the channel.
        arrived.Writer.TryComplete();
        while (Next() is { } line) line.Dispose();
        // On Windows its key is a file until then.
        certificate.Dispose();
    }

    async Task TakeNeighbours()
    {
        while (true)
        {
            try
            {
                Socket socket = await listener.AcceptSocketAsync(end.Token);
                socket.NoDelay = true;
                IPAddress address = ((IPEndPoint)socket.RemoteEndPoint!).Address;
                if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
                _ = Welcome(Task.FromResult<Stream>(new NetworkStream(socket, true)), $"{address}");
            }
            catch (SocketException)
            {
                // The pause keeps a lasting error from spinning the loop. Cancellation is not
                // caught here and ends it.
                await Task.Delay(100, end.Token);
            }
        }
    }

    /// <summary>When the relay fails, those in the same room can still come.</summary>
    async Task TakeOthers(Task<RelayAccess?> access)
    {
        int port = ((IPEndPoint)listener.LocalEndpoint).Port;
        NetworkAddress[] near = [.. OwnAddresses().Select(address => new NetworkAddress($"{address}", port))];
        try
        {
            if (await access.WaitAsync(Traffic.Patience, end.Token) is not { } known) return;
            using var relay = new TurnRelay(known);
            // The relay goes last because a guest delays each address by its place: after three
            // near ones it is tried 300 ms later.
            Invitation = Invite([.. near, await relay.Reserve(end.Token).WaitAsync(Traffic.Patience, end.Token)]);
            await foreach (byte[] knock in relay.Knocks(end.Token))
                _ = Welcome(relay.Answer(knock, end.Token), "the relay");
        }
        catch (Exception exception) when (!end.IsCancellationRequested)
        {
            Trouble = exception.Message;
        }
        finally
        {
            // Without a relay the near addresses must do; an invitation already published stays as
            // it is.
            Invitation ??= Invite(near);
        }
    }

    Invitation Invite(NetworkAddress[] addresses) => new(key, fingerprint, addresses);

    /// <summary>A stranger learns nothing, and the program has nothing to do about one.</summary>
    async Task Welcome(Task<Stream> arriving, string address)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        // The source also identifies the stranger: Strangers cancels it to free the place, and the
        // same one removes the entry below.
        strangers.Add(address, limit);
        try
        {
            limit.CancelAfter(Traffic.Patience);
            SslStream stream = await Admission.LetIn(await arriving, certificate, key, limit.Token);
            var line = new TlsLine(address, stream);
            if (!arrived.Writer.TryWrite(line)) line.Dispose();
        }
        catch (Exception) { }
        finally
        {
            strangers.Remove(limit);
        }
    }

    /// <summary>Of all networks that this device is in, those with a way out first: which of them a guest shares nobody knows.</summary>
    static IPAddress[] OwnAddresses()
    {
        try
        {
            // IPv4 sorts before IPv6, and only within each do cards with a gateway (false before
            // true) come first.
            var found = from card in NetworkInterface.GetAllNetworkInterfaces()
                        where card.OperationalStatus == OperationalStatus.Up && card.NetworkInterfaceType != NetworkInterfaceType.Loopback
                        let ways = card.GetIPProperties()
                        from own in ways.UnicastAddresses
                        where !own.Address.IsIPv6LinkLocal
                        orderby own.Address.AddressFamily, ways.GatewayAddresses.Count == 0
                        select own.Address;
            return [.. found.Take(MostAddresses).DefaultIfEmpty(IPAddress.Loopback)];
        }
        catch (NetworkInformationException)
        {
            return [IPAddress.Loopback];
        }
    }
}
