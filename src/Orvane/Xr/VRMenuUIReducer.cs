namespace Orvane;

public static class VRMenuUIReducer
{
    public static VRMenuUIState Reduce(VRMenuUIState old, OrvaneAction action, PracticeModeState practiceMode) => old;
}
