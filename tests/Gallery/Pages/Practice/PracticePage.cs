/*
 * Turns a name such as "practice/soccer/late" into a practice run of that sport's play 1, stopped
 * or set going as its last word says. Open brings the store to the setup screen through SetUp,
 * picks tier, role and view there, and confirms. Past "setup" and "start" it adds an Athlete to
 * the scene, whose OnFrame pushes the sticks, so the run unfolds in the frames stepped after Open
 * has returned.
 */
using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>Practising a role of a demo play: the setup, the wait for the first step, runs in all views, and what goes wrong.</summary>
sealed class PracticePage : Page
{
    static readonly string[] Stages = ["setup", "start", "run", "receiver", "broadside", "first", "late", "loose", "failed", "tier-3", "tier-4"];

    public override IEnumerable<string> Names =>
        from sport in new[] { "ultimate", "basketball", "soccer" } from stage in Stages select $"practice/{sport}/{stage}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        OrvaneStore store = SetUp(world, $"practice/{words[1]}/1");
        if (words[2] == "setup") return;
        // Stages that are not listed stay at tier 1, for which nothing is dispatched.
        int tier = words[2] switch { "failed" => 2, "tier-3" or "loose" => 3, "tier-4" => 4, _ => 1 };
        if (tier > 1) store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        if (words[2] is "receiver" or "late") store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, FirstReceiver(store.appState.ActivePlayState.ActivePlay!));
        if (words[2] == "broadside") store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.BROADSIDE);
        if (words[2] == "first") store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        world.Frames.Step();
        store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        if (words[2] == "start") return;
        world.Scenes.Permanent.Add(new SceneObject("Athlete", new Athlete(words[2] switch
        {
            "late" => () => store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.01f)),
            "loose" => new Waster(store).Play,
            _ => new Follower(store).Steer,
        })));
    }

    /// <summary>Opens the screen on which the role is chosen.</summary>
    public static OrvaneStore SetUp(World world, string play)
    {
        PlayData wanted = Playbooks.Open(world, play);
        OrvaneStore store = ProgramPage.Start(world);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, wanted.Id);
        world.Frames.Step();
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        return store;
    }

    /// <summary>
    /// Who receives nothing counts as float.MaxValue and loses to every receiver; if nobody
    /// receives, MinBy gives the first player.
    /// </summary>
    static PlayerData FirstReceiver(PlayData play) => play.Players.GetPlayers().MinBy(player =>
        play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).OfType<PlayerReceiveTimingData>().FirstOrDefault()?.StartTime ?? float.MaxValue)!;

    sealed class Athlete(Action play) : Component
    {
        protected override void OnFrame() => play();
    }

    /// <summary>Throws the ball away, to where nobody is.</summary>
    sealed class Waster(OrvaneStore store)
    {
        /// <summary>
        /// Counts frames of PLAYING alone, so that the wait for the first step uses up none of the
        /// throw.
        /// </summary>
        int frames;

        public void Play()
        {
            store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.01f));
            if (store.appState.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING) return;
            frames++;
            // Down in frame 2, aimed in frames 3 to 19, let go in frame 20, which throws. The
            // count runs on, so this happens once.
            if (frames == 2) store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.PASS);
            if (frames is > 2 and < 20) store.Dispatch(ACTIONS.INPUT_ACTION_JOYSTICK, new Vector2(0, -1));
            if (frames == 20) store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES.PASS);
        }
    }
}
