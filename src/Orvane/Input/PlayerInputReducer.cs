/*
 * Hands back the old state for every action and reads none of the other arguments.
 */
namespace Orvane;

public static class PlayerInputReducer
{
    public static PlayerInputState Reduce(
        PlayerInputState old, OrvaneAction action, CameraState camera, VRState vr, ControlledPlayersState controlledPlayers,
        HardwareState hardware) => old;
}
