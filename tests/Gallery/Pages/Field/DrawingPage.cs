/*
 * Loads the program's first scene, steps until a play is active, and then draws one stroke for
 * each palette colour by posting pointer events to the world's input. Open picks world or
 * whiteboard drawing from the page name before the strokes begin. Touch posts an event and steps a
 * frame, and PointOf gives each stroke its shape.
 */
using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>Strokes that the mouse drew over a play, on the field and on the whiteboard.</summary>
sealed class DrawingPage : Page
{
    public override IEnumerable<string> Names => ["drawing", "drawing/whiteboard", "drawing/whiteboard/free"];

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        OrvaneStore store = OrvaneStore.Instance;
        world.Frames.StepUntil(() => store.appState.ActivePlayState.IsPlayActive() && world.Scenes.Find(SceneState.GameSharedSceneName) != null, 200);
        for (int i = 0; i < 60; i++) world.Frames.Step();
        using World.Scope scope = world.Enter();
        if (name.Contains("whiteboard")) store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        else store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, DRAW_MODE.WORLD);
        if (name.EndsWith("free")) store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);

        for (int color = 0; color < PlayDrawerUIState.ColorPalette.Count; color++)
        {
            store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_SET_DRAW);
            store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_SET_COLOR, color);
            Touch(world, InputKind.PointerDown, PointOf(color, 0));
            for (int step = 1; step <= 20; step++) Touch(world, InputKind.PointerMove, PointOf(color, step / 20f));
            Touch(world, InputKind.PointerUp, PointOf(color, 1));
        }
    }

    static void Touch(World world, InputKind kind, Vector2 place)
    {
        world.Input.Post(new InputEvent(kind) { Position = place });
        // Each event gets a frame of its own, so a stroke arrives point by point and not all at
        // once.
        world.Frames.Step();
    }

    /// <summary>
    /// While at runs from 0 to 1, y goes from 200 to 440 and x swings about 60 to either side;
    /// stroke 1 starts at (460, 200).
    /// </summary>
    static Vector2 PointOf(int stroke, float at) => new(320 + 140 * stroke + 60 * MathF.Sin(at * 5), 200 + 240 * at);
}
