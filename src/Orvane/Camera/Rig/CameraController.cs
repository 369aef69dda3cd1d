using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Tells the scene's camera what the state says, and decides what on the field answers to taps.</summary>
[AutoGenerateComponentMethods]
public sealed partial class CameraController : OrvaneComponent<CameraController.Props>
{
    static readonly uint BaseEventMask = SceneLayers.Mask(SceneLayers.ControlledPlayer, SceneLayers.AutonomousPlayer, SceneLayers.Regions);

    readonly CalmHead head = new();
    readonly CalmFraming framing = new();
    CameraWrapper wrapper = null!; // found before the first render
    Vector2 announcedPicture;

    public struct Props
    {
        public ActiveModeState ActiveMode;
        public CameraState CameraState;
        public CameraValuesState CameraValues;
        public PlayDrawerUIState DrawerState;
        public QuestionsUIState QuestionsState;
        public NetworkState Network;
        public VRState VRState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new SceneObject("CameraRig", new CameraFollowRig(), new CameraWrapper(), new CameraController()).Add(
        new SceneObject("MainCamera", new Camera()));

    protected override void DidAwake()
    {
        wrapper = Object.Get<CameraWrapper>()!;
        wrapper.SetCameraFollowSpeed(props.CameraState.CameraSpeed);
        wrapper.FieldOfView = props.CameraState.FieldOfView;
        wrapper.Aim(props.CameraValues, props.VRState.UsingVR);
        wrapper.Arrive();
        wrapper.Camera.Object.SetActive(!props.VRState.UsingVR);
    }

    protected override IReadOnlyList<Element> Render()
    {
        CameraState camera = props.CameraState;
        wrapper.SetCameraFollowSpeed(FramesPractice ? CAMERA_SPEED.INSTANT : camera.CameraSpeed);
        wrapper.FieldOfView = camera.FieldOfView;
        wrapper.SetCameraViewportWidth(props.ActiveMode.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD ? 0.8f : 1);
        wrapper.Aim(props.CameraValues, props.VRState.UsingVR);
        wrapper.Camera.PointerLayers = PointerLayersFor(props.ActiveMode, props.DrawerState, props.QuestionsState, props.Network);
        wrapper.Camera.Object.SetActive(!props.VRState.UsingVR);
        // The playbook hides the whole field, and drawing it is most of a frame's work.
        wrapper.Camera.IsEnabled = props.ActiveMode is not { ActiveMode: ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, PlayMode: not PLAY_MODE_VIEWS.WHITEBOARD };

        // Where a play is seen best follows from the camera's picture. Nobody should watch it fly there from a guess.
        if (camera.MainCamera == wrapper.Camera && oldProps.CameraState.MainCamera != wrapper.Camera) wrapper.Arrive();

        bool hasNewView = camera.CameraView != oldProps.CameraState.CameraView;
        if (camera.MainCamera != wrapper.Camera && !props.VRState.UsingVR) Announce();
        if (hasNewView) Dispatch(ACTIONS.TOAST_POST_MESSAGE, camera.CameraView.ViewToString());
        return NoChildren;
    }

    /// <summary>What a view shows of the field depends on its picture: the window can be resized, and the whiteboard takes a part of it.</summary>
    protected override void OnFrame()
    {
        if (wrapper.Camera.PictureSize != announcedPicture && props.CameraState.MainCamera == wrapper.Camera) Announce();
    }

    void Announce()
    {
        announcedPicture = wrapper.Camera.PictureSize;
        Dispatch(ACTIONS.CAMERA_MAIN, wrapper.Camera);
    }

    protected override void OnAfterFrame()
    {
        // The state knows players by where they were when it was worked out. Eyes that trail their head by a frame look at its back.
        if (props.CameraState.CameraView is CAMERA_VIEWS.FIRST or CAMERA_VIEWS.PRACTICE_FIRST && ViewPoses.Of(GetStore().appState).Current is { } pose)
            wrapper.Aim(Calm(pose), props.VRState.UsingVR);
        else head.Forget();
        if (FramesPractice) FollowPractice(GetStore().appState);
        else framing.Forget();
        wrapper.Follow();
    }

    void FollowPractice(OrvaneState state)
    {
        ViewPoses views = ViewPoses.Of(state);
        if (views is not { Current: { } pose, PractisingPlayer: { } player }) return;
        CameraPose calm = framing.Follow(pose, player.Position, state.TimeState.AnimationTime, World.Clock.FrameTime);
        wrapper.Aim(calm, usingVR: false);
        wrapper.FieldOfView = calm.Lens;
    }

    /// <summary>The stick steers a player then, and the camera goes along by itself.</summary>
    bool FramesPractice => props is
    {
        ActiveMode.ActiveMode: ACTIVE_MODES.PRACTICE_MODE,
        CameraState.CameraView: CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE,
        VRState.UsingVR: false,
    };

    /// <summary>Smooths the player's own turns, not those of the user's hand.</summary>
    CameraPose Calm(CameraPose pose)
    {
        OrvaneState state = GetStore().appState;
        if (state.CameraState.CameraView != CAMERA_VIEWS.FIRST) return pose;
        float byHand = state.CameraState.UserInputRotationOffset.Y;
        float heading = head.Follow(state.ActivePlayState.ActivePlayerId, pose.Rotation.Y - byHand, World.Clock.FrameTime);
        return pose with { Rotation = pose.Rotation with { Y = heading + byHand } };
    }

    /// <summary>What on the field answers to pointers: players, or while somebody draws or looks for a place, the ground.</summary>
    public static uint PointerLayersFor(ActiveModeState mode, PlayDrawerUIState drawer, QuestionsUIState quiz, NetworkState network)
    {
        if (mode.ActiveMode is not (ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE)) return 0;
        if (drawer.PlayDrawerActive || quiz.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS) return 0;

        bool isDrawing = drawer.ShouldDraw && mode.ModeAllowsCourtVisuals();
        bool asksForPlace = quiz.Stage == QuestionsUIState.QUESTION_STAGE.SHOW_PROMPT
            && quiz.CurrentQuestion?.Question.QuestionType == QUESTION_TYPE.REGION_BLIND_CHOICE;
        if (isDrawing || asksForPlace) return CameraState.DrawableMask();
        // The coach of a session can send everybody to a place.
        bool sendsOthers = network.Status == NetworkState.NetworkStatus.IS_HOSTING && mode.ActiveMode == ACTIVE_MODES.PLAY_MODE
            && quiz.Stage == QuestionsUIState.QUESTION_STAGE.NONE;
        return sendsOthers ? BaseEventMask | CameraState.DrawableMask() : BaseEventMask;
    }
}
