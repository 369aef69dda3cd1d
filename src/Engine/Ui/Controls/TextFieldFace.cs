using System.Numerics;

namespace Engine.Ui;

/// <summary>Paints a field's text with caret and selection, and moves a long one so that the caret is seen.</summary>
public sealed class TextFieldFace : Graphic
{
    const float CaretWidth = 2;
    const double BlinkSeconds = 0.53;
    const int WheelLines = 3;

    TextField? field;
    ITextLayout? layout;
    (string Text, TextStyle Style, float Width) shaped;
    Vector2 scroll;
    double since;
    float unseen;
    bool showsCaret, followsCaret;

    public TextFieldFace() => CatchesPointer = false;

    public TextStyle Style { get; set; } = new(18, 400, Color.White);
    public Color SelectionColor { get; set; } = new(0.35f, 0.55f, 0.95f, 0.55f);

    /// <summary>The caret before the first letter stands half outside.</summary>
    public override float Overhang => CaretWidth;

    /// <summary>Moves the lines of a field that has more than it shows.</summary>
    public ScrollBar? Bar { get; init; }

    /// <summary>Where the caret stands in the window, in pixels: the input method opens its list there.</summary>
    public Rect? CaretArea { get; private set; }

    /// <summary>There are more lines than it shows.</summary>
    internal bool IsFull => unseen > 0;

    internal int LinesSeen => Math.Max((int)(Object.Get<UiRect>()!.Height / Layout(Object.Get<UiRect>()!.Width).CaretAt(0).Height) - 1, 1);

    /// <summary>Moves the lines by notches of the wheel, until something is typed again.</summary>
    internal void Turn(float notches) => ScrollTo(scroll.Y - notches * WheelLines * Style.Size * 1.2f);

    internal void Follow(TextField field)
    {
        this.field = field;
        followsCaret = true;
        since = HasObject ? World.Clock.UnscaledSeconds : 0;
        showsCaret = true;
        Repaint();
    }

    /// <summary>The character before which a pointer would put the caret.</summary>
    internal int IndexAt(Vector2 pixel)
    {
        if (field == null) return 0;
        Rect area = Object.Get<UiRect>()!.PixelArea;
        Vector2 point = new Vector2(pixel.X - area.X, area.Top - pixel.Y) / Scale;
        return Math.Clamp(Layout(area.Width / Scale).IndexAt(point + scroll - Middle(area.Height / Scale)), 0, field.Text.Length);
    }

    /// <summary>The character above or below another one.</summary>
    internal int IndexBeside(int index, int lines)
    {
        ITextLayout text = Layout(Object.Get<UiRect>()!.Size.X);
        Rect caret = text.CaretAt(index);
        float y = caret.Y + caret.Height / 2 + lines * caret.Height;
        return y < 0 ? 0 : y > text.Size.Y ? field!.Text.Length : text.IndexAt(new Vector2(caret.X, y));
    }

    public override void Paint(IPainter painter, Rect area)
    {
        if (field == null) return;
        ITextLayout text = Layout(area.Width);
        bool isOpen = field.HasFocus;
        int caretIndex = field.Caret + field.Composition.Length;
        Rect caret = text.CaretAt(caretIndex);
        Vector2 middle = Middle(area.Height);
        KeepInSight(caret, text.Size, area.Size);
        // From a point of the layout, y downwards, to the canvas.
        Vector2 origin = new(area.X - scroll.X + middle.X, area.Top + scroll.Y - middle.Y);

        painter.Push(area.Grow(CaretWidth), default, 1);
        if (isOpen && field.Caret != field.SelectionAnchor) PaintSelection(painter, text, origin);
        if (field.ShownText.Length + field.Composition.Length > 0) painter.DrawText(text, origin);
        if (isOpen && field.Composition.Length > 0)
        {
            Rect start = text.CaretAt(field.Caret);
            painter.Fill(new Rect(origin.X + start.X, origin.Y - start.Y - start.Height, caret.X - start.X, 1), default, Style.Color);
        }

        if (isOpen && showsCaret)
            painter.Fill(new Rect(origin.X + caret.X - CaretWidth / 2, origin.Y - caret.Y - caret.Height, CaretWidth, caret.Height), default, Style.Color);
        painter.Pop();
        CaretArea = isOpen ? new Rect((origin.X + caret.X) * Scale, (origin.Y - caret.Y - caret.Height) * Scale, CaretWidth, caret.Height * Scale) : null;
    }

    protected override void OnCreated() => Bar?.Changed.AddLasting(value => ScrollTo((1 - value) * unseen));

    protected override void OnFrame()
    {
        Bar?.Show(IsFull ? 1 - scroll.Y / unseen : 1, 1 - unseen / (unseen + Object.Get<UiRect>()!.Height));
        if (field is not { HasFocus: true }) return;
        bool shows = (World.Clock.UnscaledSeconds - since) % (2 * BlinkSeconds) < BlinkSeconds;
        if (shows == showsCaret) return;
        showsCaret = shows;
        Repaint();
    }

    void ScrollTo(float y)
    {
        scroll.Y = y;
        followsCaret = false;
        Repaint();
    }

    float Scale => Canvas.Above(Object)?.Scale ?? 1;

    /// <summary>One line stands in the middle of the field, several begin at its top.</summary>
    Vector2 Middle(float height) => field!.HasLines ? Vector2.Zero : new Vector2(0, (height - layout!.Size.Y) / 2);

    ITextLayout Layout(float width)
    {
        string text = field!.Composition.Length == 0
            ? field.ShownText : field.ShownText.Insert(Math.Min(field.Caret, field.ShownText.Length), field.Composition);
        // Only something on it makes the last line a line.
        if (text.EndsWith('\n')) text += '\u200B';
        var wanted = (text, Style with { Wraps = field.HasLines }, field.HasLines ? width : float.PositiveInfinity);
        if (layout != null && wanted == shaped) return layout;
        shaped = wanted;
        return layout = (World.Find<ITextShaper>() ?? RoughShaper.Shared).Shape(text, wanted.Item2, wanted.Item3, isPlain: true);
    }

    void KeepInSight(Rect caret, Vector2 text, Vector2 room)
    {
        unseen = field!.HasLines ? MathF.Max(text.Y - room.Y, 0) : 0;
        if (field.HasLines) scroll = new Vector2(0, Keep(scroll.Y, caret.Y, caret.Top, text.Y, room.Y));
        else scroll = new Vector2(Keep(scroll.X, caret.X, caret.X + CaretWidth, text.X + CaretWidth, room.X), 0);

        float Keep(float at, float low, float high, float whole, float room)
        {
            if (whole <= room) return 0;
            if (followsCaret) at = MathF.Max(MathF.Min(at, low), high - room);
            return Math.Clamp(at, 0, whole - room);
        }
    }

    void PaintSelection(IPainter painter, ITextLayout text, Vector2 origin)
    {
        int from = Math.Min(field!.Caret, field.SelectionAnchor), to = Math.Max(field.Caret, field.SelectionAnchor);
        Rect start = text.CaretAt(from), last = start;
        for (int i = from + 1; i <= to; i++)
        {
            Rect next = text.CaretAt(i);
            if (next.Y > last.Y + 1) { Mark(start, last.X); start = next; }
            last = next;
        }

        Mark(start, last.X);

        void Mark(Rect start, float end) => painter.Fill(
            new Rect(origin.X + start.X, origin.Y - start.Y - start.Height, MathF.Max(end - start.X, 3), start.Height), default, SelectionColor);
    }
}
