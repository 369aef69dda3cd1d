namespace Orvane;

/// <summary>How long a user's actions last until the ball leaves the hand or is in it, in seconds.</summary>
public static class ActionTimes
{
    public const float Pass = 0.3f;
    public const float Shot = 0.75f;
    public const float Receive = 0.1f;
}
