using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// Something that paints itself into its object's rectangle. Set values through properties that call <see cref="Repaint"/>:
/// only what was reported is painted anew. Moving, hiding and fading are noticed without it.
/// </summary>
public abstract class Graphic : Component
{
    Color color = Color.White;

    public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            Repaint();
        }
    }

    /// <summary>Whether pointers meet it; what is only for show lets them through.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>How far beyond its rectangle pointers still meet it: small drawings are easier to press.</summary>
    public float Reach { get; set; }

    /// <summary>How far it paints beyond its rectangle: shadows, outer lines.</summary>
    public virtual float Overhang => 0;

    /// <summary>Paints into an area given in canvas units from the canvas' lower-left corner.</summary>
    public abstract void Paint(IPainter painter, Rect area);

    /// <summary>Whether a point belongs to the picture; for shapes that do not fill their area.</summary>
    public virtual bool Covers(Vector2 point, Rect area) => area.Grow(Reach).Contains(point);

    /// <summary>Asks for being painted anew.</summary>
    public void Repaint()
    {
        if (!IsRunning) return;
        NeedsPaint = true;
        Canvas.Above(Object)?.NoteChange();
    }

    internal bool NeedsPaint { get; set; } = true;

    /// <summary>How it was seen last, and in which picture.</summary>
    internal Seen Last { get; set; }

    protected override void OnEnabled() => Repaint();

    protected override void OnDisabled() => Canvas.Above(Object)?.NoteChange();

    internal readonly record struct Seen(Surface? Surface, int Round, int Place, Rect Area, Rect Bounds, float Opacity, Matrix3x2 Turn);
}
