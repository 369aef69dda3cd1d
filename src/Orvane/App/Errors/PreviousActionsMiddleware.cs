/*
 * Keeps a bounded queue of the latest actions and turns it into text for the log and for error
 * reports. HandleAction records each action as it passes and returns it unchanged, dropping
 * repeats that would flood the queue. ToString, which Logger calls, lists the entries from the
 * newest back. The queue holds the data as it came, typed passwords included, so whatever leaves
 * this class as text has to go through filterAction.
 */
using System.Globalization;
using System.Text;

namespace Orvane;

/// <summary>Remembers the latest actions for error reports. Runs of what happens every frame count as one.</summary>
public sealed class PreviousActionsMiddleware : OrvaneMiddleware
{
    /// <summary>
    /// The first counts entries in the queue, the second the characters of data shown for one
    /// entry.
    /// </summary>
    const int Most = 150, LongestData = 150;

    /// <summary>
    /// Only unbroken runs of these are joined. Any other kind of action is recorded each time, even
    /// twice in a row.
    /// </summary>
    static readonly HashSet<ACTIONS> compressibleActions =
    [
        ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED,
        ACTIONS.REGISTER_PANEL_FIRST_NAME_ENTERED, ACTIONS.REGISTER_PANEL_LAST_NAME_ENTERED, ACTIONS.REGISTER_PANEL_EMAIL_ENTERED,
        ACTIONS.REGISTER_PANEL_PASSWORD_ENTERED, ACTIONS.REGISTER_PANEL_PASSWORD_CONFIRM_ENTERED, ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED,
        ACTIONS.TIME_UPDATE, ACTIONS.GAME_TIME_WARP, ACTIONS.QUESTION_TIME_UPDATE, ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME,
        ACTIONS.CONFIG_STORE_PLAY, ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEW_LOADED, ACTIONS.LOADING_WHEEL_UPDATE,
        ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, ACTIONS.INPUT_FINGER_PAN, ACTIONS.INPUT_FINGER_ZOOM,
        ACTIONS.INPUT_FINGER_ROTATE, ACTIONS.INPUT_TWO_FINGER_PAN, ACTIONS.INPUT_SLIDER_MOVE, ACTIONS.INPUT_SNAP_ROTATE,
        ACTIONS.INPUT_ACTION_JOYSTICK,
    ];

    readonly Queue<OrvaneAction> previousActions = new(Most);
    /// <summary>
    /// The action stored last, not the one seen last: what HandleAction skips does not change it,
    /// and so does not break a run.
    /// </summary>
    OrvaneAction? newest;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // The first of a run stays, with its own data. Three TIME_UPDATE in a row leave one entry,
        // holding the data of the first.
        if (newest?.Action == action.Action && compressibleActions.Contains(action.Action)) return action;
        // It comes between the pictures of plays, and would make many entries of their run.
        if (action.Action == ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEWS_MISSING) return action;
        // The oldest goes before the new one is added, so the queue never holds more than 150.
        if (previousActions.Count == Most) previousActions.Dequeue();
        // A control sends the same object again and again, with other data each time.
        previousActions.Enqueue(newest = new(action.Action, action.Data, action.NetworkingId));
        return action;
    }

    /// <summary>The latest actions, the newest first, with nothing in them that is the user's secret.</summary>
    public string ToString(int count)
    {
        // The heading names the number asked for, so fewer entries may follow it.
        var text = new StringBuilder($"## {count} most recent ##\n");
        int taken = 0;
        ACTIONS? last = null;
        foreach (OrvaneAction action in previousActions.Reverse())
        {
            if (taken == count) break;
            if (last == action.Action && compressibleActions.Contains(action.Action)) continue;
            // Numbers count back from 0, the newest.
            text.Append($"\t{taken++}:\t{filterAction(action)}\n");
            last = action.Action;
        }

        return text.Append("## end ##\n").ToString();
    }

    /// <summary>
    /// Builds a new action, so the stored one keeps its data. Typed logins become asterisks of the
    /// same length, "abc" turning into "***", and data there that is no string is dropped. For the
    /// rest, secrets are hidden before the cut to 150, since a secret cut in half would no longer
    /// match its known form.
    /// </summary>
    static OrvaneAction filterAction(OrvaneAction action) => new(action.Action, action.Action switch
    {
        ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED or ACTIONS.REGISTER_PANEL_PASSWORD_ENTERED or ACTIONS.REGISTER_PANEL_PASSWORD_CONFIRM_ENTERED
            or ACTIONS.LOGIN_PANEL_EMAIL_ENTERED or ACTIONS.REGISTER_PANEL_EMAIL_ENTERED or ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED =>
            action.Data is string typed ? new string('*', typed.Length) : null,
        ACTIONS.LOGIN_WEBGL_AUTH_TOKEN => Discretion.Hidden,
        _ => action.Data == null ? null : KnownSecrets.HideIn(Convert.ToString(action.Data, CultureInfo.InvariantCulture) ?? "").CutTo(LongestData),
    });
}
