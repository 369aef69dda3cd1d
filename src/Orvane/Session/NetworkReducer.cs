namespace Orvane;

public static class NetworkReducer
{
    public static NetworkState Reduce(NetworkState old, OrvaneAction action) => old;
}
