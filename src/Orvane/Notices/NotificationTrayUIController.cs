/*
 * Shows the background jobs of LoadingState in a tray and keeps it clear of what the current mode
 * puts at the left. DidAwake places it once, and Render moves it when the mode changes or the play
 * drawer opens or closes. Render also returns one NotificationTrayElement for each job.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Lists the long jobs that run in the background, beside whatever lies at the left edge.</summary>
[AutoGenerateComponentMethods]
public sealed partial class NotificationTrayUIController : OrvaneComponent<NotificationTrayUIController.Props>
{
    public const float TRAY_WIDTH = 280;

    public struct Props
    {
        public LoadingState LoadingState;
        public ActiveModeState ActiveModeState;
        public PlayDrawerUIState PlayDrawerState;
    }

    public required SceneObject trayCanvas { get; init; }
    public required UiRect tray { get; init; }

    /// <summary>
    /// Render places the tray only on a change, so the first place has to be set here.
    /// </summary>
    protected override void DidAwake() => positionForMode(props.ActiveModeState.ActiveMode, props.PlayDrawerState);

    protected override IReadOnlyList<Element> Render()
    {
        var jobs = props.LoadingState.NotificationTrayProcesses;
        // While the loading wheel is up the tray hides, though its jobs stay listed.
        trayCanvas.SetActive(!props.LoadingState.IsLoading && jobs.Count > 0);

        ACTIVE_MODES mode = props.ActiveModeState.ActiveMode;
        if (mode != oldProps.ActiveModeState.ActiveMode || props.PlayDrawerState.PlayDrawerActive != oldProps.PlayDrawerState.PlayDrawerActive)
            positionForMode(mode, props.PlayDrawerState);

        // The kind of job is the key, so an entry is matched with its own line from one render to
        // the next, whatever else comes or goes.
        return [.. jobs.Select(job => NotificationTrayElement.Element.Key(job.Key.ToString()).Parent(tray.Object).Process(job.Value))];
    }

    /// <summary>
    /// A mode not named here leaves the tray where it is.
    /// </summary>
    void positionForMode(ACTIVE_MODES mode, PlayDrawerUIState drawer)
    {
        switch (mode)
        {
            case ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE:
                // Hangs 100 below the upper edge, under the top menu's buttons, which end at 76.
                // It starts at 420 beside the open drawer, at 180 while drawing, and otherwise at
                // 20.
                Place(new Vector2(0, 1), drawer.PlayDrawerActive ? 420 : drawer.DrawingMode != DRAW_MODE.NONE ? 180 : 20, -100);
                break;
            case ACTIVE_MODES.PRACTICE_MODE_SETUP:
                // Starts 20 to the right of the point at 35 percent of the width.
                Place(new Vector2(0.35f, 1), 20, -20);
                break;
            case ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.STARTUP_MENU_ACTIVE or ACTIVE_MODES.SETTINGS_MENU_ACTIVE or ACTIVE_MODES.ERROR:
                // In the lower left corner the pivot is at the bottom, so more entries make the
                // tray grow upwards; at the upper anchors it grows downwards.
                Place(Vector2.Zero, 20, 20);
                break;
        }
    }

    /// <summary>Puts the corner that hangs at the anchor; the height follows the entries.</summary>
    void Place(Vector2 anchor, float left, float vertical)
    {
        (tray.Pivot, tray.AnchorMax, tray.AnchorMin) = (new Vector2(0, anchor.Y), anchor, anchor);
        // Only the width is set; the height is handed back as it was.
        tray.Size = new Vector2(TRAY_WIDTH, tray.Height);
        tray.AnchoredPosition = new Vector2(left, vertical);
    }
}
