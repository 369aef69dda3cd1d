using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Moves that belong together. Who runs picks up speed and brakes, and a curve may have parts, so that one run has several moves.
/// </summary>
public sealed class Runs
{
    /// <summary>In degrees; after a sharper turn another run begins.</summary>
    const float SharpestBend = 60;

    /// <summary>Metres a second by which speeds have to differ to count as braking or starting anew.</summary>
    const float ChangeOfPace = 1;

    /// <summary>Who goes slower than this, in metres a second, for longer than a start takes, in seconds, has not set off yet.</summary>
    const float Stroll = 1.5f, LongestStart = 0.6f;

    readonly Dictionary<PlayerMoveTimingData, ArraySegment<Vector3>> onward = [];

    public Runs(IReadOnlyList<PlayerLocationTimingData> locations)
    {
        var run = new List<PlayerMoveTimingData>();
        bool isSlow = false;
        foreach (PlayerLocationTimingData timing in locations)
        {
            var move = timing as PlayerMoveTimingData;
            if (run.Count > 0 && (move == null || !GoesOn(run[^1], move) || (isSlow && move.Speed > run[^1].Speed + ChangeOfPace)))
            {
                Add(run);
                run.Clear();
                isSlow = false;
            }

            if (move == null) continue;
            bool brakes = run.Count > 0 && move.Speed < run[^1].Speed - ChangeOfPace;
            isSlow |= brakes || (move.Speed < Stroll && move.Duration > LongestStart);
            run.Add(move);
        }

        Add(run);
    }

    /// <summary>Points from the end of a move to the end of its run.</summary>
    public IReadOnlyList<Vector3> RouteAfter(PlayerMoveTimingData move) => onward[move];

    void Add(List<PlayerMoveTimingData> run)
    {
        // All moves of a run share its points, so that a long one stays small.
        Vector3[] points = [.. run.SelectMany(Line)];
        int passed = 0;
        foreach (PlayerMoveTimingData move in run)
        {
            passed += Steps(move);
            onward[move] = new ArraySegment<Vector3>(points, passed, points.Length - passed);
        }
    }

    static bool GoesOn(PlayerMoveTimingData move, PlayerMoveTimingData next) =>
        MathF.Abs(next.StartTime - move.EndTime()) < 0.01f
        && Vector3.Distance(next.FromLocation, move.ToLocation) < 0.05f
        && Angles.Between((next.Control ?? next.ToLocation) - next.FromLocation, move.ToLocation - (move.Control ?? move.FromLocation)) < SharpestBend;

    static int Steps(PlayerMoveTimingData move) => move.Control == null ? 1 : 10;

    static IEnumerable<Vector3> Line(PlayerMoveTimingData move)
    {
        int steps = Steps(move);
        for (int i = 1; i <= steps; i++) yield return PlayPath.At(move.FromLocation, move.ToLocation, move.Control, i / (float)steps);
    }
}
