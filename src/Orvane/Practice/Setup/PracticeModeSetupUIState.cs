/*
 * Holds whether the setup menu is visible, beside the fixed tier texts and panel sizes. Both text
 * lists are indexed by tier - 1, so each needs an entry for all four tiers.
 */
using Kelvo;

namespace Orvane;

public sealed class PracticeModeSetupUIState : BaseStateContainer
{
    public static readonly IReadOnlyList<string> TierPassAssistText = ["Strong", "Moderate", "Weak", "Off"];
    public static readonly IReadOnlyList<string> TierGhostText = ["Close", "Midrange", "Far", "Off"];

    public static readonly UIRectResizeData ParentUIRectSizes_forStandardScreens = new((0, 0.5f), (0, 0.5f), (50, -300), (450, 300), (0, 0.5f));
    public static readonly UIRectResizeData ParentUIRectSizes_forMobileScreens = new((0, 0), (0.35f, 1), (0, 0), (0, 0), (0.5f, 0.5f));

    public bool PracticeModeSetupMenuVisibile;
}
