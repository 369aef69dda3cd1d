using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class DrawingsReducer
{
    public static DrawingsState Reduce(DrawingsState old, OrvaneAction action, PlayDrawerUIState playDrawer)
    {
        var next = new Draft<DrawingsState>(old);
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
            case ACTIONS.PLAY_DRAWER_DRAW_UNDO:
                Undo(next.Edit);
                break;
            case ACTIONS.PLAY_DRAWER_DRAW_CLEAR:
                if (old.Drawings.Count > 0) next.Edit.Erased.Push([.. old.Drawings]);
                next.Edit.Drawings.Clear();
                break;
            case ACTIONS.TUTORIAL_SETTINGS_RESET or ACTIONS.SYSTEM_LOAD_PLAY:
            // The host sends its own.
            case ACTIONS.NETWORK_STATUS when action.Get<NetworkState.NetworkStatus>() == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT:
                next.Edit.Drawings.Clear();
                next.Edit.Erased.Clear();
                break;

            case ACTIONS.DRAWING_DRAW_START:
                (string pointer, Vector2 start, Color color) = action.Get<(string, Vector2, Color)>();
                var stroke = new Drawing($"{pointer}-{action.NetworkingId}", playDrawer.DrawingMode, color, new Vector3(start, 0));
                next.Edit.Drawings.Add(stroke);
                next.Edit.DrawingIds[(pointer, action.NetworkingId)] = stroke;
                break;
            case ACTIONS.DRAWING_DRAW_CONTINUE:
                (string continued, Vector2 point) = action.Get<(string, Vector2)>();
                next.Edit.DrawingIds.GetValueOrDefault((continued, action.NetworkingId))?.AddPoint(point);
                break;
            case ACTIONS.DRAWING_DRAW_END:
                next.Edit.DrawingIds.Remove((action.Get<(string Pointer, Vector2)>().Pointer, action.NetworkingId));
                break;
            case ACTIONS.DRAWING_STORE_DRAWING:
                next.Edit.Drawings.Add(action.Get<Drawing>());
                break;
        }

        return next.Result;
    }

    /// <summary>A stroke belongs to the play that it was drawn on, and turns round with it.</summary>
    public static DrawingsState Mirror(DrawingsState old)
    {
        var next = new Draft<DrawingsState>(old);
        foreach (Drawing stroke in next.Edit.Drawings.Concat(old.Erased.SelectMany(strokes => strokes))) stroke.Mirror(CameraReferences.CourtCenterAxes.X);
        return next.Result;
    }

    /// <summary>The eraser leaves nothing, so it is the last step whenever there are no strokes.</summary>
    static void Undo(DrawingsState state)
    {
        if (state.Drawings.Count > 0) state.Drawings.RemoveAt(state.Drawings.Count - 1);
        else if (state.Erased.TryPop(out List<Drawing>? strokes)) state.Drawings.AddRange(strokes);
    }
}
