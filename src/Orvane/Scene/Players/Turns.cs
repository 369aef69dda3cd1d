using Engine;

namespace Orvane;

/// <summary>
/// How far the play's players have turned at a moment that the clock has jumped to. Nobody turns at once, so it follows from where the
/// play had them look just before, as if the clock had run.
/// </summary>
sealed class Turns
{
    /// <summary>Degrees that a player turns in a second of the play.</summary>
    public const float Rate = 500;

    /// <summary>After so many seconds every turn is done, wherever it began.</summary>
    const float Longest = 0.4f, Tick = 1 / 45f;

    (PlayTimingData? Option, float Time, int Jump) known;
    Dictionary<string, float> headings = [];

    /// <summary>Towards an angle, by what can be turned in some seconds of the play, which may run backwards.</summary>
    public static float Towards(float from, float to, float seconds)
    {
        float way = Angles.Difference(from, to), most = Rate * MathF.Abs(seconds);
        return from + Math.Clamp(way, -most, most);
    }

    /// <summary>The first player who asks after a jump has it worked out for all of them.</summary>
    public float HeadingOf(string playerId, PlayData play, PlayerTimeBasedState players, TimeState clock)
    {
        var now = (play.PlayTiming, clock.AnimationTime, clock.JumpCount);
        if (known != now) (known, headings) = (now, HeadingsAt(clock.AnimationTime, play, players));
        return headings.GetValueOrDefault(playerId);
    }

    static Dictionary<string, float> HeadingsAt(float time, PlayData play, PlayerTimeBasedState players)
    {
        var headings = new Dictionary<string, float>();
        for (int tick = (int)(MathF.Min(time, Longest) / Tick); tick >= 0; tick--)
        {
            float then = time - tick * Tick;
            var at = new PlayerTimeBasedState
            {
                PlayerInstantsById = PlayerInstants.At(then, play.PlayTiming, players.PlayerTimelinesById),
                PlayerTimelinesById = players.PlayerTimelinesById,
            };
            var facings = new Facings(play, at, BallInstantDataUtils.GetBallInstants(play.PlayTiming, then).FirstOrDefault(), then);
            foreach ((string id, PlayerInstantData instant) in at.PlayerInstantsById)
            {
                float angle = facings.AngleOf(instant);
                headings[id] = headings.TryGetValue(id, out float before) ? Towards(before, angle, Tick) : angle;
            }
        }

        return headings;
    }
}
