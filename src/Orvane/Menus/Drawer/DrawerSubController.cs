/*
 * Copies the store's state into the drawer's controls in one pass. PlayDrawer.Tools builds the
 * controls and hands them over once as init-only references. PlayDrawerUIController calls
 * UpdateToggles from its renders while the drawer is open, so a closed drawer keeps its last look
 * until it opens again.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lets the drawer's switches show what the state says, without sending anything.</summary>
public sealed class DrawerSubController : Component
{
    /// <summary>Of the choice between the pen and none. On the whiteboard the drawer is narrower.</summary>
    public const float ChoiceWidth = 176, ChoiceWidthOnWhiteboard = 128;

    public required UIToggleHandler ControlsToggle { get; init; }
    public required UIToggleHandler DefenseToggle { get; init; }
    public required UIToggleHandler MirrorPlayToggle { get; init; }
    public required UIToggleHandler OverlaysToggle { get; init; }
    public required UIToggleHandler PathsToggle { get; init; }
    public required UIToggleHandler LabelsToggle { get; init; }
    public required UIToggleHandler PassingLanesToggle { get; init; }
    public required UIToggleHandler InfluenceToggle { get; init; }
    public required UIToggleHandler WhiteboardToggle { get; init; }
    public required RadioButtonGroup DrawingButtonGroup { get; init; }
    public required SceneObject ControlsToggleContainer { get; init; }

    /// <summary>Passing lanes and influence; their shapes are known for basketball only.</summary>
    public required SceneObject VisualizationToolsContainer { get; init; }

    /// <summary>The way to the recording panel.</summary>
    public required SceneObject ScreenCapture { get; init; }

    public void UpdateToggles(ActivePlayState play, PlayModeStateContainer playMode, PlayDrawerUIState drawer, ActiveModeState activeMode)
    {
        bool isWhiteboard = activeMode.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD, showsOverlays = play.OverlaysSettings.ShowOverlays;
        // The mode's number picks the button, so the enum's values must keep the order of the
        // choices built in PlayDrawer.Tools.
        DrawingButtonGroup.UpdateButtonsWithoutInvoke((int)drawer.DrawingMode);
        ControlsToggle.ManuallySetValue(playMode.ShowControls);
        DefenseToggle.ManuallySetValue(play.ShowDefense);
        // Usable without a play; with one that has no offensive players, the switch is locked at
        // the value set above.
        DefenseToggle.SetInteractable(play.ActivePlay == null || play.ActivePlay.Players.HasOffensivePlayers());
        MirrorPlayToggle.ManuallySetValue(play.MirrorPlay);

        OverlaysToggle.ManuallySetValue(showsOverlays);
        PathsToggle.ManuallySetValue(play.OverlaysSettings.PathsAreVisible);
        // With the overlays off, paths and labels still show their own stored values but cannot be
        // pressed.
        PathsToggle.SetInteractable(showsOverlays);
        LabelsToggle.ManuallySetValue(play.OverlaysSettings.LabelsAreVisible);
        LabelsToggle.SetInteractable(showsOverlays);
        PassingLanesToggle.ManuallySetValue(play.ShowPassingLanes);
        InfluenceToggle.ManuallySetValue(play.ShowInfluence);

        WhiteboardToggle.ManuallySetValue(isWhiteboard);
        // Less the padding of 24 on both sides, a row is 352 wide, or 252 on the whiteboard; the
        // choice leaves 176 or 124 of that for icon and name.
        DrawingButtonGroup.Object.Pin(Side.Right, 0, 0, isWhiteboard ? ChoiceWidthOnWhiteboard : ChoiceWidth, 48);
        // The whole row is hidden, not just its toggle, so that icon and name go with it.
        ControlsToggleContainer.SetActive(!isWhiteboard && !VRManager.UsingVR());
        ScreenCapture.SetActive(!isWhiteboard);
        VisualizationToolsContainer.SetActive(Configurator.Sport == SPORTS.BASKETBALL && !isWhiteboard);
    }
}
