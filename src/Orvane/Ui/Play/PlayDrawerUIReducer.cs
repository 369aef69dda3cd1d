/*
 * Returns the old play drawer state unchanged for every action.
 */
namespace Orvane;

public static class PlayDrawerUIReducer
{
    public static PlayDrawerUIState Reduce(PlayDrawerUIState old, OrvaneAction action) => old;
}
