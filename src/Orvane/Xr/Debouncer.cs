using Engine;

namespace Orvane;

/// <summary>Takes a controller's button as pressed only once for each press, however it rattles.</summary>
public sealed class Debouncer
{
    double lastChange = World.Current.Clock.RealSeconds;
    bool isOn;

    /// <summary>In milliseconds.</summary>
    public float DebounceDelay { get; set; } = 80;

    /// <summary>Given the button's state every frame; true in the one in which a press counts.</summary>
    public bool Update(bool turnOn)
    {
        double now = World.Current.Clock.RealSeconds;
        if (turnOn == isOn || Math.Floor((now - lastChange) * 1000) < DebounceDelay) return false;
        isOn = turnOn;
        if (turnOn) lastChange = now;
        return turnOn;
    }
}
