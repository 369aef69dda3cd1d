/*
 * Holds what the recording panel shows, and the words for its states. ScreenRecorderComponent
 * dispatches actions that carry the enum values defined here, and ScreenRecordingUIController
 * reads the fields to lay out the panel and to enable its buttons.
 */
using Kelvo;

namespace Orvane;

/// <summary>The panel that records the screen.</summary>
public sealed class ScreenCaptureUIState : BaseStateContainer
{
    public enum RecordingState { NONE, RECORDING, STOPPED, FAILED, PREVIEW_AVAILABLE }

    public enum InitializationState { NONE, SUCCESS, FAILURE }

    public RecordingState Recording = RecordingState.NONE;

    /// <summary>When the recording began, by the clock of the screens.</summary>
    public double StartedAt;
    public InitializationState Initialization = InitializationState.NONE;
    public string StateText = "";
    public bool PlugInIsAvailable;
    public VISIBILITY Menu = VISIBILITY.HIDDEN;

    /// <summary>Preview, share, save and discard.</summary>
    public VISIBILITY Tray = VISIBILITY.HIDDEN;
    /// <summary>
    /// While this is visible the question stands in place of the tray's buttons, and a press on
    /// discard deletes the film instead of asking.
    /// </summary>
    public VISIBILITY ConfirmDiscard = VISIBILITY.HIDDEN;
    public bool IsExpanded = true;
    public bool MicrophoneOn;
    /// <summary>
    /// Locks both the save button and the confirming discard button, since the film must stay until
    /// its copy is done.
    /// </summary>
    public bool CurrentlySaving;
}

public static class RecordingStateExtensions
{
    /// <summary>
    /// NONE has no arm of its own and gives "Unknown State".
    /// </summary>
    public static string Explanation(this ScreenCaptureUIState.RecordingState state) => state switch
    {
        ScreenCaptureUIState.RecordingState.RECORDING => "Recording",
        ScreenCaptureUIState.RecordingState.STOPPED => "Stopped",
        ScreenCaptureUIState.RecordingState.FAILED => "Error",
        ScreenCaptureUIState.RecordingState.PREVIEW_AVAILABLE => "Preview Available",
        _ => "Unknown State",
    };

    public static string Explanation(this ScreenCaptureUIState.InitializationState state) => state switch
    {
        ScreenCaptureUIState.InitializationState.NONE => "Not Initialized",
        ScreenCaptureUIState.InitializationState.SUCCESS => "Ready",
        ScreenCaptureUIState.InitializationState.FAILURE => "Error",
        _ => "Unknown State",
    };
}
