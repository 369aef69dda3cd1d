namespace Orvane;

public static class AssignedPlayerReducer
{
    public static AssignedPlayerState Reduce(AssignedPlayerState old, OrvaneAction action) => old;
}
