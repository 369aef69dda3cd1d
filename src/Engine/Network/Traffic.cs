using System.Buffers;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What goes over one connection. All that is sent within a moment goes out as one piece. Everything in it begins with two numbers
/// (four bytes each, lowest first): a message with its length and topic, the end of the piece with 0 and 0, and with -1 and n the news
/// that the frame loop has read n more pieces. Only a few may be on the way unread: so a narrow line or a busy device gets fewer poses,
/// but never old ones. All of it is one compressed stream, since poses repeat names and colours.
/// </summary>
sealed class Traffic
{
    /// <summary>In bytes.</summary>
    public const int LongestMessage = 256 << 10;
    const int PieceLength = 16 << 10;
    const int LongestPiece = LongestMessage + 2 * PieceLength;

    const int MostWaiting = 4096, MostUnread = 8;

    /// <summary>A device that is silent for so long is gone.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    public static readonly TimeSpan Beat = TimeSpan.FromSeconds(1);

    readonly Mailbox incoming = new(), outgoing = new();
    readonly SemaphoreSlim wake = new(0);
    long lastHeard;
    int unreadThere, unreadHere, read;
    volatile bool isBeatDue, isLeaving;

    /// <summary>False when the other device does not keep up.</summary>
    public bool Send(ReadOnlyMemory<byte> message, int topic)
    {
        if (message.Length is 0 or > LongestMessage) throw new ArgumentException($"A message has 1 to {LongestMessage} bytes.");
        outgoing.Put(message, topic);
        Wake();
        return outgoing.Count <= MostWaiting;
    }

    public bool TryRead(out ReadOnlyMemory<byte> message)
    {
        while (incoming.TryTake(out message, out _))
        {
            if (message.Length > 0) return true;
            // Usually the news of it goes along with the next message.
            Interlocked.Decrement(ref unreadHere);
            if (Interlocked.Increment(ref read) >= MostUnread / 2) Wake();
        }

        return false;
    }

    /// <summary>Sends what waits, then ends.</summary>
    public void Leave()
    {
        isLeaving = true;
        Wake();
    }

    /// <summary>Ends with an exception that says why.</summary>
    public async Task Run(Stream stream, Func<Task> sayGoodbye, CancellationToken cancellation)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        lastHeard = Environment.TickCount64;
        Task[] parts = [Read(stream, end.Token), Write(stream, sayGoodbye, end.Token), Watch(end.Token)];
        Task first = await Task.WhenAny(parts);
        await end.CancelAsync();
        await stream.DisposeAsync();
        await Task.WhenAll(parts).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await first;
    }

    void Wake()
    {
        if (wake.CurrentCount == 0) wake.Release();
    }

    async Task Read(Stream stream, CancellationToken end)
    {
        await using var unpacked = new ZLibStream(stream, CompressionMode.Decompress, leaveOpen: true);
        var head = new byte[8];
        long pieceLength = 0;
        while (true)
        {
            await unpacked.ReadExactlyAsync(head, end);
            Volatile.Write(ref lastHeard, Environment.TickCount64);
            (int length, int number) = (BitConverter.ToInt32(head), BitConverter.ToInt32(head, 4));
            // News come also while nobody sends a piece for hours.
            if (length >= 0) pieceLength = length == 0 ? 0 : pieceLength + head.Length + length;
            bool isSound = length switch
            {
                > 0 => pieceLength <= LongestPiece,
                0 => Interlocked.Increment(ref unreadHere) <= MostUnread,
                _ => length == -1 && number >= 0 && Interlocked.Add(ref unreadThere, -number) >= 0,
            };
            if (!isSound) throw new InvalidDataException("The other device does not keep to the rules.");
            var message = new byte[Math.Max(length, 0)];
            await unpacked.ReadExactlyAsync(message, end);
            if (length < 0) Wake();
            else incoming.Put(message, number);
        }
    }

    async Task Write(Stream stream, Func<Task> sayGoodbye, CancellationToken end)
    {
        var packed = new ZLibStream(stream, CompressionLevel.Fastest, leaveOpen: true);
        var piece = new ArrayBufferWriter<byte>(2 * PieceLength);
        while (!isLeaving || outgoing.Count > 0)
        {
            await wake.WaitAsync(end);
            int news = Interlocked.Exchange(ref read, 0);
            if (news > 0 || isBeatDue) piece.Write(MemoryMarshal.AsBytes<int>([-1, news]));
            isBeatDue = false;
            if (Volatile.Read(ref unreadThere) < MostUnread && outgoing.Count > 0)
            {
                while (piece.WrittenCount < PieceLength && outgoing.TryTake(out ReadOnlyMemory<byte> message, out int topic))
                {
                    piece.Write(MemoryMarshal.AsBytes<int>([message.Length, topic]));
                    piece.Write(message.Span);
                }

                piece.Write(MemoryMarshal.AsBytes<int>([0, 0]));
                Interlocked.Increment(ref unreadThere);
                if (outgoing.Count > 0) Wake();
            }

            if (piece.WrittenCount == 0) continue;
            await packed.WriteAsync(piece.WrittenMemory, end);
            await packed.FlushAsync(end);
            piece.ResetWrittenCount();
        }

        // The other device hears that this was all, and closes.
        await packed.DisposeAsync();
        await sayGoodbye();
        await Task.Delay(Timeout.Infinite, end);
    }

    async Task Watch(CancellationToken end)
    {
        using var timer = new PeriodicTimer(Beat);
        while (await timer.WaitForNextTickAsync(end))
        {
            if (Environment.TickCount64 - Volatile.Read(ref lastHeard) > Patience.TotalMilliseconds)
                throw new TimeoutException("The other device is silent.");
            isBeatDue = true;
            Wake();
        }
    }
}
