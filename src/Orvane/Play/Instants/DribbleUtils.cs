namespace Orvane;

public static class DribbleUtils
{
    /// <summary>Metres a second that an athlete reaches.</summary>
    public const float PlayerMaxSpeed = 6;

    const float dribbleBaseDuration = 0.9f;
    const float dribbleSpeedPercentVariability = 0.3f;

    /// <summary>Seconds from one touch to the next: the faster, the shorter.</summary>
    public static float GetDribbleDurationForCurrentSpeed(float maximumSpeed, float currentSpeed) =>
        dribbleBaseDuration * (1 + dribbleSpeedPercentVariability - 2 * dribbleSpeedPercentVariability * currentSpeed / maximumSpeed);
}
