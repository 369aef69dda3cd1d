using System.Numerics;

namespace Engine.Ui;

/// <summary>Finds what a pointer meets on a surface: the way of painting, backwards.</summary>
static class HitWalk
{
    /// <param name="point">In canvas units.</param>
    /// <param name="place">What the hits give as their point.</param>
    public static void Find(Surface surface, Vector2 point, Vector3 place, List<PointerHit> found)
    {
        for (int i = surface.Layers.Count - 1; i >= 0; i--)
        {
            Canvas layer = surface.Layers[i];
            if (Surface.IsShown(layer) && !IsOpen(layer)) Visit(layer, layer.Object, Frame.Over(layer, surface.Whole), point, place, found);
        }
    }

    static void Visit(Canvas layer, SceneObject each, in Frame above, Vector2 point, Vector3 place, List<PointerHit> found)
    {
        if (!above.Enter(each, layer, out Frame frame) || frame.Fade is { BlocksPointer: false }) return;
        Vector2 flat = point;
        if (!frame.Turn.IsIdentity)
        {
            // Scaled to nothing, it cannot be met.
            if (!Matrix3x2.Invert(frame.Turn, out Matrix3x2 back)) return;
            flat = Vector2.Transform(point, back);
        }

        if (frame.Mask == null || frame.Area.Contains(flat))
            for (int i = each.Children.Count - 1; i >= 0; i--) Visit(layer, each.Children[i], frame, point, place, found);

        for (int i = each.Components.Count - 1; i >= 0; i--)
            if (each.Components[i] is Graphic { IsRunning: true, CatchesPointer: true } graphic && graphic.Covers(flat, frame.Area))
                found.Add(new PointerHit(each, graphic, place));
    }

    /// <summary>Whether a group above a canvas with its own order lets pointers through.</summary>
    static bool IsOpen(Canvas layer)
    {
        for (SceneObject? above = layer.Object.Parent; above != null; above = above.Parent)
            if (above.Get<FadeGroup>() is { IsEnabled: true, BlocksPointer: false }) return true;
        return false;
    }
}
