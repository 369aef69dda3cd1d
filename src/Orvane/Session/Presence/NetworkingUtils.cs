using System.Numerics;

namespace Orvane;

public static class NetworkingUtils
{
    /// <summary>For a user in front of a screen, who is where the camera is.</summary>
    public static void SendPlayerDataToHost(
        Action<OrvaneAction> dispatch, string? name, Vector3 pos, Vector3 eulerAngles, float fieldOfView, string? seenThrough) => Send(dispatch, new()
        {
            PlayerName = name,
            Position = pos,
            EulerRotation = eulerAngles,
            IdentifierColor = NetworkState.NetworkIdColor,
            FieldOfView = fieldOfView,
            SeenThrough = seenThrough,
        });

    /// <param name="onCourt">The user stands among the players and has a body there.</param>
    public static void SendPlayerDataToHost(
        Action<OrvaneAction> dispatch, string? name, HardwareState.VrHardwareInfo hmd, string deviceName,
        HardwareState.VrHardwareInfo leftHand, HardwareState.VrHardwareInfo rightHand, bool onCourt, string? seenThrough) => Send(dispatch, new()
        {
            PlayerName = name,
            HasCourtAvatar = onCourt,
            Position = hmd.Position,
            EulerRotation = hmd.Rotation,
            IdentifierColor = NetworkState.NetworkIdColor,
            HandTracking = true,
            VrDeviceName = deviceName,
            LeftHandPosition = leftHand.Position,
            RightHandPosition = rightHand.Position,
            LeftHandEuler = leftHand.Rotation,
            RightHandEuler = rightHand.Rotation,
            FieldOfView = CameraState.WideLens,
            SeenThrough = seenThrough,
        });

    /// <summary>First this device notes it for itself: sent, the action is the host's or a player's.</summary>
    public static void Send(Action<OrvaneAction> dispatch, OrvaneNetworkedPlayerData user)
    {
        var update = new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, user);
        dispatch(update);
        // Whoever heard of it may have moved the camera, and sent what is newer.
        if (!OrvaneStore.Instance.appState.NetworkState.ConnectedPlayersByNetId.GetValueOrDefault(NetworkState.SelfNetworkingId).Equals(user)) return;
        dispatch(new OrvaneAction(ACTIONS.NETWORK_SEND_ACTION, update));
    }
}
