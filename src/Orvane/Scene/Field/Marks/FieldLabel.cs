using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>A coloured plate with a short text. It turns to every camera, stands on its tail, and never gets too small to read.</summary>
public sealed class FieldLabel : Component
{
    const float SmallestPixels = 17, LargestPixels = 36;

    /// <summary>Height of the label on a flat token, for each metre of the token's radius.</summary>
    const float OnToken = 1.15f;

    readonly CanvasVisual plate = new() { FacesCamera = true, SortingOrder = (int)Marks.Order.Label };
    (string Text, Color Color, float TokenRadius) shown;
    string text = "";
    Color color = Color.White;
    float tokenRadius;

    public string Text { get => text; set { text = value; Show(); } }
    public Color Color { get => color; set { color = value; Show(); } }

    /// <summary>Above 0 the text lies on a disc of its colour, in place of standing over the player on a plate.</summary>
    public float TokenRadius { get => tokenRadius; set { tokenRadius = value; Show(); } }

    protected override void OnCreated()
    {
        Object.Add(plate);
        Show();
    }

    void Show()
    {
        if (!HasObject || !Object.IsActive || shown == (text, color, tokenRadius)) return;
        shown = (text, color, tokenRadius);
        bool stands = tokenRadius <= 0;
        (plate.Bitmap, Vector2 size) = World.Get<LabelPictures>().Get(text, color, hasPlate: stands);
        plate.Size = stands ? size : size * (OnToken * tokenRadius / LabelPictures.PlateHeight);
        plate.Pivot = new Vector2(0.5f, stands ? 0 : 0.5f);
        float whole = size.Y / LabelPictures.PlateHeight;
        (plate.SmallestHeight, plate.LargestHeight) = stands ? (SmallestPixels * whole, LargestPixels * whole) : (0, float.MaxValue);
    }

    protected override void OnEnabled() => Show();
}
