namespace Engine.Ui;

/// <summary>An area whose colour goes over into another towards the bottom.</summary>
public sealed class Fade : Graphic
{
    Color bottom = Color.Clear;

    public Color Bottom
    {
        get => bottom;
        set { bottom = value; Repaint(); }
    }

    public override void Paint(IPainter painter, Rect area) => painter.Fade(area, Color, bottom);
}
