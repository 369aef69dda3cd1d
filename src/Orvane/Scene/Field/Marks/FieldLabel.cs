using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>A coloured plate with a short text. It turns to every camera, stands on its tail, and never gets too small to read.</summary>
public sealed class FieldLabel : Component
{
    const float SmallestPixels = 17;

    readonly CanvasVisual plate = new() { FacesCamera = true, SortingOrder = (int)Marks.Order.Label };
    (string Text, Color Color, bool HasTail) shown;
    string text = "";
    Color color = Color.White;
    bool hasTail = true;

    public string Text { get => text; set { text = value; Show(); } }
    public Color Color { get => color; set { color = value; Show(); } }

    /// <summary>Without one the label lies on its place in place of standing over it.</summary>
    public bool HasTail { get => hasTail; set { hasTail = value; Show(); } }

    protected override void OnCreated()
    {
        Object.Add(plate);
        Show();
    }

    void Show()
    {
        if (!HasObject || !Object.IsActive || shown == (text, color, hasTail)) return;
        shown = (text, color, hasTail);
        (CanvasBitmap? bitmap, Vector2 size) = World.Get<LabelPictures>().Get(text, color, hasTail);
        plate.Bitmap = bitmap;
        plate.Size = size;
        plate.Pivot = new Vector2(0.5f, hasTail ? 0 : 0.5f);
        plate.SmallestHeight = hasTail ? SmallestPixels * size.Y / LabelPictures.PlateHeight : SmallestPixels;
    }

    protected override void OnEnabled() => Show();
}
