/*
 * Computes the next state of the select-play screen from the old one and an action. Reduce answers
 * a store refresh with a fresh state; otherwise it edits a draft of the old state and passes
 * actions that match no case to ScoutingUIReducer with that same draft. Last, whichever case ran,
 * the active playlist is checked against the config, so an id set by a case can still be replaced.
 */
using Engine.Rendering;
using Kelvo;

namespace Orvane;

public static class PlaybookUIReducer
{
    public static PlaybookUIState Reduce(PlaybookUIState old, ConfigState config, ActivePlayState activePlay, OrvaneAction action)
    {
        if (action.Action == ACTIONS.GAME_REFRESH_STORE) return new();

        var next = new Draft<PlaybookUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST:
                next.Edit.ActivePlaylistID = action.Get<string>();
                break;
            case ACTIONS.SELECT_PLAY_MENU_TOGGLE_PLAYS_GRID:
                next.Edit.PlaysView = action.Get<PlaybookUIState.PLAYS_VIEW>();
                break;
            case ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED:
                (string playId, PixelImage picture) = action.Get<(string, PixelImage)>();
                OrderedDictionary<string, PixelImage> previews = next.Edit.PlayPreviewsByPlayId;
                // Removing first lets Add accept a play that has a picture already, and moves it
                // to the end. So index 0 is the picture that came longest ago, and the 81st pushes
                // it out.
                previews.Remove(playId);
                previews.Add(playId, picture);
                if (previews.Count > PlaybookUIState.MostPreviews) previews.RemoveAt(0);
                break;

            // It shows the earlier version. The card asks for another one when it is seen.
            case ACTIONS.CONFIG_STORE_PLAY when old.PlayPreviewsByPlayId.ContainsKey(action.Get<PlayData>().Id):
                // For a play without a picture the guard fails, and the action goes to the default
                // case.
                next.Edit.PlayPreviewsByPlayId.Remove(action.Get<PlayData>().Id);
                break;

            case ACTIONS.OPTION_QUIZ_OPEN_MENU:
                next.Edit.OptionQuizMenuVisible = VISIBILITY.VISIBLE;
                break;
            case ACTIONS.OPTION_QUIZ_CLOSE_MENU or ACTIONS.LEARN_PANEL_OPTION_QUIZ or ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU:
            // The play whose options it offers has left the playbook.
            case ACTIONS.SYSTEM_LOAD_PLAY when action.Data is null:
                next.Edit.OptionQuizMenuVisible = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.OPTION_QUIZ_TOGGLE_OPTION:
                (bool isChosen, int option) = action.Get<(bool, int)>();
                if (isChosen) next.Edit.OptionQuizOptions.Add(option);
                else next.Edit.OptionQuizOptions.Remove(option);
                break;
            case ACTIONS.OPTION_QUIZ_TOGGLE_ALL_OPTIONS:
                // Options chosen before stay chosen, and without an active play nothing is added.
                if (action.Get<bool>()) next.Edit.OptionQuizOptions.UnionWith(activePlay.ActivePlay?.OptionsWithQuestions() ?? []);
                else next.Edit.OptionQuizOptions.Clear();
                break;
            case ACTIONS.SYSTEM_PLAY_LOADED:
                // The options are bare numbers, which would otherwise carry over to the play just
                // loaded.
                next.Edit.OptionQuizOptions.Clear();
                break;
            default:
                ScoutingUIReducer.Reduce(ref next, old, config, action);
                break;
        }

        // Another user's playbook, or one that was refreshed, may not have the playlist any more.
        if (!config.Config.PlaylistWithIdExists(next.Result.ActivePlaylistID) && config.Config.PlaylistsById.Values.FirstOrDefault() is { } first)
            next.Edit.ActivePlaylistID = first.Id;
        // If the config has no playlists, the unknown id stays, so readers must check that it
        // exists.
        return next.Result;
    }
}
