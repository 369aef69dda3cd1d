/*
 * Prepares the program when the component awakes, then picks one of three ways in. Frame rate and
 * run mode come first, then the demo config, court images and stored settings are dispatched,
 * since the way in builds on them. OpenPlaybook and OpenDemo each dispatch the steps of their way;
 * otherwise the login scene is loaded.
 */
using Kelvo;

namespace Orvane;

/// <summary>Gives the store what the program starts with, then asks for the first scene.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LoadInitialData : OrvaneComponent<LoadInitialData.Props>
{
    const int FramesPerSecond = 45;

    public struct Props;

    protected override void DidAwake()
    {
        World.Frames.TargetRate = FramesPerSecond;
        var options = World.Get<StartOptions>();
        bool isDevelopment = World.Outside.Device.IsDevelopment;
        if (isDevelopment && options.RunMode != RUN_MODES.NO_OVERRIDE_FROM_EDITOR)
        {
            World.Log.Warning($"EDITOR OVERRIDING RUN MODE TO: {options.RunMode}");
            Globals.SetRunMode(options.RunMode);
        }

        SportContent content = BrandContent.Current.Sport;
        string? demo = content.ReadDemoConfig(World);
        if (demo != null) Dispatch(ACTIONS.SET_DEMO_CONFIG, demo);
        foreach (var court in content.ReadCourtImages(World)) Dispatch(ACTIONS.STORE_COURT_IMAGE, court);

        Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        Dispatch(ACTIONS.SETTINGS_INITIALIZED);

        // A playbook wins over the demo, but its text must pass IsPlaybook. Without a demo config
        // the login scene loads even if OpensDemoPlay is true.
        if (isDevelopment && options.Playbook is { } playbook && ConfigDeserializer.IsPlaybook(playbook)) OpenPlaybook(playbook);
        else if (options.OpensDemoPlay && demo != null) OpenDemo();
        else Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.LOGIN);
        if (Globals.GetAutoloadPlay() is { } play) Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);

        var trouble = World.Get<SavingTrouble>();
        if (options.KeepsNothingBecause is { } reason) trouble.TellOfNoFolder(reason);
    }

    void OpenPlaybook(string text)
    {
        Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        Dispatch(ACTIONS.LOAD_CONFIG, text);
        Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        Dispatch(ACTIONS.CONFIG_LOADED);
    }

    void OpenDemo()
    {
        Dispatch(ACTIONS.LOGIN_OPEN_DEMO);
        ConfigState playbook = OrvaneStore.Instance.appState.ConfigState;
        // DidAwake selects an autoload play after this returns, so the demo's own first play is
        // left alone then.
        if (Globals.GetAutoloadPlay() != null || playbook.TutorialPlayId is not { Length: > 0 } first) return;
        // The playlist around the play is chosen before it; if none contains the play, it is still
        // selected.
        if (playbook.Config.PlaylistsById.Values.FirstOrDefault(playlist => playlist.PlayNamesById.ContainsKey(first)) is { } around)
            Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, around.Id);
        Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, first);
    }
}
