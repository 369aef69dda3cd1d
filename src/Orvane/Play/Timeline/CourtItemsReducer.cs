namespace Orvane;

public static class CourtItemsReducer
{
    public static CourtItemsState Reduce(CourtItemsState old, ActivePlayState newActivePlay, TimeState newTime) => old;
}
