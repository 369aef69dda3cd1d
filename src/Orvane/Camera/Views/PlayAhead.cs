using System.Numerics;

namespace Orvane;

/// <summary>What the play has coming for the player whose place the practising user takes.</summary>
readonly struct PlayAhead(ActivePlayState activePlay, string player, float time)
{
    /// <summary>Seconds of the play.</summary>
    const int Last = 4;

    readonly PlayTimingData play = activePlay.ActivePlay!.PlayTiming;

    /// <summary>From where the player is in each of the next seconds: to the ball, and to where it goes from them or reaches them.</summary>
    public List<Vector3> Ways()
    {
        var ways = new List<Vector3>();
        for (float then = time + 1; then <= time + Last; then++)
        {
            if (play.PlayerTimings.PlaceOf(player, then) is not { } here || PlaceOfPlay.BallAt(play, then) is not { } ball) continue;
            ways.Add(ball - here);
            Vector3? target = ball != here ? NextCatch.Of(activePlay, player, then) is { IsSoon: true } next ? next.Place : null
                : ReceiverAt(then) is { } receiver ? play.PlayerTimings.PlaceOf(receiver, then) : null;
            if (target is { } place) ways.Add(place - here);
        }

        return ways;
    }

    /// <summary>To whom the next pass goes.</summary>
    public string? Receiver => ReceiverAt(time);

    string? ReceiverAt(float then)
    {
        foreach (PlayerActionTimingData action in play.PlayerTimings.GetActionsForPlayer(player))
            if (action is PlayerPassTimingData pass && pass.EndTime() > then && InstantDataComputer.FlightOf(pass, play.BallTimings.ballTimings) is { } flight)
                return flight.ToPlayerId;
        return null;
    }
}
