/*
 * Draws nothing; its render compares the current view's preset index with the last one posted for
 * that view, and posts the preset's name as a toast when they differ. It is silent outside play
 * mode, while the camera is framed, and at -1, when no preset is chosen.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Says the name of a preset that was chosen, once.</summary>
[AutoGenerateComponentMethods]
public sealed partial class CameraPresetsController : OrvaneComponent<CameraPresetsController.Props>
{
    /// <summary>
    /// A view without an entry reads as -1, so its first preset is posted, index 0 included. Coming
    /// back to a view whose index has not changed posts nothing.
    /// </summary>
    readonly Dictionary<CAMERA_VIEWS, int> announcedIndexByView = [];

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public CameraPresetsState CameraPresetsState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Camera Presets", new CameraPresetsController());

    protected override IReadOnlyList<Element> Render()
    {
        CAMERA_VIEWS view = props.CameraState.CameraView;
        if (props.ActiveModeState.ActiveMode != ACTIVE_MODES.PLAY_MODE || props.CameraState.IsFramed
            || !props.CameraPresetsState.CameraPresetDataByView.TryGetValue(view, out CameraPresetsState.CameraPresetData? presets)
            || presets.CurrentPresetIndex < 0
            || presets.CurrentPresetIndex == announcedIndexByView.GetValueOrDefault(view, -1)) return NoChildren;

        // Before the dispatch, which renders this component again.
        announcedIndexByView[view] = presets.CurrentPresetIndex;
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, presets.GetPresetsForCurrentSport()[presets.CurrentPresetIndex].Name);
        return NoChildren;
    }
}
