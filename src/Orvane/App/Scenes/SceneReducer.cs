/*
 * Records the scene that SYSTEM_LOAD_SCENE asks for; the loading itself is left to SceneComponent.
 */
using Kelvo;

namespace Orvane;

public static class SceneReducer
{
    public static SceneState Reduce(SceneState old, OrvaneAction action)
    {
        var next = new Draft<SceneState>(old);
        if (action.Action == ACTIONS.SYSTEM_LOAD_SCENE) next.Edit.ActiveScene = action.Get<SCENES>();
        return next.Result;
    }
}
