namespace Orvane;

public enum HAND { RIGHT, LEFT }

/// <summary>A player bounces the ball or pushes it ahead.</summary>
/// <param name="StartTime">When the dribbling began.</param>
/// <param name="Duration">Seconds from one touch to the next.</param>
public sealed record DribbleInfo(float StartTime, float Duration, HAND Side)
{
    public static DribbleInfo AtSpeed(float startTime, float speed) =>
        new(startTime, DribbleUtils.GetDribbleDurationForCurrentSpeed(AthleteMeasures.PlayerMaxSpeed, speed), HAND.RIGHT);
}
