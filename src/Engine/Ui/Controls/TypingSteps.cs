namespace Engine.Ui;

/// <summary>What a text was before each change, so that the user can go back and forth. A typed word is one step.</summary>
sealed class TypingSteps
{
    readonly Stack<(string Text, int Caret)> before = new(), after = new();
    int wordEnd = -1;

    /// <summary>Before a change that puts text at the caret.</summary>
    public void Note(Typing typing, string more)
    {
        bool goesOn = !typing.HasSelection && typing.Caret == wordEnd && more is [var letter] && char.IsLetterOrDigit(letter);
        if (!goesOn) before.Push((typing.Text, typing.To));
        after.Clear();
        wordEnd = typing.From + more.Length;
    }

    public (string Text, int Caret)? Undo(Typing typing) => Go(typing, before, after);
    public (string Text, int Caret)? Redo(Typing typing) => Go(typing, after, before);

    public void Clear()
    {
        before.Clear();
        after.Clear();
        wordEnd = -1;
    }

    (string Text, int Caret)? Go(Typing typing, Stack<(string Text, int Caret)> from, Stack<(string Text, int Caret)> to)
    {
        if (!from.TryPop(out var step)) return null;
        to.Push((typing.Text, typing.Caret));
        wordEnd = -1;
        return step;
    }
}
