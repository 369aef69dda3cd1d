using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How far the stick takes the user's player in one step.</summary>
/// <param name="others">Where everybody else is.</param>
readonly struct ControlledMovement(PlayerInputState input, CameraState camera, VRState vr, HardwareState hardware, IReadOnlyList<Vector3> others)
{
    /// <summary>The part of the top speed at which a user goes whose ghost stands still.</summary>
    const float Jog = 0.75f;

    /// <summary>Metres a second. Beside a ghost that hardly moves, a user who had to keep its pace would be stuck.</summary>
    const float Walk = 2;

    /// <summary>Metres behind the ghost from which on, and up to which, a user who runs after it gets faster.</summary>
    const float NearGhost = 0.5f, FarBehind = 3;

    /// <summary>How many times as fast as the ghost that is at most.</summary>
    const float CatchUp = 3;

    public ControlledPlayerInfo computeMovement(ControlledPlayerInfo player, PlayerInstantData ghost)
    {
        PlayerLocationInstantData location = player.Instant.LocationInstant;
        if (location is PlayerWaitInstantData)
        {
            location.Speed = 0;
            return player with { MoveOffset = Vector3.Zero };
        }

        Vector3 push = VectorUtils.GetRotatedInputVector(input.PlayerMoveBy, Azimuth);
        Vector3 offset = Sidestep.Past(others, location.Location, push * SpeedLimit(push, ghost, player.Instant)), move = offset;
        location.Speed = move.Length();
        if (vr.UsingVR) move = (move + OfHead(player.DeltaTime)).Flat();

        if (move == Vector3.Zero) location.Speed = 0;
        else location.Location = Vector3.Clamp(
            location.Location + move * player.DeltaTime, CameraReferences.PlayingFieldMinDimensions, CameraReferences.PlayingFieldMaxDimensions);
        if (location is PlayerMoveInstantData run) run.MoveDirectionAngle = Angles.Heading(move);
        return player with { MoveOffset = offset };
    }

    /// <summary>Through the player's own eyes the push has been turned already, and how far the user looks up or down is no direction.</summary>
    float Azimuth => camera.CameraView == CAMERA_VIEWS.PRACTICE_FIRST ? 0 : camera.UserInputRotationOffset.X;

    float SpeedLimit(Vector3 push, PlayerInstantData ghost, PlayerInstantData player)
    {
        if (input.SprintIsPressed) return PlayerCharacter.PlayerMaxSpeed;
        float its = ghost.LocationInstant.Speed, speed = its > Walk ? its : Blend.Lerp(Jog * PlayerCharacter.PlayerMaxSpeed, Walk, its / Walk);
        return Math.Clamp(speed * computeGhostCatchUpMultiplier(push, ghost, player), 0, PlayerCharacter.PlayerMaxSpeed);
    }

    static float computeGhostCatchUpMultiplier(Vector3 push, PlayerInstantData ghost, PlayerInstantData player)
    {
        if (push == Vector3.Zero) return 1;
        Vector3 way = ghost.LocationInstant.Location - player.LocationInstant.Location;
        float distance = way.Length(), towards = Vector3.Dot(push, distance == 0 ? push : way / distance);
        return 1 + (CatchUp - 1) * Blend.Inverse(NearGhost, FarBehind, distance) * Math.Clamp(towards, 0, 1);
    }

    /// <summary>Who wears a headset moves by walking, too.</summary>
    Vector3 OfHead(float seconds)
    {
        if (seconds == 0 || !hardware.VrHardwareInfoByDevice.TryGetValue(HardwareState.VR_DEVICE.HMD, out var head)) return Vector3.Zero;
        return HeadsetCamera.Turned(camera.UserInputRotationOffset.Y, head.Displacement) / seconds;
    }
}
