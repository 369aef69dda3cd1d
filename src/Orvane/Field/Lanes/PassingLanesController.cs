/*
 * Yields one passing lane from the ball's carrier to each teammate, and none while lanes are
 * unwanted, nobody holds the ball or the carrier has no current instant. Render makes these checks
 * and finds the carrier; LanesFrom then splits the players by team and fills in the props of each
 * lane.
 */
using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>Shows to whom the holder of the ball can pass, and whose way is blocked.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PassingLanesController : OrvaneComponent<PassingLanesController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public PlayerTimeBasedState PlayerTimings;
        public BallTimeBasedState BallTimeState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        string? holderId = BallInstantDataUtils.GetCarrierId(props.BallTimeState.CurBallInstant());
        bool areWanted = props.ActivePlayState.ShowPassingLanes && props.ActiveModeState.ModeAllowsCourtVisuals();
        return areWanted && holderId != null && props.PlayerTimings.PlayerInstantsById.TryGetValue(holderId, out PlayerInstantData? holder)
            ? LanesFrom(holderId, holder) : NoChildren;
    }

    IReadOnlyList<Element> LanesFrom(string holderId, PlayerInstantData holder)
    {
        string? team = TeamOf(holderId);
        // Teams are compared as nullable ids: without an active play each one is null, so all
        // players land in the group of the carrier. A group without players reads as empty.
        ILookup<bool, PlayerInstantData> players = props.PlayerTimings.PlayerInstantsById.Values.ToLookup(player => TeamOf(player.PlayerId) == team);
        List<Vector3> opponents = [.. players[false].Select(player => player.LocationInstant.Location)];
        // The key joins both ids, so a lane keeps its key while its players move, and a new
        // carrier brings new keys.
        return
        [
            .. players[true].Where(player => player.PlayerId != holderId).Select(receiver => PassingLane.Element
                .Key($"{holderId}-to-{receiver.PlayerId}")
                .HiddenDefense(!props.ActivePlayState.ShowDefense)
                .CarrierLocation(holder.LocationInstant.Location)
                .ReceiverLocation(receiver.LocationInstant.Location)
                .OpposingTeam(opponents)),
        ];
    }

    string? TeamOf(string playerId) => props.ActivePlayState.ActivePlay?.Players.GetPlayerWithId(playerId)?.TeamId;
}
