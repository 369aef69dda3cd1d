using System.Net.Security;
using System.Net.Sockets;

namespace Engine;

/// <summary>An encrypted connection to one other device, worked by threads of its own.</summary>
sealed class TlsLine : ILine
{
    /// <summary>No host names more, and nobody has this device knock at hundreds of doors.</summary>
    const int MostAddresses = 16;

    /// <summary>Each address has it before the next, so that a near one is taken rather than the relay.</summary>
    static readonly TimeSpan HeadStart = TimeSpan.FromMilliseconds(100);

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

    /// <summary>
    /// Tries all addresses side by side: most of a host's lead nowhere from here. Who answers first as the right host is told the key,
    /// and nobody else.
    /// </summary>
    async Task Reach(Invitation invitation)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        limit.CancelAfter(Traffic.Patience);
        List<Task<(string Host, SslStream Stream)>> calls =
            [.. invitation.Addresses.Take(MostAddresses).Select((address, place) => Call(address, place * HeadStart, invitation, limit.Token))];
        string trouble = "There is no address to call.";
        while (calls.Count > 0)
        {
            Task<(string Host, SslStream Stream)> first = await Task.WhenAny(calls);
            calls.Remove(first);
            try
            {
                (string host, SslStream stream) = await first;
                await Admission.Enter(stream, invitation, limit.Token);
                await limit.CancelAsync();
                foreach (Task<(string Host, SslStream Stream)> late in calls) _ = HangUp(late);
                (Address, state) = (host, LineState.Open);
                await Talk(stream);
                return;
            }
            catch (Exception exception)
            {
                if (first.IsCompletedSuccessfully) await first.Result.Stream.DisposeAsync();
                trouble = exception.Message;
            }
        }

        Close(trouble);
    }

    static async Task<(string Host, SslStream Stream)> Call(
        NetworkAddress address, TimeSpan delay, Invitation invitation, CancellationToken cancellation)
    {
        await Task.Delay(delay, cancellation);
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address.Host, address.Port, cancellation);
            return (address.Host, await Admission.Meet(new NetworkStream(socket, ownsSocket: true), address.Host, invitation, cancellation));
        }
        catch (Exception exception)
        {
            socket.Dispose();
            throw new IOException($"{address}: {exception.Message}", exception);
        }
    }

    static async Task HangUp(Task<(string Host, SslStream Stream)> call)
    {
        try { await (await call).Stream.DisposeAsync(); }
        catch (Exception) { }
    }

    async Task Talk(SslStream stream)
    {
        try { await traffic.Run(stream, stream.ShutdownAsync, end.Token); }
        catch (Exception exception) { Close(exception.Message); }
    }
}
