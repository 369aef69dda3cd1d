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

    /// <summary>The heading that is closest to the player's own and has their next steps in sight: a marker runs with their back to the way.</summary>
    public float FaceWay(float heading)
    {
        const float Stride = 1, InSight = 30;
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
