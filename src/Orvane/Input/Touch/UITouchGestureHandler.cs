/*
 * Turns the input events of each frame into camera actions. Handle feeds them to one of two
 * FingerGestures, one for touches and one for the mouse; OnFrame then takes a step from each that
 * is executing and dispatches what it did. Mouse steps first go through MouseHand, which HoldMouse
 * has given its scale at the press. Wheel notches gather in a field and Zoom spends them over
 * several frames. SimulatePan and SimulateTap go round the gestures and dispatch directly.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>
/// Moves the camera as fingers and the mouse move over the field. The left button is one finger and the right one two,
/// the wheel spreads and closes them, the middle button or Alt turns them. What begins on a control never gets here.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class UITouchGestureHandler : OrvaneComponent<UITouchGestureHandler.Props>
{
    /// <summary>What the wheel has turned is spent over some frames, this part of it in each.</summary>
    const float WheelShare = 0.25f;

    readonly FingerGesture fingers = new();
    readonly FingerGesture mouse = new();
    readonly MouseHand hand = new();
    /// <summary>
    /// The button that began the press; Handle ignores the release of another one.
    /// </summary>
    PointerButton mouseButton;
    INPUT_TYPE mouseDoes;
    /// <summary>
    /// Notches not yet spent. While this is not zero, Zoom runs in every frame.
    /// </summary>
    float notches;
    Vector2 wheelAt;

    public struct Props
    {
        public CameraState CameraState;
        public VRState VRState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("UITouchGestureRecognizer", new UITouchGestureHandler());

    /// <summary>Plays a drag of one finger over the points given as x and y in turn.</summary>
    public void SimulatePan(IReadOnlyList<float> coordinates)
    {
        Dispatch(ACTIONS.INPUT_STARTED, INPUT_TYPE.FINGER_PAN);
        // Starts at the second point, as each step needs the one before; a last x without its y is
        // left out. The values 0, 0, 10, 0, 10, 5 give two pans, by (10, 0) and by (0, 5).
        for (int i = 2; i + 1 < coordinates.Count; i += 2)
        {
            var focus = new Vector2(coordinates[i], coordinates[i + 1]);
            Pan(focus, focus - new Vector2(coordinates[i - 2], coordinates[i - 1]));
        }

        Dispatch(ACTIONS.INPUT_ENDED, INPUT_TYPE.FINGER_PAN);
    }

    /// <summary>
    /// Needs at least two values, or the indexing throws after INPUT_STARTED has gone out.
    /// </summary>
    public void SimulateTap(IReadOnlyList<float> coordinates)
    {
        Dispatch(ACTIONS.INPUT_STARTED, INPUT_TYPE.FINGER_TAP);
        Tap(new Vector2(coordinates[0], coordinates[1]));
        Dispatch(ACTIONS.INPUT_ENDED, INPUT_TYPE.FINGER_TAP);
    }

    protected override void OnFrame()
    {
        if (props.VRState.UsingVR) return;
        IReadOnlyList<InputEvent> events = World.Input.Events;
        // All events are taken in before the steps below, so several moves within one frame become
        // one dispatch.
        for (int i = 0; i < events.Count; i++) Handle(events[i]);
        if (fingers.IsExecuting) MoveFingers(fingers.Step());
        if (mouse.IsExecuting) MoveMouse(mouse.Step());
        if (notches != 0) Zoom();
    }

    void Handle(in InputEvent input)
    {
        bool isMouse = input.Pointer == InputEvent.Mouse;
        FingerGesture gesture = isMouse ? mouse : fingers;
        switch (input.Kind)
        {
            case InputKind.PointerDown when !IsOnControl(input):
                // A second button pressed during a drag changes neither what the drag does nor the
                // point it took hold of.
                if (isMouse && mouse.Count > 0) break;
                if (isMouse) HoldMouse(input);
                gesture.Down(input.Pointer, input.Position);
                break;
            case InputKind.PointerMove:
                // The scale turns the tap tolerance into pixels: at a scale of 2 its 8 units are
                // 16 pixels. Pointers that did not go down on the field are unknown to the gesture
                // and ignored.
                gesture.Move(input.Pointer, input.Position, World.Get<CanvasSet>().Scale);
                break;
            // Has to stand before the general release below, or letting go of another button would
            // end the drag.
            case InputKind.PointerUp when isMouse && input.Button != mouseButton:
                break;
            case InputKind.PointerUp or InputKind.PointerCancel when gesture.Count > 0:
                bool wasExecuting = gesture.IsExecuting;
                // Must come before Up, which forgets the pointer and with it the movement since
                // the last step.
                if (wasExecuting && isMouse) MoveMouse(mouse.Step());
                // A cancelled pointer never taps. When one of several fingers is lifted, neither
                // branch runs and the gesture goes on with the rest.
                if (gesture.Up(input.Pointer) && input.Kind == InputKind.PointerUp) Tap(input.Position);
                else if (wasExecuting && gesture.Count == 0) End(isMouse ? mouseDoes : INPUT_TYPE.FINGER_PAN);
                break;
            case InputKind.Wheel when World.Get<Pointers>().FindHit(input.Position) is not { IsUi: true }:
                notches += input.Wheel.Y;
                wheelAt = input.Position;
                break;
            case InputKind.FocusLost:
                // Whatever is let go now is let go over another window.
                fingers.Clear();
                mouse.Clear();
                break;
        }
    }

    bool IsOnControl(in InputEvent input)
    {
        var pointers = World.Get<Pointers>();
        // A pointer that a control holds counts even where no control lies under it.
        return pointers.IsHeldByUi(input.Pointer) || pointers.FindHit(input.Position) is { IsUi: true };
    }

    void HoldMouse(in InputEvent input)
    {
        mouseButton = input.Button;
        // Decided once, at the press: Alt pressed or let go later does not change the drag.
        mouseDoes = input.Button switch
        {
            PointerButton.Right => INPUT_TYPE.TWO_FINGER_PAN,
            PointerButton.Middle => INPUT_TYPE.FINGER_ROTATE,
            _ => input.Modifiers.HasFlag(KeyModifiers.Alt) ? INPUT_TYPE.FINGER_ROTATE : INPUT_TYPE.FINGER_PAN,
        };
        if (props.CameraState.MainCamera.Live() is { } camera) hand.Grab(camera, input.Position);
    }

    void MoveFingers(FingerStep step)
    {
        // With several fingers, pan, zoom and turn may all go out in one frame; a part that did
        // nothing (zero, or a scale of 1) is left out.
        Dispatch(ACTIONS.INPUT_STARTED);
        if (step.Count == 1)
        {
            Pan(step.Focus, step.Delta);
            return;
        }

        if (step.Delta != Vector2.Zero) Dispatch(ACTIONS.INPUT_TWO_FINGER_PAN, step.Delta);
        if (step.Scale != 1) Dispatch(ACTIONS.INPUT_FINGER_ZOOM, step.Scale);
        if (step.Degrees != 0) Dispatch(ACTIONS.INPUT_FINGER_ROTATE, step.Degrees);
    }

    void MoveMouse(FingerStep step)
    {
        if (step.Delta == Vector2.Zero) return;
        Dispatch(ACTIONS.INPUT_STARTED);
        CameraState camera = props.CameraState;
        switch (mouseDoes)
        {
            case INPUT_TYPE.FINGER_PAN:
                Pan(step.Focus, hand.Drag(step.Delta, camera, World.Clock.UnscaledFrameTime));
                break;
            case INPUT_TYPE.TWO_FINGER_PAN:
                // The free view takes this drag as looking round, measured in degrees; the other
                // views take the measure of Drag.
                Vector2 delta = camera.CameraView == CAMERA_VIEWS.FREE ? MouseHand.Look(step.Delta)
                    : hand.Drag(step.Delta, camera, World.Clock.UnscaledFrameTime);
                Dispatch(ACTIONS.INPUT_TWO_FINGER_PAN, delta);
                break;
            default:
                // Only the sideways part turns the camera.
                Dispatch(ACTIONS.INPUT_FINGER_ROTATE, MouseHand.Look(step.Delta).X);
                break;
        }
    }

    void Pan(Vector2 focus, Vector2 delta)
    {
        if (delta != Vector2.Zero) Dispatch(ACTIONS.INPUT_FINGER_PAN, (focus, delta));
    }

    void Zoom()
    {
        // Spends a quarter at a time: 1 notch leaves 0.75, then 0.5625. Below 0.05 the rest goes
        // at once, so that notches reaches exactly 0, which the end of the zoom below waits for.
        float now = MathF.Abs(notches) < 0.05f ? notches : notches * WheelShare;
        notches -= now;
        if (props.CameraState.MainCamera.Live() is { } camera)
        {
            (float pinch, Vector2 drag) = MouseHand.Approach(now, wheelAt, props.CameraState, camera, World.Clock.UnscaledFrameTime);
            Dispatch(ACTIONS.INPUT_FINGER_ZOOM, pinch);
            Pan(wheelAt, drag);
        }

        if (notches == 0) End(INPUT_TYPE.FINGER_ZOOM);
    }

    void Tap(Vector2 at)
    {
        // Asked again at the release, as the finger may have slid onto a control within the tap
        // tolerance; for SimulateTap it is the only check.
        if (World.Get<Pointers>().FindHit(at) is not { IsUi: true }) Dispatch(ACTIONS.INPUT_SCREEN_TAP, at);
    }

    void End(INPUT_TYPE type)
    {
        Dispatch(ACTIONS.INPUT_ENDED, type);
        Dispatch(ACTIONS.INPUT_ENDED, INPUT_TYPE.GENERIC);
    }
}
