namespace Orvane;

public static class PracticeModeSetupUIReducer
{
    public static PracticeModeSetupUIState Reduce(PracticeModeSetupUIState old, OrvaneAction action) => old;
}
