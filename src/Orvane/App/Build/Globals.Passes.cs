namespace Orvane;

public static partial class Globals
{
    /// <summary>In metres a second.</summary>
    public static float DefaultSpeedForPassType(PASS_TYPES type) => type switch
    {
        PASS_TYPES.CHEST => 15,
        PASS_TYPES.SKIP => 18.5f,
        PASS_TYPES.HANDOFF => 30,
        PASS_TYPES.AIR or PASS_TYPES.GROUND => 12,
        PASS_TYPES.LOB or PASS_TYPES.BACKHAND or PASS_TYPES.FOREHAND => 8,
        _ => 10,
    };

    /// <summary>How high a pass rises and at which part of its flight; some heights are a part of the distance instead of metres.</summary>
    public static (float PeakHeight, float PeakPosition, bool IsFractionOfDistance) GetPassDataOfPassType(PASS_TYPES type) => type switch
    {
        PASS_TYPES.BOUNCE or PASS_TYPES.GROUND => (0, 0.6f, false),
        PASS_TYPES.CHEST => (1.8f, 0.6f, false),
        PASS_TYPES.LOB => (2.5f, 0.6f, false),
        PASS_TYPES.SKIP => (3, 0.5f, false),
        PASS_TYPES.HANDOFF => (1.6f, 0.6f, false),
        PASS_TYPES.AIR or PASS_TYPES.BACKHAND or PASS_TYPES.FOREHAND => (0.26f, 0.6f, true),
        _ => (2, 0.6f, false),
    };

    /// <summary>In seconds; 0 for what has no length of its own.</summary>
    public static float DefaultTimeForPlayerActions(Type instant) =>
        instant == typeof(PlayerPassInstantData) ? ActionTimes.Pass
        : instant == typeof(PlayerShootInstantData) ? ActionTimes.Shot
        : instant == typeof(PlayerReceiveInstantData) ? ActionTimes.Receive
        : 0;
}
