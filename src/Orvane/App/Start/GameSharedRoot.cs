namespace Orvane;

/// <summary>Announces that the game's own scene is there, which opens the first menu.</summary>
public sealed class GameSharedRoot : ProplessComponent
{
    protected override void OnCreated()
    {
        Dispatch(ACTIONS.GAME_INITIALIZED);
        // Who starts with a play wants to see it, not a menu.
        if (OrvaneStore.Instance.appState.ActivePlayState.ActivePlay != null) Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
    }
}
