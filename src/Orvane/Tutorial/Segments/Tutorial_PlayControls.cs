/*
 * Defines the tutorial on scrubbing, playback speed and viewing mode for an open play. Render
 * passes the start and stop conditions and the steps to TutorialComponent, which runs them. After
 * an opening question, each step ends when its action is found in LastActions or when the user
 * skips it.
 */
using Kelvo;
using static Orvane.TutorialStep;

namespace Orvane;

/// <summary>Running through a play, for who has just opened one.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class Tutorial_PlayControls : OrvaneComponent<Tutorial_PlayControls.Props>
{
    public const string PlayMode_Tutorial_intro = "Want a quick intro to the play controls?";
    public const string PlayMode_Tutorial_scrub = "Drag the timing bar to \"scrub\" through the play.";
    public const string PlayMode_Tutorial_speed = "Change the playback speed here.";
    public const string PlayMode_Tutorial_cameramenu = "Change your viewing mode here.";

    public struct Props
    {
        public ActivePlayState ActivePlay;
        public ActiveModeState ActiveMode;
        public TutorialState TutorialState;
        public PlayDrawerUIState PlayToolsState;
        public VRState VrState;
    }

    protected override IReadOnlyList<Element> Render() =>
    [
        TutorialComponent.Element.Key(nameof(Tutorials.SEGMENT.PLAY_CONTROLS)).ThisTutorialSegment(Tutorials.SEGMENT.PLAY_CONTROLS)
            .TutorialShouldTrigger(ShouldStart).TutorialShouldEarlyExit(ShouldStop).Steps(steps),
    ];

    bool ShouldStart() => !props.VrState.UsingVR && props.ActivePlay.IsPlayActive()
        && props.ActiveMode is { ActiveMode: ACTIVE_MODES.PLAY_MODE, PlayMode: PLAY_MODE_VIEWS.NONE };

    /// <summary>
    /// The negated pattern is true as soon as one of the two modes differs: PLAY_MODE with a
    /// PlayMode other than NONE already stops the tutorial.
    /// </summary>
    bool ShouldStop() => props.ActiveMode is not { ActiveMode: ACTIVE_MODES.PLAY_MODE, PlayMode: PLAY_MODE_VIEWS.NONE }
        || props.PlayToolsState.PlayDrawerActive || props.ActivePlay.ShowQuestions;

    /// <summary>
    /// ActiveTutorialStepIndex counts through this array: 0 is the opening question, 3 the camera
    /// menu step, and 4 means completed. The notes after the question hang at the bottom centre,
    /// from 120 to 198.5 above the edge.
    /// </summary>
    Element[] steps() =>
    [
        Request(nameof(PlayMode_Tutorial_intro), PlayMode_Tutorial_intro, At((0.5f, 0.5f), (-200, -83.85f), (200, 83.85f), (0.5f, 0.5f))),
        Do(nameof(PlayMode_Tutorial_scrub), PlayMode_Tutorial_scrub, At((0.5f, 0), (-135, 120), (135, 198.5f), (0.5f, 0)),
            () => Did(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME), Outlined(() => Find.ImageWithName("ScrubberTrack"))),
        Do(nameof(PlayMode_Tutorial_speed), PlayMode_Tutorial_speed, At((0.5f, 0), (0, 120), (200, 198.5f), (1, 0)),
            () => Did(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT), Filled(() => Find.ImageWithName("TimeScaleButtonContainer"))),
        Do(nameof(PlayMode_Tutorial_cameramenu), PlayMode_Tutorial_cameramenu, At((0.5f, 0), (0, 120), (270, 198.5f), (1, 0)),
            () => Did(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU), Outlined(() => Find.ImageWithName("CameraModeButton"))),
    ];

    /// <summary>
    /// The reducer records actions only while a tutorial runs and clears them at each new step, so
    /// a scrub made before the scrub step does not count.
    /// </summary>
    bool Did(ACTIONS action) => props.TutorialState.LastActions.Contains(action);

    protected override void Unmount() => Remove();
}
