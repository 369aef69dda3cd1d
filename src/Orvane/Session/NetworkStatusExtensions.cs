namespace Orvane;

public static class NetworkStatusExtensions
{
    public static string Explanation(this NetworkState.NetworkStatus status) => status switch
    {
        NetworkState.NetworkStatus.IS_HOSTING => "Hosting",
        NetworkState.NetworkStatus.IS_CONNECTED_CLIENT => "Connected",
        NetworkState.NetworkStatus.SEARCHING_FOR_SERVERS => "Searching...",
        NetworkState.NetworkStatus.RECONNECTING => "Reconnecting...",
        _ => "Ready",
    };

    /// <summary>Takes part in a session, also as its host.</summary>
    public static bool IsClient(this NetworkState.NetworkStatus status) =>
        status is NetworkState.NetworkStatus.IS_HOSTING or NetworkState.NetworkStatus.IS_CONNECTED_CLIENT;
}
