/*
 * Starts the whole program and brings one tutorial to the step that the page's name asks for. Open
 * splits the name, waits until a tutorial is active, skips to the wanted one and then advances
 * step by step, all through actions sent to the store.
 */
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>What a new user meets: each tutorial at one of its steps, and the ways out of it.</summary>
sealed class TutorialPage : Page
{
    static readonly (string Name, Tutorials.SEGMENT Segment)[] Kinds =
        [("camera", Tutorials.SEGMENT.CAMERA_CONTROLS), ("play", Tutorials.SEGMENT.PLAY_CONTROLS), ("views", Tutorials.SEGMENT.CAMERA_VIEWS_MENU)];

    public override bool HasTutorials => true;

    public override IEnumerable<string> Names => [.. Steps("camera", 8), .. Steps("play", 4), .. Steps("views", 3), "tutorial/play/leave"];

    static IEnumerable<string> Steps(string tutorial, int count) => Enumerable.Range(0, count).Select(step => $"tutorial/{tutorial}/{step}");

    public override void Open(World world, string name)
    {
        // "tutorial/play/2" gives "play" as words[1] and "2" as words[2].
        string[] words = name.Split('/');
        OrvaneStore store = ProgramPage.Start(world);
        world.Frames.StepUntil(() => store.appState.UIState.TutorialModeState.TutorialIsActive);

        Tutorials.SEGMENT wanted = Kinds.First(kind => kind.Name == words[1]).Segment;
        // One skip leads from the camera tutorial to the play tutorial, a second one to the views.
        if (wanted != Tutorials.SEGMENT.CAMERA_CONTROLS) store.Dispatch(ACTIONS.TUTORIAL_USER_SKIP);
        if (wanted == Tutorials.SEGMENT.CAMERA_VIEWS_MENU)
        {
            store.Dispatch(ACTIONS.TUTORIAL_USER_SKIP);
            store.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
        }

        // "leave" is no number, so it advances once before the exit below.
        int steps = int.TryParse(words[2], out int step) ? step : 1;
        for (int i = 0; i < steps; i++) store.Dispatch(ACTIONS.TUTORIAL_ADVANCE);
        if (words[2] == "leave") store.Dispatch(ACTIONS.TUTORIAL_USER_EXIT);
    }
}
