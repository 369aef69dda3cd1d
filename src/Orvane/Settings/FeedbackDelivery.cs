/*
 * Waits among the store's actions for the one that submits feedback, and delivers the text in the
 * background while the action goes on unchanged. Deliver logs the text and tries Post; without an
 * address, or when Post reports failure, Keep writes it to a file. The result comes back to the
 * user as a toast or an alert.
 */
using System.Globalization;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>
/// Brings the user's feedback to the makers, whole and whatever is set for error reports. What cannot be sent is kept on the
/// device; either way the user is told what really happened.
/// </summary>
public sealed class FeedbackDelivery : OrvaneMiddleware
{
    public const string Folder = "feedback";

    readonly World world = World.Current;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // Deliver puts its text together before its first await, so it holds what the user had
        // written when this action came by, whatever the state becomes later.
        if (action.Action == ACTIONS.SETTINGS_MENU_SUBMIT_FEEDBACK) world.Jobs.Forget(Deliver(state.UIState.SettingsUIState.CurrentFeedback), "feedback");
        return action;
    }

    async Task Deliver(Feedback feedback)
    {
        string message = $"Feedback: {feedback.Content}\nEmail: {feedback.Email}";
        world.Log.Message(message);
        // The store is still busy with the action that brought us here.
        await world.Jobs.NextFrame();

        Uri? address = world.Get<Addresses>().ErrorReports;
        // Without an address Post is not even tried, and the text goes straight to Keep.
        if (address != null && await Post(address, message))
            OrvaneStore.Instance.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Your feedback was sent. Thank you!");
        else
            OrvaneStore.Instance.Dispatch(ACTIONS.ALERT_POST, await Keep(message));
    }

    async Task<bool> Post(Uri address, string message)
    {
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(new
        {
            logger = "orvane",
            level = "information",
            message,
            extra = new Dictionary<string, string>
            {
                ["configurator-sport"] = Configurator.Sport.ToString(),
                ["app-version"] = Configurator.VersionNumber,
            },
        });
        // Only a missing answer or a failure status counts as not sent and leads to Keep. Other
        // exceptions pass on to the job.
        try
        {
            await new WebRequest("POST", address) { Body = body, ContentType = "application/json" }.SendAsync();
            return true;
        }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            return false;
        }
    }

    async Task<AlertInfo> Keep(string message)
    {
        // Milliseconds keep two texts of the same second in separate files, and the invariant
        // culture keeps the name the same whatever language the device is set to.
        string time = world.Outside.Calendar.GetUtcNow().ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture), name = $"{Folder}/{time}.txt";
        try
        {
            await world.Jobs.Run(() => world.Outside.Data.WriteText(name, message));
            return new AlertInfo("Your feedback could not be sent. It was saved on this device.", $"File in the program's data folder: {name}",
                "Feedback Saved");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return new AlertInfo("Your feedback could neither be sent nor saved.", exception.Message, "Feedback Not Sent");
        }
    }
}
