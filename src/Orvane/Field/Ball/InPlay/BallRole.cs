using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// What the play's own ball does in a rehearsed option: it is in somebody's hands, or flies from the hand that lets it go to the one
/// that takes it. All of it follows from the play and the moment.
/// </summary>
sealed class BallRole(Rehearsal rehearsal, BallAnimator animator, RigidBody body, Func<string, IPlayerFigure?> figureOf)
{
    /// <summary>Seconds in which a ball gets from one grip to the next, and into the hand that swings it back for a throw.</summary>
    const float Handling = 0.2f, WindUp = 0.1f;

    /// <summary>Where two timings meet, so many seconds before and after belong to the one and the other.</summary>
    const float Aside = 0.001f;

    readonly Dictionary<float, Flight> flights = [];
    readonly Dictionary<float, FallingBall> falls = [];

    public Rehearsal Rehearsal => rehearsal;

    public Spot? At(BallInstantData instant, float time) => instant switch
    {
        BallPassFlightInstantData or BallShootFlightInstantData => FlightOf(instant)!.At(time),
        BallShootEndInstantData shot => FallOf(shot).At(time),
        _ => rehearsal.Carries.At(time) is >= 0 and var number ? Held(number, time) : null,
    };

    /// <summary>The way from hand to hand; none while the ball does not fly.</summary>
    public Flight? FlightOf(BallInstantData? instant)
    {
        if (instant is not (BallPassFlightInstantData or BallShootFlightInstantData)) return null;
        if (flights.TryGetValue(instant.StartTime, out Flight? known) && known.IsBetween(figureOf)) return known;
        return flights[instant.StartTime] = new Flight((BallTravelsInstantData)instant, animator, figureOf, rehearsal);
    }

    /// <summary>The flight that somebody throws at the moment, or that is under way.</summary>
    public Flight? PassOf(BallPassInstantData pass) => pass is BallPassStartInstantData ? FlightAt(pass.EndTime() + Aside) : FlightOf(pass);

    FallingBall FallOf(BallShootEndInstantData shot)
    {
        if (falls.TryGetValue(shot.StartTime, out FallingBall? known)) return known;
        return falls[shot.StartTime] = new FallingBall(shot, FlightAt(shot.StartTime - Aside), rehearsal, body);
    }

    Flight? FlightAt(float time) => FlightOf(BallInstantDataUtils.GetBallInstants(rehearsal.Option, time).FirstOrDefault());

    /// <summary>In a grip, or on the way there from the last one.</summary>
    Spot? Held(int number, float time)
    {
        Carry carry = rehearsal.Carries[number];
        if (figureOf(carry.PlayerId) is not { } player) return null;

        // On the ground the ball rolls to where the foot will meet it.
        bool isKicked = carry.Throw != null && Configurator.Sport == SPORTS.SOCCER;
        Spot spot = isKicked && FlightAt(carry.Throw!.EndTime() + Aside) is { } kick ? kick.At(carry.Throw.EndTime()) : Grip.SpotOf(carry, player, time);
        float share = Blend.Smooth(0, isKicked ? carry.Throw!.Duration : carry.Throw != null ? WindUp : Handling, time - carry.Start);
        if (share == 1) return spot;
        Spot? before = carry.IsCaught ? Caught(carry, player, time)
            : number > 0 && rehearsal.Carries[number - 1].PlayerId == carry.PlayerId ? Held(number - 1, time) : null;
        Posture now = player.At(time);
        return before?.Towards(spot, share, Configurator.Sport == SPORTS.SOCCER ? now.Place with { Y = DribbleUtils.SOCCER_BALL_RADIUS } : now.Chest) ?? spot;
    }

    /// <summary>Where it came into the hands; from then on it goes along with the body.</summary>
    Spot? Caught(Carry carry, IPlayerFigure player, float time)
    {
        if (FlightAt(carry.Start - Aside)?.At(carry.Start) is not { } caught) return null;
        Posture then = player.At(carry.Start), now = player.At(time);
        return new Spot(now.ToField(then.ToBody(caught.Place - then.Place)), now.Turn * Quaternion.Inverse(then.Turn) * caught.Turn);
    }
}
