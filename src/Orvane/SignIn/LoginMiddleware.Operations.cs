/*
 * Signs users in from the service, a web page or the device, and reports by dispatching actions.
 * New sign-ins store their user with saveUserData and then call loginHelper, which sets mode and
 * token and loads the field scene; restored ones read the record through loadUserData first. The
 * steps share the token, mode and last user id in Globals, and that id names the folder in which
 * the record is looked up. Operations run by Start let their failures escape to its failure
 * handler, while the offline and autofill steps have none and catch their own.
 */
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>The steps that talk to the service and to the device's files. Each ends with an action that the user can see.</summary>
public sealed partial class LoginMiddleware
{
    const string SomethingWentWrong = "Something went wrong, try again";
    const string StillNoAnswer = "There is still no answer.";
    /// <summary>
    /// Answers a wish for saved plays that exist but may not be opened; SignInExpired is for a
    /// token that is still kept but no longer valid.
    /// </summary>
    const string SignInNeeded = "You are not signed in on this device. Please connect to the internet, and log in.";
    const string SignInExpired = "You were signed out because you have been away for a long time. Please log in again.";

    async Task checkAlreadyLoggedIn(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        await checkConnection(cancel);
        if (await restoreSignIn(dispatch, cancel)) return;
        dispatch(new(ACTIONS.LOGIN_INTERNET_CONNECTION_ESTABLISHED));
        // HandleAction answers this action by hiding errors and cancelling the running operation,
        // which is this one. So the expiry error has to come after it, and nothing that heeds the
        // token may follow.
        dispatch(new(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.LOGIN));
        // An empty token means that nobody was signed in, and then there is nothing to explain.
        if (Globals.GetAuthToken().Length > 0 && !Globals.HasValidAuthToken()) dispatch(new(ACTIONS.LOGIN_SHOW_ERROR, SignInExpired));
    }

    /// <summary>
    /// Whoever is signed in goes on as if the connection had been there at the start. The login page would be a dead end for them
    /// where it was only a hotel's network that answered.
    /// </summary>
    static async Task retryConnection(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        // Stays outside the try, so that a missing connection reaches ConnectionFailed and is not
        // taken for an unreadable record.
        await checkConnection(cancel);
        try
        {
            if (await restoreSignIn(dispatch, cancel)) return;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Logger.Warn("The last user's record could not be read: {0}", exception.Message);
        }

        dispatch(new(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.LOGIN));
    }

    /// <summary>
    /// Returns false, with nothing dispatched, when the token or the stored record is missing or
    /// invalid. The record is read before loginHelper runs, so a failed read or a cancel leaves
    /// mode and scene as they were.
    /// </summary>
    static async Task<bool> restoreSignIn(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        if (!Globals.HasValidAuthToken() || !Globals.HasValidLastUserData()) return false;
        await loadUserData(dispatch, cancel);
        loginHelper(Globals.GetAuthToken(), dispatch);
        return true;
    }

    /// <summary>
    /// Returns only when the service has answered properly; a failure status counts as no answer.
    /// The probe then decides: if it answers, OrvaneDownException, if not, NoResponseException. A
    /// cancel passes through as it is.
    /// </summary>
    static async Task checkConnection(CancellationToken cancel)
    {
        try { await APIUtil.CheckConnectionAsync(cancel); }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            throw await isOrvaneDown(cancel) ? new OrvaneDownException() : new NoResponseException();
        }
    }

    /// <summary>When an outside page answers, the device is online and the service is not.</summary>
    static async Task<bool> isOrvaneDown(CancellationToken cancel)
    {
        try
        {
            // Only the fact of an answer counts; its content is not looked at.
            await new WebRequest("GET", World.Current.Get<Addresses>().ConnectivityProbe) { Timeout = APIUtil.ShortPatience }.SendAsync(cancel);
            return true;
        }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            return false;
        }
    }

    static async Task checkLoginOfflineWithSavedPlays(Action<OrvaneAction> dispatch)
    {
        // Found out before the try, because the catch needs it to choose the text.
        bool hasPlays = FileUtility.FileExists(Config.OverviewFilename, FileUtility.FolderOf(Globals.GetLastUserId()));
        try
        {
            if (!hasPlays) throw new FileNotFoundException("There are no saved plays.");
            if (!Globals.MayOpenSavedPlays() || !Globals.HasValidLastUserData()) throw new NotAuthenticatedException();
            await loadUserData(dispatch, CancellationToken.None);
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Logger.Warn("The saved plays could not be opened: {0}", exception.Message);
            // Without plays the text asks for a connection, whatever was thrown; with plays, a
            // refused sign-in asks for a login, and any other failure gets the general text.
            dispatch(new(ACTIONS.LOGIN_SHOW_ERROR, !hasPlays ? "Unable to load local playlists. Please connect to the internet, and try again"
                : exception is NotAuthenticatedException ? SignInNeeded : SomethingWentWrong));
            return;
        }

        // Reached only when the record has been loaded, so a failure above changes neither mode
        // nor scene. No token is set here, unlike in loginHelper.
        Globals.SetToAuthMode();
        dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT));
        dispatch(new(ACTIONS.UPDATE_CONFIG_FOR_OFFLINE_USER));
        hideErrorMessages(dispatch);
    }

    static async Task login(LoginPanelState panel, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        UserAuth auth = await APIUtil.RequestAuthorizationAsync(panel.Email, panel.Password, cancel);
        // Comes before loginHelper: a cancel during the write throws here, and neither token nor
        // scene changes, though the last user id is already set.
        await saveUserData(auth.Data!, dispatch, cancel);
        loginHelper(auth.AuthToken!, dispatch);
    }

    static async Task register(RegisterPanelState panel, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        UserAuth auth = await APIUtil.RegisterUserAndGetAuthorizationAsync(panel, cancel);
        Logger.Info("Successfully Registered: {0}", Discretion.Hidden);
        // The account exists once the request has returned, so this is told even if a cancel then
        // stops the sign-in.
        dispatch(new(ACTIONS.REGISTER_SUCCESS));
        await saveUserData(auth.Data!, dispatch, cancel);
        loginHelper(auth.AuthToken!, dispatch);
    }

    /// <summary>A web page around the program has signed the user in already. It hands over the service's answer, or only the token.</summary>
    static async Task loginFromWebPage(string text, Action<OrvaneAction> dispatch)
    {
        UserAuth auth;
        try
        {
            // Removing the backslashes turns escaped JSON such as {\"a\":1} into {"a":1}, which
            // can be parsed.
            auth = APIUtil.Authorization(text.Replace("\\", ""));
            Logger.Log("Successfully unpacked JWT auth object:\n{0}", auth.Data);
        }
        catch (Exception exception) when (exception is JsonException or LoginException)
        {
            Logger.Log("Unable to extract UserAuth object from action data:\nError: {0}", exception.Message);
            // What cannot be read as an answer is taken whole, backslashes included, as the token,
            // with the ready-made WebGL user beside it.
            auth = new() { AuthToken = text, Data = UserData.WebGL };
        }

        await saveUserData(auth.Data!, dispatch, CancellationToken.None);
        loginHelper(auth.AuthToken!, dispatch);
    }

    /// <summary>
    /// Awaits nothing, so a cancel cannot end it between the token and the scene.
    /// </summary>
    static void loginHelper(string token, Action<OrvaneAction> dispatch)
    {
        Globals.SetToAuthMode();
        Globals.SetAuthToken(token);
        dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT));
        dispatch(new(ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER));
    }

    /// <summary>Keeps a user's record on the device, where the next start looks for it.</summary>
    static async Task saveUserData(UserData user, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        // The demo's id is not remembered, so the last real user's record can still be found after
        // a demo.
        if (user.Id != UserData.DemoId) Globals.SetLastUserId(user.Id!);
        try { await FileUtility.WriteFileAsync(JsonSerializer.Serialize(user), UserData.FileName, FileUtility.FolderOf(user.Id!)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A failed write does not stop the sign-in; only the stored record is missing or out
            // of date at the next start.
            Logger.Warn("Local storage of User Data failed.\n\t{0}", exception);
        }

        // The write takes no token, so a cancel is noticed only here, after the file is done.
        cancel.ThrowIfCancellationRequested();
        // Somebody else may have come meanwhile.
        if (Globals.GetLastUserId() == user.Id) dispatch(new(ACTIONS.STORE_USER_DATA, user));
    }

    static async Task loadUserData(Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        UserData user = await ReadLastUser();
        // Reading cannot be cancelled either; this keeps a late result from being dispatched.
        cancel.ThrowIfCancellationRequested();
        dispatch(new(ACTIONS.STORE_USER_DATA, user));
    }

    static async Task<UserData> ReadLastUser() =>
        UserData.Read<UserData>(await FileUtility.LoadFileAsync(UserData.FileName, FileUtility.FolderOf(Globals.GetLastUserId())))
            ?? throw new InvalidDataException("The stored user's record is empty.");

    /// <summary>So that the last user need not type their address again.</summary>
    static async Task checkLastUserEmail(Action<OrvaneAction> dispatch)
    {
        if (!Globals.HasValidLastUserData()) return;
        try
        {
            // A record without attributes, credentials or address, or with an empty address,
            // leaves the login form as it is.
            if ((await ReadLastUser()).Attributes?.Credentials?.Email is { Length: > 0 } email) dispatch(new(ACTIONS.LOGIN_EMAIL_AUTOFILL, email));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Logger.Log("The last user's record could not be read: {0}", exception.Message);
        }
    }
}
