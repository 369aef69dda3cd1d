using System.Numerics;
using Engine.Ui;

namespace Engine.Rendering;

/// <summary>A bitmap that lies over the field, pixel on pixel.</summary>
public sealed class ScreenLayer
{
    public CanvasBitmap? Bitmap { get; set; }

    /// <summary>What a film shows in place of the bitmap, while one is recorded.</summary>
    public CanvasBitmap? Filmed { get; set; }

    /// <summary>Where the bitmap's lower-left corner lies in the window, in pixels.</summary>
    public Vector2 Position { get; set; }
    public float Opacity { get; set; } = 1;

    /// <summary>Higher ones lie over lower ones.</summary>
    public int Order { get; init; }

    /// <summary>Pictures of cameras that show through clear areas of the bitmap, with their places in the window in pixels.</summary>
    public List<(RenderTarget Picture, Rect Area)> Pictures { get; } = [];

    /// <summary>Where a part of one of its bitmaps lies in the window, in pixels from the lower left.</summary>
    public Rect PlaceOf(PixelArea area, CanvasBitmap bitmap) =>
        new(Position.X + area.X, Position.Y + bitmap.Height - area.Y - area.Height, area.Width, area.Height);
}

/// <summary>A bitmap that stands in the scene, in the plane across its object's z: panels, labels.</summary>
public sealed class CanvasVisual : Visual
{
    public CanvasBitmap? Bitmap { get; set; }

    /// <summary>In metres.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The point of the bitmap that lies at the object's place, as shares from the lower-left corner.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>In units of the window's canvases: further away the panel no longer shrinks, so that it can be read.</summary>
    public float SmallestHeight { get; set; }

    /// <summary>In units of the window's canvases, for panels that must not hide what is behind them when the camera comes near.</summary>
    public float LargestHeight { get; set; } = float.MaxValue;
    public float Opacity { get; set; } = 1;
    public bool FacesCamera { get; set; }

    /// <summary>How many times its own size it has where a metre is so many pixels large.</summary>
    public float Growth(float pixelsPerMetre)
    {
        float pixels = Size.Y * pixelsPerMetre;
        float unit = World.Get<CanvasSet>().FieldScale;
        return pixels <= 0 ? 1 : MathF.Min(MathF.Max(pixels, SmallestHeight * unit), LargestHeight * unit) / pixels;
    }
}

/// <summary>All that otherwise lies over the window, standing in the scene for somebody who wears a headset.</summary>
public sealed class ScreenVisual : Visual
{
    /// <summary>In metres; as wide for its height as the window, or the letters are squeezed.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Nothing that stands before it hides it: a hand points at it through an athlete, too.</summary>
    public bool IsOnTop { get; init; }

    /// <summary>Where a ray meets the front: its distance, and the point of the window.</summary>
    public (float Distance, Vector2 Pixel)? Meet(Ray ray)
    {
        Vector3 origin = Transform.PointToLocal(ray.Origin), way = Transform.PointToLocal(ray.Origin + ray.Direction) - origin;
        if (way.Z < 1e-6f || origin.Z > 0) return null;
        Vector3 point = origin - way * (origin.Z / way.Z);
        Vector2 share = new Vector2(point.X, point.Y) / Size + new Vector2(0.5f);
        return Vector2.Clamp(share, Vector2.Zero, Vector2.One) == share ? (-origin.Z / way.Z, share * World.Screen.Size) : null;
    }
}

/// <summary>All layers over a world's field, from the lowest to the highest.</summary>
public sealed class ScreenLayers
{
    readonly List<ScreenLayer> layers = [];

    public IReadOnlyList<ScreenLayer> All => layers;

    /// <summary>While a film is recorded: some canvases are no part of it.</summary>
    public bool AreFilmed { get; set; }

    public void Add(ScreenLayer layer) => layers.Insert(layers.FindLastIndex(each => each.Order <= layer.Order) + 1, layer);

    public void Remove(ScreenLayer layer) => layers.Remove(layer);
}
