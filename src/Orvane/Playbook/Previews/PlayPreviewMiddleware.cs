using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Gives every play of a playbook its picture as soon as the playbook is there: from the cache, or drawn and kept there for the
/// next time.
/// </summary>
public sealed class PlayPreviewMiddleware : OrvaneMiddleware
{
    /// <summary>Each group takes a frame: a long playbook has its pictures within seconds, and no frame has much to do.</summary>
    const int LoadedAtOnce = 4;

    CancellationTokenSource cancellation = new();
    Task running = Task.CompletedTask;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.CONFIG_LOADED when state.ConfigState.IsAuthenticated:
            // An error stopped the work, and the rest of the pictures is still missing.
            case ACTIONS.ERROR_CONTINUE when state.ConfigState.IsAuthenticated && !running.IsCompletedSuccessfully:
                cancellation.Cancel();
                cancellation = new CancellationTokenSource();
                running = GeneratePlayPreviews(running, state.ConfigState, dispatch, cancellation.Token);
                World.Current.Jobs.Forget(running, "pictures of plays");
                break;
            case ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG or ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER
                or ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT
                or ACTIONS.APPLICATION_QUIT or ACTIONS.GAME_WHITEBOARD_TOGGLE or ACTIONS.ERROR_POST_ERROR or ACTIONS.TEST_CANCEL_PREVIEWS:
                cancellation.Cancel();
                break;
        }

        return action;
    }

    static async Task GeneratePlayPreviews(Task before, ConfigState playbook, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        List<PlayData> plays = playbook.Config.PlaysById.Values, missing = [];
        foreach (PlayData[] some in plays.Chunk(LoadedAtOnce))
        {
            PixelImage?[] kept = await Task.WhenAll(some.Select(play => Load(play, cancel)));
            cancel.ThrowIfCancellationRequested();
            foreach ((PlayData play, PixelImage? picture) in some.Zip(kept))
            {
                if (picture != null) dispatch(new(ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED, (play.Id, picture)));
                else missing.Add(play);
            }
        }

        var saving = new List<Task>();
        try
        {
            for (int i = 0; i < missing.Count; i++)
            {
                dispatch(new(ACTIONS.NOTIFICATION_TRAY_SHOW, Progress(i, missing.Count)));
                cancel.ThrowIfCancellationRequested();
                if (await Draw(missing[i], playbook, cancel) is not { } drawn) continue;
                dispatch(new(ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED, (missing[i].Id, drawn)));
                saving.Add(Save(missing[i], drawn, cancel));
            }

            await Task.WhenAll(saving);
        }
        finally
        {
            dispatch(new(ACTIONS.NOTIFICATION_TRAY_REMOVE, new Notification { Process = Notification.PROCESSES.PLAY_PREVIEW }));
        }

        await FileUtility.RemoveOtherPlayPreviewsAsync(plays);
    }

    static Notification Progress(int done, int all) => new(
        Notification.PROCESSES.PLAY_PREVIEW, $"Generating {all} play image{(all > 1 ? "s" : "")}", done / (float)all, ShowPercent: true, ShowProgressBar: true);

    /// <summary>A file that cannot be read counts as none: its picture is drawn anew.</summary>
    static async Task<PixelImage?> Load(PlayData play, CancellationToken cancel)
    {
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

        var preview = new PlayPreviewImage(play, court);
        return await World.Current.Jobs.Run(() => preview.Draw(cancel), cancel);
    }

    static async Task Save(PlayData play, PixelImage picture, CancellationToken cancel)
    {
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
