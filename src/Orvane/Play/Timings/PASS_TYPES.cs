namespace Orvane;

public enum PASS_TYPES { NONE, BOUNCE, CHEST, LOB, SKIP, HANDOFF, AIR, GROUND, BACKHAND, FOREHAND, HAMMER, SCOOBER, PUMPFAKE }

public static class PassTypes
{
    /// <summary>From the name that documents use, such as "Ultimate.Backhand"; <see cref="PASS_TYPES.NONE"/> for any other text.</summary>
    public static PASS_TYPES FromDocument(string text) => text switch
    {
        "Basketball.Bounce" => PASS_TYPES.BOUNCE,
        "Basketball.Chest" => PASS_TYPES.CHEST,
        "Basketball.Lob" => PASS_TYPES.LOB,
        "Basketball.Skip" => PASS_TYPES.SKIP,
        "Basketball.HandOff" => PASS_TYPES.HANDOFF,
        "Basketball.PumpFake" => PASS_TYPES.PUMPFAKE,
        "Soccer.Air" => PASS_TYPES.AIR,
        "Soccer.Ground" => PASS_TYPES.GROUND,
        "Ultimate.Backhand" => PASS_TYPES.BACKHAND,
        "Ultimate.Forehand" => PASS_TYPES.FOREHAND,
        "Ultimate.Hammer" => PASS_TYPES.HAMMER,
        "Ultimate.Scoober" => PASS_TYPES.SCOOBER,
        "Ultimate.PumpFake" => PASS_TYPES.PUMPFAKE,
        _ => PASS_TYPES.NONE,
    };

    /// <summary>The throw that looks the same in a mirror: seen there, a backhand is a forehand.</summary>
    public static PASS_TYPES Mirrored(this PASS_TYPES type) => type switch
    {
        PASS_TYPES.BACKHAND => PASS_TYPES.FOREHAND,
        PASS_TYPES.FOREHAND => PASS_TYPES.BACKHAND,
        PASS_TYPES.HAMMER => PASS_TYPES.SCOOBER,
        PASS_TYPES.SCOOBER => PASS_TYPES.HAMMER,
        _ => type,
    };
}
