using Engine;
using Engine.Rendering;

namespace Orvane;

public enum GOAL_VISIBILITY
{
    DEFAULT,
    /// <summary>It stands between the camera and the field.</summary>
    TRANSPARENT,
    WHITEBOARD,
}

/// <summary>How one goal looks. It wears copies of its materials, so that the other goal never changes with it.</summary>
sealed class GoalLook
{
    static readonly Color visibleGoal = Color.White, transparentGoal = Color.White.WithAlpha(0.2f);

    readonly MeshVisual visual;
    readonly Material[] baseGoal, whiteboardGoal;
    GOAL_VISIBILITY shown = GOAL_VISIBILITY.DEFAULT;

    GoalLook(MeshVisual visual)
    {
        this.visual = visual;
        baseGoal = visual.Materials = [.. visual.Materials.Select(material => material.Copy())];
        whiteboardGoal = [.. visual.Materials.Select(_ => new Material { Name = "whiteboardGoalMat", Surface = Surface.Mark, Color = WhiteboardDrawing.Line })];
    }

    /// <summary>None for a goal that has no mesh on it or above it.</summary>
    public static GoalLook? Of(Transform goal) => goal.Object.GetAbove<MeshVisual>() is { } visual ? new GoalLook(visual) : null;

    public void Show(GOAL_VISIBILITY visibility)
    {
        if (shown == visibility) return;
        shown = visibility;
        visual.Materials = visibility == GOAL_VISIBILITY.WHITEBOARD ? whiteboardGoal : baseGoal;
        foreach (Material material in baseGoal) material.Color = visibility == GOAL_VISIBILITY.TRANSPARENT ? transparentGoal : visibleGoal;
    }
}
