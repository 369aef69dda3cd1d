/*
 * Computes the next ConfigState for an action: the playbook and its status, the user's data,
 * progress with plays and scouting reports. Reduce wraps the old state in a Draft, lets the
 * matching case write through next.Edit, and returns next.Result, also when no case matches.
 * Payloads that arrive as JSON text go through ConfigDeserializer or ScoutingDeserializer first,
 * and an exception from parsing leaves Reduce, since nothing here catches it. The status moves to
 * LOADING with UPDATE_CONFIG, to the outcome of the check with CONFIG_AUTHENTICATE, and back to
 * NONE at log-out.
 */
using Engine.Rendering;
using Kelvo;

namespace Orvane;

public static class ConfigReducer
{
    public static ConfigState Reduce(ConfigState old, OrvaneAction action, SettingsState settings)
    {
        var next = new Draft<ConfigState>(old);
        switch (action.Action)
        {
            // Drops what belongs to the user. The demo playbook, its tutorial play and the court
            // images stay, as they do not depend on who is signed in.
            case ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT:
                (next.Edit.Config, next.Edit.ConfigStatus, next.Edit.CurrentUserData) = (new(), CONFIG_STATUS.NONE, null);
                next.Edit.PlayProgressionsById = [];
                (next.Edit.ScoutingReportUser, next.Edit.ActiveScoutingReportId, next.Edit.ScoutingReportsById) = (new(), "", []);
                break;
            case ACTIONS.STORE_USER_DATA:
                next.Edit.CurrentUserData = action.Get<UserData>();
                // Readers of the state can go through the team configurations without asking for
                // null.
                next.Edit.CurrentUserData.TeamConfigurations ??= [];
                break;

            case ACTIONS.SET_DEMO_CONFIG:
                next.Edit.DemoConfigText = action.Get<string>();
                // Derived from the text stored just above, so the two have to change together. The
                // id is empty when no play of the text can be read.
                next.Edit.TutorialPlayId = ConfigDeserializer.FirstPlayId(next.Edit.DemoConfigText);
                break;
            case ACTIONS.STORE_COURT_IMAGE:
                (COURT_TYPE type, PixelImage image) = action.Get<(COURT_TYPE, PixelImage)>();
                next.Edit.CourtImageByType[type] = image;
                break;

            case ACTIONS.LOAD_CONFIG:
                next.Edit.Config = ConfigDeserializer.LoadConfig(action.Get<string>());
                break;
            case ACTIONS.LOAD_DEMO_CONFIG:
                // Reads the text that SET_DEMO_CONFIG has stored, so that action has to come
                // first. The result replaces the whole playbook.
                next.Edit.Config = ConfigDeserializer.LoadConfig(old.DemoConfigText);
                break;
            case ACTIONS.CONFIG_CLEAR:
                next.Edit.Config = new();
                break;
            case ACTIONS.UPDATE_CONFIG:
                next.Edit.ConfigStatus = CONFIG_STATUS.LOADING;
                break;
            case ACTIONS.CONFIG_STORE_PLAYLISTS:
                next.Edit.Config.StorePlaylists(ConfigDeserializer.LoadPlaylists(action.Get<string>()));
                break;
            case ACTIONS.CONFIG_REMOVE_OTHERS:
                string overview = action.Get<string>();
                // One overview text is read twice, for its playlists and for the ids and versions
                // of its plays. Entries that cannot be read are missing from the lists that
                // RemoveOthers gets.
                next.Edit.Config.RemoveOthers(ConfigDeserializer.LoadPlaylists(overview), ConfigDeserializer.LoadPlayInfo(overview));
                break;
            case ACTIONS.CONFIG_STORE_PLAY:
                var play = action.Get<PlayData>();
                next.Edit.Config.StorePlay(play, settings.GetSetting<float>(SETTINGS.CONFIG_LAST_DOWNLOAD));
                // Has to follow StorePlay, because StoreProgression drops a record whose play is
                // not in the playbook. The record is blank and replaces an earlier one: a play
                // with three options gets three times unwatched and no grades. Stored progress is
                // joined in later, when ProgressionsMiddleware answers CONFIG_LOADED.
                next.Edit.StoreProgression(PlayProgressionData.For(play.Id, play.PlayOptions.Length));
                break;
            case ACTIONS.CONFIG_AUTHENTICATE:
                next.Edit.ConfigStatus = next.Edit.Config.AuthenticatePlays();
                break;

            case ACTIONS.CONFIG_STORE_PROGRESSION:
                next.Edit.StoreProgression(action.Get<PlayProgressionData>());
                break;
            case ACTIONS.TEST_CLEAR_PROGRESSIONS:
                next.Edit.PlayProgressionsById = [];
                break;

            case ACTIONS.LOAD_SCOUTING_REPORT_USER:
                next.Edit.ScoutingReportUser = ScoutingDeserializer.LoadScoutingReportUser(action.Get<string>());
                break;
            case ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT:
                ScoutingReport report = ScoutingDeserializer.LoadScoutingReport(action.Get<string>());
                next.Edit.ActiveScoutingReportId = report.Id;
                // A report without an id becomes no entry, so ActiveScoutingReport then finds none
                // and nothing is on show.
                if (report.Id.Length > 0) next.Edit.ScoutingReportsById[report.Id] = report;
                break;
            case ACTIONS.VIEW_SCOUTING_REPORT_IN_STATE:
                next.Edit.ActiveScoutingReportId = action.Get<string>();
                break;
            // Without data no case matches, and the question in the state stays as it was.
            case ACTIONS.LOAD_SCOUTING_REPORT_QUESTION when action.Data != null:
                next.Edit.ActiveScoutingReportQuestion = ScoutingDeserializer.LoadScoutingReportQuestion(action.Get<string>());
                break;
            case ACTIONS.SELECT_PLAY_MENU_START_QUIZ or ACTIONS.SELECT_PLAY_MENU_END_QUIZ or ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT:
                next.Edit.ActiveScoutingReportQuestion = null;
                break;
        }

        return next.Result;
    }
}
