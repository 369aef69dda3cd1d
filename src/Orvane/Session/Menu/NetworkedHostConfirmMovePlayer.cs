using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Marks the place that the coach has tapped, and asks whether every camera should go there.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkedHostConfirmMovePlayer : OrvaneComponent<NetworkedHostConfirmMovePlayer.Props>
{
    public struct Props
    {
        public NetworkState Network;
        public RouteState RouteState;
    }

    public required Button confirmButton { get; init; }
    public required Button cancelButton { get; init; }

    static string TemplatePath(Props props) => "NetworkingMovePlayerMenu";
    static int MaxPoolSize(Props props) => 1;

    [Template("NetworkingMovePlayerMenu")]
    public static SceneObject Build()
    {
        SceneObject strip = ConfirmStrip.Build("Send everyone here?", "Every camera will move to the mark.", ACTIONS.CONFIRM_PLAYER_MOVE,
            out Button confirm, out Button cancel);
        return new SceneObject("NetworkingMovePlayerMenu", new Canvas { Order = ScreenOrder.Menus + 1 },
            new NetworkedHostConfirmMovePlayer { confirmButton = confirm, cancelButton = cancel }).Holding(strip);
    }

    protected override void DidAwake()
    {
        cancelButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
        confirmButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (!props.Network.HostIsMovingPlayer) return NoChildren;
        Vector2 point = props.Network.PlayerMoveToPoint;
        return [RegionSelectIndicator.Element.Parent(Object.Root).Location(new Vector3(point.X, 0, point.Y)).Color(Globals.Colors.SelectedAlt)];
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
