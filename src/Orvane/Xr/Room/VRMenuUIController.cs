using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Hangs the screens before the user when the menu is called.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRMenuUIController : OrvaneComponent<VRMenuUIController.Props>
{
    /// <summary>In metres; at this size a letter is as large as on a desk.</summary>
    const float Width = 2.4f;

    ScreenVisual quad = null!; // found before the first render

    public struct Props
    {
        public CameraState CameraState;
        public VRState VrState;
        public VRMenuUIState VrMenuState;
        public HardwareState HardwareState;
    }

    /// <param name="desk">Lies before the user, below the screens.</param>
    public static SceneObject MakeQuad(SceneObject desk)
    {
        desk.Transform.LocalPosition = new Vector3(0, -0.52f, -0.6f);
        desk.Transform.LocalEuler = new Vector3(35, 0, 0);
        SceneObject quad = VRCanvasRoot.Build("MenuWorldQuad", Width, isOnTop: true).Add(desk);
        quad.Transform.LocalPosition = VRMenuUIState.MenuLocalPosition;
        return quad;
    }

    protected override void DidAwake()
    {
        quad = Object.GetBelow<ScreenVisual>()!;
        // A hidden menu that hung here would catch the hands.
        Place(props.VrMenuState.Visibility.IsVisible());
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (props.VrMenuState.Visibility != oldProps.VrMenuState.Visibility || props.CameraState.CameraView != oldProps.CameraState.CameraView)
        {
            Place(props.VrMenuState.Visibility.IsVisible());
            Dispatch(ACTIONS.VR_TELEPORT_CANCEL);
        }

        return NoChildren;
    }

    /// <summary>Straight ahead of the user, wherever in the room they stand; how tall they are plays no part.</summary>
    void Place(bool isVisible)
    {
        if (!isVisible)
        {
            quad.Transform.Position = VRMenuUIState.MenuGlobalHide;
            return;
        }

        var head = props.HardwareState.VrHardwareInfoByDevice.GetValueOrDefault(HardwareState.VR_DEVICE.HMD);
        Quaternion turn = Angles.FromEuler(0, head?.Rotation.Y ?? 0, 0);
        Vector3 offset = VRMenuUIState.MenuLocalPosition;
        if (props.CameraState.CameraView is not (CAMERA_VIEWS.FIRST or CAMERA_VIEWS.VR or CAMERA_VIEWS.PRACTICE_FIRST)) offset.Y = 0;
        quad.Transform.SetLocal((head?.Position ?? Vector3.Zero).Flat() + Vector3.Transform(offset, turn), turn);
    }
}
