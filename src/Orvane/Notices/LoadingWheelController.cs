/*
 * Covers the screen with a veil, a turning wheel and a text as long as LoadingState counts open
 * requests. Screen builds it, and Render switches the whole object on or off.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Covers the screen while anybody asks the user to wait, and keeps keys from what lies behind.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LoadingWheelController : OrvaneComponent<LoadingWheelController.Props>
{
    public required Label LoadDescription { get; init; }

    public struct Props
    {
        public LoadingState LoadingState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        // The text is taken over only while the cover is on, so an update without an open request
        // changes nothing here.
        if (props.LoadingState.IsLoading) LoadDescription.Text = props.LoadingState.LoadingDescription;
        Object.SetActive(props.LoadingState.IsLoading);
        return NoChildren;
    }

    /// <summary>
    /// The controller is added last, since it needs the label made inside Holding. It sits on the
    /// very object it switches.
    /// </summary>
    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen() =>
        new SceneObject("LoadingWheel", new Canvas { Order = ScreenOrder.Loading, Rooms = [new(500, 330)] }, new Modal()).Holding(
        Plate(Theme.Veil).Fill(),
        Drawing(BrandContent.Current.LoadingWheel_Image.Address).With(new Engine.Ui.Spin()).Pin(Side.Center, 0, -20, 72, 72),
        Text("", Theme.Control with { Align = TextAlign.Center }).Pin(Side.Center, 0, 50, 600, 28).Out(out Label description))
        .With(new LoadingWheelController { LoadDescription = description });
}
