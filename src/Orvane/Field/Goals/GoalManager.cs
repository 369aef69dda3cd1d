/*
 * Makes the two goals available to the rest of the field and sets how they look. On waking it
 * registers itself in the world, prepares a look for each goal and dispatches both transforms
 * under their ids. Each render then chooses the looks from the play mode and the camera's place
 * along z.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Knows the field's two goals by id, by team and by place, and keeps them from blocking the view.</summary>
[AutoGenerateComponentMethods]
public sealed partial class GoalManager : OrvaneComponent<GoalManager.Props>
{
    public struct Props
    {
        public CameraValuesState CameraValues;
        public ActiveModeState ActiveModeState;
    }

    // The scene sets both.

    /// <summary>At the low end of the field.</summary>
    public Transform GoalTargetedByOffense { get; init; } = null!;
    public Transform GoalTargetedByDefense { get; init; } = null!;

    GoalLook? offenseLook, defenseLook;

    /// <summary>That of the sport scene; none before it has mounted and after it has gone.</summary>
    public static GoalManager? Instance => World.Current.Find<GoalManager>().Live();

    public Vector3 MidfieldPosition => (GoalTargetedByOffense.Position + GoalTargetedByDefense.Position) / 2;

    /// <summary>
    /// Only the defence's id leads to the other goal; null or an unknown id gives the offence's
    /// target. The lookup by team falls back in the same way.
    /// </summary>
    public Transform GetGoalForId(string? id) => id == Goals.TargetOfDefense ? GoalTargetedByDefense : GoalTargetedByOffense;

    public Transform GetGoalTargetedByTeam(string? teamName) => teamName == TeamData.Defense ? GoalTargetedByDefense : GoalTargetedByOffense;

    /// <summary>
    /// Squared distances give the same order without a root. A point equally far from both gets the
    /// defence's target.
    /// </summary>
    public Transform GetClosestGoalToPoint(Vector3 point) =>
        Vector3.DistanceSquared(point, GoalTargetedByOffense.Position) < Vector3.DistanceSquared(point, GoalTargetedByDefense.Position)
            ? GoalTargetedByOffense : GoalTargetedByDefense;

    protected override void DidAwake()
    {
        World.Set(this);
        // A goal without a mesh has no look, as with the empty goals of a sport that has none, so
        // Render must allow for null.
        offenseLook = GoalLook.Of(GoalTargetedByOffense);
        defenseLook = GoalLook.Of(GoalTargetedByDefense);
        Dispatch(ACTIONS.SET_GOAL_TRANSFORM, new SetGoalTransformData(Goals.TargetOfOffense, GoalTargetedByOffense));
        Dispatch(ACTIONS.SET_GOAL_TRANSFORM, new SetGoalTransformData(Goals.TargetOfDefense, GoalTargetedByDefense));
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool isWhiteboard = props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD;
        float camera = props.CameraValues.CameraPosition.Z;
        // Behind means beyond the goal's end of the field. With goals at z 0 and 28, a camera at
        // -3 makes the first transparent and one at 30 the second. This relies on the offence's
        // target having the lower z.
        offenseLook?.Show(LookFor(isWhiteboard, isBehind: camera < GoalTargetedByOffense.Position.Z));
        defenseLook?.Show(LookFor(isWhiteboard, isBehind: camera > GoalTargetedByDefense.Position.Z));
        return NoChildren;
    }

    /// <summary>
    /// The whiteboard wins over transparency, wherever the camera is.
    /// </summary>
    static GOAL_VISIBILITY LookFor(bool isWhiteboard, bool isBehind) =>
        isWhiteboard ? GOAL_VISIBILITY.WHITEBOARD : isBehind ? GOAL_VISIBILITY.TRANSPARENT : GOAL_VISIBILITY.DEFAULT;
}
