using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Puts the user's room into the scene, where another user's camera would be, with their hands and the menu in it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRManager : OrvaneComponent<VRManager.Props>
{
    static readonly uint Touchable = SceneLayers.Mask(SceneLayers.ControlledPlayer, SceneLayers.AutonomousPlayer, SceneLayers.Regions);

    Camera camera = null!; // found before the first render
    HandRay[] rays = []; // left, right

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public CameraValuesState CameraValues;
        public LoadingState Loading;
        public VRState VrState;
        public VRMenuUIState VrUIState;
    }

    public static bool UsingVR() => Engine.World.Current.Input.UsesHeadset;

    [SceneContent(SceneState.VRSceneName)]
    public static SceneObject InVR() =>
        new SceneObject("OrvaneVrRig", new Camera { Head = HeadOrigin.Floor },
            new VRManager(), new HardwareTracker(), new VRGamepadHandler(), new VRMenuUIController()).Add(
            HandLook.Make(HAND.LEFT), HandLook.Make(HAND.RIGHT), VRMenuUIController.MakeQuad());

    protected override void DidAwake()
    {
        camera = Object.Get<Camera>()!;
        rays = [.. Object.Walk().Select(static each => each.Get<HandRay>()).OfType<HandRay>()];
    }

    protected override IReadOnlyList<Element> Render()
    {
        Transform.Position = props.CameraValues.CameraPosition;
        Transform.Rotation = Angles.FromEuler(0, props.CameraValues.CameraRotation.Y, 0);
        camera.Head = OriginFor(props.CameraState.CameraView);
        camera.VisibleLayers = props.Loading.IsLoading ? 0 : uint.MaxValue;
        camera.PointerLayers = Touchable;
        if (props.CameraState.MainCamera.Live() == null) Dispatch(ACTIONS.CAMERA_MAIN, camera);

        bool isTeleportShown = props.VrState.CurrentTeleport.Teleporting && props.CameraState.CameraView == CAMERA_VIEWS.VR;
        bool areOn = !isTeleportShown && (props.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE || props.VrUIState.Visibility.IsVisible());
        foreach (HandRay ray in rays) ray.IsEnabled = areOn;
        return NoChildren;
    }

    /// <summary>On the field the user stands on the grass; a flying camera is where their head is.</summary>
    HeadOrigin OriginFor(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE or CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE => HeadOrigin.Head,
        CAMERA_VIEWS.FIRST or CAMERA_VIEWS.VR or CAMERA_VIEWS.PRACTICE_FIRST => HeadOrigin.Floor,
        _ => camera.Head,
    };
}
