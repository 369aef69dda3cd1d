/*
 * Issues and checks JSON Web Tokens signed with HMAC-SHA256. Issue signs the encoded header and
 * claims; UserOf computes that signature again and reads the claims only when it matches. The key
 * is made once and kept in the store, so tokens outlast a restart as long as the stored key does.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Orvane.Service;

/// <summary>Signed notes that say who somebody is and until when that holds.</summary>
public sealed class Tokens(Store store)
{
    const string KeyName = "signing-key";

    sealed record Claims(string Sub, long Exp);

    readonly byte[] key = Convert.FromBase64String(store.ReadText(KeyName) ?? NewKey(store));

    /// <summary>
    /// Read when a token is issued, so a change leaves earlier tokens as they are.
    /// </summary>
    public TimeSpan Lifetime { get; set; } = TimeSpan.FromDays(30);

    public string Issue(string userId)
    {
        string claims = JsonSerializer.Serialize(new Claims(userId, Now + (long)Lifetime.TotalSeconds), JsonSerializerOptions.Web);
        string content = $"{Encode("""{"alg":"HS256","typ":"JWT"}""")}.{Encode(claims)}";
        return $"{content}.{Sign(content)}";
    }

    /// <summary>Whose token it is; nobody's when it was forged or has expired.</summary>
    public string? UserOf(string token)
    {
        int end = token.LastIndexOf('.');
        // The signature covers all that stands before the last dot, header included.
        if (end < 0
            || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Sign(token[..end])), Encoding.UTF8.GetBytes(token[(end + 1)..]))) return null;
        // A matching signature means that the text was signed with this key, so it has the two
        // parts that Issue writes, and the second holds the claims.
        Claims claims = JsonSerializer.Deserialize<Claims>(Base64Url.DecodeFromChars(token[..end].Split('.')[1]), JsonSerializerOptions.Web)!;
        // Exp itself is already too late: a token for second 1000 holds up to 999.
        return claims.Exp > Now ? claims.Sub : null;
    }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    string Sign(string content) => Base64Url.EncodeToString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(content)));

    static string Encode(string text) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(text));

    static string NewKey(Store store)
    {
        string made = Convert.ToBase64String(RandomNumberGenerator.GetBytes(32));
        store.WriteText(KeyName, made);
        return made;
    }
}
