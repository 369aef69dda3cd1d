namespace Engine.Desktop.Graphics;

/// <summary>Tells how much of its time a picture took, for a display that takes new ones only at its own beat.</summary>
/// <param name="Beat">Seconds from one to the next.</param>
/// <param name="Step">Seconds in which the program moves on: no picture has to be ready sooner.</param>
readonly record struct DisplayPace(float Beat, float Step)
{
    /// <summary>A picture that misses a beat waits for the next one, so its time is a whole number of them.</summary>
    float Room => Beat * MathF.Max(MathF.Floor(Step / Beat), 1);

    /// <param name="worked">Seconds that the graphics card drew.</param>
    /// <param name="waited">Seconds since the last picture. Most of them the display was waited for: they only count when it went without.</param>
    public float ShareOf(float worked, float waited)
    {
        const float Missed = 1.5f;
        return MathF.Max(worked, waited > Missed * Room ? waited : 0) / Room;
    }
}
