/*
 * Defines the tutorial on the camera views menu, which runs only while that menu is open. Render
 * passes the conditions and the steps to TutorialComponent, which runs them; there is no opening
 * question. The first step waits for a preset to be selected, the other two for the camera to be
 * in the view they name. ByMenu chooses each note's place by the room on the canvas.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Orvane.TutorialStep;

namespace Orvane;

/// <summary>The views and their presets, for who has just opened their menu.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class Tutorial_CameraViewsMenu : OrvaneComponent<Tutorial_CameraViewsMenu.Props>
{
    public const string CameraViews_Tutorial_tryPreset = "Try a new preset here.";
    public const string CameraViews_Tutorial_2d = "View your plays in 2D, as they were originally created.";
    public const string CameraViews_Tutorial_3d = "You can return to the 3D view here.";

    /// <summary>
    /// Runs from 290 left of the centre to 50 right of it, so 340 wide, and starts 180 above the
    /// bottom edge.
    /// </summary>
    static readonly UIRectResizeData LeftOfMenu = At((0.5f, 0), (-290, 180), (50, 258.5f), (1, 0));

    public struct Props
    {
        public CameraPresetsState CameraPresets;
        public CameraState CameraState;
        public ActivePlayState ActivePlay;
        public ActiveModeState ActiveMode;
        public TutorialState TutorialState;
        public VRState VrState;
    }

    protected override IReadOnlyList<Element> Render() =>
    [
        TutorialComponent.Element.Key(nameof(Tutorials.SEGMENT.CAMERA_VIEWS_MENU)).ThisTutorialSegment(Tutorials.SEGMENT.CAMERA_VIEWS_MENU)
            .TutorialShouldTrigger(ShouldStart).TutorialShouldEarlyExit(() => !IsMenuOpen).Steps(steps),
    ];

    bool IsMenuOpen => props.CameraPresets.CameraViewsMenuVisibility.IsVisible();

    bool ShouldStart() => !props.VrState.UsingVR && props.ActivePlay.IsPlayActive() && props.ActiveMode.ActiveMode == ACTIVE_MODES.PLAY_MODE && IsMenuOpen;

    /// <summary>
    /// The 2D and 3D steps test the current view, not an action. If the view is already TWO_D when
    /// the 2D step opens, the note closes on the render after its opening fade.
    /// </summary>
    Element[] steps() =>
    [
        Do(nameof(CameraViews_Tutorial_tryPreset), CameraViews_Tutorial_tryPreset, ByMenu(At((0.5f, 0), (160, 360), (500, 409.25f), (1, 0))),
            () => props.TutorialState.LastActions.Contains(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT),
            Filled(() => Find.ImageWithName("CameraPresetsContainer"))),
        Do(nameof(CameraViews_Tutorial_2d), CameraViews_Tutorial_2d, ByMenu(LeftOfMenu),
            () => props.CameraState.CameraView == CAMERA_VIEWS.TWO_D, Outlined(() => ButtonOf(CAMERA_VIEWS.TWO_D))).Skippable(false),
        Do(nameof(CameraViews_Tutorial_3d), CameraViews_Tutorial_3d, ByMenu(LeftOfMenu),
            () => props.CameraState.CameraView == CAMERA_VIEWS.FREE, Outlined(() => ButtonOf(CAMERA_VIEWS.FREE))).Skippable(false),
    ];

    /// <summary>The menu hangs at the window's right edge. Where that leaves no room beside it, the note stands above it.</summary>
    static UIRectResizeData ByMenu(UIRectResizeData usual)
    {
        // In canvas units. A canvas 1200 wide is under 1250, so the note goes to the middle, from
        // 325 to 374 above the bottom. At exactly 1250 the usual place stays, unless the window is
        // low.
        const float above = 325, roomForBoth = 1250;
        SceneObject ground = TutorialManager.ParentCanvas;
        return ground.Get<Canvas>()!.Root.Size.X < roomForBoth || NarrowWindow.IsLow(ground)
            ? At((0.5f, 0), (-170, above), (170, above + 49), (0.5f, 0))
            : usual;
    }

    /// <summary>
    /// The button is found by its text, which must match ViewToString; otherwise the result is
    /// null.
    /// </summary>
    static Image? ButtonOf(CAMERA_VIEWS view) => Find.ButtonWithText(view.ViewToString())?.Object.Get<RoundedImage>();

    protected override void Unmount() => Remove();
}
