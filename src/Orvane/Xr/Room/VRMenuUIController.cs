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
        public ActiveModeState ActiveModeState;
        public AlertWarningUIState AlertState;
        public QuestionsUIState QuestionsState;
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
        Place(IsShown(props));
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (IsShown(props) != IsShown(oldProps) || props.CameraState.CameraView != oldProps.CameraState.CameraView)
        {
            Place(IsShown(props));
            Dispatch(ACTIONS.VR_TELEPORT_CANCEL);
        }

        if (Asks(props) && !Asks(oldProps) && !IsShown(props)) Dispatch(ACTIONS.VR_MENU_SET_VISIBILITY, true);
        return NoChildren;
    }

    /// <summary>After an error nothing but the answer to it changes the state, so the menu cannot be called.</summary>
    static bool IsShown(in Props props) => props.VrMenuState.Visibility.IsVisible() || props.ActiveModeState.ActiveMode == ACTIVE_MODES.ERROR;

    /// <summary>The screens want an answer. Whoever has put them away would wait in vain, or miss a question until its time is over.</summary>
    static bool Asks(in Props props) => props.AlertState.Visible()
        || props.QuestionsState.Stage is QuestionsUIState.QUESTION_STAGE.SHOW_PROMPT or QuestionsUIState.QUESTION_STAGE.RESULTS;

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
