namespace Orvane;

public static class WorldObjectsReducer
{
    public static WorldObjectsState Reduce(WorldObjectsState old, OrvaneAction action) => old;
}
