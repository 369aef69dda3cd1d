/*
 * Applies the assign and unassign actions to the record of taken places; other actions leave the
 * draft unedited.
 */
using Kelvo;

namespace Orvane;

public static class AssignedPlayerReducer
{
    public static AssignedPlayerState Reduce(AssignedPlayerState old, OrvaneAction action)
    {
        var next = new Draft<AssignedPlayerState>(old);
        switch (action.Action)
        {
            case ACTIONS.ASSIGN_PLAYER:
                (string player, string assignee) = action.Get<(string, string)>();
                // Both values are strings, so swapping them would still compile. AssignPlayer
                // first frees any place the assignee held.
                next.Edit.AssignPlayer(player, assignee);
                break;
            case ACTIONS.UNASSIGN_PLAYER:
                next.Edit.UnassignPlayer(action.Get<string>());
                break;
        }

        return next.Result;
    }
}
