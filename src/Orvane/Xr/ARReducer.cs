namespace Orvane;

public static class ARReducer
{
    public static ARState Reduce(ARState old, OrvaneAction action, SettingsState settings) => old;
}
