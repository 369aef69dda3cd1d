using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// Shows a part of a content that is larger than its viewport. Wheel, dragging and scroll bars move it; after a flick it
/// glides on. It stops at the ends and never bounces.
/// </summary>
public sealed class ScrollView : Component, IPointerHandler, IMeasured
{
    /// <summary>Canvas units for a notch of the wheel.</summary>
    const float WheelStep = 90;

    const float SmallestView = 66;

    /// <summary>By so little a content that fits may seem larger than its view.</summary>
    const float Rounding = 0.01f;

    /// <summary>The share of the way that is left after a second of gliding or of following the wheel.</summary>
    const float GlideRest = 0.05f, WheelRest = 1e-6f;

    Vector2 offset, target, speed;
    bool isHeld, hasMoved;

    /// <summary>What cuts the content; the object's own rectangle when it is null.</summary>
    public UiRect? Viewport { get; init; }
    public UiRect? Content { get; set; }
    public bool ScrollsAcross { get; set; }
    public bool ScrollsDown { get; set; } = true;
    public ScrollBar? BarAcross { get; init; }
    public ScrollBar? BarDown { get; init; }

    /// <summary>Told after every movement, whoever caused it.</summary>
    public Signal Scrolled { get; } = new();

    public float DragThreshold => 8;

    /// <summary>How far the content is moved: 0 at its upper-left corner, growing to the right and down.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            (target, speed) = (value, Vector2.Zero);
            MoveTo(value);
        }
    }

    /// <summary>The largest offset.</summary>
    public Vector2 Range => Content == null ? Vector2.Zero
        : new Vector2(ScrollsAcross ? Hidden(View.Size.X, Content.Size.X) : 0, ScrollsDown ? Hidden(View.Size.Y, Content.Size.Y) : 0);

    /// <summary>Fractions of the range: x is 0 at the left, y is 1 at the top.</summary>
    public Vector2 Position
    {
        get => new(Range.X > 0 ? offset.X / Range.X : 0, Range.Y > 0 ? 1 - offset.Y / Range.Y : 1);
        set => Offset = new Vector2(value.X, 1 - value.Y) * Range;
    }

    public UiRect View => Viewport ?? Object.Get<UiRect>()!;

    /// <summary>Moves as little as it takes to show a rectangle inside the content, with the margin as far as there is room for it.</summary>
    public void Reveal(UiRect rect, float margin = 12)
    {
        Rect seen = View.Area, own = rect.Area;
        float room = (ScrollsDown ? seen.Height - own.Height : seen.Width - own.Width) / 2;
        Rect wanted = own.Grow(Math.Clamp(room, 0, margin));
        Vector2 way = new(Way(wanted.X - seen.X, wanted.Right - seen.Right), -Way(wanted.Y - seen.Y, wanted.Top - seen.Top));
        if (way != Vector2.Zero) Offset = Vector2.Clamp(offset + way, Vector2.Zero, Range);

        static float Way(float low, float high) => low < 0 ? low : MathF.Max(0, high);
    }

    /// <summary>Moves on smoothly, as the wheel does, and says whether there was anything left that way.</summary>
    public bool Scroll(Vector2 by)
    {
        Vector2 wanted = Vector2.Clamp(target + by, Vector2.Zero, Range);
        bool moves = wanted != target;
        (target, speed) = (wanted, Vector2.Zero);
        return moves;
    }

    /// <summary>In a layout group it is as high as its content, or lower where there is less room.</summary>
    public Wish WishHeight(float width)
    {
        float whole = Content == null ? 0 : Wishes.Height(Content, width).Preferred;
        return new Wish(ScrollsDown ? MathF.Min(whole, SmallestView) : whole, whole);
    }

    public Wish WishWidth() => new(0, Object.Get<UiRect>()!.Width);

    /// <summary>Follows content that grew above what is seen, so that nothing seems to move; a flick goes on.</summary>
    internal void Shift(float down)
    {
        offset.Y += down;
        target.Y += down;
        Refresh();
    }

    /// <summary>What is seen whole leaves the wheel and drags to the list around it.</summary>
    public bool Handles(PointerKind kind) => kind is PointerKind.Wheel or PointerKind.Drag or PointerKind.Up && Range != Vector2.Zero;

    public void OnPointer(in PointerEvent happened)
    {
        float scale = Canvas.Above(Object)?.Scale ?? 1;
        if (happened.Kind == PointerKind.Wheel)
        {
            Vector2 turn = happened.Wheel;
            // A plain wheel moves what there is to move.
            if (!ScrollsDown && turn.X == 0) turn = new Vector2(-turn.Y, 0);
            Scroll(new Vector2(turn.X, -turn.Y) * WheelStep);
        }
        else if (happened.Kind == PointerKind.Drag)
        {
            Vector2 way = new Vector2(-happened.Movement.X, happened.Movement.Y) / scale;
            float time = MathF.Max(World.Clock.UnscaledFrameTime, 0.001f);
            Offset = offset + way;
            speed = Vector2.Lerp(speed, way / time, 0.6f);
            isHeld = hasMoved = true;
        }
        else if (happened.Kind == PointerKind.Up) isHeld = false;
    }

    protected override void OnEnabled()
    {
        View.SizeChanged += Refresh;
        if (Content != null) Content.SizeChanged += Refresh;
        BarAcross?.Changed.Add(FollowBars);
        BarDown?.Changed.Add(FollowBars);
        Refresh();
    }

    protected override void OnDisabled()
    {
        View.SizeChanged -= Refresh;
        if (Content != null) Content.SizeChanged -= Refresh;
        BarAcross?.Changed.Remove(FollowBars);
        BarDown?.Changed.Remove(FollowBars);
        (speed, target, isHeld) = (Vector2.Zero, offset, false);
    }

    protected override void OnFrame()
    {
        if (isHeld)
        {
            // A finger that rests before it lets go does not flick.
            if (!hasMoved) speed *= 0.5f;
            hasMoved = false;
            return;
        }

        float time = World.Clock.UnscaledFrameTime;
        if (speed.LengthSquared() > 25)
        {
            speed *= MathF.Pow(GlideRest, time);
            target = Vector2.Clamp(offset + speed * time, Vector2.Zero, Range);
            if (target == offset) speed = Vector2.Zero;
            MoveTo(target);
        }
        else if (target != offset)
        {
            Vector2 way = target - offset;
            MoveTo(way.LengthSquared() < 0.25f ? target : offset + way * (1 - MathF.Pow(WheelRest, time)));
        }
    }

    void FollowBars(float _) => Offset = new Vector2(BarAcross?.Value * Range.X ?? offset.X, (1 - BarDown?.Value) * Range.Y ?? offset.Y);

    void MoveTo(Vector2 wanted)
    {
        Vector2 before = offset;
        offset = Vector2.Clamp(wanted, Vector2.Zero, Range);
        Refresh();
        if (offset != before) Scrolled.Raise();
    }

    /// <summary>Puts the content where the offset says, whatever it hangs on.</summary>
    void Refresh()
    {
        if (Content == null) return;
        Vector2 range = Range;
        offset = Vector2.Clamp(offset, Vector2.Zero, range);
        target = Vector2.Clamp(target, Vector2.Zero, range);
        Rect view = View.Area, content = Content.Area;
        Vector2 place = Content.AnchoredPosition;
        // What fits stays where its anchors put it.
        place.X = range.X > 0 ? place.X + view.X - offset.X - content.X : ScrollsAcross ? 0 : place.X;
        place.Y = range.Y > 0 ? place.Y + view.Top + offset.Y - content.Top : ScrollsDown ? 0 : place.Y;
        Content.AnchoredPosition = place;
        BarAcross?.Show(Position.X, Share(View.Size.X, Content.Size.X));
        BarDown?.Show(Position.Y, Share(View.Size.Y, Content.Size.Y));

        static float Share(float seen, float whole) => Hidden(seen, whole) > 0 ? seen / whole : 1;
    }

    static float Hidden(float seen, float whole) => whole - seen > Rounding ? whole - seen : 0;
}
