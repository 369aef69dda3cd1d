using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// A rectangle of a screen, placed in the one above it: each corner hangs at an anchor, a fraction of the parent, and keeps an
/// offset in canvas units from there. Without settings it fills its parent. Nothing is stored but what was set, so every value
/// reads back exactly and sizes are right at any moment.
/// </summary>
public sealed class UiRect : Component
{
    Vector2 anchorMin, anchorMax = Vector2.One, offsetMin, offsetMax, pivot = new(0.5f), scale = Vector2.One;
    float angle;

    /// <summary>Raised while rectangles are laid out, after the size has changed.</summary>
    public event Action? SizeChanged;

    /// <summary>Where the lower-left corner hangs, as fractions of the parent; may lie outside 0 to 1.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }

    /// <summary>Where the upper-right corner hangs.</summary>
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>From the lower anchor to the lower-left corner.</summary>
    public Vector2 OffsetMin { get => offsetMin; set => Set(ref offsetMin, value); }

    /// <summary>From the upper anchor to the upper-right corner.</summary>
    public Vector2 OffsetMax { get => offsetMax; set => Set(ref offsetMax, value); }

    /// <summary>The point, as a fraction of the rectangle itself, about which it grows, turns and scales.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>How much larger it is than the space between its anchors. Setting it lets the rectangle grow about its pivot.</summary>
    public Vector2 SizeDelta
    {
        get => offsetMax - offsetMin;
        set
        {
            Vector2 min = AnchoredPosition - pivot * value;
            SetOffsets(min, min + value);
        }
    }

    /// <summary>From the anchors to the pivot. Setting it moves the rectangle and keeps its size.</summary>
    public Vector2 AnchoredPosition
    {
        get => offsetMin + pivot * (offsetMax - offsetMin);
        set
        {
            Vector2 way = value - AnchoredPosition;
            if (way == Vector2.Zero) return;
            (offsetMin, offsetMax) = (offsetMin + way, offsetMax + way);
            Moved();
        }
    }

    /// <summary>From the parent's pivot to this one's.</summary>
    public Vector2 LocalPosition
    {
        get => AnchoredPosition + AnchorPoint;
        set => AnchoredPosition = value - AnchorPoint;
    }

    /// <summary>Width and height in canvas units. Setting it lets the rectangle grow about its pivot.</summary>
    public Vector2 Size
    {
        get => anchorMin == anchorMax ? SizeDelta : SizeDelta + (anchorMax - anchorMin) * ParentSize;
        set => SizeDelta = value - (anchorMax - anchorMin) * ParentSize;
    }

    public float Width { get => Size.X; set => Size = new Vector2(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new Vector2(Size.X, value); }

    /// <summary>Degrees against the clock, about the pivot, with everything below.</summary>
    public float Angle
    {
        get => angle;
        set { angle = value; Moved(); }
    }

    public Vector2 Scale
    {
        get => scale;
        set { scale = value; Moved(); }
    }

    /// <summary>The nearest rectangle above.</summary>
    public UiRect? Parent => HasObject ? Object.Parent?.GetAbove<UiRect>() : null;

    /// <summary>Where it lies on its canvas, from the canvas' lower-left corner, as if nothing were turned or scaled.</summary>
    public Rect Area => Parent is { } parent && !IsSurface ? AreaIn(parent.Area) : new Rect(0, 0, Size.X, Size.Y);

    /// <summary>Where it lies in the window, in pixels from the lower-left corner: the box around it when it is turned.</summary>
    public Rect PixelArea
    {
        get
        {
            float pixels = Canvas.Above(Object)?.Scale ?? 1;
            Rect area = Bounds(ToCanvas, Area);
            return new Rect(area.X * pixels, area.Y * pixels, area.Width * pixels, area.Height * pixels);
        }
    }

    /// <summary>How far along its height or width a pixel of the window lies: 0 at the lower or left end, 1 at the other.</summary>
    internal float FractionAt(Vector2 pixel, bool isVertical)
    {
        Rect area = PixelArea;
        return isVertical ? (pixel.Y - area.Y) / MathF.Max(area.Height, 1) : (pixel.X - area.X) / MathF.Max(area.Width, 1);
    }

    /// <summary>Tells the layout that the object's content would like another size than before.</summary>
    public void NoteWish()
    {
        if (IsRunning) Changed();
    }

    /// <summary>Brings this rectangle and everything below it in order at once, not at the end of the frame.</summary>
    public void LayOutNow()
    {
        if (IsRunning) LayoutPass.Run(this, everything: true);
    }

    public Rect AreaIn(Rect parent) =>
        Rect.FromCorners(parent.Min + anchorMin * parent.Size + offsetMin, parent.Min + anchorMax * parent.Size + offsetMax);

    /// <summary>Whether turning or scaling sets it apart from the coordinates of its parent.</summary>
    internal bool IsTurned => angle != 0 || scale != Vector2.One;

    /// <summary>The turn and scale of this rectangle alone, about its pivot.</summary>
    internal Matrix3x2 TurnIn(Rect area)
    {
        Vector2 center = area.Min + pivot * area.Size;
        return Matrix3x2.CreateScale(scale, center) * Matrix3x2.CreateRotation(angle * Angles.ToRadians, center);
    }

    /// <summary>From the unturned coordinates of <see cref="Area"/> to what is seen on the canvas.</summary>
    internal Matrix3x2 ToCanvas
    {
        get
        {
            Matrix3x2 above = IsSurface ? Matrix3x2.Identity : Parent?.ToCanvas ?? Matrix3x2.Identity;
            return IsTurned ? TurnIn(Area) * above : above;
        }
    }

    internal static Rect Bounds(in Matrix3x2 turn, Rect area)
    {
        if (turn.IsIdentity) return area;
        Vector2 a = Vector2.Transform(area.Min, turn), b = Vector2.Transform(area.Max, turn);
        Vector2 c = Vector2.Transform(new Vector2(area.X, area.Top), turn), d = Vector2.Transform(new Vector2(area.Right, area.Y), turn);
        return Rect.FromCorners(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    /// <summary>Set by the layout, which tells of the change.</summary>
    internal Vector2 KnownSize { get; set; }

    internal void TellSize() => SizeChanged?.Invoke();

    /// <summary>Something about its size or content is to be looked at by the layout.</summary>
    internal bool IsDirty { get; set; }
    internal bool HasDirtyBelow { get; set; }

    /// <summary>Takes the place that the layout gives it. The layout itself goes on below, so nobody above is told.</summary>
    internal void Arrange(Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax)
    {
        if (this.anchorMin == anchorMin && this.anchorMax == anchorMax && this.offsetMin == offsetMin && this.offsetMax == offsetMax) return;
        IsDirty |= offsetMax - offsetMin != SizeDelta;
        (this.anchorMin, this.anchorMax, this.offsetMin, this.offsetMax) = (anchorMin, anchorMax, offsetMin, offsetMax);
        Moved();
    }

    internal void Fit(Vector2 size)
    {
        if (Vector2.DistanceSquared(size, Size) < 1e-6f) return;
        Vector2 delta = size - (anchorMax - anchorMin) * ParentSize, min = AnchoredPosition - pivot * delta;
        (offsetMin, offsetMax) = (min, min + delta);
        Moved();
    }

    protected override void OnCreated() => Transform.Source = Place;
    protected override void OnEnabled() => Changed();
    protected override void OnDisabled() => Changed();

    bool IsSurface => HasObject && Object.Get<Canvas>() is { IsNested: false };

    Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    /// <summary>From the parent's pivot to the point between the anchors that the own pivot picks.</summary>
    Vector2 AnchorPoint => ParentSize * (anchorMin + pivot * (anchorMax - anchorMin) - (Parent?.Pivot ?? Vector2.Zero));

    void SetOffsets(Vector2 min, Vector2 max)
    {
        if (min == offsetMin && max == offsetMax) return;
        (offsetMin, offsetMax) = (min, max);
        Changed();
    }

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Changed();
    }

    void Changed()
    {
        if (!HasObject) return;
        IsDirty = true;
        // What a content asks for reaches up through the groups and fitters that hold it.
        bool reaches = true;
        for (UiRect? above = Parent; above != null; above = above.Parent)
        {
            reaches = reaches && (above.Object.Get<LayoutGroup>() != null || above.Object.Get<Fitter>() != null);
            if (!reaches && above.HasDirtyBelow) break;
            above.IsDirty |= reaches;
            above.HasDirtyBelow = true;
        }

        Moved();
    }

    void Moved()
    {
        if (!IsRunning) return;
        Transform.Invalidate();
        Canvas.Above(Object)?.NoteChange();
    }

    /// <summary>Lets things that are no rectangles find their place below one: in the window a pixel is a unit of the world.</summary>
    void Place(Transform transform)
    {
        if (Object.Get<Canvas>() is { IsNested: false } canvas)
        {
            if (canvas.Space == CanvasSpace.Window)
                transform.SetLocal(new Vector3(pivot * Size * canvas.Scale, 0), Quaternion.Identity, new Vector3(canvas.Scale));
            return;
        }

        transform.SetLocal(new Vector3(LocalPosition, 0),
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle * Angles.ToRadians), new Vector3(scale, 1));
    }
}
