using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Between devices a stroke lies where it belongs on the play as its coach drew it: players may mirror theirs by themselves, and still
/// draw around the same player as everybody else.
/// </summary>
static class StrokeSide
{
    /// <summary>From this device's side of the field to the play's own, and back.</summary>
    public static OrvaneAction Turn(OrvaneAction action) =>
        !OrvaneStore.Instance.appState.ActivePlayState.MirrorPlay ? action : action.Data switch
        {
            (string pointer, Vector2 start, Color color) => new(action.Action, (pointer, Turn(start), color), action.NetworkingId),
            (string pointer, Vector2 point) => new(action.Action, (pointer, Turn(point)), action.NetworkingId),
            Drawing stroke => new(action.Action, new Drawing(stroke.Id, stroke.Mode, stroke.Color, stroke.LinePositions.Select(Turn)), action.NetworkingId),
            _ => action,
        };

    static Vector2 Turn(Vector2 point) => point with { X = 2 * CameraReferences.CourtCenterAxes.X - point.X };
}
