namespace Orvane;

/// <summary>The play slows down while somebody looks around, so that the user can see what they see.</summary>
public static class LookTimeRamp
{
    // Fractions of the look.
    const float LOOK_RAMP_DOWN_LENGTH = 0.5f;
    const float LOOK_RAMP_UP_LENGTH = 0.3f;
    const float LOOK_MIN_SPEED = 0.1f;

    public static float GetSpeedMultiplier(List<LookInstantData> currentLooks)
    {
        float slowest = 1;
        foreach (LookInstantData look in currentLooks)
            slowest = Math.Min(slowest, slowmoRamp(look.PercentDone, LOOK_MIN_SPEED, LOOK_RAMP_DOWN_LENGTH, LOOK_RAMP_UP_LENGTH));
        return slowest;
    }

    /// <summary>From full speed down to the minimum, and back at the end.</summary>
    public static float slowmoRamp(float time, float minimum, float rampDownDuration, float rampUpDuration)
    {
        float down = time / rampDownDuration, up = (1 - time) / rampUpDuration;
        return 1 + (minimum - 1) * Math.Clamp(Math.Min(down, up), 0, 1);
    }
}
