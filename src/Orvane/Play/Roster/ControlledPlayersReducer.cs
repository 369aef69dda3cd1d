/*
 * Gives back the state it was handed, whatever the action.
 */
namespace Orvane;

public static class ControlledPlayersReducer
{
    public static ControlledPlayersState Reduce(ControlledPlayersState old, OrvaneAction action) => old;
}
