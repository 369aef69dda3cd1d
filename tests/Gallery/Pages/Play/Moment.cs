using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>Everything that the program itself says of one moment of a play.</summary>
sealed class Moment
{
    const float HandHeight = 1.1f;

    public Moment(PlayData play, Dictionary<string, InstantTimeline> timelines, float time)
    {
        PlayTimingData option = play.PlayTiming;
        Time = time;
        Players = new PlayerTimeBasedState { PlayerTimelinesById = timelines, PlayerInstantsById = PlayerInstants.At(time, option, timelines) };
        Ball = BallInstantDataUtils.GetBallInstants(option, time).FirstOrDefault();
        var facings = new Facings(play, Players, Ball, time);
        Headings = Players.PlayerInstantsById.ToDictionary(player => player.Key, player => facings.AngleOf(player.Value));
        Items = CourtItemsReducer.GetInstants(option, time);
        Looks = LooksReducer.GetLookInstants(option, time);
    }

    public float Time { get; }
    public PlayerTimeBasedState Players { get; }
    public Dictionary<string, float> Headings { get; }
    public BallInstantData? Ball { get; }
    public List<CourtItemInstantData> Items { get; }
    public List<LookInstantData> Looks { get; }

    public string? Holder => BallInstantDataUtils.GetCarrierId(Ball);

    public Vector3 Place(string id) => Players.PlayerInstantsById[id].LocationInstant.Location;

    /// <summary>In front of who holds it, or where its flight has led.</summary>
    public Vector3? BallPlace => Ball switch
    {
        BallPassFlightInstantData pass => FlightOf(pass).GetBallPositionFromPercent(pass.PercentDone),
        BallShootFlightInstantData shot => new TimeBasedBasketballShoot(shot, AtHand(shot.FromLocation)).GetBallPositionFromPercent(shot.PercentDone),
        BallShootEndInstantData end => Goals.ClosestTo(end.ToLocation),
        _ when Holder is { } holder => AtHand(Place(holder) + Angles.FromHeading(Headings[holder]) * 0.45f),
        BallTravelsInstantData caught => AtHand(caught.ToLocation),
        _ => null,
    };

    public static TimeBasedPass FlightOf(BallPassFlightInstantData pass) => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => new TimeBasedBasketballPass(pass, AtHand(pass.FromLocation)),
        SPORTS.SOCCER => new TimeBasedSoccerPass(pass),
        _ => new TimeBasedUltimatePass(pass, AtHand(pass.FromLocation)),
    };

    static Vector3 AtHand(Vector3 ground) => ground with { Y = HandHeight };
}
