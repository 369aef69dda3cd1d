namespace Orvane;

public static class PracticeModeUIReducer
{
    public static PracticeModeUIState Reduce(PracticeModeUIState old, OrvaneAction action, ActivePlayState activePlay) => old;
}
