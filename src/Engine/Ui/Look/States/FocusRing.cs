namespace Engine.Ui;

/// <summary>Shows around a control that keys and a game controller work on it now.</summary>
public sealed class FocusRing : Graphic
{
    Control? control;
    bool isShown;

    public FocusRing() => CatchesPointer = false;

    /// <summary>The corners of what it runs around.</summary>
    public Corners Corners { get; init; }

    /// <summary>Runs along the inner edge, for rows that fill a list.</summary>
    public bool IsInside { get; init; }

    public bool IsShown
    {
        get => isShown;
        set
        {
            if (isShown == value) return;
            isShown = value;
            Repaint();
        }
    }

    public override float Overhang => IsInside ? 0 : Theme.FocusGap + Theme.FocusWidth + Theme.FocusEdge;

    public override void Paint(IPainter painter, Rect area)
    {
        if (!isShown) return;
        // On paper only its dark edge is seen.
        if (!IsInside) Ring(Overhang, Theme.FocusEdge, Theme.Ink0);
        Ring(IsInside ? 0 : Overhang - Theme.FocusEdge, Theme.FocusWidth, Color);

        void Ring(float distance, float width, Color color) => painter.Outline(area.Grow(distance),
            new Corners(Corners.TopLeft + distance, Corners.TopRight + distance, Corners.BottomRight + distance, Corners.BottomLeft + distance), width, color);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        control = Object.GetAbove<Control>();
        control?.StateChanged.Add(Follow);
        Follow();
    }

    protected override void OnDisabled()
    {
        control?.StateChanged.Remove(Follow);
        base.OnDisabled();
    }

    void Follow() => IsShown = control is { HasFocusRing: true };
}
