/*
 * Turns a network status into display text, a yes or no on taking part, and a refusal for actions
 * that a session rules out. Refuses denies practice to host and connected client alike, through
 * IsClient, but quizzes and watching a playlist to the connected client alone. Null means no
 * objection, which is what RECONNECTING gets throughout.
 */
namespace Orvane;

public static class NetworkStatusExtensions
{
    /// <summary>
    /// NONE has no arm of its own and comes out as "Ready". The reducer stores the result as
    /// StatusText.
    /// </summary>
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

    /// <summary>What somebody is told who wants the field for themselves while the coach's play is on it.</summary>
    public static string? Refuses(this NetworkState.NetworkStatus status, ACTIONS action) => action switch
    {
        ACTIONS.LEARN_PANEL_PRACTICE when status.IsClient() => "There is no practice during a session",
        ACTIONS.OPTION_QUIZ_OPEN_MENU or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ
            when status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT => "Only the coach can start a quiz",
        ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH when status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT => "Only the coach can load plays",
        _ => null,
    };
}
