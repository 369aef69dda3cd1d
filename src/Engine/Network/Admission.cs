using System.Net.Security;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Engine;

/// <summary>
/// How two devices get to know each other: the host by its certificate, whose fingerprint is in the invitation, and the guest by the
/// invitation's key, which it shows only to that host.
/// </summary>
static class Admission
{
    /// <summary>Of all that is said afterwards. Two programs that mean different things by it don't talk to each other.</summary>
    const byte Version = 2;

    /// <summary>In characters.</summary>
    const int KeyLength = 64;

    /// <summary>On macOS a host speaks nothing newer than 1.2.</summary>
    const SslProtocols Protocols = SslProtocols.Tls12 | SslProtocols.Tls13;

    public static string NewKey() => RandomNumberGenerator.GetHexString(KeyLength);

    public static X509Certificate2 NewCertificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=session", key, HashAlgorithmName.SHA256);
        using X509Certificate2 made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(2));
        // Windows takes only keys that were loaded.
        return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
    }

    public static string FingerprintOf(X509Certificate certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>The first half of the way in: makes sure who the host is. Many addresses can be tried so at once.</summary>
    public static async Task<SslStream> Meet(Stream connection, string host, Invitation invitation, CancellationToken cancellation)
    {
        var stream = new SslStream(connection, false, (_, shown, _, _) => shown != null && FingerprintOf(shown) == invitation.Certificate);
        try
        {
            await stream.AuthenticateAsClientAsync(new() { TargetHost = host, EnabledSslProtocols = Protocols }, cancellation);
            return stream;
        }
        catch
        {
            await stream.DisposeAsync();
            throw;
        }
    }

    /// <summary>The second half, after which this device is one of the host's guests.</summary>
    public static async Task Enter(SslStream stream, Invitation invitation, CancellationToken cancellation)
    {
        await stream.WriteAsync((byte[])[Version, .. Encoding.ASCII.GetBytes(invitation.Key)], cancellation);
        var answer = new byte[1];
        await stream.ReadExactlyAsync(answer, cancellation);
        if (answer[0] != Version) throw new IOException("The host has another version of the program.");
    }

    /// <summary>Who has no key hears nothing. Fails with the stream closed.</summary>
    public static async Task<SslStream> LetIn(Stream connection, X509Certificate2 certificate, string key, CancellationToken cancellation)
    {
        var stream = new SslStream(connection);
        try
        {
            await stream.AuthenticateAsServerAsync(
                new() { ServerCertificate = certificate, EnabledSslProtocols = Protocols }, cancellation);
            var shown = new byte[1 + KeyLength];
            await stream.ReadExactlyAsync(shown, cancellation);
            if (!CryptographicOperations.FixedTimeEquals(shown.AsSpan(1), Encoding.ASCII.GetBytes(key)))
                throw new AuthenticationException("The key is wrong.");
            await stream.WriteAsync((byte[])[Version], cancellation);
            return shown[0] == Version ? stream : throw new IOException("The guest has another version of the program.");
        }
        catch
        {
            await stream.DisposeAsync();
            throw;
        }
    }
}
