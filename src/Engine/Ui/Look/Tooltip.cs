using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// Says what a control is for, or writes out what it cuts short, while the mouse rests on it or keys have brought the focus there.
/// A press ends it until the mouse comes back.
/// </summary>
public sealed class Tooltip : Component, IPointerHandler
{
    const double Patience = 0.5;
    const float Gap = 8, Edge = 8, MostWidth = 320;
    const int OverAll = 2000;

    SceneObject? box;
    bool isOver;
    double since = double.PositiveInfinity;

    public string Text { get; set; } = "";

    /// <summary>Written out instead, if it is cut short.</summary>
    public Label? Label { get; set; }

    string Words => Label == null ? Text : Label.IsCut ? Label.Text : "";

    /// <summary>Presses are heard only beside a control: what has none lets them through.</summary>
    public bool Handles(PointerKind kind) => kind is PointerKind.Enter or PointerKind.Exit || kind == PointerKind.Down && Object.Get<Control>() != null;

    public void OnPointer(in PointerEvent happened) => isOver = happened.Kind == PointerKind.Enter && happened.Pointer == InputEvent.Mouse;

    protected override void OnFrame()
    {
        if (!isOver && Object.Get<Control>() is not { HasFocusRing: true }) Hide();
        else if (double.IsInfinity(since)) since = World.Clock.UnscaledSeconds;
        else if (box == null && World.Clock.UnscaledSeconds - since > Patience && Words.Length > 0) Show();
    }

    protected override void OnDisabled()
    {
        isOver = false;
        Hide();
    }

    void Hide()
    {
        since = double.PositiveInfinity;
        box?.Destroy();
        box = null;
    }

    void Show()
    {
        SceneObject canvas = Canvas.Above(Object)!.Root.Object;
        SceneObject text = Make.Text(Words, Theme.Compact with { Wraps = true });
        box = new SceneObject("Tooltip", new UiRect(), new Canvas { Order = OverAll, IsFilmed = false }, new FadeGroup { BlocksPointer = false })
            .Holding(Make.Plate(Theme.Ink4, Theme.InnerRadius, Theme.High).With(new VerticalLayout { Padding = new Padding(10, 6, 10, 6) }).Holding(text)
                .Out(out UiRect plate));
        canvas.Add(box);
        float width = MathF.Min(Wishes.Width(text.Get<UiRect>()!).Preferred + 20, MostWidth), height = Wishes.Height(plate, width).Preferred;
        Rect own = Object.Get<UiRect>()!.PixelArea, whole = canvas.Get<UiRect>()!.Area;
        float scale = Canvas.Above(Object)!.Scale, middle = own.Center.X / scale, top = own.Top / scale, bottom = own.Y / scale;
        float x = Math.Clamp(middle - width / 2, Edge, MathF.Max(whole.Width - width - Edge, Edge));
        float y = bottom - Gap - height >= Edge ? bottom - Gap - height : top + Gap;
        (plate.AnchorMin, plate.AnchorMax, plate.OffsetMin, plate.OffsetMax) = (default, default, new Vector2(x, y), new Vector2(x + width, y + height));
    }
}
