/*
 * Shows the practising user's player as ControlledInstantsReducer has worked it out, and picks the
 * marks that lead the user back to the play. The first render registers this controller and
 * assigns the ghost, which is the same player under its autonomous id; Unmount takes both back.
 * Render looks up the player's info, moves the transform to it and hands it on to the child
 * elements. The reducer aims by the controller's forward direction while the stick is idle, so the
 * rotation set here matters to its later steps.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Moves the user's own copy of the player whose place they take.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class ControllablePlayerController : OrvaneComponent<ControllablePlayerController.Props>
{
    public struct Props
    {
        public PlayerData PlayerData;
        public ActivePlayState ActivePlayState;
        public CameraState CameraState;
        public ControlledInstantsState ControlledInstants;
        public CurrentSpeedState CurrentSpeedState;
        public IKState IKState;
        public PlayerFacingsState PlayerFacingsState;
        public PlayerTimeBasedState PlayerTimeBased;
        public PracticeModeState PracticeModeState;
        public PlayerStanceState StanceState;
        public TimeState TimeState;
    }

    /// <summary>
    /// Must be the id in its CONTROLLED form: the reducer keys PlayerInfoForId by that, and under
    /// another id Render would find nothing to show.
    /// </summary>
    public string GetPlayerId() => props.PlayerData.Id;

    public string GetTeamId() => props.PlayerData.TeamId;

    protected override IReadOnlyList<Element> Render()
    {
        string id = GetPlayerId();
        // Stands before the return below, which is taken while there is no info; a later render
        // would not make up for it.
        if (IsFirstRender)
        {
            Dispatch(ACTIONS.STORE_CONTROLLABLE_PLAYER, new StoreControllablePlayerData(id, this));
            Dispatch(ACTIONS.ASSIGN_PLAYER, (GhostId, id));
        }

        if (props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(id) is not { } info) return NoChildren;
        PracticeModeState run = props.PracticeModeState;
        float time = props.TimeState.AnimationTime;
        NextCatch? pass = info.IsCarrier || !run.GetPathDrawingVisibility() || run.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING
            ? null : NextCatch.Of(props.ActivePlayState, GhostId, time);
        // A catch that is not soon yet gets no ring, and MissedAt is then given no pass either, so
        // it goes by the ghost's place instead.
        Vector3? ring = pass is { IsSoon: true } next ? next.Place : null;
        // Set before the elements are built, because NextCatchMarks is given Transform.Position as
        // the user's place.
        Transform.Position = info.Instant.LocationInstant.Location;
        Transform.Rotation = Angles.FromEuler(0, props.PlayerFacingsState.AngleForPlayer.GetValueOrDefault(id), 0);
        return
        [
            OwnPointer.Element.IsShown(props.CameraState.CameraView != CAMERA_VIEWS.PRACTICE_FIRST)
                .IsCalling(run.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE),
            ControlledPlayerOverlays.Element.Info(info).dT(time - oldProps.TimeState.AnimationTime).DifficultyTier(run.DifficultyTier),
            NextCatchMarks.Element.Place(ring).User(Transform.Position).MissedAt(MissedAt(run, info.Instant, ring == null ? null : pass)),
            PlayerAnimator.Element.Parent(Object.Children[0]).PlayerData(props.PlayerData).Instant(info.Instant)
                .StanceInfo(props.StanceState.GetStanceInfoForPlayer(id)).SpeedScale(props.CurrentSpeedState.ControlledPlayerSpeedScale)
                .AnimateInstantly(props.TimeState.InstantAnimationTrigger),
            PlayerPerformanceTracker.Element,
            PlayerIkController.Element.IKData(props.IKState.IkDataById.GetValueOrDefault(id)),
        ];
    }

    /// <summary>Where the play, or its ghost, is ahead of the user.</summary>
    Vector3? MissedAt(PracticeModeState run, PlayerInstantData user, NextCatch? pass)
    {
        if (!run.GetPathDrawingVisibility() || run.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING || InstantDataComputer.LetsGo(user.ActionInstant)) return null;
        if (props.PlayerTimeBased.GetPlayerInstantWithId(GhostId) is not { LocationInstant.Location: var ghost }) return null;
        // With a ring up, the answer is the catch's place or nothing, never the ghost: the place
        // counts only while time is warped and the catch waits for the user.
        if (pass is { } next) return run.TimeWarped && next.WaitsFor(user.LocationInstant.Location, ghost) ? next.Place : null;
        Vector3 here = user.LocationInstant.Location;
        // Who is early has nowhere to go.
        return run.IsAstray(user.LocationInstant, ghost)
            && Course.Of(props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings, GhostId, here, props.TimeState.AnimationTime) != COURSE.EARLY ? ghost : null;
    }

    protected override void Unmount()
    {
        // With no live controller under this id, the reducer leaves the player's info as it is.
        Dispatch(ACTIONS.STORE_CONTROLLABLE_PLAYER, new StoreControllablePlayerData(GetPlayerId(), null));
        Dispatch(ACTIONS.UNASSIGN_PLAYER, GhostId);
        Remove();
    }

    /// <summary>
    /// Turns round the reducer's step from ghost id to CONTROLLED id; the play's timings and
    /// instants are looked up by this one.
    /// </summary>
    string GhostId => PlayerIdUtils.ChangeIdToType(GetPlayerId(), PlayerIdType.AUTONOMOUS);
}
