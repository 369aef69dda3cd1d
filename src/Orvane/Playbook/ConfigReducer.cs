namespace Orvane;

public static class ConfigReducer
{
    public static ConfigState Reduce(ConfigState old, OrvaneAction action, SettingsState settings) => old;
}
