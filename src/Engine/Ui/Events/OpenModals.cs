namespace Engine.Ui;

/// <summary>The menus and dialogs that are open, those on top last, and where the focus comes from and goes to with each.</summary>
sealed class OpenModals(Focus focus)
{
    /// <summary>Frames in which a new dialog may still get the control that it wants the focus on.</summary>
    const int Patience = 10;

    readonly List<Entry> open = [];
    int waiting;

    public int Count => open.Count;

    /// <summary>The one that has the keys.</summary>
    public Modal? Top => open.Count > 0 ? open[^1].Modal : null;

    /// <summary>What opens under another one, as a veil does under an alert, leaves the keys where they are.</summary>
    public void Open(Modal modal)
    {
        int order = OrderOf(modal), place = open.FindLastIndex(each => each.Order <= order) + 1;
        bool isOnTop = place == open.Count;
        Control? opener = isOnTop ? focus.Place : null;
        open.Insert(place, new Entry(modal, order, opener, (opener as TextField)?.Caret ?? 0, focus.UsesKeys));
        if (isOnTop) waiting = Patience;
        // What lies behind it is out of reach now.
        if (isOnTop && opener?.Object.IsWithin(modal.Object) == false) focus.Select(null);
    }

    /// <summary>The user goes on where the dialog came up, in the middle of a word too.</summary>
    public void Close(Modal modal)
    {
        int place = open.FindIndex(each => each.Modal == modal);
        if (place < 0) return;
        Entry closed = open[place];
        open.RemoveAt(place);
        if (closed.Opener.Live() is not { } opener) return;

        int next = Math.Min(place, open.Count - 1);
        if (next >= 0 && !opener.Object.IsWithin(open[next].Modal.Object))
        {
            // Another one still lies over it, and leads back there when it closes.
            if (open[next].Opener.Live()?.Object.IsWithin(modal.Object) != false)
                open[next] = open[next] with { Opener = opener, Caret = closed.Caret, WasShown = closed.WasShown };
        }
        else if (place != open.Count) return;
        else if (opener is { IsRunning: true, Object.IsActive: true, IsUsable: true })
        {
            focus.Select(opener, closed.WasShown);
            (opener as TextField)?.Select(closed.Caret, closed.Caret);
        }
        // The menu with the opener comes back in a moment.
        else if (closed.WasShown && focus.Place != null) focus.GoBackTo(opener);
    }

    /// <summary>Brings the focus to where a new dialog wants it, once all of the dialog is there.</summary>
    public void Settle()
    {
        if (waiting == 0) return;
        waiting--;
        if (Top is not { } top || focus.Selected != null)
        {
            waiting = 0;
            return;
        }

        bool hasKeys = open[^1].WasShown;
        Control? first = top.Object.GetAllBelow<FirstFocus>().Select(each => each.Find()).FirstOrDefault(found => found != null)
            ?? (hasKeys ? DefaultAround(top.Object) ?? (waiting == 0 ? focus.First() : null) : null);
        if (first != null) focus.Select(first, hasKeys);
    }

    /// <summary>Presses the default button that lies nearest around the focus, and none behind a dialog.</summary>
    public void PressDefault()
    {
        if ((focus.Selected ?? (Component?)Top)?.Object is { } from) DefaultAround(from)?.Click();
    }

    Button? DefaultAround(SceneObject from)
    {
        for (SceneObject? each = from; each != null; each = each == Top?.Object ? null : each.Parent)
        {
            Button[] found = [.. each.GetAllBelow<Button>().Where(button => button.IsDefault)];
            if (found.Length > 0) return found.FirstOrDefault(button => button.IsUsable);
        }

        return null;
    }

    static int OrderOf(Modal modal)
    {
        for (SceneObject? each = modal.Object; each != null; each = each.Parent)
            if (each.Get<Canvas>() is { Order: { } order }) return order;
        return 0;
    }

    /// <param name="Opener">What had the focus before.</param>
    /// <param name="WasShown">The user worked with keys or a controller.</param>
    readonly record struct Entry(Modal Modal, int Order, Control? Opener, int Caret, bool WasShown);
}
