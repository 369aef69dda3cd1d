/*
 * Supplies the strip that confirms sending every camera to a place, and renders a
 * RegionSelectIndicator there for as long as HostIsMovingPlayer is set. TemplatePath and the
 * attribute on Build carry the same template name.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Marks the place that the coach has tapped, and asks whether every camera should go there.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkedHostConfirmMovePlayer : HostConfirm<NetworkedHostConfirmMovePlayer.Props>
{
    public struct Props
    {
        public NetworkState Network;
        public RouteState RouteState;
    }

    static string TemplatePath(Props props) => "NetworkingMovePlayerMenu";

    [Template("NetworkingMovePlayerMenu")]
    public static SceneObject Build() => Screen(
        "NetworkingMovePlayerMenu", "Send everyone here?", "Every camera will move to the mark.", ACTIONS.CONFIRM_PLAYER_MOVE,
        (confirm, cancel) => new NetworkedHostConfirmMovePlayer { confirmButton = confirm, cancelButton = cancel });

    protected override IReadOnlyList<Element> Render()
    {
        if (!props.Network.HostIsMovingPlayer) return NoChildren;
        // The point is flat: its Y becomes the depth Z, and the height is 0. A point (3, 5) is
        // marked at (3, 0, 5).
        var place = new Vector3(props.Network.PlayerMoveToPoint.X, 0, props.Network.PlayerMoveToPoint.Y);
        return [RegionSelectIndicator.Element.Parent(Object.Root).Location(place).Color(Globals.Colors.SelectedAlt)];
    }
}
