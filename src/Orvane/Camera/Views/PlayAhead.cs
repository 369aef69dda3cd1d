using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What the play has coming for the player whose place the practising user takes.</summary>
readonly struct PlayAhead(ActivePlayState activePlay, string player, float time)
{
    /// <summary>Seconds of the play.</summary>
    const float Step = 0.5f, Soon = 1.5f, Late = 2;

    readonly PlayTimingData play = activePlay.ActivePlay!.PlayTiming;

    /// <summary>Ways from the player to what they will have to see in the next seconds.</summary>
    public List<Vector3> Ways()
    {
        var ways = new List<Vector3>();
        for (float then = time + Step; then <= time + Soon; then += Step)
            if (PlacesAt(then) is [var here, .. var others]) ways.AddRange(others.Select(place => place - here));
        return ways;
    }

    /// <summary>Where the player is then, to whom the ball goes from them or where it reaches them, and last the ball.</summary>
    public List<Vector3> PlacesAt(float then)
    {
        if (play.PlayerTimings.PlaceOf(player, then) is not { } here || PlaceOfPlay.BallAt(play, then) is not { } ball) return [];
        Vector3? target = ball != here ? NextCatch.Of(activePlay, player, then) is { IsSoon: true } next ? next.Place : null
            : ReceiverAt(then) is { } receiver ? play.PlayerTimings.PlaceOf(receiver, then) : null;
        return target is { } place ? [here, place, ball] : [here, ball];
    }

    /// <summary>Where everybody else is.</summary>
    public List<Vector3> Others()
    {
        (PlayerTimingContainer timings, string self, float now) = (play.PlayerTimings, player, time);
        return [.. timings.PlayerIds.Where(id => id != self).Select(id => timings.PlaceOf(id, now)).OfType<Vector3>()];
    }

    /// <summary>
    /// Where to look at first through the player's own eyes: the next steps are in sight, the man whom a defender marks and the ball. Who
    /// runs with their back to the way looks there in the play.
    /// </summary>
    public float FirstHeading(float own)
    {
        const int Turn = 5;
        const float InSight = 35, Close = 0.3f, ToMiddle = 0.005f;
        if (play.PlayerTimings.PlaceOf(player, time) is not { } here) return own;
        (Vector3? Way, float Worth)[] all =
            [(FirstSteps(here), 4), (Marked() - here, 5), (PlaceOfPlay.BallAt(play, time) - here, 3), (Angles.FromHeading(own), 1)];
        (float Heading, float Worth)[] seen = [.. all.Where(each => each.Way?.Length() > Close).Select(each => (Angles.Heading(each.Way!.Value), each.Worth))];
        return Enumerable.Range(0, 360 / Turn).Select(turn => own + turn * Turn).MaxBy(heading => seen.Sum(each =>
            MathF.Abs(Angles.Difference(heading, each.Heading)) is var off && off < InSight ? each.Worth * (1 - ToMiddle * off) : 0));
    }

    /// <summary>None for somebody who stays where they are for now.</summary>
    Vector3? FirstSteps(Vector3 here)
    {
        const float Stride = 1, Longest = 2.5f;
        for (float then = time; then <= time + Longest; then += 0.1f)
            if (play.PlayerTimings.PlaceOf(player, then) - here is { } way && way.Length() > Stride) return way;
        return null;
    }

    /// <summary>Where the attacker is now to whom a defender keeps closest; none for an attacker.</summary>
    Vector3? Marked()
    {
        (PlayTimingData play, string self, float now) = (this.play, player, time);
        PlayerStorage players = activePlay.ActivePlay!.Players;
        if (players.GetPlayerWithId(self) is not { TeamIsOffense: false }) return null;
        return players.GetOpposingPlayers(self).MinBy(Apart) is { } man ? play.PlayerTimings.PlaceOf(man, now) : null;

        float Apart(string other)
        {
            float sum = 0;
            for (float then = now; then <= play.PlayDuration; then += Step)
                if (play.PlayerTimings.PlaceOf(self, then) is { } here)
                    sum += play.PlayerTimings.PlaceOf(other, then) is { } there ? Vector3.Distance(here, there) : float.MaxValue;
            return sum;
        }
    }

    /// <summary>To whom the next pass goes, or the last one while the user, who may be late, still has the ball.</summary>
    public string? Receiver => ReceiverAt(time - Late);

    string? ReceiverAt(float then)
    {
        foreach (PlayerActionTimingData action in play.PlayerTimings.GetActionsForPlayer(player))
            if (action is PlayerPassTimingData pass && pass.EndTime() > then && InstantDataComputer.FlightOf(pass, play.BallTimings.ballTimings) is { } flight)
                return flight.ToPlayerId;
        return null;
    }
}
