namespace Engine;

public enum RecorderEvent { Started, Stopped, Failed, PreviewAvailable }

/// <summary>
/// Takes what the window shows, and the microphone if it is wished, into a film. It keeps one film at a time, which can be watched, saved,
/// shared or thrown away before the next one. Everything is called and told within the frame loop.
/// </summary>
public interface IScreenRecorder
{
    /// <summary>Whether recording is possible, once after <see cref="Initialize"/>.</summary>
    event Action<bool>? Initialized;

    /// <summary>What happened, and a sentence for the user where there is something to say.</summary>
    event Action<RecorderEvent, string>? Happened;

    bool IsRecording { get; }

    /// <summary>A finished film is there.</summary>
    bool IsPreviewAvailable { get; }

    /// <summary>Where that film lies.</summary>
    string PreviewFilePath { get; }

    void Initialize();

    /// <param name="name">What the film is of; its file is called so when it is saved.</param>
    void StartRecording(string name);
    void StopRecording();

    /// <summary>Throws the finished film away; false when that was not possible.</summary>
    bool DiscardPreview();

    /// <summary>Puts the finished film where the user keeps films, then says what went wrong, or nothing.</summary>
    void SavePreview(Action<string> done);

    void PlayPreview();
    void SharePreview();

    /// <summary>Whether films have sound. It goes off by itself when no microphone is found.</summary>
    bool HasMicrophone { get; }

    /// <summary>Holds for the next film.</summary>
    void SetMicrophoneStatus(bool isOn);
}

/// <summary>Records nothing, where there is no window.</summary>
public sealed class NoScreenRecorder : IScreenRecorder
{
    public event Action<bool>? Initialized;
    public event Action<RecorderEvent, string>? Happened { add { } remove { } }

    public bool IsRecording => false;
    public bool IsPreviewAvailable => false;
    public string PreviewFilePath => "";
    public bool HasMicrophone => false;

    public void Initialize() => Initialized?.Invoke(false);
    public void StartRecording(string name) { }
    public void StopRecording() { }
    public bool DiscardPreview() => false;
    public void SavePreview(Action<string> done) => done("There is no film.");
    public void PlayPreview() { }
    public void SharePreview() { }
    public void SetMicrophoneStatus(bool isOn) { }
}
