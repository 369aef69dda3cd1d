/*
 * Shows a modal screen while the active mode is ERROR and tells the user what became of the error
 * report. Screen builds the canvas switched off, and Render switches it on or off and fills in the
 * text. The buttons only send actions: ErrorHandlingMiddleware answers them, and for feedback it
 * dispatches ERROR_CONTINUE before it opens the settings and their form.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Covers everything after a failure, until the user goes on.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ErrorMenuUIController : OrvaneComponent<ErrorMenuUIController.Props>
{
    const string errorParagraph1Part1 = "We encountered a critical error and are unable to recover. ";
    /// <summary>
    /// Ends in a space because Render puts the product name and a full stop after it.
    /// </summary>
    const string errorParagraph1Part2Enabled = "The error has been reported to our development team so we can improve future versions of ";
    const string errorParagraph1Part2Disabled = "The error has not been reported to our development team due to your permissions settings.";
    const string errorParagraph1Part2Kept = "A report of the error has been kept on this device.";
    const string errorParagraph2 =
        "If you would like to provide additional feedback about this error or the app in general, you can do so at any time in the Settings menu.";

    public required SceneObject ErrorMenuCanvas { get; init; }
    public required Label ErrorTextBody { get; init; }
    public required SceneObject SubmitFeedbackButton { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public SceneState SceneState;
        public SettingsState SettingsState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool isShown = props.ActiveModeState.ActiveMode == ACTIVE_MODES.ERROR;
        ErrorMenuCanvas.SetActive(isShown);
        // While hidden, the button and the text stay as they were. They are set anew by each
        // render that shows the screen, from the permission and the address as they are then.
        if (!isShown) return NoChildren;
        // The form is part of the settings, which the sign-in has none of.
        SubmitFeedbackButton.SetActive(props.SceneState.ActiveScene == SCENES.SPORT);

        // The order matters. A refused permission comes first, since then nothing is reported,
        // whether or not there is an address. With permission but no address, ErrorReports writes
        // the report to the device, and only with an address does the text speak of the
        // development team.
        string whatBecameOfIt =
            !props.SettingsState.GetSetting<bool>(SETTINGS.PERMISSIONS_REPORT_ERRORS) ? errorParagraph1Part2Disabled
            : World.Get<Addresses>().ErrorReports == null ? errorParagraph1Part2Kept
            : $"{errorParagraph1Part2Enabled}{World.Outside.Device.ProductName}.";
        ErrorTextBody.Text = $"{errorParagraph1Part1}{whatBecameOfIt}\n\n{errorParagraph2}";
        return NoChildren;
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen()
    {
        // The row is 492 wide: two buttons of 240 and the gap of 12 between them. The body label
        // starts empty because its text depends on the state that Render reads.
        SceneObject canvas = new SceneObject("ErrorMenu", new Canvas { Order = ScreenOrder.Error, Rooms = [new(680, 440)] }, new Modal()).Holding(
            Plate(Theme.Ink0).Fill(),
            Icon("warning", Theme.Warning).Pin(Side.Center, 0, -170, 64, 64),
            Text("Something went wrong", Theme.Title with { Align = TextAlign.Center }).Pin(Side.Center, 0, -100, 640, 34),
            Text("", Theme.Body with { Align = TextAlign.Center }, Theme.Text2).Pin(Side.Center, 0, 20, 640, 170).Out(out Label body)
                .Set<Label>(text => text.Vertical = TextVertical.Top),
            Row(12, default,
                Button("Submit Feedback", ButtonLook.Secondary).Sends(ACTIONS.ERROR_SUBMIT_FEEDBACK).Sized(240, 56).Out(out Button feedback),
                Button("Continue", ButtonLook.Primary).Sends(ACTIONS.ERROR_CONTINUE).PressedByEnter().Sized(240, 56))
                .Set<HorizontalLayout>(row => row.Align = TextAlign.Center).Pin(Side.Center, 0, 150, 492, 56));
        // The controller sits on the parent object, so switching the canvas off leaves the
        // controller's own object active and able to switch it on again.
        return new SceneObject("ErrorScreen", new ErrorMenuUIController
        {
            ErrorMenuCanvas = canvas,
            ErrorTextBody = body,
            SubmitFeedbackButton = feedback.Object,
        }).Holding(canvas.Off());
    }
}
