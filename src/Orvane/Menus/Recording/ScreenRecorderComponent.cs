/*
 * Ties the panel's button signals to the recorder in World.Outside, and turns what the recorder
 * reports into dispatched actions. DidAwake connects both directions and only then initializes the
 * recorder. Most changes arrive through NoteEvent, while OnFrame polls for a preview that has gone
 * and for a changed microphone. OnDestroyed ends a running recording and takes the handlers off
 * again. The component draws nothing itself.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Hands the recording panel's presses on to the recorder, and what the recorder tells to the store.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class ScreenRecorderComponent : OrvaneComponent<ScreenRecorderComponent.Props>
{
    public struct Props
    {
        public Signal RecordStartButton;
        public Signal RecordStopButton;
        public Signal SaveButton;
        public Signal PreviewButton;
        public Signal ShareButton;
        public Signal DiscardButton;
        public Signal ConfirmDiscardButton;
        public Signal<bool> MicrophoneToggle;

        /// <summary>None: whenever the user wants to.</summary>
        public Func<bool>? ShouldRecord;
        /// <summary>
        /// True while the question has not been asked yet. The same handler serves the discard and
        /// the confirm button, and this answer tells it whether to ask or to delete.
        /// </summary>
        public Func<bool> ShouldRequestDiscard;
        public Func<string> FilmName;

        /// <summary>Gets the place of a saved film, and what went wrong if anything did.</summary>
        public Action<string, string> OnSaveCallback;
    }

    const string EndedEarly = "The film could not be written any further; perhaps the disk is full. What was recorded until then is kept.";

    /// <summary>
    /// What the last frame saw, so that OnFrame dispatches on a change and not on every frame.
    /// </summary>
    bool lastIsPreviewAvailable, lastHasMicrophone;

    IScreenRecorder Recorder => World.Outside.Recorder;

    protected override void DidAwake()
    {
        props.RecordStartButton.Add(recordStartButton);
        props.RecordStopButton.Add(() => Try(Recorder.StopRecording));
        props.SaveButton.Add(saveButton);
        props.PreviewButton.Add(previewButton);
        props.ShareButton.Add(shareButton);
        props.DiscardButton.Add(discardButton);
        props.ConfirmDiscardButton.Add(discardButton);
        props.MicrophoneToggle.Add(toggleMicrophone);
        // Both handlers go on before Initialize, so that an answer given during that call is heard
        // too.
        Recorder.Initialized += NoteInitialized;
        Recorder.Happened += NoteEvent;
        Recorder.Initialize();
    }

    protected override IReadOnlyList<Element> Render() => NoChildren;

    protected override void OnFrame()
    {
        bool isAvailable = Recorder.IsPreviewAvailable;
        // Looks only for a preview that disappears, because one that appears is told by NoteEvent.
        // The state then falls back to what the recorder is doing: RECORDING if it runs, otherwise
        // STOPPED.
        if (lastIsPreviewAvailable && !isAvailable)
            Tell(Recorder.IsRecording ? ScreenCaptureUIState.RecordingState.RECORDING : ScreenCaptureUIState.RecordingState.STOPPED);
        lastIsPreviewAvailable = isAvailable;
        // The assignment inside the call remembers the new value and sends it in one step.
        if (lastHasMicrophone != Recorder.HasMicrophone)
            Dispatch(ACTIONS.SCREEN_CAPTURE_TOGGLE_MICROPHONE, lastHasMicrophone = Recorder.HasMicrophone);
    }

    protected override void Unmount() => Remove();

    /// <summary>The sign that says what records goes at a log-out, and whoever comes next is not to be filmed.</summary>
    protected override void OnDestroyed()
    {
        if (Recorder.IsRecording)
        {
            Recorder.StopRecording();
            // Told here directly, since the handler that would pass on the recorder's own event is
            // removed just below.
            Tell(ScreenCaptureUIState.RecordingState.STOPPED);
        }

        // The recorder is not owned by this component. Handlers left on it would keep the
        // component alive and go on dispatching for it.
        Recorder.Initialized -= NoteInitialized;
        Recorder.Happened -= NoteEvent;
    }

    void NoteInitialized(bool isPossible)
    {
        Dispatch(ACTIONS.SCREEN_CAPTURE_INITIALIZATION_STATUS,
            isPossible ? ScreenCaptureUIState.InitializationState.SUCCESS : ScreenCaptureUIState.InitializationState.FAILURE);
        Dispatch(ACTIONS.SCREEN_CAPTURE_IS_AVAILABLE, isPossible);
    }

    void NoteEvent(RecorderEvent happened, string message)
    {
        Tell(happened switch
        {
            RecorderEvent.Started => ScreenCaptureUIState.RecordingState.RECORDING,
            RecorderEvent.Stopped => ScreenCaptureUIState.RecordingState.STOPPED,
            RecorderEvent.Failed => ScreenCaptureUIState.RecordingState.FAILED,
            RecorderEvent.PreviewAvailable => ScreenCaptureUIState.RecordingState.PREVIEW_AVAILABLE,
            _ => ScreenCaptureUIState.RecordingState.NONE,
        });
        // The state has been told by now, so an empty message only saves the user an empty notice.
        if (message.Length == 0) return;
        // A failure shows the fixed explanation as its text and puts the recorder's own message in
        // the details.
        if (happened == RecorderEvent.Failed) Dispatch(ACTIONS.ALERT_POST, new AlertInfo(EndedEarly, message, "Screen Recording"));
        // It says where the film is, which nobody reads in two seconds.
        else if (happened == RecorderEvent.PreviewAvailable) Dispatch(ACTIONS.ALERT_POST, new AlertInfo(message, "", "Screen Recording"));
        else Dispatch(ACTIONS.TOAST_POST_MESSAGE, message);
    }

    void recordStartButton()
    {
        // A waiting film is never recorded over: the press takes the discard path instead, and
        // recording needs another press afterwards. Without a ShouldRecord the comparison is null
        // != false, which is true, so recording starts. The film's name is asked for at the press,
        // so it is that of the play open then.
        if (Recorder.IsPreviewAvailable) discardButton();
        else if (props.ShouldRecord?.Invoke() != false) Try(() => Recorder.StartRecording(props.FilmName()));
    }

    void discardButton()
    {
        // With the panel's wiring the first press finds no question open and requests one. The
        // confirming press finds it open, and DiscardPreview's result picks the action for success
        // or error.
        if (props.ShouldRequestDiscard()) Dispatch(ACTIONS.SCREEN_CAPTURE_REQUEST_DISCARD);
        else Dispatch(Recorder.DiscardPreview() ? ACTIONS.SCREEN_CAPTURE_DISCARD_SUCCESSFUL : ACTIONS.SCREEN_CAPTURE_DISCARD_ERROR);
    }

    void saveButton()
    {
        if (Recorder.IsPreviewAvailable) Recorder.SavePreview(Report);
        else Report("Recording not available.");

        // The path is read when the report arrives, not at the press, and is empty without a
        // preview. The panel takes an empty error as success.
        void Report(string error) => props.OnSaveCallback(Recorder.IsPreviewAvailable ? Recorder.PreviewFilePath : "", error);
    }

    void previewButton()
    {
        if (Recorder.IsPreviewAvailable) Recorder.PlayPreview();
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Preview recording");
    }

    void shareButton()
    {
        if (Recorder.IsPreviewAvailable) Recorder.SharePreview();
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Sharing video");
    }

    void toggleMicrophone(bool isOn)
    {
        // Remembering the wish here keeps OnFrame from announcing the same change twice. If the
        // recorder does not follow, say isOn is true but HasMicrophone stays false, the next frame
        // sees the difference and sends false, which sets the state back.
        Recorder.SetMicrophoneStatus(lastHasMicrophone = isOn);
        Dispatch(ACTIONS.SCREEN_CAPTURE_TOGGLE_MICROPHONE, isOn);
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Microphone " + (isOn ? "on" : "off"));
    }

    void Tell(ScreenCaptureUIState.RecordingState state) => Dispatch(ACTIONS.SCREEN_CAPTURE_RECORDING_STATUS, state);

    /// <summary>
    /// Turns an exception from starting or stopping into a posted error, so that it does not escape
    /// into the signal that carried the press.
    /// </summary>
    void Try(Action step)
    {
        try { step(); }
        catch (Exception exception) { Dispatch(ACTIONS.ERROR_POST_ERROR, exception); }
    }
}
