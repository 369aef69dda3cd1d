using Engine.Desktop.Recording;
using Engine.Rendering;

namespace Engine.Desktop;

public sealed record WindowOptions
{
    public string Title { get; init; } = "Orvane";
    public PixelImage? Icon { get; init; }

    /// <summary>The user wears a headset; the window shows others what they see.</summary>
    public bool UsesHeadset { get; init; }

    /// <summary>Is shown every picture, and takes those that it wants into a film.</summary>
    public WindowRecorder? Recorder { get; init; }

    /// <summary>In the desktop's units, when nothing is remembered from last time.</summary>
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
}
