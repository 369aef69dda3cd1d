using Engine;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// The grades of whole runs in the role of a demo play that has the most to do: "grades/ultimate/good". A middling run has all its
/// rows open, and its option was chosen at random; a failed one shows what was missed.
/// </summary>
sealed class GradesPage : Page
{
    const string Good = "good", Middling = "middling", Failed = "failed";

    static readonly Dictionary<string, int> plays = new() { ["ultimate"] = 2, ["basketball"] = 2, ["soccer"] = 2 };

    public override IEnumerable<string> Names => from sport in plays.Keys from run in new[] { Good, Middling, Failed } select $"grades/{sport}/{run}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        (string sport, string run) = (words[1], words[2]);
        OrvaneStore store = PracticePage.SetUp(world, $"practice/{sport}/{plays[sport]}");
        PlayData play = store.appState.ActivePlayState.ActivePlay!;
        store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, play.Players.GetPlayers().MaxBy(player => ToDo(play, player)));
        store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, 2);
        if (run == Middling) store.Dispatch(ACTIONS.PRACTICE_MODE_SET_OPTION, play.PlayOptions.Length);
        store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);

        Action athlete = run == Failed ? new Follower(store).Steer : new Expert(store, late: run == Middling ? 1.8f : 0).Play;
        world.Frames.StepUntil(() =>
        {
            athlete();
            return store.appState.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible();
        }, 4000);
        if (run == Good) return;
        world.Frames.Step();
        foreach (ActionReportController row in world.Scenes.Objects().Select(each => each.Get<ActionReportController>()).OfType<ActionReportController>().ToArray())
            row.Header.IsOn = row.Header.IsInteractable;
    }

    static int ToDo(PlayData play, PlayerData player) =>
        play.PlayOptions.Min(option => option.PlayerTimings.GetActionsForPlayer(player.Id).Select(timing => timing.GetType()).Distinct().Count());
}
