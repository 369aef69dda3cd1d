using Kelvo;

namespace Orvane;

public sealed class ToastMessageUIState : BaseStateContainer
{
    /// <summary>Waits to be shown; empty when there is none.</summary>
    public string? ToastMessage = "";

    /// <summary>Shows or hides toasts whatever the active mode says.</summary>
    public VISIBILITY? VisibilityOverride;
}
