namespace Orvane;

public static class HardwareReducer
{
    public static HardwareState Reduce(HardwareState old, OrvaneAction action) => old;
}
