namespace Engine.Ui;

public sealed class Button : Control
{
    public Signal Clicked { get; } = new();

    /// <summary>Enter presses it from anywhere in its form or dialog where that key means nothing else.</summary>
    public bool IsDefault { get; set; }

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
        Click();
        return true;
    }
}
