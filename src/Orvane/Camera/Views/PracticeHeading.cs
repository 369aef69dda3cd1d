using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Which way the camera of a practice run looks: so that what the user has to see is in the picture while their own player is large in
/// it. It turns as little and as seldom as that takes, since up on the stick is away from the camera.
/// </summary>
/// <param name="usual">The view's own direction, in degrees.</param>
/// <param name="picture">What the usual lens shows.</param>
readonly struct PracticeHeading(Vector3 player, float usual, FreePicture picture)
{
    /// <summary>Metres from which the player still looks large.</summary>
    const float Near = 20;

    /// <summary>Metres between the camera and what is in the picture behind the player.</summary>
    const float BeforeCamera = 4;

    /// <summary>Metres behind the player up to which something can be in the picture. A narrow one has little room for it.</summary>
    float Behind => 24 * picture.Slope;

    /// <summary>Degrees from one direction that is tried to the next.</summary>
    const float Step = 5;

    /// <summary>Degrees that lie ahead of a camera that turns, at most: towards what it would miss, and back to its own direction.</summary>
    const float Hurry = 16, Leisure = 6;

    /// <param name="now">Where the camera looks, in degrees.</param>
    /// <param name="ways">From the player to what the user has to see: the most urgent first, and last what the play has coming.</param>
    public float From(float now, List<Vector3> ways)
    {
        int most = Seen(ways, now);
        if (most == ways.Count)
        {
            float back = now + Math.Clamp(Angles.Difference(now, usual), -Leisure, Leisure);
            return Seen(ways, usual) == most && Seen(ways, back) == most ? back : now;
        }

        float best = 0;
        for (float turn = Step; turn <= 180; turn += Step)
            foreach (float each in (ReadOnlySpan<float>)[turn, -turn])
                if (Seen(ways, now + each) is var seen && seen > most) (best, most) = (each, seen);
        return now + Math.Clamp(best, -Hurry, Hurry);
    }

    /// <summary>The nearest to a place that can be seen. For what is further aside or behind the player would be tiny.</summary>
    public Vector3 Within(Vector3 way, float heading)
    {
        Vector3 ahead = Angles.FromHeading(heading), right = Angles.FromHeading(heading + 90);
        float room = Venue.For(Configurator.Sport).RoomFrom(player, -ahead);
        float along = MathF.Max(Vector3.Dot(way, ahead), -Math.Clamp(room - BeforeCamera, 0, Behind));
        // The player is on one side of the picture then, and this on the other.
        float reach = 2 * MathF.Min(Near, room) * picture.LowSlope + MathF.Max(along, 0) * picture.Slope;
        return (ahead * along + right * Math.Clamp(Vector3.Dot(way, right), -reach, reach)) with { Y = way.Y };
    }

    /// <summary>How many of them are, up to the first that is not.</summary>
    int Seen(List<Vector3> ways, float heading)
    {
        const float Hardly = 0.1f;
        int seen = 0;
        while (seen < ways.Count && Vector3.Distance(ways[seen], Within(ways[seen], heading)) < Hardly) seen++;
        return seen;
    }
}
