using Kelvo;

namespace Orvane;

/// <summary>Who asks the user to wait, and which jobs run in the background.</summary>
public sealed class LoadingState : BaseStateContainer
{
    public string LoadingDescription = "";

    /// <summary>Requests that have not been released.</summary>
    public int NumLoadingPocesses;

    /// <summary>Shared by all copies of this slice.</summary>
    public readonly Dictionary<Notification.PROCESSES, Notification> NotificationTrayProcesses = [];

    public bool IsLoading => NumLoadingPocesses > 0;
}
