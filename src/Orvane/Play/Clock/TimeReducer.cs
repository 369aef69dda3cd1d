namespace Orvane;

public static class TimeReducer
{
    public static TimeState Reduce(TimeState old, OrvaneAction action, ActiveModeState activeMode, ActivePlayState activePlay, VRState vr) => old;
}
