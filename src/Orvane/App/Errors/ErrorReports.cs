using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace Orvane;

public enum ReportLevel { Information, Warning, Error }

/// <summary>
/// Sends reports to the configured address. Without one, or without an answer, they are kept on the device, where the user can pass
/// them on. What fails anywhere in the program and is only logged there is reported too.
/// </summary>
public sealed class ErrorReports : IWorldPart
{
    public const string Folder = "reports";

    const string LoggerName = "orvane";
    const int MostFiles = 20;

    /// <summary>In seconds: what fails in every frame is told once in a while.</summary>
    const double SameAgainAfter = 60;

    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly Dictionary<string, double> sentAt = [];
    World world = null!; // set right after making
    bool isReporting;

    void IWorldPart.Join(World world)
    {
        this.world = world;
        world.Log.Written += Hear;
    }

    public void Send(ReportLevel level, string text, IEnumerable<KeyValuePair<string, string?>> extra)
    {
        double now = world.Clock.RealSeconds;
        foreach ((string cause, double at) in sentAt)
            if (now - at >= SameAgainAfter) sentAt.Remove(cause);
        if (!sentAt.TryAdd(CauseOf(text), now)) return;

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

    void Hear(LogEntry entry)
    {
        // What fails while a report is made would be reported without end.
        if (entry.Kind != LogKind.Exception || isReporting) return;
        isReporting = true;
        try
        {
            using World.Scope scope = world.Enter();
            Logger.ReportFailure(entry.Text);
        }
        catch (Exception exception)
        {
            world.Log.Warning($"A report could not be made: {exception.Message}");
        }
        finally
        {
            isReporting = false;
        }
    }

    /// <summary>What happened, and the place where it did: two failures of one kind are two.</summary>
    static string CauseOf(string text)
    {
        string[] lines = text.Split('\n');
        return lines[0] + Array.Find(lines, line => line.TrimStart().StartsWith("at ", StringComparison.Ordinal));
    }

    async Task Post(Uri address, byte[] report)
    {
        var request = new WebRequest("POST", address) { Body = report, ContentType = "application/json" };
        try { await request.SendAsync(); }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            world.Log.Warning($"A report could not be sent: {exception.Message}");
            Keep(report);
        }
    }

    void Keep(byte[] report)
    {
        IFileStore files = world.Outside.Data;
        string time = world.Outside.Calendar.GetUtcNow().ToString("yyyyMMdd-HHmmss-fffffff", CultureInfo.InvariantCulture);
        world.Jobs.Forget(Write(), "error report");

        async Task Write()
        {
            try
            {
                await world.Jobs.Run(() =>
                {
                    foreach (string old in files.List(Folder).SkipLast(MostFiles - 1)) files.Delete(old);
                    files.Write($"{Folder}/{time}.json", report);
                });
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                world.Log.Warning($"A report could not be kept: {exception.Message}");
            }
        }
    }

    /// <summary>An exception may quote whatever it fell over, also what has only been typed so far.</summary>
    string WithoutSecrets(string text)
    {
        LoginState? login = world.Find<OrvaneStore>()?.appState.LoginState;
        string?[] typed =
        [
            login?.LoginPanel.Password, login?.RegisterPanel.Password, login?.RegisterPanel.PasswordConfirmation, login?.RegisterPanel.TeamInviteCode,
        ];
        foreach (string? secret in typed)
            if (!string.IsNullOrEmpty(secret)) text = text.Replace(secret, Discretion.Hidden);
        return KnownSecrets.HideIn(text);
    }
}
