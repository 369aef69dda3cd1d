/*
 * Gives the players their headings for the current frame. Facings first answers for the play's own
 * players, from this moment alone. The controlled players follow, because they may start from the
 * heading just found for their autonomous counterpart; their turning is limited in speed, so it
 * also depends on the old state. Connected network players are entered last, with a heading of 0.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static partial class PlayerFacingsReducer
{
    /// <summary>Degrees a second by which the user's player turns round.</summary>
    const float FastestTurn = 720;

    [DerivedFrom<OrvaneState>]
    public static PlayerFacingsState Reduce(
        PlayerFacingsState old, PlayerTimeBasedState newPlayerTimeBased, ControlledInstantsState oldControlledInstants,
        ControlledInstantsState newControlledInstants, TimeState newTime, ActivePlayState newActivePlay, BallTimeBasedState oldBallTimeBased,
        BallTimeBasedState newBallTimeBased, WorldObjectsState newWorldObjects, CameraState newCamera, VRState newVr, NetworkState newNetwork, HardwareState newHardware)
    {
        if (newActivePlay.ActivePlay is not { } play) return old;

        PlayerFacingsState next = old.Clone();
        // A new dictionary drops players who are gone and leaves the old headings readable for the
        // turn below.
        next.AngleForPlayer = new(old.AngleForPlayer.Count);
        BallInstantData? playBall = newBallTimeBased.CurBallInstant();
        if (playBall == null && oldBallTimeBased.CurBallInstant() != null) WarnOfNoBall(newPlayerTimeBased);
        var facings = new Facings(play, newPlayerTimeBased, playBall, newTime.AnimationTime);
        foreach ((string id, PlayerInstantData instant) in newPlayerTimeBased.PlayerInstantsById) next.AngleForPlayer[id] = facings.AngleOf(instant);

        foreach ((string id, ControlledPlayerInfo player) in newControlledInstants.PlayerInfoForId)
        {
            // The autonomous player of the same id gives the starting heading, or 0 if there is
            // none. Once the controlled player's animation time has left 0, their own last heading
            // is used instead, so that the turn goes on from where it was.
            string ghost = PlayerIdUtils.ChangeIdToType(id, PlayerIdType.AUTONOMOUS);
            float before = next.AngleForPlayer.GetValueOrDefault(ghost);
            if (player.AnimationTime != 0) before = old.AngleForPlayer.GetValueOrDefault(id, before);
            Vector3? ball = newWorldObjects.BallTransformForType.GetValueOrDefault(BallType.Controllable).Live()?.Position;
            // Their step counts once, whatever else makes them look again.
            float turn = newControlledInstants == oldControlledInstants ? 0 : FastestTurn * player.DeltaTime;
            // The user's ball takes the place of the play's. With no position for it, a player
            // told to face the ball falls back on the heading before.
            float wanted = ControlledAngle(player, before, facings.WithBall(ball), newCamera, newVr, newHardware);
            // At animation time 0 and in the first-person view the wanted heading applies at once.
            // Otherwise the step is limited: a DeltaTime of 0.02 allows 720 * 0.02 = 14.4 degrees,
            // so a player at 0 who wants 90 gets to 14.4 in this frame.
            next.AngleForPlayer[id] = player.AnimationTime == 0 || newCamera.CameraView == CAMERA_VIEWS.PRACTICE_FIRST
                ? wanted : before + Math.Clamp(Angles.Difference(before, wanted), -turn, turn);
        }

        foreach (int id in newNetwork.ConnectedPlayersByNetId.Keys) next.AngleForPlayer[$"{PlayerIdUtils.NetworkedPrefix}{id}"] = 0;
        return next;
    }

    /// <summary>Somebody watches a ball that is nowhere. It is said when the ball goes, not in every frame after it.</summary>
    static void WarnOfNoBall(PlayerTimeBasedState players)
    {
        foreach (PlayerInstantData player in players.PlayerInstantsById.Values)
            if (player.FacingInstant is PlayerFaceBallInstantData face)
                Logger.Warn("Invalid state: FaceInstantType {0}, MoveInstantType {1}", face.GetType().Name, player.LocationInstant.GetType().Name);
    }

    /// <summary>The practising user's player looks where the play wants, or else where the user throws or runs.</summary>
    static float ControlledAngle(ControlledPlayerInfo player, float before, Facings facings, CameraState camera, VRState vr, HardwareState hardware)
    {
        // Whoever runs through the player's eyes loses the way when anything but their own hand turns them.
        if (camera.CameraView == CAMERA_VIEWS.PRACTICE_FIRST)
            return camera.UserInputRotationOffset.Y + (vr.UsingVR ? HeadsetCamera.Yaw(hardware) : 0);

        PlayerInstantData instant = player.Instant;
        Vector3 here = instant.LocationInstant.Location;
        // A facing set by the play wins even over a throw or a shot.
        if (instant.FacingInstant != null) return facings.AngleOf(instant, before);
        // A backhand takes 90 degrees off the heading to the receiver, so 120 becomes 30. Who
        // neither throws, shoots nor moves keeps the heading before.
        return instant.ActionInstant switch
        {
            PlayerPassInstantData pass => Angles.Heading(pass.ReceiverLocation - here) - Facings.BackhandTurn(pass),
            PlayerShootInstantData => Angles.Heading(Goals.ClosestTo(here) - here),
            _ when player.MoveOffset != Vector3.Zero => Angles.Heading(player.MoveOffset),
            _ => before,
        };
    }
}
