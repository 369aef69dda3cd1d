namespace Engine.Ui;

/// <summary>On or off; a click changes it.</summary>
public sealed class Toggle : Control
{
    bool isOn;

    /// <summary>Told when the user or the program changes it, not by <see cref="Show"/>.</summary>
    public Signal<bool> Changed { get; } = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            Show(value);
            Changed.Raise(value);
        }
    }

    /// <summary>Sets it without telling <see cref="Changed"/>: for values that came from there.</summary>
    public void Show(bool isOn)
    {
        if (this.isOn == isOn) return;
        this.isOn = isOn;
        NoteState();
    }

    public override bool Handles(PointerKind kind) => kind == PointerKind.Click || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        if (happened.Kind == PointerKind.Click) IsOn = !isOn;
    }

    protected internal override bool TakeKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, IsRepeat: false, Key: Key.Enter or Key.Space } || !IsUsable) return false;
        IsOn = !isOn;
        return true;
    }
}
