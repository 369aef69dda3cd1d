using Kelvo;

namespace Orvane;

/// <summary>The speed that the user and the program have chosen.</summary>
public sealed class GameSpeedState : BaseStateContainer
{
    public readonly float[] playModeSpeedOptions = [0.1f, 0.25f, 0.5f, 0.75f, 1, 1.5f];

    /// <summary>The clock stands.</summary>
    public bool Paused = true;

    /// <summary>What the user chose with the play controls; it holds again when a menu closes or scrubbing ends.</summary>
    public bool UserPaused;

    /// <summary>Factors by name on top of the chosen speed.</summary>
    public Dictionary<string, float> speedMultipliers = [];

    /// <summary>The place of the chosen speed among <see cref="playModeSpeedOptions"/>.</summary>
    public int PlaybackSpeedIndex = 3;

    public float BasePlayModeSpeed => playModeSpeedOptions[PlaybackSpeedIndex];

    public float GetMaxSpeed() => playModeSpeedOptions[^1];

    public float GetCombinedMultipliers() => speedMultipliers.Values.Aggregate(1f, (product, factor) => product * factor);
    public int NextSpeedIndex() => (PlaybackSpeedIndex + 1) % playModeSpeedOptions.Length;
    public int HigherSpeedIndex() => Math.Min(PlaybackSpeedIndex + 1, playModeSpeedOptions.Length - 1);
    public int LowerSpeedIndex() => Math.Max(PlaybackSpeedIndex - 1, 0);
}
