/*
 * Supplies pictures of plays by watching actions, which it returns unchanged, and dispatching one
 * action for each picture. A loaded config starts GeneratePlayPreviews for the playbook; requests
 * for missing pictures collect in wanted, which ShowWanted works off at the end of that job or in
 * one of its own. Both ask ShowKept for cached pictures and pass the plays it returns to
 * ShowDrawn. A new job waits for the former or starts only once that has completed, so they don't
 * overlap.
 */
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Gives plays their pictures: from the cache, or drawn and kept there for the next time. They come as soon as the playbook is
/// there; in a long one each comes when its play comes into sight.
/// </summary>
public sealed class PlayPreviewMiddleware : OrvaneMiddleware
{
    /// <summary>Each group takes a frame: a long playbook has its pictures within seconds, and no frame has much to do.</summary>
    const int LoadedAtOnce = 4;

    /// <summary>While somebody scrolls, every frame has enough to do.</summary>
    const int ShownAtOnce = 1;

    /// <summary>
    /// Plays still waiting for a picture, the latest request last.
    /// </summary>
    readonly List<PlayData> wanted = [];
    CancellationTokenSource cancellation = new();
    /// <summary>
    /// Starts as completed, so the first request can begin at once and ERROR_CONTINUE has nothing
    /// to resume.
    /// </summary>
    Task running = Task.CompletedTask;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.CONFIG_LOADED when state.ConfigState.IsAuthenticated:
            // An error stopped the work, and the rest of the pictures is still missing.
            case ACTIONS.ERROR_CONTINUE when state.ConfigState.IsAuthenticated && !running.IsCompletedSuccessfully:
                // The old job stops at its next check of the token; the new one gets its task and
                // waits for it.
                cancellation.Cancel();
                cancellation = new CancellationTokenSource();
                running = GeneratePlayPreviews(running, state.ConfigState, dispatch, cancellation.Token);
                World.Current.Jobs.Forget(running, "pictures of plays");
                break;
            case ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEWS_MISSING when state.ConfigState.IsAuthenticated:
                foreach (string id in action.Get<string[]>()) Want(state.ConfigState.Config.GetPlayWithId(id));
                // ShowWanted reads the list anew each round, so a job that is not cancelled still
                // comes to these plays.
                if (!running.IsCompleted) break;
                // A cancelled source stays cancelled and would stop the new job at its first
                // check.
                if (cancellation.IsCancellationRequested) cancellation = new CancellationTokenSource();
                running = ShowWanted(state.ConfigState, dispatch, cancellation.Token);
                World.Current.Jobs.Forget(running, "pictures of plays");
                break;
            case ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED:
                string shown = action.Get<(string Id, PixelImage)>().Id;
                // This also settles requests that the pass over the whole playbook has met
                // meanwhile.
                wanted.RemoveAll(play => play.Id == shown);
                break;
            case ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG or ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER
                or ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT
                or ACTIONS.APPLICATION_QUIT or ACTIONS.GAME_WHITEBOARD_TOGGLE or ACTIONS.ERROR_POST_ERROR or ACTIONS.TEST_CANCEL_PREVIEWS:
                wanted.Clear();
                cancellation.Cancel();
                break;
        }

        return action;
    }

    void Want(PlayData? play)
    {
        if (play == null || wanted.Contains(play)) return;
        wanted.Add(play);
        // What came into sight long ago has left it again.
        if (wanted.Count > PlaybookUIState.MostPreviews / 2) wanted.RemoveAt(0);
    }

    async Task GeneratePlayPreviews(Task before, ConfigState playbook, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        await before.Ended();
        List<PlayData> plays = playbook.Config.PlaysById.Values;
        // With 81 plays the first pictures would be pushed out again by the last, so a playbook
        // that long gets them only on request.
        List<PlayData> missing = await ShowKept(plays.Count <= PlaybookUIState.MostPreviews ? plays : [], dispatch, cancel);
        try
        {
            for (int i = 0; i < missing.Count; i++)
            {
                dispatch(new(ACTIONS.NOTIFICATION_TRAY_SHOW, Progress(i, missing.Count)));
                await ShowDrawn(missing[i], playbook, dispatch, cancel);
            }
        }
        finally
        {
            // Runs after cancellation or an error too, or the progress would stay on the screen.
            dispatch(new(ACTIONS.NOTIFICATION_TRAY_REMOVE, new Notification { Process = Notification.PROCESSES.PLAY_PREVIEW }));
        }

        // Takes the full list, even where the playbook was too long to be drawn above.
        await FileUtility.RemoveOtherPlayPreviewsAsync(plays);
        await ShowWanted(playbook, dispatch, cancel);
    }

    async Task ShowWanted(ConfigState playbook, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        while (wanted.Count > 0)
        {
            // The latest request goes first. It is copied because wanted can change during the
            // awaits.
            PlayData[] latest = [.. wanted.TakeLast(ShownAtOnce)];
            foreach (PlayData play in await ShowKept(latest, dispatch, cancel)) await ShowDrawn(play, playbook, dispatch, cancel);
            // A play that could not be drawn has to go as well, or the loop would never end.
            wanted.RemoveAll(latest.Contains);
        }
    }

    /// <returns>The plays that have no picture in the cache.</returns>
    static async Task<List<PlayData>> ShowKept(IEnumerable<PlayData> plays, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        var missing = new List<PlayData>();
        foreach (PlayData[] some in plays.Chunk(LoadedAtOnce))
        {
            // WhenAll keeps the order of its tasks, so Zip pairs each play with its own picture.
            PixelImage?[] kept = await Task.WhenAll(some.Select(play => Load(play, cancel)));
            cancel.ThrowIfCancellationRequested();
            foreach ((PlayData play, PixelImage? picture) in some.Zip(kept))
            {
                if (picture != null) dispatch(new(ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED, (play.Id, picture)));
                else missing.Add(play);
            }
        }

        return missing;
    }

    static async Task ShowDrawn(PlayData play, ConfigState playbook, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        cancel.ThrowIfCancellationRequested();
        if (await Draw(play, playbook, cancel) is not { } drawn) return;
        // Checked again after drawing, so that no picture is dispatched for work cancelled
        // meanwhile.
        cancel.ThrowIfCancellationRequested();
        dispatch(new(ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED, (play.Id, drawn)));
        // Not awaited: the next picture needn't wait for the disk.
        World.Current.Jobs.Forget(Save(play, drawn, cancel), "picture of a play");
    }

    /// <summary>
    /// The cast avoids whole-number division: 1 of 4 gives 0.25, not 0. It is called only while
    /// something is missing, so all is above zero.
    /// </summary>
    static Notification Progress(int done, int all) => new(
        Notification.PROCESSES.PLAY_PREVIEW, $"Generating {all} play image{(all > 1 ? "s" : "")}", done / (float)all, ShowPercent: true, ShowProgressBar: true);

    /// <summary>A file that cannot be read counts as none: its picture is drawn anew.</summary>
    static async Task<PixelImage?> Load(PlayData play, CancellationToken cancel)
    {
        // Only file errors are caught; a cancellation passes through and ends the job.
        try
        {
            return await FileUtility.LoadPlayPreviewImageAsync(play, cancel);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Logger.Info("Error loading play preview image.\n\tPlay: {0}\n\tError: {1}", play.Name, exception.Message);
            return null;
        }
    }

    /// <summary>One play that cannot be drawn doesn't keep the others from it.</summary>
    static async Task<PixelImage?> Draw(PlayData play, ConfigState playbook, CancellationToken cancel)
    {
        if (!playbook.CourtImageByType.TryGetValue(play.CourtType, out PixelImage? court))
        {
            Logger.Info("There is no court picture to draw the play {0} on.", play.Name);
            return null;
        }

        // The constructor reads the play, so it runs here, before the job; only Draw runs inside
        // it.
        var preview = new PlayPreviewImage(play, court);
        return await World.Current.Jobs.Run(() => preview.Draw(cancel), cancel);
    }

    static async Task Save(PlayData play, PixelImage picture, CancellationToken cancel)
    {
        // A failed save costs only the cached copy: the picture was dispatched already.
        try
        {
            await FileUtility.SavePlayPreviewImageAsync(play, picture, cancel);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Logger.Info("Error saving play preview image.\n\tPlay: {0}\n\tOriginal Error: {1}", play.Name, exception.Message);
        }
    }
}
