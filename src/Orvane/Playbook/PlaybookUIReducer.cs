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
        }

        if (old.ActivePlaylistID == null && next.Result.ActivePlaylistID == null && config.Config.PlaylistsById.Values.FirstOrDefault() is { } first)
            next.Edit.ActivePlaylistID = first.Id;
        return next.Result;
    }
}
