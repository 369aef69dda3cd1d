/*
 * Shows a notice when a newer version is known and hides it once it is dismissed. Screen builds
 * the notice turned off; OnCreated takes the running version as the latest, and DidAwake compares
 * the two and calls Announce if LatestVersion has been raised in between. Render can just hide the
 * notice, after the Later button or a cancel has gone through the state.
 */
using System.Globalization;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Says once that there is a newer version of the program.</summary>
[AutoGenerateComponentMethods]
public sealed partial class UpdatePanelComponent : OrvaneComponent<UpdatePanelComponent.Props>
{
    public const string UPDATE_TEXT_FIRST_HALF = "A new version of ", UPDATE_TEXT_SECOND_HALF = " is available!";

    /// <summary>The notice with the veil behind it.</summary>
    public required SceneObject UpdateAvailable { get; init; }
    public required Label UpdateText { get; init; }

    /// <summary>The running one, until somebody who knows of a newer one says so before the first frame.</summary>
    public string LatestVersion { get; set; } = "";

    public struct Props
    {
        public LoginActivePageState ActivePage;
    }

    protected override void OnCreated()
    {
        // Equal versions compare as not newer, so without further news no notice appears. A value
        // set before this line runs would be overwritten.
        LatestVersion = Configurator.VersionNumber;
        // Cancelling sends the same action as the Later button, so both are remembered in the
        // state alike.
        UpdateAvailable.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.LOGIN_DISMISS_UPDATE));
    }

    protected override void DidAwake()
    {
        if (checkForUpdate(LatestVersion, Configurator.VersionNumber)) Announce();
    }

    /// <summary>
    /// Public, so the notice can also be raised by a caller without the comparison in DidAwake.
    /// </summary>
    public void Announce()
    {
        UpdateText.Text = UPDATE_TEXT_FIRST_HALF + World.Outside.Device.ProductName + UPDATE_TEXT_SECOND_HALF;
        UpdateAvailable.SetActive(true);
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Runs in each render after a dismissal, so a notice announced later is hidden again by
        // the next one.
        if (props.ActivePage.UpdateMenuDismissed) UpdateAvailable.SetActive(false);
        return NoChildren;
    }

    /// <summary>Compares versions part by part, as numbers; a part that is missing counts as older.</summary>
    public static bool checkForUpdate(string latestVersion, string currentVersion)
    {
        try
        {
            // Numbers and not text: "1.10" against "1.9" is decided by 10 > 9, so it is newer,
            // though as text it would sort first. The first part that differs settles it.
            int[] latest = Parts(latestVersion), current = Parts(currentVersion);
            for (int i = 0; i < Math.Min(latest.Length, current.Length); i++)
                if (latest[i] != current[i]) return latest[i] > current[i];
            // Reached when the shared parts are equal. "1.2.1" is newer than "1.2", and so is
            // "1.2.0", as the length alone counts.
            return latest.Length > current.Length;
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            // A part such as "2b", or a number too large for an int, ends here. The answer is then
            // false, so an unreadable version gives a log entry and no notice.
            Logger.Error("App version comparison could not be performed:\n\tlatest: {0}\n\tcurrent: {1}\n\t{2}",
                latestVersion, currentVersion, exception.Message);
            return false;
        }

        static int[] Parts(string version) => [.. version.Split('.').Select(part => int.Parse(part, CultureInfo.InvariantCulture))];
    }

    [SceneContent(SceneState.LoginSceneName, order: 20)]
    public static SceneObject Screen()
    {
        // The veil comes first so that it lies behind the panel, and both are switched together
        // with the notice.
        SceneObject notice = new SceneObject("UpdateAvailable", new UiRect(), new Modal()).Fill().Holding(
            Plate(Theme.Veil).Fill(),
            Panel().Pin(Side.Center, 0, -10, 440, 176).Holding(
                Text("", Theme.Heading with { Wraps = true }).At(24, 24, 320, 56).Out(out Label text),
                Button("Later", ButtonLook.Secondary).Named("LaterButton").Sends(ACTIONS.LOGIN_DISMISS_UPDATE).At(24, 104, 130, 48),
                Button("Update", ButtonLook.Primary, "save").Named("UpdateButton").Sends(ACTIONS.LOGIN_OPEN_APP_STORE_URL).At(166, 104, 250, 48)));
        // The component is on the parent, so it still wakes and can announce while the notice is
        // off.
        return new SceneObject("UpdateNotice",
            new Canvas { Order = ScreenOrder.Dialogs },
            new UpdatePanelComponent { UpdateAvailable = notice, UpdateText = text })
            .Holding(notice.Off());
    }
}
