using Engine.Ui;

namespace Orvane;

/// <summary>A button that matters while it is held. Sliding off it, unless it is also a stick, or hiding it, lets go.</summary>
public abstract class HeldButton : ControlHandler<Button>, IPointerHandler
{
    bool buttonDown;

    public ACTIONS ButtonDownAction { get; init; }
    public Button? UIButton { get => Control; init => Control = value; }

    /// <summary>Whoever holds it aims with the same finger, which goes farther than the button does.</summary>
    public bool IsStick { get; init; }
    protected bool IsHeld => buttonDown;

    public bool Handles(PointerKind kind) => kind is PointerKind.Down or PointerKind.Up || (kind == PointerKind.Exit && !IsStick);

    public void OnPointer(in PointerEvent happened)
    {
        if (happened.Kind != PointerKind.Down) buttonUp();
        else if (happened.Button == Engine.PointerButton.Left)
        {
            buttonDown = true;
            Press();
        }
    }

    public void buttonUp()
    {
        if (!buttonDown) return;
        buttonDown = false;
        Release();
    }

    /// <summary>Presses are heard on the object itself, whatever the button does.</summary>
    protected override void Bind(Button button) { }

    protected abstract void Press();
    protected virtual void Release() { }

    protected override void OnDisabled() => buttonUp();
}

/// <summary>One action when it is pressed and one when it is let go: pass, shoot, sprint.</summary>
public sealed class UIActionButtonHandler : HeldButton
{
    public ACTIONS ButtonUpAction { get; init; }
    public ACTION_TYPES Data { get; init; }

    protected override void Press() => Tell(ButtonDownAction);
    protected override void Release() => Tell(ButtonUpAction);

    void Tell(ACTIONS type)
    {
        if (type != ACTIONS.NONE) Dispatch(type, Data);
    }
}

/// <summary>Dispatches the length of every frame while it is held.</summary>
public sealed class UIRewindButton : HeldButton
{
    protected override void Press() => Dispatch(ButtonDownAction, World.Clock.FrameTime);

    protected override void OnFrame()
    {
        if (IsHeld) Dispatch(ButtonDownAction, World.Clock.FrameTime);
    }
}
