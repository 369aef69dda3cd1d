namespace Orvane;

public static class PlaySetupReducer
{
    public static PlaySetupState Reduce(PlaySetupState old, OrvaneAction action, ActivePlayState activePlay) => old;
}
