/*
 * Edits a string by moving two positions in it, Caret and Anchor, whose span is the selection.
 * Insert makes each edit: Delete first selects what is to go, then inserts nothing in its place.
 * Insert has TypingSteps note the old state before it changes Text, and Undo and Redo bring such
 * states back through Return. Positions count chars and stay within 0 and the length of Text.
 */
using System.Globalization;

namespace Engine.Ui;

/// <summary>A text with a caret and a selection, and everything that keys do to them. Letters that belong together are never parted.</summary>
sealed class Typing
{
    readonly TypingSteps steps = new();

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    /// <summary>
    /// In chars; zero or less means no limit.
    /// </summary>
    public int Limit { get; set; }
    public bool TakesLines { get; set; }

    public bool HasSelection => Caret != Anchor;
    public int From => Math.Min(Caret, Anchor);
    public int To => Math.Max(Caret, Anchor);
    public string Selection => Text[From..To];

    public void Set(string text)
    {
        // The same text again keeps the steps, so Undo still works after it.
        if (text != Text) steps.Clear();
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
    }

    public void Select(int anchor, int caret) => (Anchor, Caret) = (Math.Clamp(anchor, 0, Text.Length), Math.Clamp(caret, 0, Text.Length));

    /// <summary>
    /// Expects a place from 0 to the length of Text. In "ab cd" place 2 touches "ab" and selects
    /// it; with no word on either side the selection is empty.
    /// </summary>
    public void SelectWord(int at)
    {
        int from = at, to = at;
        while (from > 0 && IsWord(Text[from - 1])) from--;
        while (to < Text.Length && IsWord(Text[to])) to++;
        Select(from, to);
    }

    /// <summary>Puts text in the place of the selection, as much as the limit leaves room for.</summary>
    public void Insert(string more)
    {
        more = more.ReplaceLineEndings("\n");
        if (!TakesLines) more = more.Replace('\n', ' ');
        more = string.Concat(more.Where(letter => letter == '\n' || !char.IsControl(letter)));
        // What is selected makes room too: limit 10, 8 chars and 3 of them selected leave 5.
        int room = Limit > 0 ? Math.Max(0, Limit - Text.Length + (To - From)) : int.MaxValue;
        if (more.Length > room) more = more[..Whole(more, room)];
        // Also ends a Delete at the edge of the text, where nothing got selected, without an empty
        // step to undo.
        if (more == Selection) return;
        steps.Note(this, more);
        int caret = From + more.Length;
        Text = Text[..From] + more + Text[To..];
        Select(caret, caret);
    }

    public void Delete(int towards, bool byWord)
    {
        if (!HasSelection) Move(towards, byWord, keepsAnchor: true);
        Insert("");
    }

    public void Undo() => Return(steps.Undo(this));
    public void Redo() => Return(steps.Redo(this));

    public void Move(int towards, bool byWord, bool keepsAnchor)
    {
        int to = Caret;
        // Leaving a selection first goes to its end on that side.
        if (HasSelection && !keepsAnchor && !byWord) to = towards < 0 ? From : To;
        else if (byWord) to = NextWord(towards);
        else to = NextLetter(towards);
        Select(keepsAnchor ? Anchor : to, to);
    }

    void Return((string Text, int Caret)? step)
    {
        if (step is not var (text, caret)) return;
        // Not by Set, which would clear the steps that Redo needs.
        Text = text;
        Select(caret, caret);
    }

    int NextLetter(int towards)
    {
        if (towards > 0) return Caret + (Caret < Text.Length ? StringInfo.GetNextTextElementLength(Text, Caret) : 0);
        // Letters can only be measured forwards, so this walks from the start and keeps the last
        // beginning before the caret.
        int before = 0;
        for (int at = 0; at < Caret; at += StringInfo.GetNextTextElementLength(Text, at)) before = at;
        return before;
    }

    int NextWord(int towards)
    {
        // In "ab, cd" the way on from 0 ends at 4, where the next word begins, and the way back
        // from 4 ends at 0.
        int at = Caret;
        if (towards > 0)
        {
            while (at < Text.Length && IsWord(Text[at])) at++;
            while (at < Text.Length && !IsWord(Text[at])) at++;
        }
        else
        {
            while (at > 0 && !IsWord(Text[at - 1])) at--;
            while (at > 0 && IsWord(Text[at - 1])) at--;
        }

        return at;
    }

    /// <summary>
    /// Surrogates count, so that a word step does not stop between the two halves of a pair.
    /// </summary>
    static bool IsWord(char letter) => char.IsLetterOrDigit(letter) || letter == '_' || char.IsSurrogate(letter);

    /// <summary>The end of the last whole letter within so many characters.</summary>
    static int Whole(string text, int room)
    {
        // With room for 2, "a" and a letter of two chars give 1.
        int end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) is int next && next <= room) end = next;
        return end;
    }
}
