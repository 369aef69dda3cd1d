namespace Orvane;

/// <summary>What everybody can count on, whoever the athlete is.</summary>
public static class AthleteMeasures
{
    /// <summary>Metres.</summary>
    public const float PlayerHeight = 1.8f;

    /// <summary>In metres: where others look at.</summary>
    public const float EyeHeight = 1.65f;

    /// <summary>Metres.</summary>
    public const float ChestHeight = 1.35f;

    /// <summary>Metres a second that a practising user reaches.</summary>
    public const float PlayerMaxSpeed = 6;
}
