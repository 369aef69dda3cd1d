/*
 * Starts, cancels and repeats runs of PlaybookUpdate in answer to dispatched actions. A run begins
 * only at UPDATE_CONFIG; the other requests are turned into that action. A finished run reports
 * back with CONFIG_AUTHENTICATION_COMPLETE, which leads to CONFIG_LOADED, where the time is noted
 * and RenewOpenPlay swaps the open play for its new version. The fields carry the latest task, its
 * cancellation and its mode from one action to the next.
 */
using Engine;

namespace Orvane;

/// <summary>Keeps the playbook up to date. One update runs at a time; a new request ends the one under way.</summary>
public sealed class ConfigMiddleware : OrvaneMiddleware
{
    CancellationTokenSource cancellation = new();
    Task updatePlaybookTask = Task.CompletedTask;

    /// <summary>
    /// Mode of the latest update, kept so that ERROR_CONTINUE can repeat it in the same way.
    /// </summary>
    bool isOffline;

    /// <summary>An error ended the update before it was done.</summary>
    bool isInterrupted;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            // The old plays can be watched until the new ones are there.
            case ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG:
                dispatch(new(ACTIONS.UPDATE_CONFIG, false));
                break;
            case ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER or ACTIONS.UPDATE_CONFIG_FOR_OFFLINE_USER:
                // Has to come first: CONFIG_CLEAR also cancels the update under way, and after
                // UPDATE_CONFIG it would end the new one.
                dispatch(new(ACTIONS.CONFIG_CLEAR));
                dispatch(new(ACTIONS.UPDATE_CONFIG, action.Action == ACTIONS.UPDATE_CONFIG_FOR_OFFLINE_USER));
                break;
            case ACTIONS.UPDATE_CONFIG:
                cancellation.Cancel();
                // A cancelled source stays cancelled, so each update needs its own.
                cancellation = new CancellationTokenSource();
                isOffline = action.Get<bool>();
                // PlaybookUpdate is created at once and takes the user id then, even if it still
                // has to wait for the earlier update to end.
                updatePlaybookTask = UpdateAfter(updatePlaybookTask, new PlaybookUpdate(isOffline, dispatch, cancellation.Token));
                World.Current.Jobs.Forget(updatePlaybookTask, "playbook update");
                break;
            case ACTIONS.CONFIG_CLEAR or ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT or ACTIONS.APPLICATION_QUIT:
                cancellation.Cancel();
                break;
            case ACTIONS.ERROR_POST_ERROR:
                // Read before the cancel, which may complete the task and so hide that an update
                // was cut short.
                isInterrupted = !updatePlaybookTask.IsCompleted;
                cancellation.Cancel();
                break;
            case ACTIONS.ERROR_CONTINUE when isInterrupted:
                isInterrupted = false;
                dispatch(new(ACTIONS.UPDATE_CONFIG, isOffline));
                break;

            case ACTIONS.CONFIG_AUTHENTICATION_COMPLETE when state.ConfigState.IsAuthenticated:
                dispatch(new(ACTIONS.CONFIG_LOADED));
                if (state.ConfigState.ConfigStatus == CONFIG_STATUS.AUTHENTICATED_WITH_MISSING_PLAYS)
                    dispatch(new(ACTIONS.ALERT_POST, Missing(state.ConfigState.Config.MissingPlayNames!)));
                break;
            case ACTIONS.CONFIG_LOADED:
                // Days since 30 December 1899, in UTC. A float between 32768 and 65536 moves in
                // steps of 1/256 day, so the time is kept to within a few minutes.
                float now = (float)World.Current.Outside.Calendar.GetUtcNow().UtcDateTime.ToOADate();
                dispatch(new(ACTIONS.SETTINGS_SET_FLOAT, (SETTINGS.CONFIG_LAST_DOWNLOAD, now)));
                RenewOpenPlay(state, dispatch);
                break;
            // Whoever practised or answered questions meanwhile is done.
            case ACTIONS.TOP_MENU_OPEN_PLAY_MENU or ACTIONS.PRACTICE_MODE_CLOSE_MENU or ACTIONS.PRACTICE_MODE_GRADE_QUIT or ACTIONS.IN_PLAY_QUIZ_CLOSE
                when state.ConfigState.IsAuthenticated:
                RenewOpenPlay(state, dispatch);
                break;
            // The new version may have other players and options: whoever practises on chooses among them first.
            case ACTIONS.PRACTICE_MODE_GRADE_RETRY or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION or ACTIONS.PRACTICE_MODE_GRADE_SET_UP
                when state.ConfigState.IsAuthenticated && state.ActivePlayState.ActivePlay is { } practised
                    && state.ConfigState.Config.GetPlayWithId(practised.Id) is { } current && current.LastModified != practised.LastModified:
                dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, current.Id));
                // This action matches the same case again, so the load must come first: once the
                // open play has the current LastModified, the case lets it through.
                dispatch(new(ACTIONS.PRACTICE_MODE_GRADE_SET_UP));
                return null;
        }

        return action;
    }

    /// <summary>Whoever practises or answers questions stays with the version that they began with, and a player with the coach's.</summary>
    static void RenewOpenPlay(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.ActivePlayState is not { ActivePlay: { } open, ShowQuestions: false } || !Globals.IsAuthMode()) return;
        if (state.ActiveModeState.ActiveMode is ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE) return;
        if (state.NetworkState.Status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT) return;
        PlayData? current = state.ConfigState.Config.GetPlayWithId(open.Id);
        if (current == open) return;
        // Copied before the load, so that the loop below doesn't depend on what loading does to
        // the drawings.
        Drawing[] strokes = [.. state.DrawingsState.Drawings];
        dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, current?.Id));
        if (current == null)
        {
            dispatch(new(ACTIONS.ALERT_POST, new AlertInfo($"{open.Name} is no longer in your playbook.", "", "Warning")));
            return;
        }

        // Who draws on a play goes on drawing on its new version.
        foreach (Drawing stroke in strokes) dispatch(new(ACTIONS.DRAWING_STORE_DRAWING, stroke));
    }

    static async Task UpdateAfter(Task before, PlaybookUpdate update)
    {
        // Even a cancelled update is waited for, so two never work on the files together. Of three
        // quick requests, the second then stops at the first check in Run.
        await before.Ended();
        await update.Run();
    }

    static AlertInfo Missing(List<string> names) => new(
        $"Unable to load {names.Count} play{(names.Count > 1 ? "s" : "")}.\nPlease refresh your playbook, or log in to your account again.",
        $"Missing plays: {string.Join(", ", names)}", "Warning");
}
