using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// One ball or disc. It goes by the play's clock alone: held and thrown by whoever has it, along its path while it flies,
/// and left to its own weight after a shot.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class Ball : OrvaneComponent<Ball.Props>
{
    public struct Props
    {
        public BallInstantData? Instant;
        public BallType Type;
        public bool IsGhost;
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public CameraState CameraState;
        public PlayModeStateContainer PlayModeState;
        public PracticeModeState PracticeModeState;
        public TimeState TimeState;
        public PlayerStanceState PlayerStanceState;
        public PlayerTimeBasedState PlayerState;
        public ControlledPlayersState ControlledPlayers;
        public ControlledInstantsState ControlledInstants;
        public WorldObjectsState WorldObjects;
        public VRState VrState;
    }

    /// <summary>How much of the way to the place where it is held the ball covers, for each second of the play.</summary>
    const float ballLerpSpeed = 20;

    /// <summary>Release height of a flight that nobody saw begin.</summary>
    float ballPassStartYEstimate;

    /// <summary>The ball's parent while nobody holds it.</summary>
    SceneObject defaultContainer = null!;
    RigidBody rigidbody = null!;
    BallAnimator animator = null!;

    /// <summary>
    /// The clock has jumped and not run since with the ball in anybody's hands: whoever has it has it at once, also when another body
    /// takes over from the one that was there.
    /// </summary>
    bool instantTriggerWasSet = true;
    int lastJump = -1;

    /// <summary>What the play's own ball does; a user's ball goes on from one moment to the next.</summary>
    BallRole? role;

    /// <summary>Seconds for which the clock has stood at the play's end: a ball that still falls then goes on until it lies still.</summary>
    float overtime, lastTime;

    static string TemplatePath(Props props) => BallTemplates.AddressFor(Configurator.Sport);

    /// <summary>Takes the balls that hang on a leaving player back to where they belong.</summary>
    public static void TakeBackFrom(SceneObject leaving)
    {
        foreach (Ball ball in leaving.GetAllBelow<Ball>(alsoInactive: true).ToArray()) ball.Object.SetParent(ball.defaultContainer);
    }

    /// <summary>Where a player's hands go for the play's ball: before a catch they are ready, in front of a body that still runs there.</summary>
    public Vector3 PlaceFor(IPlayerFigure player)
    {
        if (props.Instant is not BallPassInstantData coming || coming.ToPlayerId != player.ID || role?.PassOf(coming) is not { Pass: { } pass } flight)
            return Transform.Position;
        Posture then = player.At(flight.End);
        return player.At(props.TimeState.AnimationTime).ToField(then.ToBody(pass.endFlightPosition - then.Place));
    }

    static (string Name, int Layer) getInfo(BallType type, bool ghost) => (type, ghost) switch
    {
        (BallType.Controllable, _) => ("Controllable Ball", SceneLayers.Ball),
        (BallType.Autonomous, false) => ("Autonomous Ball", SceneLayers.Ball),
        (BallType.Autonomous, true) => ("Ghost Ball", SceneLayers.Ghost),
        _ => throw new UnrecognizedBallTypeException(type),
    };

    protected override void DidAwake()
    {
        ballPassStartYEstimate = Configurator.Sport == SPORTS.SOCCER ? 0 : 1.5f;
        defaultContainer = Object.Parent!;
        rigidbody = Object.Get<RigidBody>()!;
        animator = Object.Get<BallAnimator>()!;
        (Object.Name, int layer) = getInfo(props.Type, props.IsGhost);
        foreach (SceneObject each in Object.Walk()) each.Layer = layer;
        Dispatch(ACTIONS.SET_BALL_TRANSFORM, new SetBallTransformData(props.Type, Transform));
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool jumped = props.TimeState.JumpCount != lastJump;
        lastJump = props.TimeState.JumpCount;
        if (jumped) restoreScale();
        if (props.Instant is not { } instant) return NoChildren;

        if (props.Type == BallType.Autonomous && props.ActivePlayState.ActivePlay is { } play) return Follow(play, instant);
        instantTriggerWasSet |= jumped;
        float time = props.TimeState.AnimationTime, dT = time - oldProps.TimeState.AnimationTime;
        bool vrFirstPerson = props.VrState.UsingVR && props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST;
        (IPlayerFigure? carrier, PlayerActionInstantData? action) = findCarrier(BallInstantDataUtils.GetCarrierId(instant));

        // Free balls fall by their own weight; all others are put where the play wants them.
        rigidbody.IsKinematic = instant is not (BallShootEndInstantData or BallFreeInstantData);
        place(instant, oldProps.Instant, carrier, action, time, dT, vrFirstPerson);
        animator.AnimateStateAtTime(instant, time, dT);
        if (carrier != null && !jumped && dT != 0) instantTriggerWasSet = false;
        return [ControlledBallPhysics.Element];
    }

    IReadOnlyList<Element> Follow(PlayData play, BallInstantData instant)
    {
        var rehearsal = Rehearsal.Of(play, props.PlayerState);
        if (role?.Rehearsal != rehearsal) role = new BallRole(rehearsal, animator, rigidbody, id => findCarrier(id).Carrier);
        if (props.TimeState.AnimationTime < rehearsal.Option.PlayDuration) overtime = 0;
        Show(role, instant);
        Flight? flight = role.FlightOf(instant);
        Element overlays = BallOverlays.Element.Instant(instant).BallPass(flight?.Pass).BallShoot(flight?.Shot);
        return props.IsGhost ? [overlays, BallColorControls.Element] : [overlays];
    }

    protected override void OnFrame()
    {
        float time = props.TimeState.AnimationTime;
        bool stands = time == lastTime;
        lastTime = time;
        if (!mounted || !stands || role == null || props.Instant is not BallShootEndInstantData fall || time < role.Rehearsal.Option.PlayDuration) return;
        overtime += World.Clock.FrameTime;
        Show(role, fall);
    }

    void Show(BallRole role, BallInstantData instant)
    {
        if (role.At(instant, props.TimeState.AnimationTime + overtime) is { } spot) (Transform.Position, Transform.Rotation) = (spot.Place, spot.Turn);
    }

    protected override void Unmount()
    {
        Dispatch(ACTIONS.SET_BALL_TRANSFORM, new SetBallTransformData(props.Type, null));
        Object.Destroy();
    }

    void place(
        BallInstantData instant, BallInstantData? previous, IPlayerFigure? carrier, PlayerActionInstantData? action,
        float time, float dT, bool vrFirstPerson)
    {
        (wasDribbling, isDribbling) = (isDribbling, false);
        switch (instant)
        {
            case BallPassStartInstantData pass: handleBallPassStartInstantData(pass, carrier, dT, vrFirstPerson); break;
            case BallPassFlightInstantData flight: handleControllablePassFlight(previous, flight, time); break;
            case BallShootStartInstantData shot: handleBallShootStartInstantData(shot, carrier, dT, vrFirstPerson); break;
            case BallShootFlightInstantData flight: handleBallShootFlightInstantData(previous, flight); break;
            case BallShootEndInstantData end: handleBallShootEndInstantData(previous, end); break;
            default:
                if (carrier == null) break;
                // Before the user's own eyes it would hide whom they pass to.
                if (action is PlayerPrepareToPassInstantData) enterHoldPosition(props.CameraState.CameraView != CAMERA_VIEWS.PRACTICE_FIRST, carrier, dT);
                else if (action is PlayerHoldBallInstantData) enterHoldPosition(highHold: false, carrier, dT);
                else if (action is PlayerDribbleInstantData dribble) handleDribbleInstantData(dribble, carrier, time, dT, vrFirstPerson);
                break;
        }
    }

    (IPlayerFigure? Carrier, PlayerActionInstantData? Action) findCarrier(string? carrierId)
    {
        if (carrierId == null) return default;
        if (props.Type == BallType.Controllable && props.ControlledInstants.PlayerInfoForId.TryGetValue(carrierId, out ControlledPlayerInfo? user))
            return (props.ControlledPlayers.ControllablePlayersById.GetValueOrDefault(carrierId).Live()?.Object.Get<IPlayerFigure>(),
                user.Instant.ActionInstant);
        return (
            props.WorldObjects.PlayerTransformForId.GetValueOrDefault(carrierId).Live()?.Object.Get<IPlayerFigure>(),
            props.PlayerState.PlayerInstantsById.GetValueOrDefault(carrierId)?.ActionInstant);
    }

    /// <summary>Taller players hang larger parents on it.</summary>
    void restoreScale()
    {
        Vector3 world = Transform.Scale;
        if (world is { X: > 0, Y: > 0, Z: > 0 }) Transform.LocalScale /= world;
    }
}
