using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Hangs the screens before the user when the menu is called, and tells the store which hand points at them.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRMenuUIController : OrvaneComponent<VRMenuUIController.Props>
{
    /// <summary>In metres; at this size a letter is as large as on a desk.</summary>
    static readonly Vector2 Size = new(2.4f, 1.35f);

    ScreenVisual quad = null!; // found before the first render
    HandRay[] rays = []; // left, right

    public struct Props
    {
        public CameraState CameraState;
        public VRState VrState;
        public VRMenuUIState VrMenuState;
        public HardwareState HardwareState;
    }

    public static SceneObject MakeQuad() =>
        new("MenuWorldQuad", new ScreenVisual { Size = Size, SortingOrder = 50 }) { Transform = { LocalPosition = VRMenuUIState.MenuLocalPosition } };

    protected override void DidAwake()
    {
        quad = Object.GetBelow<ScreenVisual>()!;
        rays = [.. Object.Walk().Select(static each => each.Get<HandRay>()).OfType<HandRay>()];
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

    protected override void OnFrame()
    {
        Report(HAND.LEFT, rays[0]);
        Report(HAND.RIGHT, rays[1]);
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

    void Report(HAND hand, HandRay ray)
    {
        bool was = props.VrMenuState.PointerPositionOnMenuByHand[hand].HasValue;
        if (ray is { IsRunning: true, Distance: not null })
        {
            Vector2 place = (ray.Pixel / World.Screen.Size - new Vector2(0.5f)) * Size;
            Dispatch(was ? ACTIONS.VR_MENU_POINTER_POSITION : ACTIONS.VR_MENU_POINTER_ENTER, (hand, (Vector3?)new Vector3(place, 0)));
        }
        else if (was) Dispatch(ACTIONS.VR_MENU_POINTER_EXIT, hand);
    }
}
