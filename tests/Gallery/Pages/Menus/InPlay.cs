/*
 * Opens the first available play of the ultimate demo playbook and shows the bars around it over a
 * plain green plate. Open loads the playbook into the store, loads the shared game scene, selects
 * playlist and play, and sets play mode. After one frame it dispatches what the page's variant
 * adds. The load must come before the selection, because playlist and play are read from the
 * Config in the store.
 */
using Engine;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>The bars around the field with a play open, over plain grass. The variants show what else can lie there.</summary>
sealed class InPlay : Page
{
    public override IEnumerable<string> Names => ["in-play", "in-play/notices", "in-play/whiteboard", "in-play/tools", "in-play/player", "in-play/players", "in-play/recording", "in-play/recorded"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        world.Scenes.Active.Add(new SceneObject("Grass", new Canvas { Order = -1 }).Holding(Plate(Color.FromRgb(0x5C8A52)).Fill()));
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText("playbooks/ultimate.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);

        // The playbook needs a playlist with at least one available play, or First or the index 0
        // below throws.
        Config playbook = store.appState.ConfigState.Config;
        PlaylistData playlist = playbook.PlaylistsById.Values.First();
        store.appState.UIState.PlaybookUIState.ActivePlaylistID = playlist.Id;
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, playbook.GetAvailablePlayIdsForPlaylist(playlist.Id)[0]);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.CAMERA_SHOW_PLAY);
        // Lets one frame pass with the play open before a variant changes anything.
        world.Frames.Step();
        if (name.EndsWith("whiteboard")) store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        if (name.EndsWith("tools")) store.Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN);
        // EndsWith keeps this apart from "in-play/players", which Contains would match too.
        if (name.EndsWith("player")) store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.THIRD);
        if (name.EndsWith("players")) store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_OPEN);
        // Matches both "recording" and "recorded", which share the first two dispatches and differ
        // only in the status they set.
        if (name.Contains("record"))
        {
            store.Dispatch(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE);
            store.Dispatch(ACTIONS.SCREEN_CAPTURE_IS_AVAILABLE, true);
            store.Dispatch(ACTIONS.SCREEN_CAPTURE_RECORDING_STATUS,
                name.EndsWith("recorded") ? ScreenCaptureUIState.RecordingState.PREVIEW_AVAILABLE : ScreenCaptureUIState.RecordingState.RECORDING);
        }

        if (!name.EndsWith("notices")) return;
        store.Dispatch(ACTIONS.NOTIFICATION_TRAY_SHOW, new Notification(Notification.PROCESSES.UPDATE_PLAYBOOK, "Updating playbook", 0.46f, true, true));
        store.Dispatch(ACTIONS.NOTIFICATION_TRAY_SHOW, new Notification(Notification.PROCESSES.PLAY_PREVIEW, "Drawing previews", 0.12f, true, true));
    }
}
