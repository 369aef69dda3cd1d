using System.Net;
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
    readonly TcpListener listener = TcpListener.Create(0);
    readonly X509Certificate2 certificate = Admission.NewCertificate();
    readonly string key = Admission.NewKey();
    readonly Channel<ILine> arrived = Channel.CreateUnbounded<ILine>();

    /// <summary>Only so many may try at once; the others wait outside.</summary>
    readonly SemaphoreSlim strangers = new(32);
    readonly CancellationTokenSource end = new();

    public TlsDoor(Task<RelayAccess?> relay)
    {
        listener.Start();
        _ = Task.Run(TakeNeighbours);
        _ = Task.Run(() => TakeOthers(relay));
    }

    public Invitation? Invitation { get; private set; }
    public string? Trouble { get; private set; }
    public ILine? Next() => arrived.Reader.TryRead(out ILine? line) ? line : null;

    public void Dispose()
    {
        end.Cancel();
        listener.Dispose();
        arrived.Writer.TryComplete();
        while (Next() is { } line) line.Dispose();
    }

    async Task TakeNeighbours()
    {
        while (true)
        {
            await strangers.WaitAsync(end.Token);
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
                strangers.Release();
                await Task.Delay(100, end.Token);
            }
        }
    }

    /// <summary>When the relay fails, those in the same room can still come.</summary>
    async Task TakeOthers(Task<RelayAccess?> access)
    {
        var near = new NetworkAddress(OwnAddress(), ((IPEndPoint)listener.LocalEndpoint).Port);
        try
        {
            if (await access.WaitAsync(Traffic.Patience, end.Token) is not { } known) return;
            using var relay = new TurnRelay(known);
            Invitation = Invite(near, await relay.Reserve(end.Token).WaitAsync(Traffic.Patience, end.Token));
            await foreach (byte[] knock in relay.Knocks(end.Token))
            {
                await strangers.WaitAsync(end.Token);
                _ = Welcome(relay.Answer(knock, end.Token), "the relay");
            }
        }
        catch (Exception exception) when (!end.IsCancellationRequested)
        {
            Trouble = exception.Message;
        }
        finally
        {
            Invitation ??= Invite(near);
        }
    }

    Invitation Invite(params NetworkAddress[] addresses) => new(key, Admission.FingerprintOf(certificate), addresses);

    /// <summary>A stranger learns nothing, and the program has nothing to do about one.</summary>
    async Task Welcome(Task<Stream> arriving, string address)
    {
        try
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
            limit.CancelAfter(Traffic.Patience);
            SslStream stream = await Admission.LetIn(await arriving, certificate, key, limit.Token);
            var line = new TlsLine(address, stream);
            if (!arrived.Writer.TryWrite(line)) line.Dispose();
        }
        catch (Exception) { }
        finally
        {
            strangers.Release();
        }
    }

    /// <summary>The address from which this device would go out. Nothing is sent for it.</summary>
    static string OwnAddress()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try { probe.Connect("192.0.2.1", 9); }
        catch (SocketException) { return "127.0.0.1"; }
        return ((IPEndPoint)probe.LocalEndPoint!).Address.ToString();
    }
}
