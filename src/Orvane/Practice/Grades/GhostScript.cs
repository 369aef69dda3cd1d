using System.Numerics;
using Engine;
using ActionData = Orvane.PlayerTestPerformance.ActionData;

namespace Orvane;

/// <summary>Writes down what the play wants from a player, as the run will be graded by it.</summary>
public static class GhostScript
{
    /// <summary>Runs, and screens, that follow each other within so many seconds are one.</summary>
    public const float Touching = 0.01f;

    public static void Write(PlayerTestPerformance run, PlayTimingData option, string player)
    {
        PlayerTimingContainer timings = option.PlayerTimings;
        IEnumerable<PlayerTimingData> moves = timings.GetLocationsForPlayer(player).Where(timing => timing is PlayerMoveTimingData { Duration: > 0 });
        IEnumerable<PlayerTimingData> actions = timings.GetActionsForPlayer(player).Where(timing => KindOf(timing) != ACTION_TYPES.NONE);
        // What begins together begins with the action.
        foreach (PlayerTimingData timing in actions.Concat(moves).OrderBy(timing => timing.StartTime))
        {
            if (timing is PlayerMoveTimingData) AddMove(run, timing);
            else AddAction(run, timing, timings, player);
        }
    }

    public static ACTION_TYPES KindOf(PlayerTimingData timing) => timing switch
    {
        PlayerPassTimingData => ACTION_TYPES.PASS,
        PlayerShootTimingData => ACTION_TYPES.SHOOT,
        PlayerReceiveTimingData => ACTION_TYPES.RECEIVE,
        PlayerScreenTimingData => ACTION_TYPES.SCREEN,
        _ => ACTION_TYPES.NONE,
    };

    static void AddMove(PlayerTestPerformance run, PlayerTimingData move)
    {
        List<(float Start, float End)> stretches = run.GhostPositionTimings;
        if (stretches.Count > 0 && MathF.Abs(stretches[^1].End - move.StartTime) < Touching)
        {
            stretches[^1] = (stretches[^1].Start, move.EndTime());
            return;
        }

        stretches.Add((move.StartTime, move.EndTime()));
        run.Actions.Add(ACTION_TYPES.SPRINT);
    }

    static void AddAction(PlayerTestPerformance run, PlayerTimingData timing, PlayerTimingContainer timings, string player)
    {
        ACTION_TYPES kind = KindOf(timing);
        if (kind == ACTION_TYPES.SCREEN && run.GhostActions.LastOrDefault() is { Action: ACTION_TYPES.SCREEN } last
            && MathF.Abs(last.StartTime + last.Duration - timing.StartTime) < Touching)
        {
            run.GhostActions[^1] = last with { Duration = last.Duration + timing.Duration };
            return;
        }

        // A catch is where and when the ball is in the hands. Its motion begins steps before that.
        float time = kind == ACTION_TYPES.RECEIVE ? timing.EndTime() : timing.StartTime;
        PlayerTimingSet at = timings.GetPlayerTimingsByIdAtTime(time)[player];
        Vector3 place = at.PlayerLocationTiming?.GetPlayerLocationInstantAtTime(time).Location ?? Vector3.Zero;
        run.Actions.Add(kind);
        run.GhostActions.Add(kind == ACTION_TYPES.SCREEN
            ? new ActionData(kind, time, timing.Duration, place, FacingOf(at, place, time), 0)
            : new ActionData(kind, time, place, 0));
    }

    /// <summary>Which way a player of the play looks; zero where the play leaves it open.</summary>
    public static Vector3 FacingOf(PlayerTimingContainer timings, string player, float time) =>
        FacingOf(timings.GetPlayerTimingsByIdAtTime(time)[player], timings.PlaceOf(player, time) ?? Vector3.Zero, time);

    static Vector3 FacingOf(PlayerTimingSet player, Vector3 place, float time) => player.PlayerFacingTiming?.GetPlayerFacingInstantAtTime(time) switch
    {
        PlayerFaceLocationInstantData to => (to.Location - place).Direction(),
        PlayerFaceFixedDirectionInstantData to => Angles.FromHeading(to.Angle),
        _ => Vector3.Zero,
    };
}
