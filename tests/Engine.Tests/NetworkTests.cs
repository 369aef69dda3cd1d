/*
 * Lets hosts and guests talk over loopback and checks delivery, refusal, address choice and what
 * happens to a slow reader. The constructor opens a door and waits for its invitation; Connect
 * calls with that invitation and takes the host's end of the line from the door. The network works
 * in the background, so Read and WaitFor poll until something holds. xUnit makes a new instance
 * for each test, so each has its own door and closes it in Dispose.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Engine.Tests;

/// <summary>With real sockets on this machine.</summary>
public sealed class NetworkTests : IDisposable
{
    readonly TlsNetwork network = new();
    readonly IDoor door;
    readonly Invitation invitation;

    public NetworkTests()
    {
        // The task has already ended with null, so this door has no relay to wait for.
        door = network.Open(Task.FromResult<RelayAccess?>(null));
        WaitFor(() => door.Invitation != null);
        // Keeps the key, the certificate and the real port, but replaces the address list by
        // loopback alone, so that the other tests don't depend on the machine's network cards.
        invitation = door.Invitation! with { Addresses = [new("127.0.0.1", door.Invitation!.Addresses[0].Port)] };
    }

    public void Dispose() => door.Dispose();

    [Fact]
    public void Messages_arrive_whole_and_in_order_and_then_the_end()
    {
        (ILine host, ILine guest) = Connect();
        // A TLS record holds at most 16,384 bytes, so this message needs at least seven and must
        // be put together again.
        byte[] large = [.. Enumerable.Range(0, 100_000).Select(i => (byte)(i * i))];
        guest.Send("one"u8.ToArray());
        guest.Send(large);
        guest.Send("two"u8.ToArray());
        host.Send("welcome"u8.ToArray());
        Assert.Equal("welcome", Encoding.UTF8.GetString(Read(guest)));
        // The guest hangs up before the host has read anything; what was sent earlier must still
        // arrive.
        guest.Dispose();

        Assert.Equal("one", Encoding.UTF8.GetString(Read(host)));
        Assert.Equal(large, Read(host));
        Assert.Equal("two", Encoding.UTF8.GetString(Read(host)));
        WaitFor(() => host.State == LineState.Closed && guest.State == LineState.Closed);
        Assert.False(host.TryRead(out _));
    }

    [Fact]
    public void Nobody_comes_in_without_the_key_and_a_guest_talks_to_no_other_host()
    {
        // Changes just the last character, and to a different one in either case, so the key keeps
        // its length.
        string wrongKey = invitation.Key[..^1] + (invitation.Key[^1] == '0' ? '1' : '0');
        // One call differs in the key only and the other in the certificate only, so each must be
        // refused for its own reason.
        ILine[] refused = [network.Call(invitation with { Key = wrongKey }), network.Call(invitation with { Certificate = new string('0', 64) })];
        // A stranger who talks nonsense, before and after the encryption.
        using var plain = new TcpClient("127.0.0.1", invitation.Addresses[0].Port);
        plain.GetStream().Write("GET / HTTP/1.1\r\n\r\n"u8);
        using var other = new TcpClient("127.0.0.1", invitation.Addresses[0].Port);
        // Accepts whatever certificate the host shows, so that the handshake succeeds and the
        // nonsense reaches the host inside the encryption.
        using var encrypted = new SslStream(other.GetStream(), false, (_, _, _, _) => true);
        encrypted.AuthenticateAsClient("");
        encrypted.Write(new byte[200]);

        WaitFor(() => refused.All(line => line.State == LineState.Closed));
        Assert.Null(door.Next());
        // After all the refusals a proper guest must still get in.
        Connect();
    }

    [Fact]
    public void Hundreds_who_keep_silent_keep_nobody_out_and_one_good_address_among_bad_ones_is_enough()
    {
        TcpClient[] silent = [.. Enumerable.Range(0, 300).Select(_ => new TcpClient("127.0.0.1", invitation.Addresses[0].Port))];
        // Nobody answers at the first, another program at the second, and the third says that there is none.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        // It listens but does not accept, so a caller can connect and then hears nothing.
        other.Start();
        NetworkAddress[] bad = [new("192.0.2.1", 9), new("127.0.0.1", ((IPEndPoint)other.LocalEndpoint).Port), new("127.0.0.1", 1)];
        // The good address stands last and twice, so the call must get past the bad ones and may
        // then reach the host by two ways.
        ILine guest = network.Call(invitation with { Addresses = [.. bad, .. invitation.Addresses, .. invitation.Addresses] });
        WaitFor(() => guest.State == LineState.Open);
        // Whoever comes by two ways is one guest.
        ILine? host = null;
        WaitFor(() => (host ??= door.Next()) != null);
        // That no second line comes can't be polled for, so this gives one time to turn up.
        Thread.Sleep(300);
        Assert.Null(door.Next());
        foreach (TcpClient each in silent) each.Dispose();
    }

    [Fact]
    public void An_invitation_names_every_address_of_the_host()
    {
        string[] named = [.. door.Invitation!.Addresses.Select(address => address.Host)];
        // Equal to its own distinct list means that no address is named twice.
        Assert.Equal(named.Distinct(), named);
        foreach (IPAddress own in Dns.GetHostAddresses(Dns.GetHostName()).Where(each => !IPAddress.IsLoopback(each)))
            if (!own.IsIPv6LinkLocal) Assert.Contains($"{own}", named);
        foreach (string address in named) Assert.Equal(LineState.Open, Open(address));

        LineState Open(string address)
        {
            ILine guest = network.Call(invitation with { Addresses = [new(address, invitation.Addresses[0].Port)] });
            // Waits for the end of calling rather than for Open, so a refused address shows up as
            // Closed and not as a timeout.
            WaitFor(() => guest.State != LineState.Calling);
            return guest.State;
        }
    }

    [Fact]
    public void Who_stops_reading_gets_every_stroke_later_but_of_each_pose_only_the_newest()
    {
        (ILine host, ILine guest) = Connect();
        const int Frames = 3000;
        for (int i = 1; i <= Frames; i++)
        {
            // Poses are positive and share a topic, where a newer one may replace one still
            // waiting. Strokes are negative and have no topic, so all 300 must arrive.
            host.Send(BitConverter.GetBytes(i), topic: 7);
            if (i % 10 == 0) host.Send(BitConverter.GetBytes(-i));
            if (i % 100 == 0) Thread.Sleep(1);
        }

        Assert.Equal(LineState.Open, host.State);
        List<int> poses = [], strokes = [];
        // The count is tested first, so the last pose is looked at only once all strokes are in.
        // The loop then reads on until pose 3000, the newest, has come.
        while (strokes.Count < Frames / 10 || poses[^1] < Frames)
        {
            int number = BitConverter.ToInt32(Read(guest));
            (number > 0 ? poses : strokes).Add(number);
        }

        Assert.Equal(Enumerable.Range(1, Frames / 10).Select(i => -10 * i), strokes);
        Assert.Equal(poses.Order(), poses);
        // At least half of the poses must have been dropped on the way, or the sender kept what
        // was out of date.
        Assert.InRange(poses.Count, 1, Frames / 2);
    }

    (ILine Host, ILine Guest) Connect()
    {
        ILine guest = network.Call(invitation);
        ILine? host = null;
        // The door hands out a line once, so ??= holds on to it while the guest is still getting
        // ready.
        WaitFor(() => (host ??= door.Next()) != null && guest.State == LineState.Open);
        return (host!, guest);
    }

    static byte[] Read(ILine line)
    {
        ReadOnlyMemory<byte> message = default;
        WaitFor(() => line.TryRead(out message));
        return message.ToArray();
    }

    static void WaitFor(Func<bool> condition) => Assert.True(Holds(condition));

    /// <summary>Whether it does within 20 seconds.</summary>
    internal static bool Holds(Func<bool> condition)
    {
        // The condition is tried before the clock is looked at, then about every millisecond on
        // the caller's thread. It may run many times, so it must bear repetition.
        for (long start = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > 20) return false;
        return true;
    }
}
