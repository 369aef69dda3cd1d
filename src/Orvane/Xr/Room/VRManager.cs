using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Puts the user's room into the scene, where another user's camera would be, with their hands and the menu in it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRManager : OrvaneComponent<VRManager.Props>
{
    Camera camera = null!; // found before the first render
    HandRay left = null!, right = null!;
    SceneObject floor = null!;
    bool isWorn;

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public CameraValuesState CameraValues;
        public SceneState SceneState;
        public VRState VrState;
        public VRMenuUIState VrUIState;
    }

    public static bool UsingVR() => Engine.World.Current.Input.UsesHeadset;

    [SceneContent(SceneState.VRSceneName)]
    public static SceneObject InVR()
    {
        SceneObject keyboard = VRKeyboard.Build().Off();
        return new SceneObject("OrvaneVrRig", new Camera { Head = HeadOrigin.Floor },
            new VRManager(), new VRCameraComponent(), new HardwareTracker(), new VRGamepadHandler(), new VRMenuUIController(),
            new VRKeyboardWrapper(keyboard), new VRGrowWhenHovered()).Add(
            HandLook.Make(HAND.LEFT), HandLook.Make(HAND.RIGHT), VRMenuUIController.MakeQuad(keyboard), Floor());
    }

    /// <summary>A piece of a court, for as long as there is no field to stand on.</summary>
    static SceneObject Floor()
    {
        const float Radius = 25, LineWidth = 0.05f;
        return new SceneObject("Floor").Add(
            Marks.Disc("ground", Radius, Theme.Ink4),
            Marks.Ring("circle", 1.8f, LineWidth, Theme.Text2),
            Marks.Line("half", LineWidth, Theme.Text2, Marks.Order.Ring, new(-Radius, 0), new(Radius, 0)));
    }

    protected override void DidAwake()
    {
        camera = Object.Get<Camera>()!;
        HandRay[] rays = [.. Object.Walk().SelectNonNull(static each => each.Get<HandRay>())];
        (left, right) = (rays[0], rays[1]);
        floor = Object.Find("Floor")!;
        if (!UsingVR()) throw new VRNotEnabledException("VRManager (and VR Scene) shouldn't be loaded if UsingVR is false.");
    }

    protected override IReadOnlyList<Element> Render()
    {
        camera.Head = OriginFor(props.CameraState.CameraView);
        // While the headset lies on the desk the window looks out from here, and not from the floor.
        float height = isWorn || camera.Head == HeadOrigin.Head ? 0 : AthleteMeasures.EyeHeight;
        Transform.Position = props.CameraValues.CameraPosition + new Vector3(0, height, 0);
        Transform.Rotation = Angles.FromEuler(0, props.CameraValues.CameraRotation.Y, 0);
        floor.SetActive(props.SceneState.ActiveScene != SCENES.SPORT);

        TeleportationObject jump = props.VrState.CurrentTeleport;
        bool isTeleportShown = jump.Teleporting && props.CameraState.CameraView == CAMERA_VIEWS.VR;
        left.Points = right.Points = !isTeleportShown
            && (props.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE || props.VrUIState.Visibility.IsVisible());
        Element hands = VRControllerComponent.Element.LeftParent(left.Transform).RightParent(right.Transform);
        return isTeleportShown ? [hands, TeleportLocomotion.Element.Parent((jump.Hand == HAND.LEFT ? left : right).Object).TeleportObj(jump)] : [hands];
    }

    protected override void OnFrame()
    {
        if (isWorn == !string.IsNullOrEmpty(World.Input.Headset.Head.Name)) return;
        isWorn = !isWorn;
        RunRender();
    }

    /// <summary>On the field the user stands on the grass; a flying camera is where their head is.</summary>
    HeadOrigin OriginFor(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE or CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE => HeadOrigin.Head,
        CAMERA_VIEWS.FIRST or CAMERA_VIEWS.VR or CAMERA_VIEWS.PRACTICE_FIRST => HeadOrigin.Floor,
        _ => camera.Head,
    };
}

public sealed class VRNotEnabledException(string message) : Exception(message);
