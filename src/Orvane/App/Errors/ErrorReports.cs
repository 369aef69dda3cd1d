using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace Orvane;

public enum ReportLevel { Information, Warning, Error }

/// <summary>Sends reports to the configured address. Without one they are kept on the device, where the user can pass them on.</summary>
public sealed class ErrorReports
{
    public const string Folder = "reports";

    const string LoggerName = "orvane";
    const int MostFiles = 20;

    /// <summary>In seconds: what fails in every frame is told once in a while.</summary>
    const double SameAgainAfter = 60;

    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly Dictionary<string, double> sentAt = [];
    readonly World world = World.Current;

    public void Send(ReportLevel level, string text, IEnumerable<KeyValuePair<string, string?>> extra)
    {
        string firstLine = text.Split('\n', 2)[0];
        if (sentAt.TryGetValue(firstLine, out double last) && world.Clock.RealSeconds - last < SameAgainAfter) return;
        sentAt[firstLine] = world.Clock.RealSeconds;

        byte[] report = JsonSerializer.SerializeToUtf8Bytes(new
        {
            logger = LoggerName,
            level = level.ToString().ToLowerInvariant(),
            message = WithoutSecrets(text),
            extra = extra.ToDictionary(entry => entry.Key, entry => entry.Value is { } value ? WithoutSecrets(value) : null),
        }, Readable);

        if (world.Get<Addresses>().ErrorReports is { } address) world.Jobs.Forget(Post(address, report), "error report");
        else Keep(report);
    }

    async Task Post(Uri address, byte[] report)
    {
        var request = new WebRequest("POST", address) { Body = report, ContentType = "application/json" };
        try { await request.SendAsync(); }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            world.Log.Warning($"A report could not be sent: {exception.Message}");
        }
    }

    void Keep(byte[] report)
    {
        IFileStore files = world.Outside.Data;
        try
        {
            foreach (string old in files.List(Folder).SkipLast(MostFiles - 1)) files.Delete(old);
            string time = world.Outside.Calendar.GetUtcNow().ToString("yyyyMMdd-HHmmss-fffffff", CultureInfo.InvariantCulture);
            files.Write($"{Folder}/{time}.json", report);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            world.Log.Warning($"A report could not be kept: {exception.Message}");
        }
    }

    /// <summary>An exception may quote whatever it fell over.</summary>
    string WithoutSecrets(string text)
    {
        LoginState? login = world.Find<OrvaneStore>()?.appState.LoginState;
        string?[] secrets =
        [
            Globals.GetAuthToken(), login?.LoginPanel.Password, login?.RegisterPanel.Password, login?.RegisterPanel.PasswordConfirmation,
        ];
        foreach (string? secret in secrets)
            if (!string.IsNullOrEmpty(secret)) text = text.Replace(secret, Discretion.Hidden);
        return Discretion.Hide(text);
    }
}
