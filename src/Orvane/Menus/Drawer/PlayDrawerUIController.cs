/*
 * Turns the store's state into the look of the drawer and the palette. DidAwake colours the
 * palette once, and from then on Render compares props with oldProps to start a slide or a resize
 * only on a change, while visibility is set at each render. The objects come ready from
 * PlayDrawer.Build, so Render returns no children and leaves the details to the two sub
 * controllers.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Slides the drawer with the play's tools in and out, and shows the palette while there is something to draw on.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlayDrawerUIController : OrvaneComponent<PlayDrawerUIController.Props>
{
    public struct Props
    {
        public PlayDrawerUIState PlayDrawerState;
        public PlayModeStateContainer PlayModeState;
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public VRState VRState;
    }

    public required UiRect PlayDrawer { get; init; }
    public required UiRect DrawerParent { get; init; }
    public required SceneObject DrawPalette { get; init; }

    /// <summary>Hears the Escape key on the whiteboard, after the drawer over it has closed.</summary>
    public required SceneObject WhiteboardExit { get; init; }

    /// <summary>Closes the drawer when it is pressed. Nothing of it is seen: the user wants to watch what the switches do.</summary>
    public required UiRect DrawerCloseMask { get; init; }
    public required PalettesSubController PalettesController { get; init; }
    public required DrawerSubController drawerController { get; init; }

    protected override void DidAwake()
    {
        PalettesController.InitializeColorPalette(PlayDrawerUIState.ColorPalette);
        PalettesController.SetActiveColor(props.PlayDrawerState.ActiveColorIndex);
        NarrowWindow.Follow(Object, ArrangePalette);
    }

    /// <summary>
    /// Reads the mode from props when it runs, so the callback given to NarrowWindow needs no
    /// argument and sees the current mode.
    /// </summary>
    void ArrangePalette() => PalettesController.Arrange(props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD);

    protected override IReadOnlyList<Element> Render()
    {
        PlayDrawerUIState drawer = props.PlayDrawerState;
        // Without the comparison, each render would start the slide anew.
        if (drawer.PlayDrawerActive != oldProps.PlayDrawerState.PlayDrawerActive) runSlideTransition(drawer.PlayDrawerActive);

        bool canDraw = drawer.HasPalette(props.ActivePlayState);
        DrawPalette.SetActive(canDraw && !drawer.PlayDrawerActive && props.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
        if (canDraw)
        {
            PalettesController.UpdatePaletteIndicator(drawer.DrawingState);
            PalettesController.SetActiveColor(drawer.ActiveColorIndex);
        }

        // The render that starts the opening slide passes here too, so the switches are up to date
        // when the drawer comes into sight.
        if (drawer.PlayDrawerActive) drawerController.UpdateToggles(props.ActivePlayState, props.PlayModeState, drawer, props.ActiveModeState);
        WhiteboardExit.SetActive(props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !drawer.PlayDrawerActive);
        if (props.ActiveModeState.PlayMode != oldProps.ActiveModeState.PlayMode)
        {
            Resize(props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD);
            ArrangePalette();
        }

        return NoChildren;
    }

    /// <summary>
    /// Moves x from minus the drawer's width to 0, so a drawer 400 wide starts at -400, just
    /// outside the left edge. Closing runs the same way in reverse, and y is kept.
    /// </summary>
    void runSlideTransition(bool entering) => new TransitionDriver(this, -PlayDrawer.Width, 0, Theme.PanelTime, reverse: !entering, TimingCurves.EaseOut)
    {
        OnUpdate = x => PlayDrawer.AnchoredPosition = new Vector2(x, PlayDrawer.AnchoredPosition.Y),
        OnStateChange = state =>
        {
            // The parent stays on during the slide in both directions, so the movement is seen.
            // The mask is on only when the drawer has arrived, so a press during the slide cannot
            // hit it.
            DrawerCloseMask.Object.SetActive(state == TransitionState.On);
            DrawerParent.Object.SetActive(state != TransitionState.Off);
        },
    }.Run();

    /// <summary>
    /// The three sizes belong together: the whiteboard's drawer is 300 wide and its mask begins at
    /// 300, so mixing the sets would leave a gap or an overlap.
    /// </summary>
    void Resize(bool isWhiteboard)
    {
        PlayDrawer.SetSizeData(isWhiteboard ? PlayDrawerUIState.Drawer_Whiteboard : PlayDrawerUIState.Drawer_Standard);
        DrawerParent.SetSizeData(isWhiteboard ? PlayDrawerUIState.DrawerParent_Whiteboard : PlayDrawerUIState.DrawerParent_Standard);
        DrawerCloseMask.SetSizeData(isWhiteboard ? PlayDrawerUIState.DrawerCloseMask_Whiteboard : PlayDrawerUIState.DrawerCloseMask_Standard);
    }
}
