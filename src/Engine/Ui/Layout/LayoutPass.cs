using System.Numerics;

namespace Engine.Ui;

/// <summary>Brings the rectangles below a canvas in order, from above to below, and visits only where something changed.</summary>
static class LayoutPass
{
    /// <summary>Size callbacks may ask for more; two that never agree must not stop the program.</summary>
    const int MostRounds = 8;

    /// <param name="everything">Objects came, went or changed places: every group looks at its children again.</param>
    public static void Run(UiRect top, bool everything)
    {
        if (everything) Settle(top, true);
        for (int round = 0; round < MostRounds && (top.IsDirty || top.HasDirtyBelow); round++) Settle(top, false);
    }

    static void Settle(UiRect rect, bool everything)
    {
        bool wasDirty = rect.IsDirty || everything;
        rect.IsDirty = rect.HasDirtyBelow = false;
        LayoutGroup? group = null;
        for (int i = 0; i < rect.Object.Components.Count; i++)
        {
            if (rect.Object.Components[i] is Fitter { IsRunning: true } fitter) fitter.Fit(rect);
            else if (rect.Object.Components[i] is LayoutGroup { IsRunning: true } found) group = found;
        }

        Vector2 size = rect.Size;
        // Moving a rectangle may change its size by a rounding error.
        bool isNew = Vector2.DistanceSquared(size, rect.KnownSize) > 1e-6f;
        if (isNew)
        {
            rect.KnownSize = size;
            rect.TellSize();
        }

        if (wasDirty || isNew) group?.Arrange(size);
        SettleBelow(rect.Object, isNew, everything);
    }

    static void SettleBelow(SceneObject parent, bool parentIsNew, bool everything)
    {
        for (int i = 0; i < parent.Children.Count; i++)
        {
            SceneObject child = parent.Children[i];
            if (!child.IsActive) continue;
            if (child.Get<UiRect>() is not { } rect) SettleBelow(child, parentIsNew, everything);
            else if (parentIsNew || everything || rect.IsDirty || rect.HasDirtyBelow) Settle(rect, everything);
        }
    }
}
