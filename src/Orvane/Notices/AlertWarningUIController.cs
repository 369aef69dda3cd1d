/*
 * Shows the notice held in AlertWarningUIState over everything behind a veil. Screen builds the
 * dialog and Render fills it from the state. Continue and cancelling the dialog both send
 * ALERT_CONTINUE, on which the reducer clears the notice and the next Render hides the canvas.
 * Folding the details is not part of the state: ShowDetails only switches objects.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows a notice until the user continues. Its details can be folded away.</summary>
[AutoGenerateComponentMethods]
public sealed partial class AlertWarningUIController : OrvaneComponent<AlertWarningUIController.Props>
{
    /// <summary>
    /// A child of the controller's own object, so hiding the dialog does not switch off the
    /// controller that has to show it again.
    /// </summary>
    public required SceneObject AlertWarningCanvas { get; init; }
    public required Label TitleText { get; init; }
    public required Label WarningText { get; init; }
    public required Label MoreInfoText { get; init; }
    public required Button ExpandDetailsButton { get; init; }
    public required Button ContractDetailsButton { get; init; }
    public required SceneObject DetailedDescriptionContainer { get; init; }
    public required ScrollView Details { get; init; }

    public struct Props
    {
        public AlertWarningUIState AlertWarningState;
    }

    protected override void DidAwake()
    {
        ExpandDetailsButton.Clicked.AddLasting(() => ShowDetails(true));
        ContractDetailsButton.Clicked.AddLasting(() => ShowDetails(false));
        // Cancelling only dispatches; the canvas is hidden by Render once the notice is gone from
        // the state. The Modal must be on the canvas that Screen builds, or this fails on null.
        AlertWarningCanvas.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.ALERT_CONTINUE));
    }

    protected override IReadOnlyList<Element> Render()
    {
        AlertWarningCanvas.SetActive(props.AlertWarningState.Visible());
        // With no notice the labels keep their last texts, unseen as the canvas is off.
        if (props.AlertWarningState.AlertInfo is not { } alert) return NoChildren;

        TitleText.Text = alert.Title;
        WarningText.Text = alert.Message;
        // New details start at the top, while a render with the same ones keeps the place the user
        // scrolled to. This must come before the label takes the new text, or the two would always
        // be equal.
        if (MoreInfoText.Text != alert.MoreInfo) Details.Offset = default;
        MoreInfoText.Text = alert.MoreInfo;
        // ShowDetails(false) switches the unfold button on, so it must run before that button is
        // switched off below. With empty details, the container and both buttons end up hidden. A
        // render while the notice stands also unfolds details the user had folded.
        ShowDetails(!string.IsNullOrEmpty(alert.MoreInfo));
        // They are there at first, or there are none to unfold.
        ExpandDetailsButton.Object.SetActive(false);
        return NoChildren;
    }

    /// <summary>
    /// Keeps just one of the two fold buttons on, the one that leads to the other condition.
    /// </summary>
    void ShowDetails(bool areShown)
    {
        DetailedDescriptionContainer.SetActive(areShown);
        ContractDetailsButton.Object.SetActive(areShown);
        ExpandDetailsButton.Object.SetActive(!areShown);
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen()
    {
        SceneObject details = Plate(Theme.Ink0, Theme.ControlRadius).With(new VerticalLayout()).Holding(Scrolling(
            Text("", Theme.Body with { Size = 15, LineHeight = 22 }, Theme.Text2).Out(out Label moreInfo).Fitted(), barInset: 6).Out(out ScrollView scroll));
        (moreInfo.Padding, moreInfo.Vertical) = (new Padding(14, 12, 24, 12), TextVertical.Top);
        // The box without height puts a second spacing of 12 between the details and Continue, so
        // they stand 24 apart.
        SceneObject panel = Panel().With(new VerticalLayout { Padding = 24, Spacing = 12 }).Fitted(margin: 24).Holding(
            Text("", Theme.Heading with { Wraps = true }).Out(out Label title),
            Text("", Theme.Body, Theme.Text2).Out(out Label message),
            Fold("chevron-down").Out(out Button expand),
            Fold("chevron-up").Out(out Button contract),
            details,
            Box().Sized(height: 0),
            Button("Continue", ButtonLook.Primary).Sends(ACTIONS.ALERT_CONTINUE).PressedByEnter().Sized(height: 48));
        SceneObject canvas = new SceneObject("AlertWarning", new Canvas { Order = ScreenOrder.Alert, Rooms = [new(500, 330)] }, new Modal()).Holding(
            Plate(Theme.Veil).Fill(),
            panel.Pin(Side.Center, 0, 0, 440, 300));

        return new SceneObject("Alert", new AlertWarningUIController
        {
            AlertWarningCanvas = canvas,
            TitleText = title,
            WarningText = message,
            MoreInfoText = moreInfo,
            ExpandDetailsButton = expand,
            ContractDetailsButton = contract,
            DetailedDescriptionContainer = details,
            Details = scroll,
        }).Holding(canvas.Off());
    }

    /// <summary>
    /// The text starts at 28, which is the icon's 20 and a gap of 8. Icon and text take the same
    /// tint, so they change together with the button's condition.
    /// </summary>
    static SceneObject Fold(string icon) => Pressable(ButtonLook.Quiet).Sized(height: 44).Holding(
        Icon(icon).With(new StateTint(ButtonLook.Quiet.Content)).Pin(Side.Left, 0, 0, 20, 20),
        Text("Details", Theme.Compact).With(new StateTint(ButtonLook.Quiet.Content)).Fill(new Padding(28, 0, 0, 0)));
}
