using System.Buffers.Binary;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Reserves a port on a TURN server (RFC 8656, and RFC 6062 for TCP). Who connects there reaches this device, although its router lets
/// nobody in.
/// </summary>
sealed class TurnRelay(RelayAccess access) : IDisposable
{
    const int Allocate = 3, Refresh = 4, Bind = 11, Attempt = 28, Granted = 0x100, Refused = 0x110;
    const int User = 6, Signature = 8, Reason = 9, Realm = 20, Nonce = 21, RelayedAddress = 22, Transport = 25, ConnectionId = 42;
    static readonly byte[] Cookie = [0x21, 0x12, 0xA4, 0x42], Tcp = [6, 0, 0, 0];

    NetworkStream? control;
    byte[] realm = [], nonce = [];

    /// <summary>The address at which others reach this device.</summary>
    public async Task<NetworkAddress> Reserve(CancellationToken cancellation)
    {
        control = await Connect(cancellation);
        byte[] address = (await Ask(control, Allocate, (Transport, Tcp), cancellation))[RelayedAddress];
        _ = Renew(control, cancellation);
        // The port comes masked, so that no router rewrites it on the way. The name is the one that also others know.
        return access.Address with { Port = ((address[2] ^ Cookie[0]) << 8) | (address[3] ^ Cookie[1]) };
    }

    /// <summary>Who knocks at the reserved port; <see cref="Answer"/> lets them through.</summary>
    public async IAsyncEnumerable<byte[]> Knocks([EnumeratorCancellation] CancellationToken cancellation)
    {
        while (true)
        {
            (int kind, Dictionary<int, byte[]> fields) = await Read(control!, cancellation);
            if (kind == Attempt) yield return fields[ConnectionId];
            if (kind == Refresh + Refused && fields.TryGetValue(Nonce, out byte[]? fresh)) nonce = fresh;
        }
    }

    public async Task<Stream> Answer(byte[] attempt, CancellationToken cancellation)
    {
        NetworkStream stream = await Connect(cancellation);
        // Here the server hangs up when the first request is not signed already.
        await Ask(stream, Bind, (ConnectionId, attempt), cancellation);
        return stream;
    }

    public void Dispose() => control?.Dispose();

    async Task<NetworkStream> Connect(CancellationToken cancellation)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        await socket.ConnectAsync(access.Address.Host, access.Address.Port, cancellation);
        return new NetworkStream(socket, ownsSocket: true);
    }

    /// <summary>The server refuses the very first request, to say what all others have to be signed with.</summary>
    async Task<Dictionary<int, byte[]>> Ask(Stream stream, int kind, (int, byte[]) field, CancellationToken cancellation)
    {
        for (int i = 0; ; i++)
        {
            await stream.WriteAsync(Compose(kind, field), cancellation);
            (int answer, Dictionary<int, byte[]> fields) = await Read(stream, cancellation);
            if (answer == kind + Granted) return fields;
            if (i > 0 || !fields.ContainsKey(Nonce))
                throw new IOException($"The relay refuses: {Encoding.UTF8.GetString(fields.GetValueOrDefault(Reason, [])).Trim('\0')}");
            (realm, nonce) = (fields[Realm], fields[Nonce]);
        }
    }

    /// <summary>The server keeps the port for ten minutes. It may refuse once, so that the next request is signed anew.</summary>
    async Task Renew(Stream stream, CancellationToken cancellation)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromMinutes(3));
        while (await timer.WaitForNextTickAsync(cancellation)) await stream.WriteAsync(Compose(Refresh), cancellation);
    }

    byte[] Compose(int kind, params (int Type, byte[] Value)[] fields)
    {
        byte[] id = RandomNumberGenerator.GetBytes(12), user = Encoding.UTF8.GetBytes(access.User);
        if (nonce.Length == 0) return Whole(0);
        fields = [.. fields, (User, user), (Realm, realm), (Nonce, nonce)];
        // Both are what the protocol asks for; the messages that pass are encrypted from end to end.
        byte[] key = MD5.HashData([.. user, (byte)':', .. realm, (byte)':', .. Encoding.UTF8.GetBytes(access.Password)]);
        // The signature covers a length that already counts the signature itself.
        byte[] signed = Whole(24);
        return [.. signed, .. Field(Signature, HMACSHA1.HashData(key, signed))];

        byte[] Whole(int more)
        {
            byte[] body = [.. fields.SelectMany(each => Field(each.Type, each.Value))];
            return [.. Pair(kind), .. Pair(body.Length + more), .. Cookie, .. id, .. body];
        }
    }

    static byte[] Field(int type, byte[] value) => [.. Pair(type), .. Pair(value.Length), .. value, .. new byte[-value.Length & 3]];
    static byte[] Pair(int number) => [(byte)(number >> 8), (byte)number];

    static async Task<(int Kind, Dictionary<int, byte[]> Fields)> Read(Stream stream, CancellationToken cancellation)
    {
        var head = new byte[20];
        await stream.ReadExactlyAsync(head, cancellation);
        var body = new byte[BinaryPrimitives.ReadUInt16BigEndian(head.AsSpan(2))];
        await stream.ReadExactlyAsync(body, cancellation);
        var fields = new Dictionary<int, byte[]>();
        for (int at = 0, length; at < body.Length; at += 4 + ((length + 3) & ~3))
        {
            length = BinaryPrimitives.ReadUInt16BigEndian(body.AsSpan(at + 2));
            fields.TryAdd(BinaryPrimitives.ReadUInt16BigEndian(body.AsSpan(at)), body[(at + 4)..(at + 4 + length)]);
        }

        return (BinaryPrimitives.ReadUInt16BigEndian(head), fields);
    }
}
