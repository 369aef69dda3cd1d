namespace Orvane;

public static class PlaylistsPanelReducer
{
    public static PlaylistsPanelState Reduce(
        PlaylistsPanelState old, ConfigState newConfig, ConfigState oldConfig, PlaybookUIState newPlaybook, PlaybookUIState oldPlaybook,
        SettingsState newSettings, SettingsState oldSettings, ActiveModeState newActiveMode, VRState newVr) => old;
}
