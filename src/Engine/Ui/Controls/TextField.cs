using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// A text that the user types. Enter submits it, or in a field of several lines begins a new one; leaving the field only ends the editing.
/// </summary>
public sealed class TextField : Control
{
    readonly Typing typing = new();
    bool isEditing, isPassword;

    /// <summary>Told at every change of the text by the user or the program, not by <see cref="Show"/>.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Told the whole text when the user is done with it.</summary>
    public Signal<string> Ended { get; } = new();

    /// <summary>Told the whole text when the user presses Enter in a field of one line, after <see cref="Ended"/>. Leaving the field tells nothing.</summary>
    public Signal<string> Submitted { get; } = new();

    public string Text
    {
        get => typing.Text;
        set
        {
            if (typing.Text == value) return;
            Show(value);
            Changed.Raise(value);
        }
    }

    /// <summary>The most characters; 0 = no limit. A text set by the program is not cut.</summary>
    public int CharacterLimit { get => typing.Limit; set => typing.Limit = value; }

    public bool HasLines { get => typing.TakesLines; init => typing.TakesLines = value; }

    /// <summary>Shows dots and gives nothing to the clipboard.</summary>
    public bool IsPassword
    {
        get => isPassword;
        set { isPassword = value; Refresh(); }
    }

    /// <summary>Shown while the field is empty.</summary>
    public SceneObject? Placeholder { get; init; }

    /// <summary>Paints the text; lies where the text is to stand.</summary>
    public TextFieldFace? Face { get; init; }

    public int Caret => typing.Caret;
    public int SelectionAnchor => typing.Anchor;

    /// <summary>What an input method still works on; it is no part of the text yet.</summary>
    public string Composition { get; private set; } = "";

    public override bool TakesText => true;
    public override MouseCursor Cursor => MouseCursor.Text;

    /// <summary>The text as it is seen.</summary>
    public string ShownText => isPassword ? new string('•', typing.Text.Length) : typing.Text;

    /// <summary>Sets the text without telling <see cref="Changed"/>.</summary>
    public void Show(string text)
    {
        typing.Set(text);
        Refresh();
    }

    public void Select(int anchor, int caret)
    {
        typing.Select(anchor, caret);
        Refresh();
    }

    public override bool Handles(PointerKind kind) =>
        kind == PointerKind.Drag || kind == PointerKind.Wheel && Face is { IsFull: true } || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        if (happened.Kind == PointerKind.Wheel) Face?.Turn(happened.Wheel.Y);
        if (happened.Kind is not (PointerKind.Down or PointerKind.Drag)) return;
        if (happened.Kind == PointerKind.Down && !HasFocus) World.Get<Focus>().Select(this);
        int at = Face?.IndexAt(happened.Position) ?? typing.Text.Length;
        if (happened.Kind == PointerKind.Drag) typing.Select(typing.Anchor, at);
        else if (happened.Clicks == 2 && !isPassword) typing.SelectWord(at);
        else if (happened.Clicks >= 2) typing.Select(0, typing.Text.Length);
        else typing.Select(happened.Modifiers.HasFlag(KeyModifiers.Shift) ? typing.Anchor : at, at);
        Refresh();
    }

    protected internal override bool TakeKey(in InputEvent input)
    {
        if (!IsUsable) return false;
        switch (input.Kind)
        {
            case InputKind.Text:
                string typed = input.Text ?? "";
                Composition = "";
                Edit(() => typing.Insert(typed));
                return true;
            case InputKind.Composition:
                Composition = input.Text ?? "";
                Refresh();
                return true;
            case InputKind.KeyDown when input.Key == Key.Enter && !HasLines:
                if (!input.IsRepeat) Submit();
                // The form's default button hears it too.
                return false;
            case InputKind.KeyDown:
                return Press(input.Key, input.Modifiers);
            default:
                return false;
        }
    }

    protected internal override void OnFocusChanged()
    {
        if (HasFocus)
        {
            isEditing = true;
            // Reached by keys, the old text is replaced by typing.
            if (World.Get<Focus>().IsShown) typing.Select(0, typing.Text.Length);
        }
        else
        {
            End();
            typing.Select(typing.Caret, typing.Caret);
        }

        Refresh();
        base.OnFocusChanged();
    }

    /// <summary>What is typed next takes the place of the whole text.</summary>
    public void SelectAll()
    {
        typing.Select(0, typing.Text.Length);
        Refresh();
    }

    protected override void OnCreated() => Refresh();

    bool Press(Key key, KeyModifiers modifiers)
    {
        bool isShift = modifiers.HasFlag(KeyModifiers.Shift), isCommand = (modifiers & (KeyModifiers.Control | KeyModifiers.Command)) != 0;
        switch (key)
        {
            case Key.Tab: return false;
            case Key.PageUp or Key.PageDown when !HasLines: return false;
            // It takes a second press to close a dialog in which something was written.
            case Key.Escape when typing.Text.Length == 0: return false;
            case Key.Escape: World.Get<Focus>().Select(null); return true;
            case Key.Enter: Edit(() => typing.Insert("\n")); return true;
            case Key.Backspace: Edit(() => typing.Delete(-1, isCommand)); return true;
            case Key.Delete: Edit(() => typing.Delete(1, isCommand)); return true;
            case Key.Left: typing.Move(-1, isCommand, isShift); break;
            case Key.Right: typing.Move(1, isCommand, isShift); break;
            case Key.Up or Key.Down when HasLines: Go(Face?.IndexBeside(typing.Caret, key == Key.Down ? 1 : -1) ?? typing.Caret, isShift); break;
            case Key.PageUp or Key.PageDown:
                Go(Face?.IndexBeside(typing.Caret, key == Key.PageDown ? Face.LinesSeen : -Face.LinesSeen) ?? typing.Caret, isShift);
                break;
            case Key.Home or Key.Up: Go(isCommand || !HasLines ? 0 : StartOfLine(), isShift); break;
            case Key.End or Key.Down: Go(isCommand || !HasLines ? typing.Text.Length : EndOfLine(), isShift); break;
            case Key.A when isCommand: typing.Select(0, typing.Text.Length); break;
            case Key.C when isCommand: Copy(); break;
            case Key.X when isCommand: if (Copy()) Edit(() => typing.Insert("")); break;
            case Key.V when isCommand: Edit(() => typing.Insert(World.Outside.Desktop.Clipboard)); break;
            case Key.Z when isCommand && !isShift: Edit(typing.Undo); break;
            case Key.Z or Key.Y when isCommand: Edit(typing.Redo); break;
        }

        Refresh();
        return true;
    }

    void Go(int to, bool keepsAnchor) => typing.Select(keepsAnchor ? typing.Anchor : to, to);

    int StartOfLine() => typing.Text.AsSpan(0, typing.Caret).LastIndexOf('\n') + 1;

    int EndOfLine() => typing.Text.IndexOf('\n', typing.Caret) is >= 0 and int end ? end : typing.Text.Length;

    bool Copy()
    {
        if (isPassword || !typing.HasSelection) return false;
        World.Outside.Desktop.Clipboard = typing.Selection;
        return true;
    }

    void Edit(Action change)
    {
        string before = typing.Text;
        isEditing = true;
        change();
        Refresh();
        if (typing.Text != before) Changed.Raise(typing.Text);
    }

    void Submit()
    {
        End();
        Submitted.Raise(typing.Text);
    }

    void End()
    {
        Composition = "";
        if (!isEditing) return;
        isEditing = false;
        Ended.Raise(typing.Text);
    }

    void Refresh()
    {
        Placeholder?.SetActive(typing.Text.Length == 0 && Composition.Length == 0);
        Face?.Follow(this);
    }
}
