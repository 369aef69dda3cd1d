namespace Engine.Ui;

/// <summary>A ring that fills clockwise from the top: timers, grades, the loading wheel.</summary>
public sealed class Ring : Image
{
    float width = 6;
    Color track = Color.Clear;

    public float Width { get => width; set => Set(ref width, value); }

    /// <summary>The colour of the whole circle below the filled part.</summary>
    public Color Track { get => track; set => Set(ref track, value); }

    public override void Paint(IPainter painter, Rect area)
    {
        float radius = (MathF.Min(area.Width, area.Height) - width) / 2;
        if (track.A > 0) painter.Arc(area.Center, radius, width, 0, 360, track);
        if (FillAmount > 0) painter.Arc(area.Center, radius, width, 0, 360 * FillAmount, Color);
    }
}
