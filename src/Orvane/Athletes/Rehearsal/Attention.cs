using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What the players of a play look at at one moment, and how far their hands mind the ball.</summary>
sealed class Attention(PlayData play, float time, BallInstantData? ball, Dictionary<string, PlayerInstantData> players)
{
    /// <summary>Metres above the ground.</summary>
    const float Hands = 1.2f;

    /// <summary>Seconds before a catch in which hands go to where the ball will be.</summary>
    const float Reaching = 0.25f;

    /// <summary>Metres within which only the eyes go down to the hands: a head that did would look away before the catch.</summary>
    const float Near = 1.2f;

    readonly string? keeper = KeeperOf(play, ball as BallShootFlightInstantData, players);
    readonly List<LookInstantData> looks = LooksReducer.GetLookInstants(play.PlayTiming, time);

    /// <summary>The direction of a look; none for somebody who looks ahead.</summary>
    public Vector3 GazeOf(PlayerInstantData instant)
    {
        string id = instant.PlayerId;
        LookInstantData? look = looks.Find(each => each.FromPlayer == id);
        Vector3? there = look != null ? players.GetValueOrDefault(look.ToId) is { } other ? Head(other) : Goals.ClosestTo(look.ToLocation)
            : instant.ActionInstant is PlayerShootInstantData shot ? Goals.LocationOf(shot.GoalId)
            : ball is BallPassFlightInstantData flight && flight.ToPlayerId == id ? InTheAir(flight)
            : id == keeper ? ((BallShootFlightInstantData)ball!).Location + Vector3.UnitY * Hands
            : null;
        if (there is not { } place) return Vector3.Zero;
        Vector3 way = place - Head(instant);
        return (way with { Y = way.Y * MathF.Min(way.Flat().Length() / Near, 1) }).Direction();
    }

    /// <summary>How firmly the left hand (x) and the right one (y) are at the ball, from 0 to 1, and whether they dribble it (z).</summary>
    public Vector3 HandsOf(PlayerInstantData instant)
    {
        if (instant.PlayerId == keeper) return new Vector3(1, 1, 0);
        bool isPass = ball is BallPassStartInstantData, isComing = ball is BallPassFlightInstantData flight
            && flight.ToPlayerId == instant.PlayerId && flight.EndTime() - time < Reaching;
        if (Configurator.Sport == SPORTS.SOCCER || (!isComing && Carries.HolderOf(ball) != instant.PlayerId)) return Vector3.Zero;

        // The throwing hand has it; in a basketball pass the other one goes along.
        if (isPass || ball is BallShootStartInstantData) return isPass && Configurator.Sport == SPORTS.BASKETBALL ? Vector3.UnitX : Vector3.Zero;
        if (Configurator.Sport == SPORTS.ULTIMATE || instant.ActionInstant is not PlayerDribbleInstantData { DribbleInfo: var dribble })
            return new Vector3(1, 1, 0);
        float weight = DribbleUtils.EvaluateIKHandPositionWeight(dribble, time);
        return dribble.Side == HAND.LEFT ? new Vector3(weight, 0, 1) : new Vector3(0, weight, 1);
    }

    /// <summary>Whoever tries to stop a shot at a soccer goal.</summary>
    static string? KeeperOf(PlayData play, BallShootFlightInstantData? shot, Dictionary<string, PlayerInstantData> players)
    {
        if (shot == null || Configurator.Sport != SPORTS.SOCCER) return null;
        IEnumerable<string> defenders = play.Players.GetOpposingPlayers(shot.CarrierId).Where(players.ContainsKey);
        return Goals.KeeperOf(Goals.ClosestTo(shot.ToLocation), defenders.Select(id => (id, players[id].LocationInstant.Location)))?.Id;
    }

    /// <summary>The eyes, which is also what others look at.</summary>
    Vector3 Head(PlayerInstantData player)
    {
        float height = play.Players.PlayerDataById.GetValueOrDefault(player.PlayerId)?.Height ?? AthleteMeasures.PlayerHeight;
        return player.LocationInstant.Location + Vector3.UnitY * (height - AthleteMeasures.EyesBelowTop);
    }

    static Vector3 InTheAir(BallPassFlightInstantData flight)
    {
        float done = flight.PercentDone, end = flight.PassType == PASS_TYPES.GROUND ? 0 : Hands;
        return flight.Location + Vector3.UnitY * Blend.Lerp(end, MathF.Max(flight.ExtremeHeight, end), 4 * done * (1 - done));
    }
}
