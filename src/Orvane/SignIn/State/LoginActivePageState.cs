/*
 * Holds which page of the sign-in scene is active and whether the update menu has been dismissed.
 */
using Kelvo;

namespace Orvane;

public enum LOGIN_PAGES
{
    LOGIN = 0,
    /// <summary>
    /// The register pages keep consecutive numbers, because LoginActivePageReducer steps between
    /// them by one.
    /// </summary>
    REGISTER_ROLE_SELECT = 1,
    REGISTER_TEAM_INVITE = 2,
    REGISTER_ACCOUNT_FORM = 3,
    NO_INTERNET_NO_CONFIG = 10,
    NO_INTERNET_CACHED_CONFIG = 11,
}

public sealed class LoginActivePageState : BaseStateContainer
{
    public LOGIN_PAGES ActivePage = LOGIN_PAGES.LOGIN;
    public bool UpdateMenuDismissed;

    public bool RegistrationIsActive =>
        ActivePage is LOGIN_PAGES.REGISTER_ROLE_SELECT or LOGIN_PAGES.REGISTER_TEAM_INVITE or LOGIN_PAGES.REGISTER_ACCOUNT_FORM;
}
