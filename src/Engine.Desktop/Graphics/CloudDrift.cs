namespace Engine.Desktop.Graphics;

/// <summary>
/// Moves the clouds and their shadows on. A resting camera's scenery is drawn anew strip by strip: on a slow machine the shadows would
/// leap between the newest strip and the oldest, and show an edge. So there the clouds go slower.
/// </summary>
sealed class CloudDrift
{
    /// <summary>Metres after which the clouds look the same again, in the sky and on the ground.</summary>
    const double Repeat = 230 * 5 * 500;

    /// <summary>Seconds by which clouds go on from one picture to the next.</summary>
    const double Most = 1 / 45.0;

    double clouds, last = double.NaN;

    /// <summary>In metres, since the world began.</summary>
    public float At(double seconds, float wind)
    {
        clouds = double.IsNaN(last) ? seconds : clouds + Math.Clamp(seconds - last, 0, Most);
        last = seconds;
        return (float)(clouds * wind % Repeat);
    }
}
