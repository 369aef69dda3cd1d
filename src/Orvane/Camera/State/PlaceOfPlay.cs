using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where on the field a play happens: the ball's way, and whoever has to do with it. Who idles elsewhere is no part of it.</summary>
/// <param name="All">What should be seen while the play runs. Where the ball is first comes first.</param>
/// <param name="Everyone">Where all players stand when it begins.</param>
/// <param name="Moments">For each step the ball, who is near it or gets it next, and the goal before which it is.</param>
public readonly record struct PlaceOfPlay(List<Vector3> All, List<Vector3> Everyone, List<List<Vector3>> Moments)
{
    /// <summary>Seconds between two looks at the play.</summary>
    public const float Step = 0.5f;

    /// <summary>Metres from which a goal belongs to what happens, and steps from which the next holder of the ball does.</summary>
    const int BeforeGoal = 30, BeforeCatch = 8;

    /// <summary>A rim hangs higher than anybody's label.</summary>
    const float RimOverLabels = 0.6f;

    /// <summary>Metres from the ball: who is so near at any time is seen from the start, and who is nearer still is seen all the while.</summary>
    static (float Cast, float Near) Reach => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => (30, 30),
        SPORTS.ULTIMATE => (25, 9),
        _ => (20, 10),
    };

    /// <summary>Whether somebody there has to do with the ball.</summary>
    public static bool IsNear(Vector3 place, Vector3 ball) => Vector3.Distance(place, ball) < Reach.Near;

    public static PlaceOfPlay Of(PlayTimingData option)
    {
        (float castReach, float nearReach) = Reach;
        Dictionary<string, Vector3> first = Players(option, 0);
        if (BallAt(option, 0) is not { } start) return new([.. first.Values], [.. first.Values], []);

        var all = new List<Vector3> { start };
        HashSet<string> cast = [];
        List<string?> holders = [];
        List<Dictionary<string, Vector3>> moments = [];
        List<List<Vector3>> seen = [];
        for (float time = 0; time <= option.PlayDuration; time += Step)
        {
            Dictionary<string, Vector3> players = Players(option, time);
            moments.Add(players);
            holders.Add(HolderAt(option, time));
            seen.Add([]);
            if (BallAt(option, time) is not { } ball) continue;
            seen[^1].AddRange([ball, .. players.Values.Where(place => Vector3.Distance(place, ball) < nearReach)]);
            all.AddRange(seen[^1]);
            if (Goals.ClosestTo(ball) is var goal && Vector3.Distance(goal, ball) < BeforeGoal) seen[^1].Add(goal.Flat());
            cast.UnionWith(players.Where(player => Vector3.Distance(player.Value, ball) < castReach).Select(player => player.Key));
        }

        // Whoever gets the ball is worth watching on the whole way there.
        for (int step = 0; step < moments.Count; step++)
        {
            all.AddRange(PlacesOf(holders, moments[step]));
            seen[step].AddRange(PlacesOf(holders.Skip(step).Take(BeforeCatch), moments[step]));
        }

        all.AddRange(cast.Where(first.ContainsKey).Select(id => first[id]));
        if (Configurator.Sport == SPORTS.BASKETBALL) all.Add(Goals.LocationOf(Goals.TargetOfOffense) with { Y = RimOverLabels });
        return new(all, [.. first.Values], seen);
    }

    static IEnumerable<Vector3> PlacesOf(IEnumerable<string?> ids, Dictionary<string, Vector3> players) =>
        ids.Distinct().Where(id => id != null && players.ContainsKey(id)).Select(id => players[id!]);

    static string? HolderAt(PlayTimingData option, float time) =>
        BallInstantDataUtils.GetCarrierId(BallInstantDataUtils.GetBallInstants(option, time).FirstOrDefault());

    static Dictionary<string, Vector3> Players(PlayTimingData option, float time) => option.PlayerTimings.GetPlayerTimingsByIdAtTime(time)
        .Where(player => player.Value.PlayerLocationTiming != null)
        .ToDictionary(player => player.Key, player => player.Value.PlayerLocationTiming!.GetPlayerLocationInstantAtTime(time).Location);

    /// <summary>On the ground. Nothing when the play has no ball at that time.</summary>
    public static Vector3? BallAt(PlayTimingData option, float time)
    {
        BallInstantData? ball = BallInstantDataUtils.GetBallInstants(option, time).FirstOrDefault();
        if (BallInstantDataUtils.GetCarrierId(ball) is { } holder) return option.PlayerTimings.PlaceOf(holder, time);
        return ball switch
        {
            BallPassFlightInstantData or BallShootFlightInstantData => ((BallTravelsInstantData)ball).Location.Flat(),
            BallTravelsInstantData landed => landed.ToLocation.Flat(),
            _ => null,
        };
    }
}
