/*
 * Hands back the old state unchanged, whatever the action is.
 */
namespace Orvane;

public static class TeamConfigurationReducer
{
    public static TeamConfigurationState Reduce(TeamConfigurationState old, OrvaneAction action) => old;
}
