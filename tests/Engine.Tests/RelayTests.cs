/*
 * Runs a real relay server on loopback and brings three guests to one host through it. The test
 * starts the server, waits until it answers, makes credentials from the shared secret and opens a
 * door with them. The guests then call the relay's address only, and a message to each shows that
 * the lines work. Where the server program is missing, the test is skipped.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Xunit;

namespace Engine.Tests;

/// <summary>With a coturn of its own, where one is installed.</summary>
public sealed class RelayTests
{
    /// <summary>
    /// The secret goes both to the server's options and into the password below; if they differ,
    /// the server refuses the host.
    /// </summary>
    const string Program = "/usr/bin/turnserver", Secret = "rehearsal";

    sealed class WithRelayAttribute : FactAttribute
    {
        public WithRelayAttribute()
        {
            // xUnit reads Skip from the attribute and reports the test as skipped, not failed.
            if (!File.Exists(Program)) Skip = "There is no coturn on this machine.";
        }
    }

    [WithRelay]
    public void Whom_the_router_keeps_out_comes_in_through_the_relay()
    {
        int port = FreePort();
        // The quota of one allocation per user means that the three guests must share the host's
        // single one. Loopback peers need explicit leave, since everybody here is on this machine.
        string[] options =
        [
            "-n", "--listening-ip=127.0.0.1", "--relay-ip=127.0.0.1", $"--listening-port={port}", "--use-auth-secret", $"--static-auth-secret={Secret}",
            "--realm=session", "--user-quota=1", "--server-relay", "--allow-loopback-peers", "--no-tls", "--no-dtls", "--no-udp", "--no-cli",
            "--log-file=stdout", "--pidfile=/dev/null",
        ];
        using Process relay = Process.Start(new ProcessStartInfo(Program, options) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // The output is read and dropped, because a full pipe would bring the server to a halt.
        relay.OutputDataReceived += (_, _) => { };
        relay.BeginOutputReadLine();
        relay.BeginErrorReadLine();
        try
        {
            Assert.True(NetworkTests.Holds(() => Answers(port)));
            // With a shared secret, coturn takes a user name that begins with its time of expiry
            // in Unix seconds, here an hour ahead, and as password the Base64 of the name's
            // HMAC-SHA1.
            string user = $"{DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds()}:kim";
            string password = Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(Secret), Encoding.UTF8.GetBytes(user)));
            var network = new TlsNetwork();
            using IDoor door = network.Open(Task.FromResult<RelayAccess?>(new(new("127.0.0.1", port), user, password)));
            Assert.True(NetworkTests.Holds(() => door.Invitation != null));
            Assert.Null(door.Trouble);
            Invitation invitation = door.Invitation!;
            // At least two: an address of the host's own and the relay's, which the calls below
            // take from the end of the list.
            Assert.InRange(invitation.Addresses.Count, 2, 20);

            ILine[] guests = [.. Enumerable.Range(0, 3).Select(_ => network.Call(invitation with { Addresses = [invitation.Addresses[^1]] }))];
            List<ILine> hosts = [];
            Assert.True(NetworkTests.Holds(() =>
            {
                // Next gives one line at a time, so they are gathered over repeated polls.
                if (door.Next() is { } next) hosts.Add(next);
                return hosts.Count == guests.Length && guests.All(guest => guest.State == LineState.Open);
            }));
            foreach (ILine host in hosts) host.Send("welcome"u8.ToArray());
            foreach (ILine guest in guests) Assert.True(NetworkTests.Holds(() => guest.TryRead(out _)));
        }
        finally
        {
            // Without this a failed assertion would leave the server running.
            relay.Kill();
        }
    }

    /// <summary>
    /// A refused connection throws, which only means that the server isn't listening yet.
    /// </summary>
    static bool Answers(int port)
    {
        try
        {
            using var client = new TcpClient("127.0.0.1", port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    static int FreePort()
    {
        // Port 0 lets the system choose a free one. The listener closes on return, so the server
        // can take the number.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
