using Engine.Desktop.Recording;
using Engine.Rendering;

namespace Engine.Desktop;

public sealed record WindowOptions
{
    public string Title { get; init; } = "Orvane";
    public PixelImage? Icon { get; init; }

    /// <summary>The first function of a headset's library, for a world that uses one; 0 = that of the system's headset.</summary>
    public nint Headset { get; init; }

    /// <summary>Told in a sentence why there is no headset, or none any more. The world goes on in the window.</summary>
    public Action<string>? HeadsetLost { get; init; }

    /// <summary>Is shown every picture, and takes those that it wants into a film.</summary>
    public WindowRecorder? Recorder { get; init; }

    /// <summary>In the desktop's units, when nothing is remembered from last time.</summary>
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
}
