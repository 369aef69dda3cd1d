namespace Orvane;

/// <summary>What a sport calls its things, in the middle and at the beginning of a sentence.</summary>
public sealed record Terms(string ball, string Ball, string court, string Court);

public static class Terminology
{
    public static readonly IReadOnlyDictionary<SPORTS, Terms> ForSport = new Dictionary<SPORTS, Terms>
    {
        [SPORTS.BASKETBALL] = new("ball", "Ball", "court", "Court"),
        [SPORTS.ULTIMATE] = new("disc", "Disc", "field", "Field"),
        [SPORTS.SOCCER] = new("ball", "Ball", "field", "Field"),
    };

    public static Terms Current => ForSport[Configurator.Sport];
}
