using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Marks the player whom the coach has tapped, and asks whether everybody should look through that player's eyes.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkedHostConfirmAssignPlayer : OrvaneComponent<NetworkedHostConfirmAssignPlayer.Props>
{
    public struct Props
    {
        public NetworkState Network;
        public WorldObjectsState WorldObjects;
        public RouteState RouteState;
    }

    public required Button confirmButton { get; init; }
    public required Button cancelButton { get; init; }

    static string TemplatePath(Props props) => "NetworkingAssignPlayerMenu";
    static int MaxPoolSize(Props props) => 1;

    [Template("NetworkingAssignPlayerMenu")]
    public static SceneObject Build()
    {
        SceneObject strip = ConfirmStrip.Build("Send everyone to this player?", "They will see the play through this player’s eyes.",
            ACTIONS.CONFIRM_PLAYER_ASSIGN, out Button confirm, out Button cancel);
        return new SceneObject("NetworkingAssignPlayerMenu", new Canvas { Order = ScreenOrder.Menus + 1 },
            new NetworkedHostConfirmAssignPlayer { confirmButton = confirm, cancelButton = cancel }).Holding(strip);
    }

    protected override void DidAwake()
    {
        cancelButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
        confirmButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
    }

    protected override IReadOnlyList<Element> Render()
    {
        string? id = props.Network.PlayerAssignToId;
        if (!props.Network.HostIsMovingPlayer || id == null) return NoChildren;
        // Another play may have come meanwhile.
        if (props.WorldObjects.PlayerTransformForId.GetValueOrDefault(id).Live() is not { } place || place.Object.Get<PlayerCharacter>() is not { } player) return NoChildren;
        return [PlayerSelectIndicator.Element.Key($"playerSelect-{id}-network").Parent(place.Object.Root).Player(player).AnswerIsSelected(true)];
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
