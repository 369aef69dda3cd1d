using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What the play has coming for the player whose place the practising user takes.</summary>
readonly struct PlayAhead(ActivePlayState activePlay, string player, float time)
{
    /// <summary>Seconds of the play.</summary>
    const int Last = 4, Late = 2;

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

    /// <summary>The heading that is closest to the player's own and has their next steps in sight: a marker runs with their back to the way.</summary>
    public float FaceWay(float heading)
    {
        const float Soon = 2, Stride = 1, InSight = 30;
        if (play.PlayerTimings.PlaceOf(player, time + Soon) - play.PlayerTimings.PlaceOf(player, time) is not { } way || way.Length() < Stride) return heading;
        float turn = Angles.Difference(heading, Angles.Heading(way));
        return heading + turn - Math.Clamp(turn, -InSight, InSight);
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
