/*
 * Returns the old settings menu state unchanged for every action.
 */
namespace Orvane;

public static class SettingsMenuUIReducer
{
    public static SettingsMenuUIState Reduce(SettingsMenuUIState old, OrvaneAction action) => old;
}
