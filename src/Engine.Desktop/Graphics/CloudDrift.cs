namespace Engine.Desktop.Graphics;

/// <summary>
/// Moves the clouds and their shadows on. Scenery that is kept while the camera rests is drawn anew strip by strip: the shadows would
/// leap between the newest strip and the oldest, and show an edge across the grass. So there the clouds go slower.
/// </summary>
sealed class CloudDrift
{
    /// <summary>Metres after which the clouds look the same again, in the sky and on the ground.</summary>
    const double Repeat = 230 * 5 * 500;

    /// <summary>Seconds by which clouds over kept scenery go on from one picture to the next.</summary>
    const double Most = 1 / 240.0;

    double clouds, last = double.NaN;

    /// <summary>In metres, since the world began.</summary>
    public float At(double seconds, float wind, bool isKept)
    {
        clouds = double.IsNaN(last) ? seconds : clouds + Math.Clamp(seconds - last, 0, isKept ? Most : double.MaxValue);
        last = seconds;
        return (float)(clouds * wind % Repeat);
    }
}
