using Kelvo;

namespace Orvane;

public enum LEGAL_PAGE { NONE, TERMS_OF_USE, PRIVACY_POLICY, EULA }

/// <summary>A text that every user has to accept.</summary>
/// <param name="Accepted">The setting that holds the version which the user accepted.</param>
/// <param name="LastUpdated">Empty when it has no date.</param>
public sealed record Agreement(string Title, string File, SETTINGS Accepted, string LastUpdated)
{
    /// <summary>Raised when users have to accept a new text.</summary>
    public int Version { get; init; }

    public bool IsAccepted(SettingsState settings) => settings.GetSetting<int>(Accepted) >= Version;
}

public sealed class LegalPanelState : BaseStateContainer
{
    public const string LAST_UPDATED = "Last Updated: ";

    public static readonly UIRectResizeData AgreementViewRect_forLandscapeScreens = new((0.2f, 0.1f), (0.8f, 0.9f), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData AgreementViewRect_forPortraitScreens = new((0.1f, 0.2f), (0.9f, 0.8f), (0, 0), (0, 0), (0.5f, 0.5f));

    /// <summary>In the order in which they are to be accepted.</summary>
    public static readonly OrderedDictionary<LEGAL_PAGE, Agreement> Agreements = new()
    {
        { LEGAL_PAGE.TERMS_OF_USE, new("Terms of Use", "terms-of-use", SETTINGS.LEGAL_TERMS_ACCEPTED, "22 August, 2016") },
        { LEGAL_PAGE.PRIVACY_POLICY, new("Privacy Policy", "privacy-policy", SETTINGS.LEGAL_PRIVACY_POLICY_ACCEPTED, "3 August, 2016") },
        { LEGAL_PAGE.EULA, new("License Agreement", "license-agreement", SETTINGS.LEGAL_EULA_ACCEPTED, "") },
    };

    /// <summary>The agreement on show.</summary>
    public LEGAL_PAGE ActiveLegalPage = LEGAL_PAGE.NONE;
}
