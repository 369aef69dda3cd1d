using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Moves one of the play's own players: its place and heading follow the play's clock, forwards and backwards.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class AutonomousPlayerController : OrvaneComponent<AutonomousPlayerController.Props>
{
    public struct Props
    {
        public PlayerData PlayerData;
        public PlayerInstantData Instant;
        public ActivePlayState ActivePlayState;
        public PlayerTimeBasedState Ways;
        public PlayerStanceState StanceState;
        public TimeState TimeState;
    }

    Figure figure = null!;
    bool didDispatchTransform;
    int lastJump = -1;

    protected override void DidAwake() => figure = Object.GetBelow<Figure>(alsoInactive: true)!;

    protected override IReadOnlyList<Element> Render()
    {
        if (props.Instant is not { } instant || !props.ActivePlayState.IsPlayActive()) return NoChildren;

        // An action inside another one may have cleared the trigger before this player heard of it; the count stays.
        bool immediate = IsFirstRender || props.TimeState.JumpCount != lastJump;
        lastJump = props.TimeState.JumpCount;
        updatePlayerLocationAndAngle(instant);

        // When the play is over nobody is left in the middle of a throw.
        if (props.TimeState.PlayComplete && instant.ActionInstant != null)
            instant = new PlayerInstantData(null, instant.FacingInstant, instant.LocationInstant, instant.PlayerId);
        string id = props.PlayerData.Id;
        return
        [
            PlayerAnimator.Element.Parent(Object.Children[0]).Instant(instant).PlayerData(props.PlayerData)
                .StanceInfo(props.StanceState.GetStanceInfoForPlayer(id)).SpeedScale(1).AnimateInstantly(immediate),
            PlayerIkController.Element,
        ];
    }

    protected override void Unmount()
    {
        Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(props.PlayerData.Id, null));
        Remove();
    }

    void updatePlayerLocationAndAngle(PlayerInstantData instant)
    {
        Transform.LocalPosition = instant.LocationInstant.Location;
        if (Rehearsal.Of(props.ActivePlayState.ActivePlay!, props.Ways).RoleOf(instant.PlayerId) is { } role)
        {
            // Whoever hears of the player asks at once where its hands will be.
            figure.Play(role);
            Posture now = role.At(props.TimeState.AnimationTime);
            (Transform.LocalPosition, Transform.Rotation) = (now.Place, now.Turn);
        }

        dispatchTransform();
    }

    void dispatchTransform()
    {
        if (didDispatchTransform) return;
        didDispatchTransform = true;
        Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(props.PlayerData.Id, Transform));
    }
}
