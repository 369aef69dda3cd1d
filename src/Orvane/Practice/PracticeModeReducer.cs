/*
 * Returns the same practice state it was given, whatever the action and other states hold.
 */
namespace Orvane;

public static class PracticeModeReducer
{
    public static PracticeModeState Reduce(
        PracticeModeState old, OrvaneAction action, ActivePlayState activePlay, ActiveModeState activeMode,
        ControlledPlayersState controlledPlayers, TimeState time) => old;
}
