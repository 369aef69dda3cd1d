namespace Engine;

/// <summary>Everything that a world gets from outside. The default is all in memory, for tests; the program hands in the real things.</summary>
public sealed record Outside
{
    public ITimeSource Time { get; init; } = new CountedTime();

    /// <summary>The date and the time of day.</summary>
    public TimeProvider Calendar { get; init; } = TimeProvider.System;
    public Log Log { get; init; } = new();

    /// <summary>What the user would be sad to lose.</summary>
    public IFileStore Data { get; init; } = new MemoryFiles();

    public ISecrets Secrets { get; init; } = new MemorySecrets();

    /// <summary>What can be made again.</summary>
    public IFileStore Cache { get; init; } = new MemoryFiles();

    /// <summary>What the program brings along: models, pictures, playbooks, texts.</summary>
    public IFileStore Assets { get; init; } = new MemoryFiles();

    public IWebClient Web { get; init; } = new NoWeb();

    /// <summary>The way to other devices that run the program.</summary>
    public INetwork Network { get; init; } = new MemoryNetwork();
    public Random Random { get; init; } = new(1);
    public DeviceFacts Device { get; init; } = new();
    public IDesktop Desktop { get; init; } = new NoDesktop();
    public IScreenRecorder Recorder { get; init; } = new NoScreenRecorder();

    /// <summary>What starts this program once more, to read there what could harm it. Without it such files are read here.</summary>
    public IReadOnlyList<string> OwnCommand { get; init; } = [];
}

/// <summary>What program this is and what it runs on.</summary>
public sealed record DeviceFacts
{
    public string ProductName { get; init; } = "Orvane";
    public string Version { get; init; } = "0.1.0";
    public string Platform { get; init; } = "Test";
    public string SystemName { get; init; } = "Test";
    public string DeviceName { get; init; } = "Test device";
    public string DeviceId { get; init; } = "test";

    /// <summary>A development run logs more and lets start-up be overridden.</summary>
    public bool IsDevelopment { get; init; }
}

/// <summary>What the user's desktop does for the program.</summary>
public interface IDesktop
{
    string Clipboard { get; set; }

    /// <summary>The display stays on while nobody touches the device. Otherwise the system's own settings hold.</summary>
    bool KeepsScreenOn { get; set; }

    /// <summary>Opens a web address in the user's browser. Anything but http and https is refused.</summary>
    void OpenAddress(Uri address);
}

public sealed class NoDesktop : IDesktop
{
    public string Clipboard { get; set; } = "";
    public bool KeepsScreenOn { get; set; }
    public List<Uri> Opened { get; } = [];
    public void OpenAddress(Uri address) => Opened.Add(address);
}
