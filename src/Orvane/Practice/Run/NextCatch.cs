using System.Numerics;

namespace Orvane;

/// <summary>The next pass that the play has for the practising user.</summary>
/// <param name="Place">Where the play has them take it.</param>
/// <param name="Left">Seconds of the play until then.</param>
readonly record struct NextCatch(Vector3 Place, float Left)
{
    /// <summary>Seconds of the play before a catch in which it counts where the user is.</summary>
    const float TIME_WARP_MAX_DELTA = 2.5f;

    public bool IsSoon => Left <= TIME_WARP_MAX_DELTA;

    /// <param name="ghost">The play's player whose place the user takes.</param>
    public static NextCatch? Of(ActivePlayState activePlay, string? ghost, float time)
    {
        if (ghost == null || activePlay.ActivePlay is not { PlayTiming.PlayerTimings: var timings }) return null;
        if (timings.GetActionsForPlayer(ghost).OfType<PlayerReceiveTimingData>().FirstOrDefault(each => each.EndTime() > time) is not { } next) return null;

        // The hands go up steps before the ball is in them.
        float end = next.EndTime();
        PlayerLocationTimingData? there = timings.GetLocationsForPlayer(ghost).LastOrDefault(each => each.StartTime <= end);
        return (there?.GetPlayerLocationInstantAtTime(end).Location ?? next.Location) is { } place ? new NextCatch(place, end - time) : null;
    }
}
