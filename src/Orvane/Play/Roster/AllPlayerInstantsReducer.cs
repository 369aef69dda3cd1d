/*
 * Gathers the current instant of each player in PlayerDataState, choosing the source by player
 * type: the play's timeline, the practising user's instants or the network. The ids come from
 * PlayerDataReducer, whose prefixes must agree with the types handled here. A player of type
 * UNDEFINED throws.
 */
using System.Globalization;
using System.Numerics;
using Kelvo;

namespace Orvane;

public static partial class AllPlayerInstantsReducer
{
    [DerivedFrom<OrvaneState>]
    public static AllPlayerInstantsState Reduce(
        AllPlayerInstantsState old, PlayerDataState newPlayerData, PlayerTimeBasedState newPlayerTimeBased,
        ControlledInstantsState newControlledInstants, NetworkState newNetwork) => new()
        {
            InstantForId = newPlayerData.PlayerDataById.SelectValues((id, player) => player.playerType switch
            {
                PlayerIdType.AUTONOMOUS => newPlayerTimeBased.GetPlayerInstantWithId(id),
                PlayerIdType.CONTROLLED => newControlledInstants.PlayerInfoForId.GetValueOrDefault(id)?.Instant,
                PlayerIdType.NETWORKED => OfUser(id, newNetwork),
                _ => throw new InvalidOperationException($"playerId type with unknown type: {id}"),
            }),
        };

    /// <summary>Where another user says that they are; nothing before they have said so.</summary>
    static PlayerInstantData? OfUser(string id, NetworkState network)
    {
        // Undoes the prefixing in PlayerDataReducer: "net:12" gives 12, the key in
        // ConnectedPlayersByNetId. A rest that is no whole number throws.
        int networkId = int.Parse(PlayerIdUtils.BaseId(id), CultureInfo.InvariantCulture);
        if (!network.ConnectedPlayersByNetId.TryGetValue(networkId, out OrvaneNetworkedPlayerData user)) return null;
        Vector3 position = user.Position;
        // Only position and turn about the vertical axis are taken over, so there is no action,
        // and speed and times are 0.
        return new PlayerInstantData(
            null,
            new PlayerFaceFixedDirectionInstantData(id, user.EulerRotation.Y, 0),
            new PlayerLocationInstantData(id, position, 0, 0, 0, 0),
            id);
    }
}
