/*
 * Holds the answers and entries of the registration pages, the error on show and the panel's
 * layouts. RegisterPanelReducer fills it.
 */
using Kelvo;

namespace Orvane;

public enum ACCOUNT_TYPES { NONE, PLAYER, COACH }

public sealed class RegisterPanelState : BaseStateContainer
{
    public static readonly UIRectResizeData RegisterPanelRect_forLandscapeScreens = new((0.2f, 0.2f), (0.8f, 0.9f), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData RegisterPanelRect_forPortraitScreens = new((0.1f, 0.2f), (0.9f, 0.8f), (0, 0), (0, 0), (0.5f, 0.5f));

    public string? ErrorMessage;
    public APIRequest.FIELD ErrorField = APIRequest.FIELD.NONE;
    public ACCOUNT_TYPES AccountType = ACCOUNT_TYPES.NONE;

    /// <summary>Whether the user has a team's invitation; none until answered.</summary>
    public bool? TeamInviteActive;
    /// <summary>
    /// Goes back to null when the user answers that they have no invitation.
    /// </summary>
    public string? TeamInviteCode;
    public string? Email;
    public string? FirstName;
    public string? LastName;
    public string? Password;
    public string? PasswordConfirmation;

    /// <summary>
    /// Asks only that the five texts are not empty: it neither compares the passwords nor looks at
    /// the role or invitation.
    /// </summary>
    public bool FormIsFilled => new[] { Email, FirstName, LastName, Password, PasswordConfirmation }.All(text => !string.IsNullOrEmpty(text));
}
