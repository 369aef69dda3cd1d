using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A pass or shot of the play, fitted between the hand or foot that lets the ball go and the place where it is taken.</summary>
sealed class Flight
{
    readonly BallTravelsInstantData instant;
    readonly string fromId;
    readonly string? toId;
    readonly object? fromBody, toBody;
    readonly Quaternion start;
    readonly Spin spin;

    public Flight(BallTravelsInstantData instant, BallAnimator animator, Func<string, IPlayerFigure?> figureOf, Rehearsal rehearsal)
    {
        this.instant = instant;
        spin = Spin.Of(instant);
        var pass = instant as BallPassFlightInstantData;
        fromId = pass?.FromPlayerId ?? ((BallShootFlightInstantData)instant).CarrierId;
        toId = pass?.ToPlayerId;
        IPlayerFigure? from = figureOf(fromId), to = toId == null ? null : figureOf(toId);
        (fromBody, toBody) = (from?.Body, to?.Body);
        Vector3 release = from == null ? instant.FromLocation : Hands.ReleasePoint(from, instant.StartTime);
        start = from == null ? Quaternion.Identity : Grip.TurnAt(from.At(instant.StartTime), release);
        if (instant is BallShootFlightInstantData shot) Shot = animator.BuildShootOfSportType(shot, release, rehearsal.KeeperOf(shot));
        if (pass != null) Pass = animator.BuildPassOfSportType(pass, UnderBall(release), to == null ? null : Hands.CatchPoint(to, pass));
    }

    /// <summary>When it arrives.</summary>
    public float End => instant.EndTime();
    public TimeBasedPass? Pass { get; }
    public TimeBasedShoot? Shot { get; }

    /// <summary>Other bodies have other hands, and somebody may only have come to the field since.</summary>
    public bool IsBetween(Func<string, IPlayerFigure?> figureOf) =>
        figureOf(fromId)?.Body == fromBody && (toId == null || figureOf(toId)?.Body == toBody);

    public Spot At(float time)
    {
        float percent = instant.ComputePercentDone(time);
        Vector3 place = Pass?.GetBallPositionFromPercent(percent) ?? Shot?.GetBallPositionFromPercent(percent) ?? instant.FromLocation;
        if (Pass is not TimeBasedUltimatePass disc) return new Spot(place, spin.At(percent) * start);
        Vector3 tilt = disc.GetBallRotationFromPercent(((BallPassFlightInstantData)instant).PassType, percent);
        return new Spot(place, Angles.FromEuler(tilt) * spin.At(percent));
    }

    /// <summary>A soccer pass counts its height from the ground below the ball.</summary>
    static Vector3 UnderBall(Vector3 place) => Configurator.Sport == SPORTS.SOCCER ? place.Flat() : place;
}
