using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine;
using Microsoft.Identity.Client.Extensions.Msal;

namespace Orvane.Desktop;

/// <summary>
/// Keeps secrets in the key store of the user's system. Where there is none, or it is locked, they last as long as the program runs.
/// The store is asked on another thread: it may take its time, and answers come from what was read at the start.
/// </summary>
sealed partial class KeyStore : ISecrets, IDisposable
{
    const string Schema = "orvane.secrets", Label = "Orvane";

    /// <summary>Longer than any store takes that is there.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    readonly Log log;
    readonly Storage storage;
    readonly Dictionary<string, string> secrets = [];
    Task<Dictionary<string, string>>? reading;
    Task writing = Task.CompletedTask;

    /// <summary>Told by other threads, and logged by the program's own.</summary>
    readonly ConcurrentQueue<string> news = [];

    /// <param name="installation">Each copy of the program has secrets of its own.</param>
    public KeyStore(string folder, string installation, Log log)
    {
        this.log = log;
        storage = Storage.Create(new StorageCreationPropertiesBuilder("secrets", folder)
            .WithLinuxKeyring(Schema, "default", Label, new("installation", installation), new("version", "1"))
            .WithMacKeyChain(Label, installation).Build(), new TraceSource(Schema));
        reading = Task.Run(Load);
    }

    public string? Read(string name)
    {
        Settle();
        return secrets.GetValueOrDefault(name);
    }

    public void Write(string name, string secret)
    {
        Settle();
        if (secrets.GetValueOrDefault(name) == secret) return;
        secrets[name] = secret;
        Save();
    }

    public void Delete(string name)
    {
        Settle();
        if (secrets.Remove(name)) Save();
    }

    /// <summary>Who logs in and closes the program at once wants to be logged in the next time.</summary>
    public void Dispose()
    {
        writing.Wait(Patience);
        LogNews();
    }

    void Settle()
    {
        if (reading is { } task)
        {
            reading = null;
            if (task.Wait(Patience))
                foreach ((string name, string secret) in task.Result) secrets.TryAdd(name, secret);
        }

        LogNews();
    }

    void LogNews()
    {
        while (news.TryDequeue(out string? text)) log.Warning(text);
    }

    Dictionary<string, string> Load()
    {
        try
        {
            if (!IsOpen()) news.Enqueue("There is no open key store on this system: a sign-in lasts until the program ends.");
            else if (storage.ReadData() is { Length: > 0 } content) return JsonSerializer.Deserialize<Dictionary<string, string>>(content) ?? [];
        }
        catch (Exception exception)
        {
            news.Enqueue($"The system's key store could not be read: {exception.GetBaseException().Message}");
        }

        return [];
    }

    void Save()
    {
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(secrets);
        writing = writing.ContinueWith(_ =>
        {
            try
            {
                if (IsOpen()) storage.WriteData(content);
            }
            catch (Exception exception)
            {
                news.Enqueue($"The system's key store could not be written: {exception.GetBaseException().Message}");
            }
        }, TaskScheduler.Default);
    }

    /// <summary>A keyring that was never set up, or is locked, would ask for a password in a window of its own and keep us waiting.</summary>
    static bool IsOpen()
    {
        if (!OperatingSystem.IsLinux()) return true;
        try
        {
            nint service = GetService(0, 0, 0), ring = service == 0 ? 0 : GetCollection(service, "default", 0, 0, 0);
            return ring != 0 && IsLocked(ring) == 0;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libsecret-1.so.0", EntryPoint = "secret_service_get_sync")]
    private static partial nint GetService(int flags, nint cancellable, nint error);

    [LibraryImport("libsecret-1.so.0", EntryPoint = "secret_collection_for_alias_sync", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetCollection(nint service, string alias, int flags, nint cancellable, nint error);

    [LibraryImport("libsecret-1.so.0", EntryPoint = "secret_collection_get_locked")]
    private static partial int IsLocked(nint collection);
}
