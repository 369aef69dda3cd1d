using Engine;

namespace Orvane;

/// <summary>Says when reports and questions about opponents are fetched, if the program was started to offer them.</summary>
public sealed class ReportFetching : OrvaneMiddleware
{
    CancellationTokenSource reports = new(), questions = new();

    /// <summary>What the latest quiz is about.</summary>
    (QUESTION_SUBJECT, string) subject;

    static ConfigState Config => OrvaneStore.Instance.appState.ConfigState;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        if (!World.Current.Get<StartOptions>().OffersScouting) return action;
        switch (action.Action)
        {
            // A refreshed playbook brings this, too.
            case ACTIONS.CONFIG_LOADED when Globals.IsAuthMode():
                bool isAwaited = state.UIState.PlaybookUIState.PlaybookView != PlaybookUIState.PLAYBOOK_VIEW.PLAYLISTS;
                Fetch(FetchAll(isAwaited ? dispatch : Quietly(dispatch), Renew(ref reports)));
                break;
            case ACTIONS.FETCH_SCOUTING_REPORT:
                string id = action.Get<string>();
                dispatch(new(ACTIONS.VIEW_SCOUTING_REPORT_IN_STATE, id));
                if (!state.ConfigState.ScoutingReportsById.ContainsKey(id))
                    Fetch(FetchReport(dispatch, id, Renew(ref reports)));
                break;

            case ACTIONS.SELECT_PLAY_MENU_START_QUIZ:
                subject = action.Get<(QUESTION_SUBJECT, string)>();
                // Who isn't signed in any more is refused at once, and what begins the quiz would wipe that away.
                DispatchForward(action);
                FetchQuestion(state, dispatch);
                return null;
            case ACTIONS.SCOUTING_REPORT_QUIZ_RETRY when state.ConfigState.ActiveScoutingReportQuestion == null:
                FetchQuestion(state, dispatch);
                break;
            case ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT:
                questions.Cancel();
                // From now on the user waits for what may be on its way.
                if (action.Get<PlaybookUIState.PLAYBOOK_VIEW>() != PlaybookUIState.PLAYBOOK_VIEW.PLAYLISTS
                    && state.ConfigState is { ActiveScoutingReport: null, ActiveScoutingReportId: { Length: > 0 } wanted })
                    Fetch(FetchReport(dispatch, wanted, Renew(ref reports)));
                break;
            case ACTIONS.SELECT_PLAY_MENU_END_QUIZ:
                questions.Cancel();
                break;

            // What is still on its way belongs to whoever has gone.
            case ACTIONS.GAME_REFRESH_STORE or ACTIONS.APPLICATION_QUIT:
                reports.Cancel();
                questions.Cancel();
                break;
        }

        return action;
    }

    /// <summary>The report on show is fetched anew; without one it is that of the next game.</summary>
    static async Task FetchAll(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        await ScoutingReportsMiddleware.updateScoutingReportsUser(dispatch, cancel);
        if (Config.ScoutingReportUser.ScoutingReports.Length == 0) await ScoutingReportsMiddleware.loadScoutingReportsUser(dispatch, cancel);
        ScoutingReport[] listed = Config.ScoutingReportUser.ScoutingReports;
        if (cancel.IsCancellationRequested || listed.Length == 0) return;
        DateTime today = World.Current.Outside.Calendar.GetLocalNow().Date;
        ScoutingReport wanted = Array.Find(listed, report => report.Id == Config.ActiveScoutingReportId)
            ?? listed.Where(report => report.GameDate >= today).MinBy(report => report.GameDate) ?? listed[0];
        dispatch(new(ACTIONS.VIEW_SCOUTING_REPORT_IN_STATE, wanted.Id));
        await FetchReport(dispatch, wanted.Id, cancel);
    }

    /// <summary>One that lies on the device is there at once, and without a connection. The players' faces come along.</summary>
    static async Task FetchReport(Action<OrvaneAction> dispatch, string id, CancellationToken cancel)
    {
        if (!IsThere() && FileUtility.FileExists(id, ScoutingReportsMiddleware.StoredReports))
            await ScoutingReportsMiddleware.loadScoutingReport(dispatch, id, cancel);
        if (IsThere()) dispatch = Quietly(dispatch);
        if (!cancel.IsCancellationRequested) await ScoutingReportsMiddleware.downloadScoutingReport(dispatch, id, cancel);
        foreach (ScoutingReportPlayer player in Config.ActiveScoutingReport?.Opponent.Players ?? [])
            if (PlayerFace.AddressOf(player) is { } face) Fetch(World.Current.Get<WebPictures>().Get(face));

        bool IsThere() => Config.ScoutingReportsById.ContainsKey(id);
    }

    void FetchQuestion(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        string report = state.ConfigState.ActiveScoutingReportId;
        Fetch(ScoutingReportsMiddleware.fetchScoutingReportQuestion(dispatch, report, subject, Renew(ref questions)));
    }

    /// <summary>For what nobody waits for: no wheel and no message gets in the way.</summary>
    static Action<OrvaneAction> Quietly(Action<OrvaneAction> dispatch) => action =>
    {
        if (action.Action is not (ACTIONS.LOADING_WHEEL_REQUEST or ACTIONS.LOADING_WHEEL_RELEASE or ACTIONS.TOAST_POST_MESSAGE)) dispatch(action);
    };

    static void Fetch(Task task) => World.Current.Jobs.Forget(task, "scouting");

    static CancellationToken Renew(ref CancellationTokenSource source)
    {
        source.Cancel();
        source = new CancellationTokenSource();
        return source.Token;
    }
}
