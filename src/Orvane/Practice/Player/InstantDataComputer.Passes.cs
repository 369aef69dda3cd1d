using System.Numerics;
using Engine;

namespace Orvane;

// Whom the user passes to, and how.
public static partial class InstantDataComputer
{
    /// <summary>Degrees around the aim in which a receiver can stand.</summary>
    const float cone = 180;

    /// <summary>The same for the play's own receiver once the ring is round them: whoever runs also turns while they press.</summary>
    const float ringedCone = 240;

    /// <summary>A pass's own flight begins within so many seconds of its end.</summary>
    const float Seam = 0.1f;

    /// <summary>What <see cref="Aim"/> found last. The ball of a throw is worked out from it after the player, so whatever throws has to aim first.</summary>
    static ComputedPassObject lastComputedPass => World.Current.Get<ComputedPassObject>();

    /// <summary>The play's own receiver, as far as the tier helps; otherwise whoever stands nearest to where the user aims.</summary>
    /// <param name="ringed">Whom a pass would have gone to a moment ago.</param>
    public static PlayerCharacter? GetTargetPlayerWithPassTiming(
        List<PlayerActionTimingData> actions, List<BallTimingData> balls, Vector3 aim, ControllablePlayerController controller,
        PracticeModeState practice, IReadOnlyList<PlayerCharacter> players, PlayerCharacter? ringed, float t)
    {
        if (Nearest(actions, balls, practice, t).Flight is not { } flight) return GetTargetPlayer(aim, controller, players);
        if (practice.DifficultyTier == 1) return players.FirstOrDefault(player => player.ID == flight.ToPlayerId);
        // Some plays have the ball won by an opponent: then the pass goes to them.
        float width = ringed?.ID == flight.ToPlayerId ? ringedCone : cone;
        return getPlayersInConeAscending(controller.Transform.Position, aim, players, width).FirstOrDefault(player => player.ID == flight.ToPlayerId)
            ?? GetTargetPlayer(aim, controller, players);
    }

    public static PlayerCharacter? GetTargetPlayer(Vector3 aim, ControllablePlayerController controller, IReadOnlyList<PlayerCharacter> players) =>
        getPlayersInConeAscending(controller.Transform.Position, aim, players).FirstOrDefault(player => player.TeamId == controller.GetTeamId());

    static IEnumerable<PlayerCharacter> getPlayersInConeAscending(
        Vector3 vertex, Vector3 axis, IReadOnlyList<PlayerCharacter> players, float width = cone) => players
        .Where(player => !player.IsGhost && !player.IsControlled)
        .Select(player => (Player: player, Angle: Angles.Between(axis, player.Transform.Position - vertex)))
        .Where(each => each.Angle < width / 2)
        .OrderBy(each => each.Angle)
        .Select(each => each.Player);

    /// <summary>The pass that the play wants about now, with its flight.</summary>
    static (PlayerPassTimingData? Pass, BallPassFlightTimingData? Flight) Nearest(
        List<PlayerActionTimingData> actions, List<BallTimingData> balls, PracticeModeState practice, float t)
    {
        float window = practice.GetActionTimingWindow();
        PlayerPassTimingData? pass = actions.OfType<PlayerPassTimingData>()
            .Where(each => each.StartTime - window < t && t < each.EndTime() + window)
            .MinBy(each => MathF.Abs(each.StartTime - t));
        return (pass, pass == null ? null : FlightOf(pass, balls));
    }

    /// <summary>The way of the ball that belongs to a pass of the play; a fake has none.</summary>
    public static BallPassFlightTimingData? FlightOf(PlayerPassTimingData pass, List<BallTimingData> balls) =>
        balls.OfType<BallPassFlightTimingData>().FirstOrDefault(flight => MathF.Abs(flight.StartTime - pass.EndTime()) < Seam);

    static void findNearestPass(in Moment now) => (lastComputedPass.NearestPass, lastComputedPass.NearestBallFlight) =
        Nearest(now.Actions, now.Balls, now.Practice, now.Time);

    static void Aim(in Moment now)
    {
        findNearestPass(now);
        lastComputedPass.Target = now.Info.Target;
    }

    static PlayerPrepareToPassInstantData determinePrepareToPassAction(in Moment now)
    {
        Aim(now);
        PlayerCharacter? target = now.Info.Target;
        Vector3 receiver = target?.Transform.Position ?? now.Place + now.Controller.Transform.Forward;
        return new(now.PlayerId, target, PassType(), now.Place, receiver, now.Time, 1, now.Time);
    }

    static PlayerPassInstantData determineHigherTierPassAction(in Moment now)
    {
        Aim(now);
        if (now.Info.Target is not { } target) return generateDefaultPassBySport(now);
        // The play's own pass goes to where the play has it caught, and not to where the receiver is still running.
        Vector3 receiver = lastComputedPass.BallFlightIsToTarget ? lastComputedPass.NearestPass!.ReceiverLocation : target.Transform.Position;
        return new(target, now.PlayerId, PassType(), now.Place, receiver, now.Time, now.Time);
    }

    static PlayerPassInstantData generateDefaultPassBySport(in Moment now)
    {
        float distance = Configurator.Sport == SPORTS.BASKETBALL ? 6 : 10;
        Vector3 ahead = now.Place + now.Controller.Transform.Forward * distance;
        return new(null, now.PlayerId, defaultPassTypeForSport(), now.Place, ahead, now.Time, now.Time);
    }

    static PASS_TYPES PassType() => lastComputedPass.NearestPass?.PassType ?? defaultPassTypeForSport();

    static PASS_TYPES defaultPassTypeForSport() => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => PASS_TYPES.CHEST,
        SPORTS.ULTIMATE => PASS_TYPES.BACKHAND,
        _ => PASS_TYPES.GROUND,
    };
}
