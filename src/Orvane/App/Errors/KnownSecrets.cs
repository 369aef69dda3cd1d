using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>The tokens, passwords and invitations that this run has used: none may stand in its log or reports, whatever it looks like.</summary>
public sealed class KnownSecrets : IWorldPart
{
    static readonly JsonSerializerOptions Relaxed = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>As they are, and as they stand in JSON and in addresses. Replaced as a whole: workers write into the log too.</summary>
    string[] forms = [];

    void IWorldPart.Join(World world) => world.Log.Hides = Hide;

    public static void Remember(string? secret)
    {
        if (string.IsNullOrWhiteSpace(secret)) return;
        var known = World.Current.Get<KnownSecrets>();
        if (known.forms.Contains(secret)) return;
        string[] written = [secret, JsonSerializer.Serialize(secret)[1..^1], JsonSerializer.Serialize(secret, Relaxed)[1..^1], Uri.EscapeDataString(secret)];
        // The longest first: one may be a part of another.
        known.forms = [.. known.forms.Union(written).OrderByDescending(form => form.Length)];
    }

    public static string HideIn(string text) => World.Current.Get<KnownSecrets>().Hide(text);

    string Hide(string text)
    {
        foreach (string form in forms) text = text.Replace(form, Discretion.Hidden);
        return Discretion.Hide(text);
    }
}
