/*
 * Switches between the solid goals and their flat drawing, of which Show keeps exactly one active.
 * It starts with the solid ones, and each render decides anew from the active mode and, in play
 * mode, from the camera view.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Seen from above, the goals are flat drawings.</summary>
[AutoGenerateComponentMethods]
public sealed partial class GoalOverlaysController : OrvaneComponent<GoalOverlaysController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
    }

    // The scene sets both.
    public SceneObject GoalDrawing { get; init; } = null!;
    public SceneObject GoalMeshes { get; init; } = null!;

    protected override void OnCreated() => Show(isFlat: false);

    protected override IReadOnlyList<Element> Render()
    {
        // Any mode not named here leaves the goals as they were last shown.
        switch (props.ActiveModeState.ActiveMode)
        {
            case ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE: Show(isFlat: false); break;
            case ACTIVE_MODES.PLAY_MODE: Show(isFlat: props.CameraState.CameraView == CAMERA_VIEWS.TWO_D); break;
        }

        return NoChildren;
    }

    void Show(bool isFlat)
    {
        GoalDrawing.SetActive(isFlat);
        GoalMeshes.SetActive(!isFlat);
    }
}
