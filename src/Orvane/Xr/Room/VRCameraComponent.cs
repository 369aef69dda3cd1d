/*
 * Sets, on each render, what the rig's camera draws and what its pointers can reach, using the
 * loading, mode, drawer, questions and network state. It also hands the camera to the store while
 * the store holds no live main camera.
 */
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>What the user's eyes see, and what their hands reach on the field.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRCameraComponent : OrvaneComponent<VRCameraComponent.Props>
{
    Camera camera = null!; // found before the first render

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public LoadingState Loading;
        public PlayDrawerUIState DrawerState;
        public QuestionsUIState QuestionsState;
        public NetworkState Network;
    }

    protected override void DidAwake() => camera = Object.Get<Camera>()!;

    protected override IReadOnlyList<Element> Render()
    {
        // Zero has no layer bit set, so nothing is drawn while loading; uint.MaxValue sets them
        // all.
        camera.VisibleLayers = props.Loading.IsLoading ? 0 : uint.MaxValue;
        camera.PointerLayers = CameraController.PointerLayersFor(props.ActiveModeState, props.DrawerState, props.QuestionsState, props.Network);
        if (props.CameraState.MainCamera.Live() == null) Dispatch(ACTIONS.CAMERA_MAIN, camera);
        return NoChildren;
    }
}
