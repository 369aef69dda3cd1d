namespace Orvane;

public static class PlaybookUIReducer
{
    public static PlaybookUIState Reduce(PlaybookUIState old, ConfigState config, ActivePlayState activePlay, OrvaneAction action) => old;
}
