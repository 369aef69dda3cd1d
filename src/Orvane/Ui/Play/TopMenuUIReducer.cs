/*
 * Returns the old top menu state itself; the other slices passed in, old and new, have no
 * influence on the result.
 */
namespace Orvane;

public static class TopMenuUIReducer
{
    public static TopMenuUIState Reduce(
        TopMenuUIState old, ActiveModeState newActiveMode, ActivePlayState newActivePlay, ActivePlayState oldActivePlay,
        PlayDrawerUIState newPlayDrawer, NetworkState newNetwork, PracticeModeState newPracticeMode, ConfigState newConfig,
        PlaybookUIState newPlaybook, TimeState newTime, TimeState oldTime, VRState newVr) => old;
}
