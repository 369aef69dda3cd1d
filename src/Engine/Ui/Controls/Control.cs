namespace Engine.Ui;

public enum ControlState { Normal, Hovered, Pressed, Disabled }

public enum MouseCursor { Arrow, Hand, Text }

/// <summary>
/// What the user can press, drag or type into. It looks like nothing by itself: graphics on or below its object follow
/// <see cref="State"/>. Pointers other than the left button are ignored.
/// </summary>
public abstract class Control : Component, IPointerHandler
{
    bool isInteractable = true;
    int overs, presses;

    /// <summary>Raised when <see cref="State"/> or <see cref="HasFocusRing"/> may have changed.</summary>
    public Signal StateChanged { get; } = new();

    /// <summary>The control's own switch; groups above can disable it too.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value) return;
            isInteractable = value;
            NoteState();
        }
    }

    /// <summary>Whether the user can use it now.</summary>
    public bool IsUsable
    {
        get
        {
            if (!isInteractable) return false;
            for (SceneObject? each = HasObject ? Object : null; each != null; each = each.Parent)
                if (each.Get<FadeGroup>() is { IsEnabled: true, IsInteractable: false }) return false;
            return true;
        }
    }

    public bool IsHovered => overs > 0;
    public bool IsPressed => presses > 0;

    /// <summary>Gets the keys.</summary>
    public bool HasFocus => IsRunning && World.Get<Focus>().Selected == this;

    /// <summary>Has the focus, and the user works with keys or a controller and so has to see where it is.</summary>
    public bool HasFocusRing => HasFocus && World.Get<Focus>().IsShown;

    public ControlState State =>
        !IsUsable ? ControlState.Disabled : IsPressed ? ControlState.Pressed : IsHovered ? ControlState.Hovered : ControlState.Normal;

    /// <summary>Whether keys and controllers can reach it.</summary>
    public bool CanHaveFocus { get; set; } = true;

    /// <summary>Whether letters are typed into it while it has the focus.</summary>
    public virtual bool TakesText => false;

    /// <summary>What the mouse looks like over it while it can be used.</summary>
    public virtual MouseCursor Cursor => MouseCursor.Hand;

    public virtual bool Handles(PointerKind kind) => kind is PointerKind.Enter or PointerKind.Exit or PointerKind.Down or PointerKind.Up;

    public void OnPointer(in PointerEvent happened)
    {
        switch (happened.Kind)
        {
            case PointerKind.Enter: overs++; break;
            case PointerKind.Exit: overs = Math.Max(0, overs - 1); break;
            case PointerKind.Down when happened.Button == PointerButton.Left: presses++; break;
            case PointerKind.Up when happened.Button == PointerButton.Left: presses = Math.Max(0, presses - 1); break;
        }

        if (happened.Button == PointerButton.Left && IsUsable) React(happened);
        if (happened.Kind is PointerKind.Enter or PointerKind.Exit or PointerKind.Down or PointerKind.Up) NoteState();
    }

    /// <summary>What a pointer does to a usable control.</summary>
    protected virtual void React(in PointerEvent happened) { }

    /// <summary>A key while the control has the focus; true when it was of use.</summary>
    protected internal virtual bool TakeKey(in InputEvent input) => false;

    protected internal virtual void OnFocusChanged() => NoteState();

    /// <summary>Tells the looks of this control to bring themselves up to date.</summary>
    protected internal void NoteState() => StateChanged.Raise();

    protected override void OnEnabled() => NoteState();

    /// <summary>What disappears while it is held or pointed at is neither when it comes back.</summary>
    protected override void OnDisabled()
    {
        overs = presses = 0;
        World.Get<Focus>().Leave(this);
        NoteState();
    }
}
