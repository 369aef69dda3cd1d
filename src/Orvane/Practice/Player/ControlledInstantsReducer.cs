using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Works out what the practising user's player does. The play goes on around it by its own timings; only this player goes by what
/// the user presses, from one moment to the next.
/// </summary>
public static partial class ControlledInstantsReducer
{
    [DerivedFrom<OrvaneState>]
    public static ControlledInstantsState Reduce(
        ControlledInstantsState old, IKState oldIk, PlayerInputState oldPlayerInput, PlayerInputState newPlayerInput,
        PracticeModeState oldPracticeMode, PracticeModeState newPracticeMode, TimeState oldTime, TimeState newTime,
        ActivePlayState newActivePlay, ActiveModeState newActiveMode, ControlledPlayersState newControlledPlayers,
        CurrentSpeedState newCurrentSpeed, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        WorldObjectsState newWorldObjects, VRState newVr, HardwareState newHardware, CameraState newCamera)
    {
        if (newActiveMode.ActiveMode != ACTIVE_MODES.PRACTICE_MODE) return old.IsEmpty ? old : new();

        List<string> ghosts = newControlledPlayers.AutonomousPlayerIdsToControl;
        PRACTICE_MODE_SUB_STATE stage = newPracticeMode.PracticeModeSubState;
        bool isNewStage = stage != oldPracticeMode.PracticeModeSubState;
        // This is a step from one moment to the next: what only looks different has to wait for it.
        bool isChanged = newTime.Dirty || newPlayerInput.Dirty || isNewStage;
        if (newPracticeMode.IsCovered || !isChanged && ghosts.Count == old.PlayerInfoForId.Count) return old;

        bool startsOver = isNewStage && stage == PRACTICE_MODE_SUB_STATE.INITIALIZING;
        ControlledInstantsState next = startsOver ? new() : old.Clone();
        if (stage == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE) return next;

        float t = newTime.AnimationTime, step = MathF.Max(t - oldTime.AnimationTime, 0);
        if (stage != PRACTICE_MODE_SUB_STATE.FINISHED) step *= newCurrentSpeed.ControlledPlayerSpeedScale;
        var buttons = new PracticeModeInputs(oldPlayerInput, newPlayerInput);
        Vector3[] others = [.. newPlayerTimeBased.PlayerInstantsById.Where(each => IsInTheWay(each.Key)).Select(each => each.Value.LocationInstant.Location)];
        var movement = new ControlledMovement(newPlayerInput, newCamera, newVr, newHardware, others);
        PlayerCharacter[] players = [.. newWorldObjects.PlayerTransformForId.Values.SelectNonNull(each => each.Live()?.Object.Get<PlayerCharacter>())];

        Dictionary<string, ControlledPlayerInfo> before = next.PlayerInfoForId;
        next.PlayerInfoForId = [];
        foreach (string ghost in ghosts)
        {
            string id = PlayerIdUtils.ChangeIdToType(ghost, PlayerIdType.CONTROLLED);
            if (newPlayerTimeBased.GetPlayerInstantWithId(ghost) is not { } ghostInstant) continue;
            next.PlayerInfoForId[id] = before.TryGetValue(id, out ControlledPlayerInfo? known)
                ? updateControlledPlayerInfo(known, ghostInstant, oldIk.IkDataById.GetValueOrDefault(id))
                : createInitialInfo(ghostInstant, newBallTimeBased.IsPlayerCarrier(ghost));
        }

        next.BallIsCaught = next.PlayerInfoForId.Keys.Any(id => oldIk.IkDataById.GetValueOrDefault(id) is { BallIsCaught: true });
        new ControlledBall(next, before, old.CurBallInstant, newBallTimeBased.CurBallInstant(), newActivePlay, t)
            .Go(newWorldObjects.BallTransformForType.GetValueOrDefault(BallType.Controllable).Live());
        return next;

        // A pass goes to whom the ring was round when the button was pressed, unless the user aims it elsewhere meanwhile: who taps it runs on,
        // and who lifts a finger from it aims no more.
        bool IsPassAimed() => buttons.PassButton switch
        {
            PracticeModeInputs.BUTTON_STATE.JUST_RELEASED => true,
            // Through the player's own eyes one aims by turning them.
            PracticeModeInputs.BUTTON_STATE.DOWN => !buttons.JoystickIsDown && newPlayerInput.ActionFacing == oldPlayerInput.ActionFacing,
            _ => false,
        };

        bool IsInTheWay(string id) => !ghosts.Contains(id) && !newActivePlay.Hides(id);

        ControlledPlayerInfo updateControlledPlayerInfo(ControlledPlayerInfo info, PlayerInstantData ghost, IkData? hands)
        {
            PlayerInstantData previous = info.Instant;
            if (newControlledPlayers.ControllablePlayersById.GetValueOrDefault(previous.PlayerId).Live() is not { } controller) return info;
            if (!info.IsCarrier && hands is { BallIsCaught: true }) info = info with { IsCarrier = true, HasMovedWithBall = false };

            List<PlayerActionTimingData> actions = newActivePlay.ActivePlay!.PlayTiming.PlayerTimings.GetActionsForPlayer(ghost.PlayerId);
            List<BallTimingData> balls = newActivePlay.ActivePlay.PlayTiming.BallTimings.ballTimings;
            Vector3 aim = buttons.JoystickIsDown ? buttons.ActionDirection : controller.Transform.Forward;
            // The last pass of a run stays with the one to whom it went, wherever the player turns then.
            if (stage != PRACTICE_MODE_SUB_STATE.FINISHED && !IsPassAimed())
                info = info with { Target = InstantDataComputer.GetTargetPlayerWithPassTiming(actions, balls, aim, controller, newPracticeMode, players, info.Target, t) };
            PlayerInstantData now = InstantDataComputer.GeneratePlayerInstantData(
                buttons, info, actions, balls, ghost.Clone(), previous, controller, newPracticeMode, t);
            now.PlayerId = previous.PlayerId;
            if (now.ActionInstant == null && hands != null && hands.State.HasState(IK_STATES.RECEIVING_BALL))
                now.ActionInstant = new PlayerReceiveInstantData(now.PlayerId, t, InstantDataComputer.WhileHeld, t);

            bool isThrown = InstantDataComputer.LetsGo(previous.ActionInstant) && !previous.ActionInstant!.IsSameAs(now.ActionInstant);
            info = movement.computeMovement(info with
            {
                Instant = now,
                IsCarrier = info.IsCarrier && !isThrown,
                DeltaTime = step,
                AnimationTime = info.AnimationTime + step,
            }, ghost);
            bool hasMoved = !now.LocationInstant.Location.IsNear(previous.LocationInstant.Location);
            return info with { HasMovedWithBall = info.HasMovedWithBall || hasMoved };
        }
    }

    /// <summary>The user's player begins where its ghost is, and as it is.</summary>
    static ControlledPlayerInfo createInitialInfo(PlayerInstantData ghost, bool isCarrier) =>
        new() { Instant = PlayerInstantData.CreateFirstControlledInstant(ghost, isCarrier), IsCarrier = isCarrier };
}
