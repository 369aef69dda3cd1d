/*
 * Builds the panel that LoginActivePageComponent shows in place of the login form when there is no
 * connection. Both warnings occupy the same space, and the LoginNoConnectionWarningComponent
 * attached at the end switches between them as the status changes.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What can be done while nobody can sign in: wait, go on with the plays on the device, or look at the demo.</summary>
static class NoConnectionTemplate
{
    public static SceneObject Build(out SceneObject savedPlays)
    {
        SceneObject offline = Warning("offline", "You are offline", "Signing in needs the internet. Check your connection, then try again.");
        // Starts off, so that the two warnings do not lie on top of each other before the first
        // render.
        SceneObject down = Warning("service-down", "The service is not answering", "Your connection is fine. Please try again in a few minutes.").Off();
        // Handed out to the caller because LoginActivePageComponent turns it on for
        // NO_INTERNET_CACHED_CONFIG and off for other pages. The width of 0 with Stretched lets it
        // share the row with the demo button.
        savedPlays = Button("Saved Plays", ButtonLook.Secondary, "playbook").Named("SavedPlaysButton").Sends(ACTIONS.LOGIN_OFFLINE_LOAD_SAVED_PLAYS)
            .Stretched().Sized(width: 0);
        return new SceneObject("NoInternetPanel", new UiRect()).Holding(
            offline, down,
            Button("Try Again", ButtonLook.Primary, "refresh").Named("TryAgainButton").Sends(ACTIONS.LOGIN_CHECK_CONNECTION).At(0, 176, 500, 56),
            Row(12, default, savedPlays, LoginTemplate.DemoButton().Stretched().Sized(width: 0)).At(0, 244, 500, 56),
            Text("", Theme.Compact with { Wraps = true, MaxLines = 2 }, Theme.Error).Named("ErrorText").At(0, 312, 500, 44)
                .Set<Label>(label => label.Vertical = TextVertical.Top).Out(out Label error))
            .With(new LoginNoConnectionWarningComponent { NoInternetWarning = offline, OrvaneServiceDownWarning = down, ErrorMessageText = error })
            .Pin(Side.Center, 0, -36, 500, 300);
    }

    /// <summary>
    /// Fills the whole panel but draws in its upper part: the advice ends at 146, which leaves 30
    /// before the button at 176.
    /// </summary>
    static SceneObject Warning(string icon, string title, string advice) => Box(
        Icon(icon, Theme.Text2).At(-4, -24, 64, 64),
        Text(title, Theme.Title).At(0, 52, 500, 34),
        Text(advice, Theme.Body, Theme.Text2).Set<Label>(label => label.Vertical = TextVertical.Top).At(0, 94, 460, 52)).Named(title).Fill();
}
