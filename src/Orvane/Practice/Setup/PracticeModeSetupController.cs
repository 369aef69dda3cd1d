/*
 * Stops time on entering practice setup: Render compares the active mode with that of the previous
 * props and dispatches only on the change.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Holds the play at its start while practice is set up.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PracticeModeSetupController : OrvaneComponent<PracticeModeSetupController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Practice Setup", new PracticeModeSetupController());

    protected override IReadOnlyList<Element> Render()
    {
        bool isSetUp = props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP;
        // Without the look at the old mode, later renders within setup would dispatch again.
        if (isSetUp && oldProps.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE_SETUP) Dispatch(ACTIONS.TIME_STOP_TIME);
        return NoChildren;
    }
}
