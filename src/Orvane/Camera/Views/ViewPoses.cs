using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where a camera stands, and its pitch, yaw and roll in degrees.</summary>
public readonly record struct CameraPose(Vector3 Position, Vector3 Rotation)
{
    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float Lens { get; init; } = CameraState.WideLens;

    public static CameraPose LookingAt(Vector3 position, Vector3 target) => new(position, Angles.ToEuler(Angles.Look(target - position)));
}

/// <summary>Works out the pose of the current view from the state.</summary>
readonly struct ViewPoses(
    CameraState camera, ActivePlayState activePlay, ActiveModeState activeMode, PracticeModeState practice, WorldObjectsState worldObjects,
    ControlledPlayersState controlledPlayers, ControlledInstantsState controlledInstants, VRState vr, HardwareState hardware,
    PlayerTimeBasedState playerTimeBased, TimeState time)
{
    /// <summary>Degrees by which a practising player looks down: the ring in which they are to catch stays in sight up to the last step.</summary>
    const float LookAtWay = 12;

    readonly Vector3 position = camera.UserInputPositionOffset;
    readonly Vector3 rotation = camera.UserInputRotationOffset;
    readonly bool isSetUp = activeMode.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP;

    public static ViewPoses Of(OrvaneState state) => new(
        state.CameraState, state.ActivePlayState, state.ActiveModeState, state.PracticeModeState, state.WorldObjectsState,
        state.ControlledPlayersState, state.ControlledInstantsState, state.VRState, state.HardwareState, state.PlayerTimeBasedState,
        state.TimeState);

    /// <summary>None while there is nobody whom the view could follow.</summary>
    public CameraPose? Current => camera.CameraView switch
    {
        CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D => new(position, rotation),
        CAMERA_VIEWS.VR => new(position.Flat(), rotation),
        CAMERA_VIEWS.THIRD => Orbit(),
        CAMERA_VIEWS.FIRST => Eyes(ActivePlayer, rotation),
        CAMERA_VIEWS.PRACTICE_FIRST when vr.UsingVR => PracticeInHeadset(),
        CAMERA_VIEWS.PRACTICE_FIRST => isSetUp ? FaceToFace() : Eyes(PractisingPlayer, new Vector3(rotation.X + LookAtWay, 0, 0)),
        CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE => Framing.Pose(),
        _ => null,
    };

    Transform? ActivePlayer => worldObjects.ActivePlayerTransform(activePlay);

    public Transform? PractisingPlayer => controlledPlayers.CurrentFocusedPlayer?.Transform ?? ActivePlayer;

    Vector3? ActivePlayerLocation => playerTimeBased.PlayerInstantsById.GetValueOrDefault(activePlay.ActivePlayerId)?.LocationInstant.Location;

    PracticeFraming Framing => new(
        camera, worldObjects, isSetUp ? ActivePlayerLocation : PractisingPlayer?.Position, ActivePlayerLocation, PassPlace, Ahead?.Ways() ?? [], isSetUp,
        vr.UsingVR);

    /// <summary>None outside a run, also while its play is being taken away.</summary>
    PlayAhead? Ahead => !isSetUp && practice.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.FINISHED
        && activePlay.ActivePlay != null && controlledPlayers.CurrentGhostPlayerId is { } ghost
        ? new PlayAhead(activePlay, ghost, time.AnimationTime) : null;

    /// <summary>Where the practising user's pass would go, or the ring in which they are to catch one.</summary>
    Vector3? PassPlace
    {
        get
        {
            if (Ahead is not { } ahead) return null;
            if (controlledInstants.UserOf(controlledPlayers) is { IsCarrier: true } user)
            {
                if (user is { Instant.ActionInstant: PlayerPassBaseInstantData, Target: { IsDestroyed: false } target }) return target.Transform.Position;
                return worldObjects.PlayerTransformForId.GetValueOrDefault(ahead.Receiver ?? "").Live()?.Position;
            }

            if (!practice.GetPathDrawingVisibility()) return null;
            NextCatch? next = NextCatch.Of(activePlay, controlledPlayers.CurrentGhostPlayerId, time.AnimationTime);
            return next is { IsSoon: true } ? next.Value.Place : null;
        }
    }

    CameraPose? Orbit()
    {
        if (ActivePlayerLocation is not { } player) return null;
        Vector3 target = player + new Vector3(0, CameraReferences.PlayerCameraTarget, 0);
        return CameraPose.LookingAt(target + Around(rotation), target);
    }

    CameraPose? Eyes(Transform? player, Vector3 lookAround)
    {
        if (player == null) return null;
        Vector3 facing = Angles.ToEuler(Angles.Look(player.Forward)) + lookAround;
        if (!vr.UsingVR)
        {
            float height = player.Object.Get<IPlayerFigure>()?.GetHeight() ?? PracticeFraming.PlayerHeight;
            return new(player.Position + new Vector3(0, height - AthleteMeasures.EyesBelowTop, 0), facing);
        }

        Vector3 head = HeadsetCamera.Position(hardware);
        return new(player.Position + HeadsetCamera.Turned(rotation.Y, head - head.Flat()) - HeadsetCamera.Turned(facing.Y, head), facing);
    }

    /// <summary>While practice is set up the camera looks the player in the face, a little past them; a close defender makes it step aside.</summary>
    CameraPose? FaceToFace()
    {
        if (ActivePlayer is not { } player) return null;
        float chest = CameraReferences.PlayerCameraTarget;
        Vector3 orbit = CameraReferences.PracSetupInitialFirstCameraAngle;
        foreach (float aside in (ReadOnlySpan<float>)[0, 30, -30, 60, -60])
        {
            Vector3 eye = EyeAt(aside);
            if (!IsHidden(player, eye)) return Facing(eye, aside);
        }

        return Facing(EyeAt(0), 0);

        Vector3 EyeAt(float aside) => player.Position + new Vector3(0, chest / 4, 0) + Around(orbit with { X = orbit.X - player.Euler.Y - aside });

        CameraPose Facing(Vector3 eye, float aside) => CameraPose.LookingAt(eye, player.Position + new Vector3(0, chest, 0)
            + HeadsetCamera.Turned(player.Euler.Y + aside, CameraReferences.PracSetupFirstPersonLookAtOffset));
    }

    /// <summary>Whether somebody stands between a player and an eye that is near.</summary>
    bool IsHidden(Transform player, Vector3 eye)
    {
        const float Breadth = 0.8f;
        Vector3 way = (eye - player.Position).Flat();
        float distance = way.Length();
        foreach (Transform each in worldObjects.PlayerTransformForId.Values)
        {
            if (each == player || each.Live() == null) continue;
            Vector3 place = (each.Position - player.Position).Flat();
            float along = Vector3.Dot(place, way) / distance;
            if (along > 0 && along < distance + Breadth && Vector3.Distance(place, way * along / distance) < Breadth) return true;
        }

        return false;
    }

    CameraPose? PracticeInHeadset()
    {
        if (isSetUp)
            return Framing.Pose() is { } drive ? drive with { Position = drive.Position - AthleteMeasures.EyeHeight * Vector3.UnitY } : null;
        if (practice.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED || PractisingPlayer is not { } player) return null;
        return new((player.Position - HeadsetCamera.Turned(rotation.Y, HeadsetCamera.Position(hardware))).Flat(), rotation);
    }

    /// <param name="orbit">Azimuth from +x towards +z, distance, and angle from the vertical.</param>
    static Vector3 Around(Vector3 orbit)
    {
        (float sinAround, float cosAround) = MathF.SinCos(orbit.X * Angles.ToRadians);
        (float sinDown, float cosDown) = MathF.SinCos(orbit.Z * Angles.ToRadians);
        return orbit.Y * new Vector3(cosAround * sinDown, cosDown, sinAround * sinDown);
    }
}
