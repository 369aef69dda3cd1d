/*
 * Keeps track of whom the practising user controls, by turning the old state and one action into
 * the next state. Starting, leaving or resetting practice clears the choice, preparing a player
 * sets it, and storing a controller fills the lookup that CurrentFocusedPlayer reads. An action
 * without a case here changes no field.
 */
using Engine;
using Kelvo;

namespace Orvane;

public static class ControlledPlayersReducer
{
    public static ControlledPlayersState Reduce(ControlledPlayersState old, OrvaneAction action)
    {
        var next = new Draft<ControlledPlayersState>(old);
        switch (action.Action)
        {
            // ControllablePlayersById stays as it is here, since its entries come and go through
            // STORE_CONTROLLABLE_PLAYER.
            case ACTIONS.TOP_MENU_PRACTICE_START:
            case ACTIONS.TOP_MENU_PRACTICE_STOP:
            case ACTIONS.LEARN_PANEL_PRACTICE:
            case ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
            case ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
            case ACTIONS.PRACTICE_MODE_GRADE_QUIT:
            case ACTIONS.ERROR_POST_ERROR:
                (next.Edit.CurrentControlledPlayerId, next.Edit.CurrentGhostPlayerId, next.Edit.AutonomousPlayerIdsToControl) = (null, null, []);
                break;

            case ACTIONS.PREPARE_PLAYER_FOR_PRACTICE:
                string ghost = action.Get<string>();
                // Union drops duplicates, so preparing the same ghost twice lists its id once.
                next.Edit.AutonomousPlayerIdsToControl = [.. old.AutonomousPlayerIdsToControl.Union([ghost])];
                next.Edit.CurrentGhostPlayerId = ghost;
                next.Edit.CurrentControlledPlayerId = PlayerIdUtils.ChangeIdToType(ghost, PlayerIdType.CONTROLLED);
                break;

            case ACTIONS.STORE_CONTROLLABLE_PLAYER:
                var player = action.Get<StoreControllablePlayerData>();
                // A controller that is missing or no longer live takes its entry out; Remove does
                // nothing for an unknown id.
                if (player.Controller.Live() is { } controller) next.Edit.ControllablePlayersById[player.Id] = controller;
                else next.Edit.ControllablePlayersById.Remove(player.Id);
                break;
        }

        return next.Result;
    }
}
