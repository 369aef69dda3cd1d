/*
 * Keeps track of the transforms of players, balls and goals as they are reported. The dictionaries
 * of the old state are edited in place, and a clone is returned so that the change shows as a new
 * state object.
 */
using Engine;
using Kelvo;

namespace Orvane;

public static class WorldObjectsReducer
{
    public static WorldObjectsState Reduce(WorldObjectsState old, OrvaneAction action)
    {
        switch (action.Action)
        {
            // A null id fails the pattern and falls through to default, which changes nothing.
            case ACTIONS.SET_PLAYER_TRANSFORM when action.Get<SetPlayerTransformData>() is { Id: { } id, Transform: var transform }:
                return Store(old.PlayerTransformForId, id, transform);
            case ACTIONS.SET_BALL_TRANSFORM:
                var ball = action.Get<SetBallTransformData>();
                return Store(old.BallTransformForType, ball.Type, ball.Transform);
            case ACTIONS.SET_GOAL_TRANSFORM when action.Get<SetGoalTransformData>() is { Id: { } id, Transform: var transform }:
                // Unlike Store, this keeps the key even when the transform is null.
                old.GoalTransformForId[id] = transform;
                return old.Clone();
            default:
                return old;
        }

        WorldObjectsState Store<TKey>(Dictionary<TKey, Transform> known, TKey key, Transform? transform) where TKey : notnull
        {
            // A transform for which Live gives null removes the entry.
            if (transform.Live() is { } live) known[key] = live;
            else known.Remove(key);
            return old.Clone();
        }
    }
}
