/*
 * Builds a window with the picture of another user's view and keeps its name, colours and cover in
 * step with the network state. Build makes the tree as a template and hands the parts that change
 * to the component; Render looks up ObservedPlayerId among the connected players and fills those
 * parts. The exit button leaves the route and ends the observing. Unmount gives the object back to
 * the pool instead of destroying it.
 */
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows the coach what another user sees. The play can be stopped and scrubbed meanwhile.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class UINetworkObservationWindow : OrvaneComponent<UINetworkObservationWindow.Props>
{
    /// <summary>
    /// Serves as the outline's thickness and, negated, as its padding, so the outline's rectangle
    /// measures 750 by 426 around the window of 740 by 416.
    /// </summary>
    const float FrameWidth = 5;

    public struct Props
    {
        public NetworkState Network;
    }

    public required Button exitButton { get; init; }
    public required Graphic coloredIndicator { get; init; }
    public required Label nameText { get; init; }
    public required SceneObject clientDisconnectedOverlay { get; init; }

    /// <summary>Takes the user's colour too.</summary>
    public required Graphic Frame { get; init; }

    static string TemplatePath(Props props) => "NetworkObservationWindow";
    static int MaxPoolSize(Props props) => 1;

    [Template("NetworkObservationWindow")]
    public static SceneObject Build()
    {
        SceneObject gone = Plate(Theme.Ink0.WithAlpha(0.8f), Theme.ControlRadius).Named("Gone").Fill().Holding(
            Icon("offline", Theme.Text2).Pin(Side.Center, 0, -30, 48, 48),
            Text("This player has left", Theme.Heading with { Align = TextAlign.Center }).Pin(Side.Center, 0, 24, 400, 28));
        var row = new HorizontalLayout
        {
            Spacing = 12, Padding = new Padding(12, 10, 20, 10), Vertical = TextVertical.Middle, FillsAcross = false,
        };
        SceneObject name = Glass().With(row).Fitted(width: true).At(12, 12, 130, 56).Holding(
            UserFace.Build().Out(out RoundedImage face),
            Text("", Theme.Control with { MaxLines = 1 }).Out(out Label label));

        var seen = new RoundedImage { Sprite = new CameraSprite(ObservedPicture.Of(World.Current)), Corners = Theme.ControlRadius };
        var picture = new SceneObject("Picture", new UiRect(), seen);
        SceneObject window = Box(
            picture.Fill(),
            gone.Off(),
            Outline(Color.White, FrameWidth, Theme.PanelRadius)
                .Fill(new Padding(-FrameWidth, -FrameWidth, -FrameWidth, -FrameWidth)).Out(out RoundedImage frame),
            name,
            IconButton("close", ButtonLook.OnField).Named("ExitButton").Pin(Side.TopRight, 12, 12, 56, 56)
                .With(new EscapePresses()).Out(out Button exit));
        var canvas = new Canvas { Order = ScreenOrder.Menus + 1, Rooms = [new(780, 720)] };
        return new SceneObject("NetworkObservationWindow", canvas, new UINetworkObservationWindow
        {
            exitButton = exit,
            coloredIndicator = face,
            nameText = label,
            clientDisconnectedOverlay = gone,
            Frame = frame,
        }).Holding(window.Named("Window").Pin(Side.Center, 0, 16, 740, 416));
    }

    protected override void DidAwake() => exitButton.Clicked.AddLasting(() =>
    {
        // The route is left while the observed id is still set. With the order turned round, a
        // render in between would look up id 0 and could flash the cover.
        Dispatch(ACTIONS.GO_BACK_ROUTE);
        Dispatch(ACTIONS.HOST_OBSERVE_END);
    });

    protected override IReadOnlyList<Element> Render()
    {
        NetworkState network = props.Network;
        // The lookup fails once the user's entry is pruned. It succeeds again when the reducer
        // moves ObservedPlayerId to the new id of a user who came back with the same colour.
        bool isThere = network.ConnectedPlayersByNetId.TryGetValue(network.ObservedPlayerId, out OrvaneNetworkedPlayerData user);
        clientDisconnectedOverlay.SetActive(!isThere);
        // Name and colours keep their last values under the cover, since there is no user to read
        // them from.
        if (!isThere) return NoChildren;
        coloredIndicator.Color = Frame.Color = user.IdentifierColor;
        nameText.Text = user.PlayerName ?? "";
        return NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
