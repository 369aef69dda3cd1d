using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>
/// One option of a play, walked through once before anybody sees it. What a moment owes to the moments around it is looked up here,
/// so that it is the same however the clock came there.
/// </summary>
sealed class Rehearsal
{
    /// <summary>Seconds that are walked beyond the end, in which everybody comes to rest.</summary>
    const float Settling = 1.5f;

    const float GoldenRatio = 0.618034f;

    readonly PlayData play;
    readonly Dictionary<string, InstantTimeline> ways;
    readonly Dictionary<string, Role> roles = [];

    Rehearsal(PlayData play, Dictionary<string, InstantTimeline> ways)
    {
        (this.play, this.ways, Option) = (play, ways, play.PlayTiming);
        int ticks = Ticks.CountIn(Option.PlayDuration + Settling);
        // People who start together are not in step.
        foreach (string id in ways.Keys)
        {
            float scale = play.Players.PlayerDataById.GetValueOrDefault(id) is { } player ? PlayerCharacter.ScaleOf(player.Height) : 1;
            roles.Add(id, new Role(ticks, Gait.Wrap(roles.Count * GoldenRatio), scale, [.. roles.Values]));
        }

        for (int tick = 0; tick < ticks; tick++) Walk(tick);
        foreach (Role role in roles.Values) role.Learn();
    }

    public PlayTimingData Option { get; }

    public IReadOnlyCollection<Role> Roles => roles.Values;

    /// <summary>In whose hands the ball is.</summary>
    public Carries Carries { get; } = new();

    /// <summary>That of the selected option.</summary>
    public static Rehearsal Of(PlayData play, PlayerTimeBasedState players)
    {
        var latest = World.Current.Get<Latest>();
        var asked = (play.PlayTiming, play.IsMirrored);
        if (latest.Rehearsal != null && latest.Of == asked) return latest.Rehearsal;
        latest.Of = asked;
        return latest.Rehearsal = new Rehearsal(play, players.PlayerTimelinesById);
    }

    /// <summary>What a player does; none for somebody whom the play does not move.</summary>
    public Role? RoleOf(string playerId) => roles.GetValueOrDefault(playerId);

    /// <summary>Where somebody stands who tries to stop a shot, before they see where it goes.</summary>
    public Vector3? KeeperOf(BallShootFlightInstantData shot)
    {
        IEnumerable<string> defenders = play.Players.GetOpposingPlayers(shot.CarrierId).Where(roles.ContainsKey);
        return Goals.KeeperOf(Goals.ClosestTo(shot.ToLocation), defenders.Select(id => (id, roles[id].At(shot.StartTime).Place)))?.Place;
    }

    void Walk(int tick)
    {
        float time = tick * Ticks.Length, end = Option.PlayDuration;
        BallInstantData? ball = BallInstantDataUtils.GetBallInstants(Option, MathF.Min(time, end)).FirstOrDefault();
        string? holder = Carries.HolderOf(ball);
        var players = new PlayerTimeBasedState { PlayerInstantsById = PlayerInstants.At(time, Option, ways), PlayerTimelinesById = ways };
        Dictionary<string, PlayerInstantData> instants = players.PlayerInstantsById;
        var facings = new Facings(play, players, ball, time);
        var angles = instants.ToDictionary(each => each.Key, each => facings.AngleOf(each.Value));
        var stances = new Stances(play, time, angles, instants);
        var attention = new Attention(play, time, ball, instants);
        if (ball is BallPassFlightInstantData flight) Carries.Expect(flight);
        foreach ((string id, PlayerInstantData instant) in instants)
        {
            // When the play is over nobody is left in the middle of a throw.
            if (time > end) instant.ActionInstant = id == holder ? new PlayerHoldBallInstantData(id, time) : null;
            PlayerStanceInfo stance = stances.Of(id, play.Players.GetTeamDataForPlayer(id)?.TeamId);
            roles[id].Add(tick, instant, angles[id], stance, attention);
            if (id == holder) Carries.Add(ball!, instant, stance, time);
        }
    }

    /// <summary>The option that is on the field; everybody in it asks for the same one.</summary>
    sealed class Latest
    {
        public (PlayTimingData? Option, bool IsMirrored) Of;
        public Rehearsal? Rehearsal;
    }
}
