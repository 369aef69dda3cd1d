/*
 * Starts the program, selects a demo play with its option and plays it at full speed. Continue
 * then moves through the plays of the configuration, one for each call.
 */
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>The whole program with a demo play running, so that the page's seconds are the play's: "play/ultimate/1".</summary>
sealed class PlayPage : Page
{
    const int FullSpeed = 4;

    public override IEnumerable<string> Names => Playbooks.NamesBelow("play");

    public override void Open(World world, string name)
    {
        PlayData wanted = Playbooks.Open(world, name);
        OrvaneStore store = ProgramPage.Start(world);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, wanted.Id);
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, wanted.PlayOption);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, FullSpeed);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        // Starting the program has already taken frames, so the play is set to the world's clock;
        // from here both count the same seconds.
        store.Dispatch(ACTIONS.TIME_SET_TIME, (float)world.Clock.Seconds);
    }

    public override bool Continue(World world)
    {
        using World.Scope scope = world.Enter();
        OrvaneState state = OrvaneStore.Instance.appState;
        IReadOnlyList<string> plays = [.. state.ConfigState.Config.PlaysById.Keys];
        // With plays A, B and C, B leads to C, and C wraps round to A, as does an id that is not
        // in the list.
        string next = plays.SkipWhile(id => id != state.ActivePlayState.ActivePlay!.Id).Skip(1).FirstOrDefault(plays[0]);
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, next);
        return true;
    }
}
