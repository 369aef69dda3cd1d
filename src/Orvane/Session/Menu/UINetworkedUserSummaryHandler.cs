/*
 * Fills a row of the user list with a face in the user's colour, the name and an eye button for
 * the coach. Build makes the row as a template, and Render copies the props into it and moves it
 * to its place among its siblings. A click stores whom to observe, then opens the observing route.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>A user of the session in the menu's list. The coach can look through the eyes of all others.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class UINetworkedUserSummaryHandler : OrvaneComponent<UINetworkedUserSummaryHandler.Props>
{
    public struct Props
    {
        public bool DeviceIsHost;
        public Color ClientColor;
        public string ClientName;
        public int NetworkingId;

        /// <summary>In the list, from 0. Who came later may stand above others.</summary>
        public int Place;
    }

    public required Graphic coloredIndicator { get; init; }
    public required Label nameText { get; init; }
    public required Button observeButton { get; init; }

    static string TemplatePath(Props props) => "NetworkedUserSummary";

    [Template("NetworkedUserSummary")]
    public static SceneObject Build()
    {
        SceneObject face = UserFace.Build().Out(out RoundedImage plate);
        SceneObject name = Text("", Theme.Control with { MaxLines = 1 }).Stretched().Out(out Label label);
        SceneObject observe = IconButton("eye", ButtonLook.Secondary).Named("ObserveButton").Sized(56, 48).Out(out Button button);
        return Row(16, default, face, name, observe).Named("NetworkedUserSummary").Sized(height: 48)
            .Set<HorizontalLayout>(row => row.FillsAcross = false)
            .With(new UINetworkedUserSummaryHandler { coloredIndicator = plate, nameText = label, observeButton = button });
    }

    protected override void DidAwake() => observeButton.Clicked.AddLasting(() =>
    {
        // The id is stored before the route opens, so the window finds its user at the first
        // render.
        Dispatch(ACTIONS.HOST_OBSERVE, props.NetworkingId);
        Dispatch(ACTIONS.GO_TO_ROUTE, Routes.Networking.ObservePlayer);
    });

    protected override IReadOnlyList<Element> Render()
    {
        // Moves the row only when it stands elsewhere. The index is capped for the check: with
        // Place 3 and two children, child 1 is compared, which avoids reading past the end while
        // rows are still missing.
        if (Object.Parent!.Children[Math.Min(props.Place, Object.Parent.Children.Count - 1)] != Object) Object.SetSiblingIndex(props.Place);
        coloredIndicator.Color = props.ClientColor;
        nameText.Text = props.ClientName;
        // The host's id is -1 and one's own is 0, so the button is left to the other users, and to
        // the host's device.
        observeButton.Object.SetActive(props.DeviceIsHost && props.NetworkingId > 0);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
