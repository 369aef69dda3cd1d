using Kelvo;

namespace Orvane;

/// <summary>The play clock. Everything on the field moves by its differences, also backwards.</summary>
public sealed class TimeState : BaseStateContainer
{
    /// <summary>Seconds since the start of the selected option; runs on past its end.</summary>
    public float AnimationTime;

    /// <summary>The option has been played to its end.</summary>
    public bool PlayComplete;

    /// <summary>The clock has jumped: what is on the field takes its new place at once. Set for one action.</summary>
    public bool InstantAnimationTrigger;

    /// <summary>Rises with every jump. An action inside another one can clear the trigger before anybody is told; this stays.</summary>
    public int JumpCount;
}
