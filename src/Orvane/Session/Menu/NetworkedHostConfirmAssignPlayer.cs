/*
 * Supplies the strip that confirms sending everybody to a player, and renders a
 * PlayerSelectIndicator on the player named by PlayerAssignToId. TemplatePath and the attribute on
 * Build carry the same template name and have to change together.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Marks the player whom the coach has tapped, and asks whether everybody should look through that player's eyes.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkedHostConfirmAssignPlayer : HostConfirm<NetworkedHostConfirmAssignPlayer.Props>
{
    public struct Props
    {
        public NetworkState Network;
        public WorldObjectsState WorldObjects;
        public RouteState RouteState;
    }

    static string TemplatePath(Props props) => "NetworkingAssignPlayerMenu";

    [Template("NetworkingAssignPlayerMenu")]
    public static SceneObject Build() => Screen(
        "NetworkingAssignPlayerMenu", "Send everyone to this player?", "They will see the play through this player’s eyes.",
        ACTIONS.CONFIRM_PLAYER_ASSIGN,
        (confirm, cancel) => new NetworkedHostConfirmAssignPlayer { confirmButton = confirm, cancelButton = cancel });

    protected override IReadOnlyList<Element> Render()
    {
        string? id = props.Network.PlayerAssignToId;
        if (!props.Network.HostIsMovingPlayer || id == null) return NoChildren;
        // Another play may have come meanwhile.
        SceneObject? body = props.WorldObjects.PlayerTransformForId.GetValueOrDefault(id).Live()?.Object;
        // An id without an entry, an object that is gone and one without a PlayerCharacter all end
        // here: there is no mark, but the strip stays.
        if (body?.Get<PlayerCharacter>() is not { } player) return NoChildren;
        // The id is part of the key, so another player gives another key. The mark hangs on the
        // root of the player's body, not on this menu.
        return [PlayerSelectIndicator.Element.Key($"playerSelect-{id}-network").Parent(body.Root).Player(player).AnswerIsSelected(true)];
    }
}
