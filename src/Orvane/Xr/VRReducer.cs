/*
 * Computes the next headset state from one action, chiefly the life of a jump. A start creates it,
 * previews fill in destination and facing, and an end or a cancel sets one flag and keeps the rest
 * for VRGamepadHandler to read.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class VRReducer
{
    public static VRState Reduce(VRState old, OrvaneAction action, SceneState scene, CameraValuesState cameraValues, HardwareState hardware)
    {
        var next = new Draft<VRState>(old);
        switch (action.Action)
        {
            case ACTIONS.VR_SET_ACTIVE:
                next.Edit.UsingVR = action.Get<bool>();
                break;
            case ACTIONS.VR_CONTROLS_SET:
                next.Edit.Controls = action.Get<VR_CONTROLS>();
                break;
            case ACTIONS.VR_TELEPORT_START when scene.ActiveScene != SCENES.LOGIN:
                // A fresh value also drops the cancelled flag, destination and facing of the last
                // jump.
                next.Edit.CurrentTeleport = new(action.Get<HAND>());
                break;
            case ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_POSITION:
                next.Edit.CurrentTeleport = old.CurrentTeleport with { Destination = action.Get<Vector3>() };
                break;
            case ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_ROTATION:
                next.Edit.CurrentTeleport = old.CurrentTeleport with { Facing = FacingAfter(action.Get<float>(), old, cameraValues, hardware) };
                break;
            case ACTIONS.VR_TELEPORT_END:
                next.Edit.CurrentTeleport = old.CurrentTeleport with { Teleporting = false };
                break;
            case ACTIONS.VR_TELEPORT_CANCEL:
                // Teleporting stays true, so the aim lasts until the stick is let go; Jump then
                // ends it and moves nobody.
                next.Edit.CurrentTeleport = old.CurrentTeleport with { Cancelled = true };
                break;
        }

        return next.Result;
    }

    /// <summary>The stick's angle counts from the way to the destination: straight up keeps looking away from where one stood.</summary>
    static Vector3 FacingAfter(float angle, VRState old, CameraValuesState cameraValues, HardwareState hardware)
    {
        const float Spot = 0.5f;
        // The headset's offset is relative to the rig, so it is turned by the rig's yaw before
        // being added.
        Vector3 user = cameraValues.CameraPosition + HeadsetCamera.Turned(cameraValues.CameraRotation.Y, HeadsetCamera.Position(hardware));
        Vector3 way = (old.CurrentTeleport.Destination - user).Flat();
        // Whoever stands at a wall and aims at it stays there, and may still turn round.
        if (way.Length() < Spot) way = HeadsetCamera.Turned(cameraValues.CameraRotation.Y, Vector3.UnitZ);
        // With the way along +Z the signed angle is 0, so a stick angle of 90 gives a facing of
        // 90.
        return new Vector3(0, angle - Angles.Signed(way, Vector3.UnitZ, Vector3.UnitY), 0);
    }
}
