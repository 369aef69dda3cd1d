/*
 * Holds which legal text the sign-in scene shows and the two rectangles for showing it.
 */
using Kelvo;

namespace Orvane;

public enum LEGAL_PAGE { NONE, TERMS_OF_USE, PRIVACY_POLICY, EULA }

public sealed class LegalPanelState : BaseStateContainer
{
    public const string LAST_UPDATED = "Last Updated: ";

    /// <summary>
    /// Wide screens leave 0.2 free at the sides and 0.1 above and below; the portrait one swaps
    /// these.
    /// </summary>
    public static readonly UIRectResizeData AgreementViewRect_forLandscapeScreens = new((0.2f, 0.1f), (0.8f, 0.9f), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData AgreementViewRect_forPortraitScreens = new((0.1f, 0.2f), (0.9f, 0.8f), (0, 0), (0, 0), (0.5f, 0.5f));

    /// <summary>The agreement on show.</summary>
    public LEGAL_PAGE ActiveLegalPage = LEGAL_PAGE.NONE;
}
