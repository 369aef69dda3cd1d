using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The next pass that the play has for the practising user.</summary>
/// <param name="Place">Where the play has them take it.</param>
/// <param name="Left">Seconds of the play until then.</param>
readonly record struct NextCatch(Vector3 Place, float Left)
{
    /// <summary>Seconds of the play before a catch in which it counts where the user is.</summary>
    const float TIME_WARP_MAX_DELTA = 2.5f;

    /// <summary>What a user can be expected to run, in metres a second.</summary>
    const float FairSpeed = 0.75f * PlayerCharacter.PlayerMaxSpeed;

    /// <summary>Metres that a user may be farther from it than the ghost and still be in time.</summary>
    const float InStep = 1;

    public bool IsSoon => Left <= TIME_WARP_MAX_DELTA;

    /// <param name="ghost">The play's player whose place the user takes.</param>
    public static NextCatch? Of(ActivePlayState activePlay, string? ghost, float time)
    {
        // The hands go up steps before the ball is in them, and their owner runs on.
        BallPassFlightTimingData? next = activePlay.ActivePlay?.PlayTiming.BallTimings.ballTimings.OfType<BallPassFlightTimingData>()
            .FirstOrDefault(flight => flight.ToPlayerId == ghost && flight.EndTime() > time);
        return next == null ? null : new NextCatch(next.ToLocation.Flat(), next.EndTime() - time);
    }

    /// <summary>Whether somebody stands in the ring, and so catches it.</summary>
    public bool IsAt(Vector3 user) => Vector3.Distance(user, Place) <= IkData.CATCH_CAPSULE_RADIUS;

    /// <summary>Whether the play that is slowed down now has to wait for the user. A ghost in full run slows it for who keeps up with it, too.</summary>
    public bool WaitsFor(Vector3 user, Vector3 ghost) => Vector3.Distance(user, Place) > Vector3.Distance(ghost, Place) + InStep;

    /// <summary>Seconds that a user needs from somewhere to there. Nobody has to wait for who stands in the ring.</summary>
    public float Need(Vector3 from) => IsAt(from) ? 0 : Vector3.Distance(from, Place) / FairSpeed;

    /// <summary>How much of a slowed-down play is for the user alone, from 0 to 1.</summary>
    public float ShareOfWait(Vector3 user, Vector3 ghost) =>
        Need(user) > Left ? Math.Clamp((Need(user) - MathF.Max(Need(ghost), Left)) / (Need(user) - Left), 0, 1) : 0;

    /// <summary>Whether the ghost runs there without a detour from now on. Who cuts across its curl has no use of the screen.</summary>
    public bool IsStraightAhead(ActivePlayState activePlay, string ghost, float time)
    {
        const int Steps = 10;
        const float Detour = 0.25f;
        PlayerTimingContainer timings = activePlay.ActivePlay!.PlayTiming.PlayerTimings;
        Vector3 start = timings.PlaceOf(ghost, time) ?? Place, last = start;
        float way = 0;
        for (int i = 1; i <= Steps; i++)
        {
            Vector3 next = timings.PlaceOf(ghost, time + Left * i / Steps) ?? last;
            way += Vector3.Distance(last, next);
            last = next;
        }

        return way < Vector3.Distance(start, Place) + Detour;
    }
}
