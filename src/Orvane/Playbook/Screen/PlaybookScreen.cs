using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class PlaybookScreen
{
    [SceneContent(SceneState.GameSharedSceneName, order: 40)]
    public static SceneObject Build()
    {
        SceneObject playlists = Dropdown(ButtonLook.Secondary, "playbook").Named("SelectPlaylistDropdown").Out(out Dropdown dropdown);
        SceneObject exit = IconButton("close", ButtonLook.Secondary).Named("ExitButton").Pin(Side.TopRight, 20, 15, 60, 60)
            .Sends(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU).With(new EscapePresses());
        SceneObject plays = Box().Named("Plays").Fill(new Padding(16, 94, 0, 0)).Out(out UiRect playsRect);
        SceneObject menu = Plate(Theme.Ink0).Named("Playbook").Out(out UiRect menuRect).Holding(playlists, exit, plays);
        SceneObject canvas = new SceneObject("PlaybookCanvas", new Canvas { Order = ScreenOrder.FullMenus }).Holding(menu);
        return new SceneObject("PlaybookScreen", new PlaybookUIController
        {
            PlaybookCanvas = canvas, MenuParentRect = menuRect, PlaysRect = playsRect, PlaylistDropdown = dropdown, ExitButtonContainer = exit,
        }).Holding(canvas.Off());
    }
}
