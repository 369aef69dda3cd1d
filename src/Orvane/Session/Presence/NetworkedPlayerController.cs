using System.Globalization;
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Shows another user of the session: with a body who stands on the field in a headset, otherwise as a floating head.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class NetworkedPlayerController : OrvaneComponent<NetworkedPlayerController.Props>
{
    public struct Props
    {
        public PlayerData PlayerData;
        public NetworkState Network;
    }

    SceneObject body = null!; // found before the first render

    protected override void DidAwake() => body = Object.Children[0];

    protected override IReadOnlyList<Element> Render()
    {
        int id = int.Parse(PlayerIdUtils.BaseId(props.PlayerData.Id), CultureInfo.InvariantCulture);
        bool isKnown = props.Network.ConnectedPlayersByNetId.TryGetValue(id, out OrvaneNetworkedPlayerData user);
        body.SetActive(isKnown && user.HasCourtAvatar && id != NetworkState.SelfNetworkingId);
        if (!isKnown) return NoChildren;

        // A body stands on the ground, wherever its head is.
        Transform.Position = user.HasCourtAvatar ? user.Position with { Y = 0 } : user.Position;
        Transform.Rotation = Angles.FromEuler(new Vector3(0, user.EulerRotation.Y, 0));
        if (user.HasCourtAvatar || id == NetworkState.SelfNetworkingId) return NoChildren;
        return
        [
            NetworkedClientAvatar.Element.Key(string.Create(CultureInfo.InvariantCulture, $"NetwokedClientAvatar_{id}"))
                .NetworkedPlayerData(user).Spectating(props.Network.ObservedPlayerId == id),
        ];
    }

    protected override void Unmount()
    {
        // The object may be somebody else's next.
        body.SetActive(true);
        Remove();
    }
}
