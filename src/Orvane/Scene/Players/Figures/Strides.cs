using System.Numerics;

namespace Orvane.Figures;

/// <summary>Which step a player takes when, and where: all of it follows from the play, so it is the same however the clock came there.</summary>
readonly struct Strides(InstantTimeline way, Figure figure, float start)
{
    /// <summary>How many cycles of two steps are done at a moment.</summary>
    public float CountAt(float time)
    {
        float strides = start;
        foreach (PlayerLocationTimingData each in way.locations)
        {
            if (each is PlayerMoveTimingData move && move.StartTime < time)
                strides += (MathF.Min(time, move.EndTime()) - move.StartTime) * figure.CadenceAt(move.Speed);
        }

        return strides;
    }

    /// <summary>The moment at which so many are done.</summary>
    public float TimeOf(float count)
    {
        float strides = start, last = 0;
        foreach (PlayerLocationTimingData each in way.locations)
        {
            if (each is not PlayerMoveTimingData move) continue;
            float cadence = figure.CadenceAt(move.Speed), more = move.Duration * cadence;
            if (strides + more >= count) return cadence > 0 ? move.StartTime + MathF.Max(count - strides, 0) / cadence : move.StartTime;
            (strides, last) = (strides + more, move.EndTime());
        }

        return last;
    }

    public Vector3 PlaceAt(float time) => TimingAt(time) switch
    {
        PlayerMoveTimingData move => PlayPath.At(move.FromLocation, move.ToLocation, move.Control, move.ComputePercentDone(time)),
        var wait => wait?.GetMoveLocation() ?? Vector3.Zero,
    };

    /// <summary>The share of its cycle in which the foot that comes down with this step stays down.</summary>
    public float StanceOf(float step)
    {
        const float JustAfter = 0.001f;
        float speed = TimingAt(TimeOf(step) + JustAfter) is PlayerMoveTimingData move ? move.Speed : 0;
        return figure.Model.Stride.StanceAt(speed / figure.Scale);
    }

    PlayerLocationTimingData? TimingAt(float time)
    {
        PlayerLocationTimingData? here = null;
        foreach (PlayerLocationTimingData each in way.locations)
            if (here == null || each.StartTime <= time) here = each;
        return here;
    }
}
