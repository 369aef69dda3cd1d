namespace Orvane;

/// <summary>Somebody has the ball in one way, until the next carry begins or it flies.</summary>
/// <param name="Shield">The side on which it is kept from an opponent.</param>
/// <param name="IsCaught">It has flown to them.</param>
/// <param name="Dribble">Somebody runs with it.</param>
/// <param name="Throw">It is about to be thrown, kicked or shot.</param>
readonly record struct Carry(
    float Start, string PlayerId, TRIPLE_THREAT_TYPE Shield, bool IsCaught, DribbleInfo? Dribble, BallTravelsInstantData? Throw)
{
    public bool GoesOn(Carry next) =>
        !next.IsCaught && PlayerId == next.PlayerId && Shield == next.Shield
        && (Dribble == null) == (next.Dribble == null) && (Throw == null) == (next.Throw == null);
}

/// <summary>In whose hands the ball is through a rehearsed option.</summary>
sealed class Carries
{
    readonly List<Carry> all = [];

    /// <summary>When the ball comes down that flies at this tick.</summary>
    float? caught;

    public Carry this[int number] => all[number];

    /// <summary>The number of the last carry that has begun; -1 when nobody ever has the ball.</summary>
    public int At(float time)
    {
        int number = all.Count - 1;
        while (number > 0 && all[number].Start > time) number--;
        return number;
    }

    public static string? HolderOf(BallInstantData? ball) =>
        ball is BallPassEndInstantData end ? end.ToPlayerId : BallInstantDataUtils.GetCarrierId(ball);

    /// <summary>Whoever has the ball next has caught it.</summary>
    public void Expect(BallPassFlightInstantData flight) => caught = flight.EndTime();

    /// <summary>Notes how the ball is held at the next tick.</summary>
    public void Add(BallInstantData ball, PlayerInstantData holder, PlayerStanceInfo stance, float time)
    {
        var thrown = ball is BallPassStartInstantData or BallShootStartInstantData ? (BallTravelsInstantData)ball : null;
        DribbleInfo? dribble = (holder.ActionInstant as PlayerDribbleInstantData)?.DribbleInfo;
        if (!Globals.IsDribbleSport(Configurator.Sport)) dribble = null;
        var next = new Carry(caught ?? thrown?.StartTime ?? time, holder.PlayerId, stance.TripleThreatType, caught != null, dribble, thrown);
        if (all.Count > 0 && all[^1].GoesOn(next)) all[^1] = all[^1] with { Dribble = dribble };
        else all.Add(next);
        caught = null;
    }
}
