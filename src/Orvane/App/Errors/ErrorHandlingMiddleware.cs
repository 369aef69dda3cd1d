namespace Orvane;

/// <summary>Reports what went wrong and brings the user back.</summary>
public sealed class ErrorHandlingMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.ERROR_POST_ERROR:
                if (state.SettingsState.GetSetting<bool>(SETTINGS.PERMISSIONS_REPORT_ERRORS)) Logger.Error("{0}", action.Data);
                break;

            case ACTIONS.ERROR_CONTINUE:
                SettleWaiting(state, dispatch);
                break;

            case ACTIONS.ERROR_SUBMIT_FEEDBACK:
                dispatch(new(ACTIONS.ERROR_CONTINUE));
                dispatch(new(ACTIONS.TOP_MENU_SETTINGS_SELECT));
                dispatch(new(ACTIONS.SETTINGS_MENU_OPEN_FEEDBACK));
                break;

            case ACTIONS.DEV_TEST_WARNING:
                Logger.Warn("Test Warning: {0}", action.Action);
                break;

            case ACTIONS.DEV_TEST_ERROR:
                throw new InvalidOperationException("Test Exception");
        }

        return action;
    }

    /// <summary>Who ended something while the store stood still could not say so: jobs would keep the user waiting for ever.</summary>
    static void SettleWaiting(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.LoadingState.IsLoading) dispatch(new(ACTIONS.LOADING_WHEEL_CLEAR));
        if (state.LoadingState.NotificationTrayProcesses.Count > 0) dispatch(new(ACTIONS.NOTIFICATION_TRAY_CLEAR));
        if (state.ConfigState.ConfigStatus == CONFIG_STATUS.LOADING) dispatch(new(ACTIONS.CONFIG_AUTHENTICATE));
        // Nobody practises any more: a player whose place stays taken would have no body.
        foreach (string id in state.ControlledPlayersState.ControllablePlayersById.Keys.ToArray())
            dispatch(new(ACTIONS.STORE_CONTROLLABLE_PLAYER, new StoreControllablePlayerData(id, null)));
        foreach (string id in state.AssignedPlayerState.playerAssignments.Keys.ToArray()) dispatch(new(ACTIONS.UNASSIGN_PLAYER, id));
    }
}
