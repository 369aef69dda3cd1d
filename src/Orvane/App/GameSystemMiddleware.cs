/*
 * Steps in on actions before they are reduced: HandleAction lets one pass by returning it, drops
 * it by returning null, or returns another in its place, mostly a toast that says why. It first
 * asks the network status for a refusal, then goes through one switch. Follow-up actions go out
 * through dispatch before the cause is returned. Draw turns touches on the field into strokes,
 * while ShowOnlyPlayers and WatchOn react to a play that was loaded or completed. The class keeps
 * no state of its own; its decisions rest on the state handed in and the action's data.
 */
using System.Numerics;

namespace Orvane;

/// <summary>The small rules that tie input, plays, playlists and drawings together.</summary>
public sealed class GameSystemMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // A refusal comes before the rules below: its text replaces the action as a toast, and no
        // case runs.
        if (state.NetworkState.Status.Refuses(action.Action) is { } refusal)
        {
            // On the field it can be read.
            dispatch(new(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU));
            return Toast(refusal);
        }

        switch (action.Action)
        {
            case ACTIONS.INPUT_COURT_INTERACT_START
                or ACTIONS.INPUT_COURT_INTERACT
                or ACTIONS.INPUT_COURT_INTERACT_END
                or ACTIONS.INPUT_COURT_INTERACT_CLICK:
                return Draw(state, dispatch, action);

            // Their results stay on the screen as they are.
            case ACTIONS.BOTTOM_MENU_PLAY_PAUSE
                or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT
                or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE
                or ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_DECREASE
                or ACTIONS.BOTTOM_MENU_SCRUB
                or ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME
                or ACTIONS.BOTTOM_MENU_RESTART:
                return state.UIState.QuestionsUIState.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS ? null : action;

            case ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY:
                // The open play is compared with the one the playbook holds under this id. If they
                // are equal nothing is loaded, and only the selection passes on.
                var playId = action.Get<string>();
                // Another version of it may be open.
                if (state.ConfigState.Config.GetPlayWithId(playId) != state.ActivePlayState.ActivePlay) dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, playId));
                return action;

            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH:
                string? first = state.ConfigState.Config.GetAvailablePlayIdsForPlaylist(state.UIState.PlaybookUIState.ActivePlaylistID).FirstOrDefault();
                LoadPlay(first, dispatch);
                return action;

            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ:
                // Which quizzes count depends on the action, so it is handed over with the state.
                // One is enough, and Any stops at the first.
                bool hasQuizzes = QuizSources.Quizzes(action.Action, state.ConfigState.Config, state.ActivePlayState, state.UIState.PlaybookUIState).Any();
                return hasQuizzes ? action : Toast("There are no questions to answer");
            // A retry presumes an active test. When that test can be repeated the guard fails, and
            // the action passes through the default branch.
            case ACTIONS.IN_PLAY_QUIZ_RETRY when !state.UIState.QuestionsUIState.ActiveTest!.CanBeRetried(state.ConfigState.Config):
                return Toast("These plays are no longer in your playbook");

            case ACTIONS.SYSTEM_PLAY_LOADED:
                ShowOnlyPlayers(state, dispatch);
                return action;

            // Without a watched playlist the guard fails, and the completion passes on like any
            // other action.
            case ACTIONS.SYSTEM_PLAY_COMPLETE when state.ActivePlayState.WatchPlaylist:
                // What completes is told of the play that was watched, before the next one takes its place.
                DispatchForward(action);
                WatchOn(state.ActivePlayState, state.ConfigState.Config, dispatch);
                // The action has gone forward above; returning it would send it on a second time.
                return null;

            case ACTIONS.PRACTICE_MODE_MENU_CONFIRM when state.ActivePlayState.GetActivePlayer() == null:
                return Toast("No Active Player");

            case ACTIONS.PRACTICE_MODE_START:
                dispatch(new(ACTIONS.TIME_START_TIME));
                return action;

            case ACTIONS.PRACTICE_MODE_TOGGLE_SHOW_DEFENSE or ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE:
                // True only for an open play without offensive players. Then true passes and false
                // ends in the toast; with no play open, both pass.
                bool isNeeded = state.ActivePlayState.ActivePlay is { } play && !play.Players.HasOffensivePlayers();
                return isNeeded && !action.Get<bool>() ? Toast("Cannot hide defense in a defense-only play") : action;

            case ACTIONS.GAME_WHITEBOARD_TOGGLE:
                // Turning the whiteboard on outside VR gives the list. Turning it off, or using
                // VR, gives the grid.
                bool isList = action.Get<bool>() && !state.VRState.UsingVR;
                dispatch(new(ACTIONS.SELECT_PLAY_MENU_TOGGLE_PLAYS_GRID, isList ? PlaybookUIState.PLAYS_VIEW.LIST : PlaybookUIState.PLAYS_VIEW.GRID));
                return action;

            case ACTIONS.PLAY_DRAWER_DRAW_UNDO or ACTIONS.PLAY_DRAWER_DRAW_CLEAR:
                // A connected client's own undo or clear ends in a toast. The same action with the
                // host's networking id passes, so that what the host removes goes here too.
                bool isFollower = state.NetworkState.Status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT;
                return isFollower && action.NetworkingId != NetworkState.HostNetworkingId ? Toast("Only the coach can remove Drawings") : action;

            default:
                return action;
        }
    }

    /// <summary>While the pen is out, what touches the field is a stroke and nothing else.</summary>
    static OrvaneAction? Draw(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        PlayDrawerUIState drawer = state.UIState.PlayDrawerState;
        // With the pen away, or in a practice mode, the touch passes unchanged to its usual use.
        if (!drawer.ShouldDraw || !state.ActiveModeState.ModeAllowsCourtVisuals()) return action;

        // A click matches no case here: no stroke comes of it, but it is swallowed like the rest.
        switch (action.Action)
        {
            case ACTIONS.INPUT_COURT_INTERACT_START:
                (string pointer, Vector2 point) = action.Get<(string, Vector2)>();
                // Only the start adds the colour; the later steps hand on the touch data as it
                // came.
                dispatch(new(ACTIONS.DRAWING_DRAW_START, (pointer, point, drawer.ActiveColor)));
                break;
            case ACTIONS.INPUT_COURT_INTERACT:
                dispatch(new(ACTIONS.DRAWING_DRAW_CONTINUE, action.Data));
                break;
            case ACTIONS.INPUT_COURT_INTERACT_END:
                dispatch(new(ACTIONS.DRAWING_DRAW_END, action.Data));
                break;
        }

        return null;
    }

    /// <summary>
    /// A play with only defensive players would show nobody while the defense is hidden, so it is
    /// switched on. Nothing happens when no play is open, the defense is shown, or the play has
    /// offensive players or no defensive ones.
    /// </summary>
    static void ShowOnlyPlayers(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (state.ActivePlayState is not { ActivePlay.Players: { } players, ShowDefense: false }) return;
        if (players.HasOffensivePlayers() || !players.HasDefensivePlayers()) return;
        // The data must be true: for such a play, the toggle rule in HandleAction turns false into
        // a toast.
        dispatch(new(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, true));
        dispatch(Toast("Unhiding defense for defense-only play"));
    }

    /// <summary>Goes on to the play's next option, then to the next play, until the list is at its end.</summary>
    static void WatchOn(ActivePlayState watched, Config playbook, Action<OrvaneAction> dispatch)
    {
        // Options count from 0. With three of them, option 1 goes on to 2, but at option 2 the
        // test 3 < 3 fails and the next play's turn comes.
        if (watched.ActivePlay is { } play && play.PlayOption + 1 < play.PlayOptions.Length)
        {
            dispatch(new(ACTIONS.BOTTOM_MENU_RESTART));
            dispatch(new(ACTIONS.SYSTEM_PLAY_SET_OPTION, play.PlayOption + 1));
            return;
        }

        // A refresh may have taken the next one out of the playbook.
        string? next = watched.PlaylistWatchList?.Skip(watched.PlaylistWatchIndex + 1).FirstOrDefault(playbook.PlayWithIdExists);
        // The search begins behind the current index: at index 1 of a, b, c, d, with c gone from
        // the playbook, it finds d. Without a watch list or a play left, next is null and the
        // watch ends.
        if (next != null) LoadPlay(next, dispatch);
        else dispatch(new(ACTIONS.SYSTEM_END_PLAYLIST_WATCH));
    }

    /// <summary>
    /// The option is set after the load, so that the play just loaded starts at its first one.
    /// </summary>
    static void LoadPlay(string? id, Action<OrvaneAction> dispatch)
    {
        dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, id));
        dispatch(new(ACTIONS.SYSTEM_PLAY_SET_OPTION, 0));
    }

    /// <summary>
    /// Only builds the action. The caller returns it in place of one it stops, or dispatches it.
    /// </summary>
    static OrvaneAction Toast(string text) => new(ACTIONS.TOAST_POST_MESSAGE, text);
}
