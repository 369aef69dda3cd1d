using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>A coloured plate with a short text. It turns to every camera, stands on its tail, and never gets too small to read.</summary>
public sealed class FieldLabel : Component
{
    /// <summary>In units of the window's canvases.</summary>
    const float SmallestHeight = 17, LargestHeight = 36;

    /// <summary>How many times that in a window on a large screen, which is often looked at from the back of a room.</summary>
    const float LargestGrowth = 1.4f;

    /// <summary>Height of the label on a flat token, for each metre of the token's radius.</summary>
    const float OnToken = 1.15f;

    /// <summary>Width of a long one, for each metre of the radius.</summary>
    const float AcrossToken = 1.85f;

    readonly CanvasVisual plate = new() { FacesCamera = true, SortingOrder = (int)Marks.Order.Label };
    (string Text, Color Color, float TokenRadius, bool HasBall, float Growth, bool FromAbove) shown;
    string text = "";
    Color color = Color.White;
    float tokenRadius;

    public string Text { get => text; set { text = value; Show(); } }
    public Color Color { get => color; set { color = value; Show(); } }

    /// <summary>Above 0 the text lies on a disc of its colour, in place of standing over the player on a plate.</summary>
    public float TokenRadius { get => tokenRadius; set { tokenRadius = value; Show(); } }

    /// <summary>A ball on the plate's corner says who has it, also where the ball itself is too small or hidden.</summary>
    public bool HasBall { get; set { field = value; Show(); } }

    /// <summary>Whoever speaks has the highest of the labels that stand over each other, so that the words are not taken for another's.</summary>
    public bool HasSpeech { get; set; }

    /// <summary>How far the plate is moved in the world, to keep clear of nearer ones; none before it has its place.</summary>
    public Vector3? Lift
    {
        get;
        set
        {
            field = value;
            plate.Transform.Position = Transform.Position + (value ?? Vector3.Zero);
        }
    }

    public static SceneObject Build()
    {
        var label = new FieldLabel();
        return new SceneObject("label", label).Add(new SceneObject("plate", label.plate));
    }

    /// <summary>Width and height in pixels where a metre is so many pixels large.</summary>
    public Vector2 SizeAt(float pixelsPerMetre) => plate.Size * (plate.Growth(pixelsPerMetre) * pixelsPerMetre);

    /// <summary>Where it is seen, in pixels of the window; none behind the camera.</summary>
    public Rect? AreaIn(Camera camera)
    {
        Vector3 foot = camera.ToScreen(plate.Transform.Position);
        if (foot.Z <= 0) return null;
        Vector2 size = SizeAt(camera.PixelsPerMetre(foot.Z)), corner = new Vector2(foot.X, foot.Y) - plate.Pivot * size;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    /// <summary>How far along a ray the plate is, which faces whoever looks that way.</summary>
    public float? Meet(Ray ray)
    {
        Vector3 way = plate.Transform.Position - ray.Origin;
        float distance = Vector3.Dot(way, ray.Direction);
        if (distance <= 0) return null;
        Vector3 up = Vector3.Normalize(Vector3.UnitY - ray.Direction * ray.Direction.Y), fromFoot = ray.Direction * distance - way;
        float high = Vector3.Dot(fromFoot, up), aside = (fromFoot - up * high).Length();
        Vector2 size = plate.Size * (World.Get<CameraSet>().OfWindow is { } camera ? plate.Growth(camera.PixelsPerMetre(distance)) : 1);
        return aside <= size.X / 2 && high >= 0 && high <= size.Y ? distance : null;
    }

    void Show()
    {
        if (!HasObject || !Object.IsActive) return;
        float growth = Math.Clamp(World.Get<CanvasSet>().Scale / World.Screen.Density, 1, LargestGrowth);
        bool fromAbove = World.Get<CameraSet>().OfWindow is { IsOrthographic: true };
        if (shown == (text, color, tokenRadius, HasBall, growth, fromAbove)) return;
        shown = (text, color, tokenRadius, HasBall, growth, fromAbove);
        bool stands = tokenRadius <= 0;
        (plate.Bitmap, Vector2 size) = World.Get<LabelPictures>().Get(text, color, hasPlate: stands, HasBall && stands);
        plate.Size = stands ? size : size * MathF.Min(OnToken * tokenRadius / LabelPictures.PlateHeight, AcrossToken * tokenRadius / size.X);
        plate.Pivot = new Vector2(0.5f, stands ? 0 : 0.5f);
        // What somebody says lies over the names on tokens.
        plate.SortingOrder = (int)Marks.Order.Label - (stands ? 0 : 1) + (fromAbove ? Marks.OverInk : 0);
        float whole = growth * size.Y / LabelPictures.PlateHeight;
        (plate.SmallestHeight, plate.LargestHeight) = stands ? (SmallestHeight * whole, LargestHeight * whole) : (0, float.MaxValue);
    }

    /// <summary>The window may have another size now.</summary>
    protected override void OnFrame() => Show();

    protected override void OnEnabled()
    {
        World.Get<LabelSet>().Add(this);
        Show();
    }

    protected override void OnDisabled()
    {
        World.Get<LabelSet>().Remove(this);
        Lift = null;
    }
}
