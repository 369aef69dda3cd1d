/*
 * Holds what the login form contains, its error and the state of the connection, with layouts for
 * landscape and portrait screens. LoginPanelReducer fills the fields; a refresh of the store
 * brings back the defaults given here.
 */
using Kelvo;

namespace Orvane;

public enum CONNECTION_TYPES { CONNECTED, NO_INTERNET, ORVANE_DOWN }

public sealed class LoginPanelState : BaseStateContainer
{
    public static readonly UIRectResizeData LoginPanelRect_forLandscapeScreens = new((0.5f, 0.55f), (0.5f, 0.55f), (-250, -150), (250, 150), (0.5f, 0.5f));
    public static readonly UIRectResizeData LoginPanelRect_forPortraitScreens = new((0.5f, 0.45f), (0.5f, 0.45f), (-250, -225), (250, 225), (0.5f, 0.5f));
    public static readonly UIRectResizeData EmailFormRect_forLandscapeScreens = new((0, 0.7f), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData EmailFormRect_forPortraitScreens = new((0, 0.8f), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PasswordFormRect_forLandscapeScreens = new((0, 0.35f), (1, 0.65f), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PasswordFormRect_forPortraitScreens = new((0, 0.55f), (1, 0.75f), (0, 0), (0, 0), (0.5f, 0.5f));

    public string? Email;
    public string? Password;
    /// <summary>
    /// Null at first and empty after LOGIN_HIDE_ERROR, so both mean that there is no error.
    /// </summary>
    public string? ErrorMessage;
    /// <summary>
    /// NONE also goes with a message that belongs to no particular entry.
    /// </summary>
    public APIRequest.FIELD ErrorField = APIRequest.FIELD.NONE;

    /// <summary>The last user's, to be put into the form.</summary>
    public string? EmailAutofill;
    public CONNECTION_TYPES ConnectionStatus = CONNECTION_TYPES.CONNECTED;
}
