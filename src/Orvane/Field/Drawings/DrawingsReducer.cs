using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class DrawingsReducer
{
    public static DrawingsState Reduce(DrawingsState old, OrvaneAction action, PlayDrawerUIState playDrawer, NetworkState network)
    {
        var next = new Draft<DrawingsState>(old);
        bool isOwn = action.NetworkingId == NetworkState.SelfNetworkingId;
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
            case ACTIONS.PLAY_DRAWER_DRAW_UNDO:
                Undo(next.Edit, (string?)action.Data);
                break;
            // In a session the coach's strokes stay, whatever a player does on their own device.
            case ACTIONS.TUTORIAL_SETTINGS_RESET or ACTIONS.GAME_WHITEBOARD_TOGGLE
                when isOwn && network.Status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT:
                break;
            // The whiteboard begins and ends clean too. Who did not want that takes it back.
            case ACTIONS.PLAY_DRAWER_DRAW_CLEAR or ACTIONS.GAME_WHITEBOARD_TOGGLE:
                if (isOwn && old.Drawings.Count > 0) next.Edit.Erased.Push([.. old.Drawings]);
                next.Edit.Drawings.Clear();
                break;
            case ACTIONS.TUTORIAL_SETTINGS_RESET or ACTIONS.SYSTEM_LOAD_PLAY:
            // The host sends its own.
            case ACTIONS.NETWORK_STATUS when action.Get<NetworkState.NetworkStatus>() == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT:
                next.Edit.Drawings.Clear();
                next.Edit.Erased.Clear();
                // It doesn't hear how a stroke goes on that was begun before.
                if (action.Action == ACTIONS.NETWORK_STATUS) next.Edit.DrawingIds.Clear();
                break;

            case ACTIONS.DRAWING_DRAW_START:
                (string pointer, Vector2 start, Color color) = action.Get<(string, Vector2, Color)>();
                Drawing stroke = isOwn
                    ? new($"{pointer}-{action.NetworkingId}", playDrawer.DrawingMode, color, new Vector3(start, 0))
                    : new(pointer, playDrawer.DrawingMode, color, Drawing.Dot(start));
                if (old.Find(stroke.Id) != null) break;
                next.Edit.Drawings.Add(stroke);
                next.Edit.DrawingIds[(pointer, action.NetworkingId)] = stroke;
                break;
            case ACTIONS.DRAWING_DRAW_CONTINUE:
                (string continued, Vector2 point) = action.Get<(string, Vector2)>();
                // Who joined while it was drawn got the stroke without its pointer.
                (next.Edit.DrawingIds.GetValueOrDefault((continued, action.NetworkingId)) ?? old.Find(continued))?.AddPoint(point);
                break;
            case ACTIONS.DRAWING_DRAW_END:
                next.Edit.DrawingIds.Remove((action.Get<(string Pointer, Vector2)>().Pointer, action.NetworkingId));
                break;
            case ACTIONS.DRAWING_STORE_DRAWING:
                var stored = action.Get<Drawing>();
                // One that is being drawn here goes on under its pointer.
                if (old.Find(stored.Id) == null) next.Edit.Drawings.Add(old.DrawingIds.Values.FirstOrDefault(each => each.Id == stored.Id) ?? stored);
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
    /// <param name="id">The stroke that a session's host has taken back. Which one is the last differs from device to device.</param>
    static void Undo(DrawingsState state, string? id)
    {
        if (id != null) state.Drawings.RemoveAll(stroke => stroke.Id == id);
        else if (state.Drawings.Count > 0) state.Drawings.RemoveAt(state.Drawings.Count - 1);
        else if (state.Erased.TryPop(out List<Drawing>? strokes)) state.Drawings.AddRange(strokes);
    }
}
