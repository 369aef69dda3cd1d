using System.Buffers.Text;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>What the web service gives to whoever signs in. Its signature is the service's business; the device knows when it expires.</summary>
public sealed class JsonWebToken(string token)
{
    /// <summary>A damaged token is not valid either: its user signs in again.</summary>
    public bool IsValid() => GetExpiration() is { } end && IsToCome(end);

    public static bool IsToCome(long seconds) => seconds > World.Current.Outside.Calendar.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>In seconds since 1970; nothing when the token does not say it.</summary>
    public long? GetExpiration()
    {
        if (token.Split('.') is not [var header, var payload, _]) return null;
        try
        {
            using JsonDocument head = Decode(header), claims = Decode(payload);
            bool isReadable = head.RootElement.ValueKind == JsonValueKind.Object && claims.RootElement.ValueKind == JsonValueKind.Object;
            return isReadable && claims.RootElement.TryGetProperty("exp", out JsonElement expiry)
                && expiry.ValueKind == JsonValueKind.Number && expiry.TryGetInt64(out long seconds) ? seconds : null;
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
        {
            return null;
        }
    }

    static JsonDocument Decode(string segment) => JsonDocument.Parse(Base64Url.DecodeFromChars(segment));
}
