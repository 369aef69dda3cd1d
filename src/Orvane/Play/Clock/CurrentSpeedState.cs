using Kelvo;

namespace Orvane;

/// <summary>The speed at which the play runs right now.</summary>
public sealed class CurrentSpeedState : BaseStateContainer
{
    /// <summary>Seconds of the play for each second; 0 while paused.</summary>
    public float GameSpeed;

    /// <summary>The speed of practising at the chosen difficulty.</summary>
    public float BasePracticeModeSpeed;

    /// <summary>How much faster than the play the practising user's own player moves.</summary>
    public float ControlledPlayerSpeedScale;
}
