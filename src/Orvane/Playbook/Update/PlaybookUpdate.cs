using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>
/// Brings one user's playbook in: what the device has first, then what it lacks. It belongs to whoever was signed in when it
/// began, and once cancelled it stores nothing more. Nothing on the device is deleted before everything new is there.
/// </summary>
sealed class PlaybookUpdate(bool isOffline, Action<OrvaneAction> dispatch, CancellationToken cancel)
{
    /// <summary>Plays in one request: their ids must fit into an address, and the first should be there soon.</summary>
    const int AskedAtOnce = 20;

    /// <summary>Plays that the playbook takes in between two frames.</summary>
    const int AddedAtOnce = 15;

    readonly PlaybookFiles files = new(Globals.GetLastUserId());

    /// <summary>What the playbook has taken in, by id. The coach may have saved a play after the overview was written.</summary>
    readonly Dictionary<string, PlayData> added = [];

    /// <summary>Plays that are older than the overview says.</summary>
    readonly List<PlayData> outdated = [];

    Notification progress = new(Notification.PROCESSES.UPDATE_PLAYBOOK, "Updating Playbook", 0, ShowPercent: true, ShowProgressBar: true);

    /// <summary>Told to the user at the end.</summary>
    AlertInfo? problem;

    /// <summary>What the user can do about it.</summary>
    string remedy = "Please refresh your playbook later.";

    public async Task Run()
    {
        if (cancel.IsCancellationRequested) return;
        Show(progress.Description);
        // The playbook hears that it is loading only after this was started, and must not hear the end before.
        await World.Current.Jobs.NextFrame();
        try { await Update(); }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Logger.Error("Error while updating playbook:\n\t{0}", exception);
            problem ??= new AlertInfo($"Your playbook could not be loaded. {remedy}", exception.Message, "Warning");
        }
        finally
        {
            dispatch(new(ACTIONS.NOTIFICATION_TRAY_REMOVE, progress));
        }

        cancel.ThrowIfCancellationRequested();
        dispatch(new(ACTIONS.CONFIG_AUTHENTICATE));
        // When plays are missing and nothing else went wrong, this says so.
        dispatch(new(ACTIONS.CONFIG_AUTHENTICATION_COMPLETE));
        if (problem != null || outdated.Count > 0) dispatch(new(ACTIONS.ALERT_POST, Report()));
    }

    /// <summary>Brings in one play alone, as the service has it now, if it can be had.</summary>
    public async Task Fetch(string id, string description)
    {
        Show(description);
        try
        {
            // It may be in no playlist yet, from which it has its name.
            if (await Download() is not { } overview) return;
            PlayInfo[] wanted = [.. ConfigDeserializer.LoadPlayInfo(overview).Where(play => play.Id == id)];
            cancel.ThrowIfCancellationRequested();
            dispatch(new(ACTIONS.CONFIG_STORE_PLAYLISTS, overview));
            if (wanted.Length > 0) await DownloadPlays(wanted, all: 1);
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            Logger.Warn("A play could not be had: {0}", exception.Message);
        }
        finally
        {
            dispatch(new(ACTIONS.NOTIFICATION_TRAY_REMOVE, progress));
        }
    }

    async Task Update()
    {
        string? news = isOffline ? null : await Download();
        // Without any overview the playbook stays unknown, which is not the same as empty.
        if (news == null && !files.HasOverview) return;
        string overview = news ?? await files.LoadOverview();
        PlayInfo[] headers = ConfigDeserializer.LoadPlayInfo(overview);
        cancel.ThrowIfCancellationRequested();
        dispatch(new(ACTIONS.CONFIG_STORE_PLAYLISTS, overview));
        dispatch(new(ACTIONS.CONFIG_REMOVE_OTHERS, overview));
        if (news != null) await Save(files.SaveOverview(news), "Local storage of Playbook Overview failed.");

        if (news == null || !files.AreOutdated)
        {
            KeepCurrent(headers);
            await LoadSaved([.. headers.Where(play => !added.ContainsKey(play.Id))], headers.Length);
        }

        PlayInfo[] missing = [.. headers.Where(play => !added.ContainsKey(play.Id))];
        if (news != null && missing.Length > 0) await DownloadPlays(missing, headers.Length);
        if (news != null && problem == null) files.SetUpToDate();
        bool isComplete = news != null && headers.All(play => added.ContainsKey(play.Id));
        foreach (PlayInfo play in headers.Where(play => !added.ContainsKey(play.Id)))
            if (await files.LoadAnyVersion(play) is { } other && Add(other) is { } found && found.LastModified < play.LastModified) outdated.Add(found);

        cancel.ThrowIfCancellationRequested();
        // A service that has lost its plays for a day must not cost the users theirs, and their progress with them.
        if (isComplete && added.Count > 0) await Save(files.RemoveOthers(added.Values), "Old plays could not be removed.");
    }

    /// <summary>The overview from the service; without one the device's own has to do.</summary>
    async Task<string?> Download()
    {
        try
        {
            try { return await APIUtil.DownloadOverviewAsync(cancel); }
            catch (NotAuthenticatedException)
            {
                // Nothing was sent. Whoever logged out without a connection would lose their saved plays until there is one.
                await APIUtil.CheckConnectionAsync(cancel);
                throw;
            }
            catch (NoResponseException failure)
            {
                // The playbook may only be too long, or the service too slow with it.
                await APIUtil.CheckConnectionAsync(cancel);
                throw new IOException(failure.Reason);
            }
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Logger.Warn("The playbook's overview could not be downloaded: {0}", exception.Message);
            problem = (exception, files.HasOverview) switch
            {
                (NoResponseException, true) => new("Cannot refresh without internet access. Your saved plays will be used until you reconnect.", "", "Warning"),
                (NoResponseException, false) => new("Your plays could not be loaded without internet access. Please refresh your playbook once you are online.", "", "Warning"),
                (_, true) => Problem("Your playbook could not be refreshed. Your saved plays will be used.", exception),
                _ => Problem("Your plays could not be loaded.", exception),
            };
        }

        return null;
    }

    /// <summary>What the playbook has in the right version stays as it is: it may be open.</summary>
    void KeepCurrent(PlayInfo[] headers)
    {
        Config playbook = OrvaneStore.Instance.appState.ConfigState.Config;
        foreach (PlayInfo header in headers.Where(files.Has))
            if (playbook.GetPlayWithId(header.Id) is { } play && play.LastModified == header.LastModified) added[play.Id] = play;
    }

    /// <summary>What cannot be read is downloaded again.</summary>
    async Task LoadSaved(PlayInfo[] headers, int all)
    {
        await foreach (JsonElement[] documents in Ahead(headers.Where(files.Has).Chunk(AddedAtOnce), files.Load))
        {
            cancel.ThrowIfCancellationRequested();
            foreach (JsonElement document in documents) Add(document);
            Show("Loading saved plays", all);
            await World.Current.Jobs.NextFrame();
        }
    }

    async Task DownloadPlays(PlayInfo[] missing, int all)
    {
        Show($"Downloading {missing.Length} play{(missing.Length == 1 ? "" : "s")}", all);
        var saving = new List<Task>();
        try
        {
            await foreach (JsonElement answer in Ahead(missing.Chunk(AskedAtOnce), some => APIUtil.DownloadPlays(some.Select(play => play.Id), cancel)))
            {
                if (answer.Member("rejectedPlaysIds") is { ValueKind: JsonValueKind.Array } rejected && rejected.GetArrayLength() > 0)
                    Logger.Warn("PlayIds rejected by play download service:\n\t{0}", rejected.GetRawText());
                foreach (JsonElement[] documents in answer.Entries("plays").Chunk(AddedAtOnce))
                {
                    cancel.ThrowIfCancellationRequested();
                    foreach (JsonElement document in documents)
                        if (Add(document) is { } play) saving.Add(Save(files.Save(play, document), "A play could not be saved."));
                    Show("Adding plays to playbook", all);
                    await World.Current.Jobs.NextFrame();
                }
            }
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Logger.Warn("Not all plays could be downloaded: {0}", exception.Message);
            problem = Problem(added.Count == 0 ? "Your plays could not be downloaded." : "Not all plays could be downloaded.", exception);
        }
        finally
        {
            await Task.WhenAll(saving);
        }
    }

    /// <summary>Has the next part fetched while the last one is worked on.</summary>
    static async IAsyncEnumerable<T> Ahead<TPart, T>(IEnumerable<TPart> parts, Func<TPart, Task<T>> fetch)
    {
        Task<T>? fetching = null;
        foreach (TPart part in parts)
        {
            Task<T> next = fetch(part);
            if (fetching != null) yield return await fetching;
            fetching = next;
        }

        if (fetching != null) yield return await fetching;
    }

    /// <summary>One play that cannot be read doesn't keep the others from the playbook.</summary>
    PlayData? Add(JsonElement document)
    {
        try
        {
            PlayData play = Config.ReadPlay(document);
            dispatch(new(ACTIONS.CONFIG_STORE_PLAY, play));
            added[play.Id] = play;
            return play;
        }
        catch (Exception exception)
        {
            Logger.Warn("Unexpected Error while processing plays: \n\terror: {0}\n\terror on play: {1}", exception.Message, document.Quote());
            return null;
        }
    }

    /// <summary>A play that cannot be saved can be watched all the same, until the program ends.</summary>
    async Task Save(Task writing, string failure)
    {
        try { await writing; }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Logger.Warn("{0}\n\t{1}", failure, exception.Message);
            problem = new AlertInfo(
                "There was an unexpected error while saving your plays. "
                + "You may not be able to access some plays until your account has been refreshed.",
                exception.Message, "Warning");
        }
    }

    /// <summary>What went wrong, and with which plays. Whoever learns yesterday's version of one has to know it.</summary>
    AlertInfo Report()
    {
        List<string> missing = OrvaneStore.Instance.appState.ConfigState.Config.MissingPlayNames ?? [];
        string message = problem?.Message ?? "";
        if (outdated.Count > 0)
        {
            message = outdated.Count == 1 ? "1 play could not be updated: you see its earlier version."
                : $"{outdated.Count} plays could not be updated: you see their earlier versions.";
            if (missing.Count > 0) message += missing.Count == 1 ? " 1 play is missing." : $" {missing.Count} plays are missing.";
            message += $" {remedy}";
        }

        string[] details = [Names("Earlier versions", outdated.Select(play => play.Name)), Names("Missing plays", missing), problem?.MoreInfo ?? ""];
        return new AlertInfo(message, string.Join("\n\n", details.Where(each => each.Length > 0)), "Warning");

        static string Names(string what, IEnumerable<string> names) => names.Any() ? $"{what}: {string.Join(", ", names)}" : "";
    }

    void Show(string description, int all = 0)
    {
        progress = progress with { Description = description, Percent = all == 0 ? 0 : (float)added.Count / all };
        dispatch(new(ACTIONS.NOTIFICATION_TRAY_SHOW, progress));
    }

    AlertInfo Problem(string what, Exception exception)
    {
        bool isSignedOut = exception is NotAuthenticatedException or FailureStatusCodeException { Status: 401 };
        if (isSignedOut) remedy = "To get new plays, log out in the settings and log in again.";
        return new AlertInfo($"{what} {remedy}",
            isSignedOut ? "You are no longer signed in. If you have only just logged in, check this device's date and time."
                : exception is NoResponseException ? "The connection was lost." : exception.Message, "Warning");
    }
}
