namespace Orvane;

/// <summary>What everybody can count on, whoever the athlete is.</summary>
public static class AthleteMeasures
{
    /// <summary>Metres.</summary>
    public const float PlayerHeight = 1.8f;

    /// <summary>Metres from the eyes to the top of the head.</summary>
    public const float EyesBelowTop = 0.1f;

    /// <summary>Metres from the ground to the eyes.</summary>
    public const float EyeHeight = PlayerHeight - EyesBelowTop;

    /// <summary>Metres.</summary>
    public const float ChestHeight = 1.35f;

    /// <summary>Metres a second that a practising user reaches.</summary>
    public const float PlayerMaxSpeed = 6;
}
