using Kelvo;

namespace Orvane;

/// <summary>Shows the agreements that the user has still to accept, one after the other, and any that they want to read.</summary>
public static class LegalPanelReducer
{
    /// <param name="settings">As the same action has left them.</param>
    public static LegalPanelState Reduce(LegalPanelState old, OrvaneAction action, SettingsState settings)
    {
        var next = new Draft<LegalPanelState>(old);
        switch (action.Action)
        {
            case ACTIONS.SETTINGS_SET_INT when settingIsLegal(action.Get<(SETTINGS Setting, int)>().Setting):
            case ACTIONS.LOGIN_CHANGE_PAGE when action.Get<LOGIN_PAGES>() == LOGIN_PAGES.LOGIN:
            case ACTIONS.LOGIN_LEGAL_CLOSE:
                next.Edit.ActiveLegalPage = FirstUnaccepted(settings);
                break;
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
            case ACTIONS.LOGIN_LEGAL_SHOW:
                next.Edit.ActiveLegalPage = action.Get<LEGAL_PAGE>();
                break;
        }

        return next.Result;
    }

    static LEGAL_PAGE FirstUnaccepted(SettingsState settings) =>
        LegalPanelState.Agreements.FirstOrDefault(each => !each.Value.IsAccepted(settings)).Key;

    static bool settingIsLegal(SETTINGS setting) => LegalPanelState.Agreements.Values.Any(each => each.Accepted == setting);
}
