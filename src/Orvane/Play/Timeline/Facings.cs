using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Orvane;

/// <summary>
/// Works out which way the players of a play face at one moment. It looks only at that moment and at the play, never at how they
/// stood before, so that a scrubbed picture is the played one.
/// </summary>
public sealed class Facings(PlayData play, PlayerTimeBasedState players, BallInstantData? ball, float time)
{
    /// <summary>What somebody can keep in view, in degrees.</summary>
    const float FieldOfView = 160;

    /// <summary>Metres within which a ball is not looked at but held or caught.</summary>
    const float AtHand = 0.5f;

    readonly PlayTimingData option = play.PlayTiming;
    readonly Dictionary<string, PlayerInstantData> instants = players.PlayerInstantsById;

    /// <summary>What the defender in hand minds; one list serves them all.</summary>
    readonly List<FacingWeight> seen = new(16);

    Vector3? ballPosition = BallInstantDataUtils.GetGroundPosition(ball, players.PlayerInstantsById);

    /// <summary>The same players with another ball: a practising user has one of their own.</summary>
    public Facings WithBall(Vector3? position)
    {
        var copy = (Facings)MemberwiseClone();
        copy.ballPosition = position;
        return copy;
    }

    /// <summary>The heading of one of the play's own players.</summary>
    public float AngleOf(PlayerInstantData instant) => WithBody(instant, AngleOf(instant, null));

    /// <param name="before">For who has nothing to look at; without it the play decides.</param>
    public float AngleOf(PlayerInstantData instant, float? before)
    {
        Vector3 here = instant.LocationInstant.Location;
        return instant.FacingInstant switch
        {
            PlayerFaceFixedDirectionInstantData to => Angles.Wrap360(to.Angle),
            PlayerFaceLocationInstantData to => AngleUtils.GetAngle(here, to.Location) - BackhandTurn(instant.ActionInstant),
            PlayerFaceGoalInstantData to => AngleUtils.GetAngle(here, Goals.LocationOf(to.GoalId)),
            PlayerFaceBallInstantData when ballPosition is { } there && Vector3.Distance(here, there) > AtHand =>
                AngleUtils.GetAngle(here, there),
            PlayerFaceBallAndGoalInstantData to when ballPosition is { } there => BetweenBallAndGoal(here, there, Goals.LocationOf(to.GoalId)),
            PlayerFaceBallAndGoalInstantData to => AngleUtils.GetAngle(here, Goals.LocationOf(to.GoalId)),
            PlayerFaceAutoDefenseInstantData => Defending(instant),
            PlayerFaceMoveDirectionInstantData when instant.LocationInstant is PlayerMoveInstantData move => Angles.Wrap360(move.MoveDirectionAngle),
            _ => before ?? LastLook(instant),
        };
    }

    /// <summary>Who throws a backhand turns the shoulder to the target.</summary>
    public static float BackhandTurn(PlayerActionInstantData? action) => action is PlayerPassInstantData { PassType: PASS_TYPES.BACKHAND } ? 90 : 0;

    /// <summary>
    /// A standing runner keeps looking where they ran, and a receiver where the ball came from. Who has done neither looks at the goal.
    /// </summary>
    float LastLook(PlayerInstantData instant)
    {
        string id = instant.PlayerId;
        bool isRunner = instant.FacingInstant is PlayerFaceMoveDirectionInstantData;
        if (isRunner && players.PlayerTimelinesById.GetValueOrDefault(id)?.GetRunningHeading(time) is { } heading) return heading;

        BallTimingData? caught = option.BallTimings.ballTimings.FindLast(
            timing => timing is BallPassFlightTimingData flight && flight.ToPlayerId == id && flight.IsRecentTiming(time));
        if (caught is BallPassFlightTimingData pass)
            return AngleUtils.GetAngle(pass.ToLocation, PlayPath.At(pass.FromLocation, pass.ToLocation, pass.Control, 0.95f));
        return AngleUtils.GetAngle(instant.LocationInstant.Location, Goals.TargetOf(play.Players.GetTeamDataForPlayer(id)?.TeamName ?? TeamData.Offense));
    }

    static float BetweenBallAndGoal(Vector3 here, Vector3 ball, Vector3 goal) => AngleUtils.WeightedMeanWithinFOV(
    [
        new(AngleUtils.GetAngle(here, goal), Blend.Inverse(0.25f, 3, Vector3.Distance(here, goal)), 1),
        new(AngleUtils.GetAngle(here, ball), Blend.Inverse(5, 0.25f, Vector3.Distance(here, ball)) + 1.5f, 1),
    ], FieldOfView);

    /// <summary>A defender turns the back to the goal, watches the ball and minds whoever is near.</summary>
    float Defending(PlayerInstantData instant)
    {
        Vector3 here = instant.LocationInstant.Location;
        TeamData? opponents = play.Players.GetOpposingTeam(play.Players.GetTeamDataForPlayer(instant.PlayerId)?.TeamId);
        Vector3 goal = Goals.TargetOf(opponents?.TeamName ?? TeamData.Offense);
        seen.Clear();
        seen.Add(new(AngleUtils.GetAngle(goal, here), 2, 1));
        seen.Add(new(AngleUtils.GetAngle(goal with { X = here.X }, here), 1, 1));
        if (ballPosition is { } there) seen.Add(new(AngleUtils.GetAngle(here, there), 1.25f, 1));
        foreach (string id in opponents?.PlayerIds ?? [])
        {
            if (!instants.TryGetValue(id, out PlayerInstantData? opponent)) continue;
            Vector3 place = opponent.LocationInstant.Location;
            float distance = Vector3.Distance(here, place);
            if (distance < 5) seen.Add(new(AngleUtils.GetAngle(here, place), 5 * Blend.Inverse(5, 0.2f, distance), 1));
        }

        return AngleUtils.WeightedMeanWithinFOV(CollectionsMarshal.AsSpan(seen), FieldOfView);
    }

    /// <summary>In basketball, who runs fast or far from the basket turns to where they run, whatever they look at.</summary>
    float WithBody(PlayerInstantData instant, float angle)
    {
        if (Configurator.Sport != SPORTS.BASKETBALL || instant.LocationInstant is not PlayerMoveInstantData move) return angle;

        TeamData? team = play.Players.GetTeamDataForPlayer(instant.PlayerId);
        string? carrier = option.BallTimings.GetMostRecentCarrier(time);
        bool attacks = carrier == null || play.Players.GetTeamDataForPlayer(carrier) == team;
        float toGoal = attacks && carrier != null ? Vector3.Distance(move.Location, Goals.TargetOf(team?.TeamName ?? TeamData.Offense)) : 0;
        float bySpeed = attacks ? Blend.Inverse(2, 4, move.Speed) : Blend.Inverse(4, 5.5f, move.Speed);
        return AngleUtils.WeightedMeanWithinFOV(
        [
            new(Angles.Wrap360(angle), 1, 1),
            new(move.MoveDirectionAngle, Blend.Inverse(8, 10, toGoal), 2),
            new(move.MoveDirectionAngle, bySpeed, 2),
        ], FieldOfView);
    }
}
