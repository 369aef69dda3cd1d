using System.Net.Security;
using System.Net.Sockets;

namespace Engine;

/// <summary>An encrypted connection to one other device, worked by threads of its own.</summary>
sealed class TlsLine : ILine
{
    readonly Traffic traffic = new();
    readonly CancellationTokenSource end = new();
    volatile LineState state;

    /// <summary>Calls a host.</summary>
    public TlsLine(Invitation invitation) => _ = Task.Run(() => Reach(invitation));

    /// <summary>Takes over somebody who was let in.</summary>
    public TlsLine(string address, SslStream stream)
    {
        (Address, state) = (address, LineState.Open);
        _ = Task.Run(() => Talk(stream));
    }

    public string Address { get; private set; } = "the host";
    public LineState State => state;
    public string? Trouble { get; private set; }

    public void Send(ReadOnlyMemory<byte> message, int topic = 0)
    {
        if (!traffic.Send(message, topic)) Close("The other device does not keep up.");
    }

    public bool TryRead(out ReadOnlyMemory<byte> message) => traffic.TryRead(out message);

    /// <summary>What was sent before has a moment to get through.</summary>
    public void Dispose()
    {
        if (state == LineState.Calling) Close("Nobody waits for it any more.");
        traffic.Leave();
        end.CancelAfter(Traffic.Beat);
    }

    void Close(string trouble)
    {
        Trouble ??= trouble;
        end.Cancel();
        state = LineState.Closed;
    }

    async Task Reach(Invitation invitation)
    {
        string? trouble = null;
        foreach ((string host, int port) in invitation.Addresses)
        {
            using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
            try
            {
                // A near address that is not near keeps nobody waiting long for the next one.
                limit.CancelAfter(Traffic.Patience / 4);
                await socket.ConnectAsync(host, port, limit.Token);
                limit.CancelAfter(Traffic.Patience);
                SslStream stream = await Admission.Enter(new NetworkStream(socket), host, invitation, limit.Token);
                (Address, state) = (host, LineState.Open);
                await Talk(stream);
                return;
            }
            catch (Exception exception)
            {
                trouble = $"{host}:{port}: {exception.Message}";
            }
        }

        Close(trouble ?? "There is no address to call.");
    }

    async Task Talk(SslStream stream)
    {
        try { await traffic.Run(stream, stream.ShutdownAsync, end.Token); }
        catch (Exception exception) { Close(exception.Message); }
    }
}
