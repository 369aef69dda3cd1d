using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>Gets reports and questions from the service. By itself it asks for nothing; <see cref="ReportFetching"/> says when.</summary>
public sealed class ScoutingReportsMiddleware : OrvaneMiddleware
{
    /// <summary>Where reports lie on the device, each under its id.</summary>
    public const string StoredReports = "Data";

    /// <summary>In the user's own folder: for which games there are reports.</summary>
    const string StoredList = "scouting";

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;

    /// <summary>Finds out for which games there are reports.</summary>
    public static Task updateScoutingReportsUser(Action<OrvaneAction> dispatch, CancellationToken cancel) =>
        Waiting("Checking for Scouting Reports", dispatch, async () =>
        {
            string user = await APIUtil.DownloadScoutingReportUserAsync(cancel);
            ShowList(user, dispatch, cancel);
            Keep(user, StoredList, FileUtility.FolderOf(Globals.GetLastUserId()));
        }, failure => Logger.Warn("Error checking for scouting reports:\n{0}", failure.Message));

    /// <summary>What the service said the last time, for those who are offline.</summary>
    public static async Task loadScoutingReportsUser(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        string folder = FileUtility.FolderOf(Globals.GetLastUserId());
        if (!FileUtility.FileExists(StoredList, folder)) return;
        await Waiting("Loading Scouting Reports", dispatch, async () =>
            ShowList(await FileUtility.LoadFileAsync(StoredList, folder), dispatch, cancel),
            failure => Logger.Warn("Error loading the list of scouting reports:\n{0}", failure.Message));
    }

    public static Task downloadScoutingReport(Action<OrvaneAction> dispatch, string reportId, CancellationToken cancel) =>
        Waiting("Fetching Scouting Report", dispatch, async () =>
        {
            string report = await APIUtil.DownloadScoutingReportAsync(reportId, cancel);
            Show(report, reportId, dispatch, cancel);
            Keep(report, reportId, StoredReports);
        }, failure => Logger.Warn("{0}", $"Error downloading scouting report: {reportId}\n{failure.Message}"));

    /// <summary>Shows a report that lies on the device, in the form in which the service sends it.</summary>
    public static Task loadScoutingReport(Action<OrvaneAction> dispatch, string reportId, CancellationToken cancel) =>
        Waiting("Loading Scouting Report", dispatch, async () =>
            Show(await FileUtility.LoadFileAsync(reportId, StoredReports), reportId, dispatch, cancel),
            failure => Logger.Warn("{0}", $"Error loading scouting report: {reportId}\n{failure.Message}"));

    public static Task fetchScoutingReportQuestion(
        Action<OrvaneAction> dispatch, string reportId, (QUESTION_SUBJECT, string) questionDetails, CancellationToken cancel) =>
        Waiting("Building Question", dispatch, async () =>
        {
            if (await APIUtil.DownloadScoutingReportQuestionAsync(reportId, questionDetails, cancel) is not { } question) return;
            if (!ScoutingQuiz.CanAsk(ScoutingDeserializer.LoadScoutingReportQuestion(question)))
                throw new FormatException("The question cannot be asked.");
            dispatch(new(ACTIONS.LOAD_SCOUTING_REPORT_QUESTION, question));
            dispatch(new(ACTIONS.SCOUTING_REPORT_QUESTION_LOADED));
        }, failure =>
        {
            Logger.Warn("{0}", $"Error building question: {reportId}\n{failure.Message}");
            dispatch(new(ACTIONS.LOAD_SCOUTING_REPORT_QUESTION));
        });

    /// <summary>For the way to the game, where there may be no connection.</summary>
    static void Keep(string text, string file, string folder) =>
        World.Current.Jobs.Forget(FileUtility.WriteFileAsync(text, file, folder), "keeping a scouting report");

    static void ShowList(string user, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        cancel.ThrowIfCancellationRequested();
        _ = ScoutingDeserializer.LoadScoutingReportUser(user);
        dispatch(new(ACTIONS.LOAD_SCOUTING_REPORT_USER, user));
        dispatch(new(ACTIONS.SCOUTING_REPORT_USER_LOADED));
    }

    static void Show(string report, string reportId, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        cancel.ThrowIfCancellationRequested();
        // A reducer that cannot read its action would stop the program.
        if (ScoutingDeserializer.LoadScoutingReport(report).Id.Length == 0) throw new FormatException("The report is empty.");
        string wanted = OrvaneStore.Instance.appState.ConfigState.ActiveScoutingReportId;
        OrvaneStore.Instance.Together(() =>
        {
            dispatch(new(ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT, report));
            // The user has gone on to another one while this was on its way.
            if (wanted != reportId) dispatch(new(ACTIONS.VIEW_SCOUTING_REPORT_IN_STATE, wanted));
        });
        dispatch(new(ACTIONS.SCOUTING_REPORT_LOADED));
    }

    static async Task Waiting(string description, Action<OrvaneAction> dispatch, Func<Task> fetch, Action<Exception> failed)
    {
        dispatch(new(ACTIONS.LOADING_WHEEL_REQUEST, description));
        try { await fetch(); }
        catch (OperationCanceledException) { }
        catch (Exception failure) when (failure is NoResponseException or FailureStatusCodeException or NotAuthenticatedException
            or FormatException or JsonException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            if (failure is NoResponseException) dispatch(new(ACTIONS.TOAST_POST_MESSAGE, "No connection"));
            failed(failure);
        }
        finally { dispatch(new(ACTIONS.LOADING_WHEEL_RELEASE)); }
    }
}
