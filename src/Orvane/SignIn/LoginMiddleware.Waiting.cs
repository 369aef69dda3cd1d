/*
 * Runs a sign-in operation with the loading wheel around it and turns its exception into something
 * the user sees. Start cancels the operation before it and keeps the new one's token source in
 * running, through which HandleAction cancels on a page change, logout or quit. The Failure given
 * along with the operation picks the actions: CheckFailed for the check of a cached login,
 * ConnectionFailed for a retry, SignInFailed for the two forms.
 */
using Engine;

namespace Orvane;

/// <summary>Lets the user wait for one thing at a time, and tells them how it ended.</summary>
public sealed partial class LoginMiddleware
{
    /// <summary>
    /// An operation dispatches its own success and reports failure by throwing.
    /// </summary>
    delegate Task Operation(Action<OrvaneAction> dispatch, CancellationToken cancel);
    delegate void Failure(Exception exception, Action<OrvaneAction> dispatch);

    void Start(string description, Action<OrvaneAction> dispatch, Operation operation, Failure failed)
    {
        running?.Cancel();
        // The local keeps this run's source, since running may hold a later one by the time this
        // run ends.
        var own = running = new CancellationTokenSource();
        World.Current.Jobs.Forget(Run(), description);

        async Task Run()
        {
            dispatch(new(ACTIONS.LOADING_WHEEL_REQUEST, description));
            try { await operation(dispatch, own.Token); }
            catch (Exception exception) { failed(exception, dispatch); }
            finally
            {
                // If B has started while A was still ending, running is B's and A must not clear
                // it, or B could no longer be cancelled. Clearing it before Dispose keeps others
                // from cancelling a disposed source; null also lets the forms be submitted again.
                if (running == own) running = null;
                own.Dispose();
                // Matches the request above on success, failure and cancel alike, so overlapping
                // runs each give back their own.
                dispatch(new(ACTIONS.LOADING_WHEEL_RELEASE));
            }
        }
    }

    static void CheckFailed(Exception exception, Action<OrvaneAction> dispatch)
    {
        switch (exception)
        {
            case OperationCanceledException:
                break;
            case NoResponseException:
                dispatch(new(ACTIONS.LOGIN_NO_INTERNET));
                break;
            case OrvaneDownException:
                Logger.Warn("orvane service down");
                dispatch(new(ACTIONS.LOGIN_ORVANE_SERVICE_DOWN));
                break;
            default:
                Logger.Warn("Unexpected exception: {0}", exception);
                break;
        }
    }

    static void ConnectionFailed(Exception exception, Action<OrvaneAction> dispatch)
    {
        // Whoever cancelled has already turned to something else, where this error would be out of
        // place.
        if (exception is OperationCanceledException) return;
        dispatch(new(exception is OrvaneDownException ? ACTIONS.LOGIN_ORVANE_SERVICE_DOWN : ACTIONS.LOGIN_NO_INTERNET));
        // The page looks as before: without a word one would not know that anything was tried.
        dispatch(new(ACTIONS.LOGIN_SHOW_ERROR, StillNoAnswer));
    }

    /// <param name="doing">For the log.</param>
    /// <param name="show">Shows an error on the form that was sent.</param>
    static void SignInFailed(Exception exception, string doing, ACTIONS show, Action<OrvaneAction> dispatch)
    {
        switch (exception)
        {
            case OperationCanceledException:
                // The service may have handled a registration before the cancel, hence the hint to
                // log in first. HandleAction hides old errors before it cancels, so this text is
                // not wiped by the same page change.
                dispatch(new(show, show == ACTIONS.LOGIN_SHOW_ERROR ? "Logging in was cancelled."
                    : "Signing up was cancelled. Your account may exist already: try to log in first."));
                break;
            case NoResponseException:
                dispatch(new(ACTIONS.LOGIN_NO_INTERNET));
                break;
            // There may be saved plays to go on with.
            case NotFromServiceException:
                dispatch(new(ACTIONS.LOGIN_NO_INTERNET));
                dispatch(new(ACTIONS.LOGIN_SHOW_ERROR, exception.Message));
                break;
            case InvalidFormInputException:
                // The exception itself is sent, not its text, so that FormError.Read can also tell
                // the field. FromAnswer below makes the same type out of the service's answer.
                dispatch(new(show, exception));
                break;
            case FailureStatusCodeException refusal:
                dispatch(new(show, FormError.FromAnswer(refusal.responseText)));
                break;
            case LoginException login:
                Logger.Error("LoginException while {0}: {1} \n\tRaw data: {2}", doing, login, login.Raw);
                dispatch(new(show, NULL_AUTH_FROM_WEB));
                break;
            default:
                Logger.Error("Error while {0}: {1} ", doing, exception);
                dispatch(new(show, UNKNOWN_CREDENTIAL_ERROR_MESSAGE));
                break;
        }
    }
}
