/*
 * Paints a sprite or a plain area, of which only a part may show. Paint skips what cannot be seen,
 * limits painting to the filled part and hands over to PaintWhole, which subclasses can replace
 * without handling the fill themselves. Changed properties ask for a repaint through Set, but do
 * not tell the layout.
 */
using System.Numerics;

namespace Engine.Ui;

public enum FillFrom { Left, Bottom, Right, Top }

/// <summary>A picture, or without a sprite a plain area, in its colour.</summary>
public class Image : Graphic
{
    Sprite? sprite;
    float fillAmount = 1;
    FillFrom fillFrom;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>How much of it is seen, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    public FillFrom FillFrom { get => fillFrom; set => Set(ref fillFrom, value); }

    public override void Paint(IPainter painter, Rect area)
    {
        // A clear colour also stops a CameraSprite, though its cut uses no colour.
        if (Color.A <= 0 || fillAmount <= 0) return;
        // PaintWhole still gets the whole area, so a partly filled picture is cut off, not
        // squeezed. Push and Pop must stay paired.
        if (fillAmount < 1) painter.Push(Filled(area), default, 1);
        PaintWhole(painter, area);
        if (fillAmount < 1) painter.Pop();
    }

    protected virtual void PaintWhole(IPainter painter, Rect area) => PaintSprite(painter, area, default);

    /// <summary>
    /// Icons and drawings ignore the corners.
    /// </summary>
    protected void PaintSprite(IPainter painter, Rect area, Corners corners)
    {
        switch (sprite)
        {
            case null: painter.Fill(area, corners, Color); break;
            case IconSprite icon: painter.DrawIcon(icon.Name, area, Color); break;
            case DrawingSprite drawing: painter.DrawDrawing(drawing.Address, area, Color); break;
            case PictureSprite picture: painter.DrawImage(picture.Picture, area, corners, Color); break;
            case CameraSprite: painter.Cut(area, corners); break;
        }
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Repaint();
    }

    /// <summary>
    /// From Right at 0.25, an area of 200 by 40 at (0, 0) gives 50 by 40 at (150, 0).
    /// </summary>
    Rect Filled(Rect area)
    {
        Vector2 size = area.Size * (fillFrom is FillFrom.Left or FillFrom.Right ? new Vector2(fillAmount, 1) : new Vector2(1, fillAmount));
        Vector2 corner = fillFrom is FillFrom.Left or FillFrom.Bottom ? area.Min : area.Max - size;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}
