namespace Engine.Ui;

public sealed class Button : Control
{
    public Signal Clicked { get; } = new();

    /// <summary>Enter presses it from anywhere in its form or dialog where that key means nothing else.</summary>
    public bool IsDefault { get; set; }

    /// <summary>Off leaves Enter to the default button around it; Space still presses it.</summary>
    public bool TakesEnter { get; set; } = true;

    /// <summary>Does what a click does, whether the user could click it or not.</summary>
    public void Click() => Clicked.Raise();

    public override bool Handles(PointerKind kind) => kind == PointerKind.Click || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        if (happened.Kind == PointerKind.Click) Click();
    }

    protected internal override bool TakeKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, IsRepeat: false, Key: Key.Enter or Key.Space } || !IsUsable) return false;
        if (input.Key == Key.Enter && !TakesEnter) return false;
        Click();
        return true;
    }
}
