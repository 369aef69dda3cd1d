/*
 * Sends the store the actions of drawing by finger and checks the strokes that result, as well as
 * undo, clearing, mirroring and the change to the whiteboard or another play. Draw sends a single
 * action and Stroke a start with its end; results are read back through Strokes. A start, its
 * continuations and its end belong together by the device and the stroke name that Draw sends
 * along.
 */
using System.Numerics;
using Engine;

namespace Orvane.Tests;

public sealed class DrawingTests : StoreFixture
{
    static readonly Vector2 Start = new(-10, 20);

    /// <summary>
    /// Read from the state at each use, so it shows the strokes as they are after the latest
    /// dispatch.
    /// </summary>
    IReadOnlyList<Drawing> Strokes => state.DrawingsState.Drawings;

    [Fact]
    public void A_stroke_follows_the_finger_in_a_smooth_line()
    {
        Draw(ACTIONS.DRAWING_DRAW_START, Vector2.Zero);
        Draw(ACTIONS.DRAWING_DRAW_CONTINUE, new Vector2(0.05f, 0));
        // A start lays down three points, and a move as short as 0.05 shifts just the last one.
        Assert.Equal([Vector2.Zero, Vector2.Zero, new Vector2(0.05f, 0)], Strokes[0].LinePositions);
        // A longer move adds a point: the last one is set halfway between its neighbours, 0 and
        // 0.2, which gives 0.1, and the finger's place follows it.
        Draw(ACTIONS.DRAWING_DRAW_CONTINUE, new Vector2(0.2f, 0));
        Assert.Equal([Vector2.Zero, Vector2.Zero, new Vector2(0.1f, 0), new Vector2(0.2f, 0)], Strokes[0].LinePositions);
        // The place sent with the end is not added, so the count stays at four.
        Draw(ACTIONS.DRAWING_DRAW_END, Start);
        Assert.Equal((4, false), (Strokes[0].LinePositions.Count, state.DrawingsState.isDrawing));
    }

    [Fact]
    public void Strokes_of_two_devices_keep_apart()
    {
        Draw(ACTIONS.DRAWING_DRAW_START, Start, device: 1);
        Draw(ACTIONS.DRAWING_DRAW_START, Start, device: 12);
        Draw(ACTIONS.DRAWING_DRAW_CONTINUE, Vector2.Zero, device: 1);
        // Device 1 has the three points of its start and one from the move; device 12 still has
        // its three.
        Assert.Equal([4, 3], Strokes.Select(stroke => stroke.LinePositions.Count));
        Draw(ACTIONS.DRAWING_DRAW_END, Start, device: 1);
        Assert.True(state.DrawingsState.isDrawing);
    }

    [Fact]
    public void What_is_taken_away_under_the_finger_harms_no_older_stroke()
    {
        Draw(ACTIONS.DRAWING_DRAW_START, Start);
        Draw(ACTIONS.DRAWING_DRAW_END, Start);
        Draw(ACTIONS.DRAWING_DRAW_START, Start);
        // Removes the stroke being drawn. The move that follows has no stroke left to extend and
        // must not fall back on the older one, which keeps its three points.
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        Draw(ACTIONS.DRAWING_DRAW_CONTINUE, Vector2.Zero);
        Assert.Equal(3, Assert.Single(Strokes).LinePositions.Count);
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        Draw(ACTIONS.DRAWING_DRAW_END, Start);
        Assert.Equal((0, false), (Strokes.Count, state.DrawingsState.isDrawing));
    }

    [Fact]
    public void Undo_brings_back_what_the_eraser_took()
    {
        Stroke();
        Stroke();
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        Stroke();
        // Clearing counts as one step. The first undo removes the stroke drawn after it, the
        // second brings back both cleared strokes together, and the last two remove these one by
        // one: 0, 2, 1, 0.
        int[] left = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
            return Strokes.Count;
        })];
        Assert.Equal([0, 2, 1, 0], left);
    }

    [Fact]
    public void A_drawing_turns_round_with_its_play()
    {
        Stroke();
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
        Stroke();
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        // The action sets the mirroring and does not flip it, so sending true twice must mirror
        // once.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        // Mirrored about the court's centre line: with a centre at X = -7, for example, -10 would
        // become -14 + 10 = -4.
        Vector2 mirrored = Start with { X = 2 * CameraReferences.CourtCenterAxes.X - Start.X };
        Assert.Equal(mirrored, Strokes[0].LinePositions[0]);
        // The first undo removes the newer stroke, the second brings back the cleared one. It was
        // drawn and cleared before the mirroring, yet must come back mirrored.
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
        Assert.Equal(mirrored, Strokes[0].LinePositions[0]);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
        Assert.Equal(Start, Strokes[0].LinePositions[0]);
    }

    [Fact]
    public void The_whiteboard_and_each_play_begin_clean()
    {
        // In each round a stroke is cleared and another drawn, so there is both something to see
        // and something to undo when the change comes. A stroke brought back at the end of a round
        // is cleared in the next.
        foreach ((ACTIONS next, object data) in new (ACTIONS, object)[]
            { (ACTIONS.GAME_WHITEBOARD_TOGGLE, true), (ACTIONS.GAME_WHITEBOARD_TOGGLE, false), (ACTIONS.SYSTEM_LOAD_PLAY, "another") })
        {
            Stroke();
            store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_CLEAR);
            Stroke();
            store.Dispatch(next, data);
            Assert.Empty(Strokes);
            // Strokes of another play are of no use, those from before the whiteboard are.
            store.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
            Assert.Equal(next == ACTIONS.GAME_WHITEBOARD_TOGGLE ? 1 : 0, Strokes.Count);
        }
    }

    void Stroke()
    {
        Draw(ACTIONS.DRAWING_DRAW_START, Start);
        Draw(ACTIONS.DRAWING_DRAW_END, Start);
    }

    /// <summary>
    /// A start carries the colour as a third value, the other steps just name and point, so the
    /// shape of the data has to follow the step.
    /// </summary>
    void Draw(ACTIONS step, Vector2 point, int device = 0) => store.Dispatch(new OrvaneAction(
        step, step == ACTIONS.DRAWING_DRAW_START ? (NameOn(device), point, Color.Black) : (NameOn(device), point), device));

    /// <summary>Strokes of other devices come with an id of their own, those of this one with the pointer.</summary>
    static string NameOn(int device) => device == 0 ? "0-0" : $"stroke of {device}";
}
