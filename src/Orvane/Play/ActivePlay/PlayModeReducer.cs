namespace Orvane;

public static class PlayModeReducer
{
    public static PlayModeStateContainer Reduce(PlayModeStateContainer old, OrvaneAction action) => old;
}
