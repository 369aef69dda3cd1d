namespace Orvane.Figures;

static class Strides
{
    /// <summary>How many times a player has put the left foot down on the way through the play up to a moment.</summary>
    public static float Count(InstantTimeline way, float time, Figure figure)
    {
        float strides = 0;
        foreach (PlayerLocationTimingData each in way.locations)
        {
            if (each is not PlayerMoveTimingData move || move.StartTime >= time) continue;
            strides += (MathF.Min(time, move.EndTime()) - move.StartTime) * figure.CadenceAt(move.Speed);
        }

        return strides;
    }
}
