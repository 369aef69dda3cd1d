/*
 * Works out what the playlists panel lists: ids of plays in the chosen order, null for a play not
 * loaded yet, with button identifiers in front. Reduce builds a new state each time and takes over
 * only the old error state. The quiz count and the error are derived while the list holds nothing
 * but plays; inserting a button earlier would make an empty list look filled.
 */
using Kelvo;

namespace Orvane;

public static partial class PlaylistsPanelReducer
{
    [DerivedFrom<OrvaneState>]
    public static PlaylistsPanelState Reduce(
        PlaylistsPanelState old, ConfigState newConfig, PlaybookUIState newPlaybook, SettingsState newSettings,
        ActiveModeState newActiveMode, VRState newVr)
    {
        var next = new PlaylistsPanelState { ErrorState = old.ErrorState };
        if (newConfig.Config.PlaylistWithIdExists(newPlaybook.ActivePlaylistID))
        {
            var order = (SORTING)newSettings.GetSetting<int>(SETTINGS.CONFIG_SORT_TYPE);
            // Before the user is authenticated, names can be sorted without the plays, which other
            // orders need.
            next.CurrentDisplayedPlays.AddRange(!newConfig.IsAuthenticated && order is SORTING.ALPHA or SORTING.ALPHA_REVERSE
                ? InTheirPlaces(newConfig.Config.PlaylistsById[newPlaybook.ActivePlaylistID!], newConfig.Config, order)
                : HierarchyOrganization.SortPlayIds(PlaysOf(newPlaybook.ActivePlaylistID!, newConfig), order));
        }

        if (newActiveMode.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !newVr.UsingVR)
        {
            next.CurrentDisplayedPlays.Insert(0, PlaylistsPanelState.ClearButtonIdentifier);
            // Returning here keeps the old error state and a quiz count of zero.
            return next;
        }

        // For a play that isn't found the comparison is null > 0, which is false.
        next.numQuizzablePlays = next.CurrentDisplayedPlays.Count(id => newConfig.Config.GetPlayWithId(id)?.NumQuizzes > 0);
        next.ErrorState = determineErrorState(newConfig, newPlaybook, next);
        if (next.numQuizzablePlays > 0) next.CurrentDisplayedPlays.Insert(0, PlaylistsPanelState.QuizButtonIdentifier);
        // Inserted last, so it comes first: watch, quiz, plays.
        if (newVr.UsingVR) next.CurrentDisplayedPlays.Insert(0, PlaylistsPanelState.WatchButtonIdentifier);
        return next;
    }

    /// <summary>The playlist knows the names already, so each play appears where it will stay.</summary>
    static IEnumerable<string?> InTheirPlaces(PlaylistData playlist, Config config, SORTING order) =>
        (order == SORTING.ALPHA ? playlist.IdsByName : playlist.IdsByName.Reverse()).Select(id => config.PlayWithIdExists(id) ? id : null);

    /// <summary>While the playbook is on its way, plays that are still missing have a place already.</summary>
    static IEnumerable<PlayData?> PlaysOf(string playlistId, ConfigState config)
    {
        IEnumerable<PlayData?> plays = config.Config.PlaylistsById[playlistId].PlayNamesById.Select(play => config.Config.GetPlayWithId(play.Key));
        return config.IsAuthenticated ? plays.Where(play => play != null) : plays;
    }

    static ERROR_PANEL determineErrorState(ConfigState config, PlaybookUIState playbook, PlaylistsPanelState panel)
    {
        if (!config.IsAuthenticated || panel.CurrentDisplayedPlays.Count > 0) return ERROR_PANEL.NONE;
        Config known = config.Config;
        // Missing plays were dropped from the list, so an empty list whose playlist names five
        // plays means that they failed to arrive, not that there are none.
        bool isNamed = known.PlaylistWithIdExists(playbook.ActivePlaylistID) && known.PlaylistsById[playbook.ActivePlaylistID!].PlayNamesById.Count > 0;
        if (isNamed || !known.IsKnown) return ERROR_PANEL.NO_PLAYS_ERROR;
        if (known.PlaylistsById.Values.Any(playlist => playlist.PlayNamesById.Count > 0)) return ERROR_PANEL.NO_PLAYS;
        // Only a list of teams that is present and empty matches; unknown user data leads to
        // GOTO_ORVANE.
        return config.CurrentUserData?.Attributes?.Teams is { Count: 0 } ? ERROR_PANEL.NO_TEAM : ERROR_PANEL.GOTO_ORVANE;
    }
}
