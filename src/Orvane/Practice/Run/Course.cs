using System.Numerics;

namespace Orvane;

/// <summary>Where a practising user is on the way of the ghost.</summary>
enum COURSE { WITH_GHOST, EARLY, LATE, ASIDE }

static class Course
{
    /// <summary>Seconds of the play in which the ghost has to come to whoever is early, and between two looks at where it is.</summary>
    const float Reach = 3, Step = 0.25f;

    public static COURSE Of(PlayerTimingContainer timings, string ghost, Vector3 user, float time)
    {
        float apart = DistanceAt(time);
        if (apart <= UsageDataProcessor.playerGhostBufferDistance) return COURSE.WITH_GHOST;
        return Between(Nearest(0, time), Nearest(time, time + Reach), apart);

        float Nearest(float from, float to)
        {
            float nearest = float.MaxValue;
            for (float each = from; each <= to; each += Step) nearest = MathF.Min(nearest, DistanceAt(each));
            return nearest;
        }

        float DistanceAt(float moment) => timings.PlaceOf(ghost, moment) is { } place ? Vector3.Distance(place, user) : float.MaxValue;
    }

    /// <summary>
    /// Who is where the ghost has been is late, also when it comes back there: waiting for it would cost them the way between. Who ran off is
    /// neither late nor early, however far the ghost is.
    /// </summary>
    /// <param name="before">Metres from the user to where the ghost was; <paramref name="after"/>, to where it will be.</param>
    /// <param name="apart">Metres to where it is.</param>
    public static COURSE Between(float before, float after, float apart)
    {
        float farthest = MathF.Min(apart / 2, UsageDataProcessor.LocationGradeMaxDistance);
        return MathF.Min(before, after) > farthest ? COURSE.ASIDE
            : before <= after + UsageDataProcessor.playerGhostBufferDistance ? COURSE.LATE : COURSE.EARLY;
    }
}
