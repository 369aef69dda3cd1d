using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// Lets a quiz be taken without a mouse: whoever works with keys has the focus on an answer when a question comes up, and on the
/// button that leads on when it is answered. With nothing in focus Enter presses that button.
/// </summary>
public sealed class QuestionKeys : Component
{
    /// <summary>Submits the answer, and later leads on.</summary>
    public required Button Next { get; init; }

    bool usesKeys, isCovered;
    Control? last;
    int changedIn;
    Func<Control?>? first;

    Focus Focus => World.Get<Focus>();

    /// <param name="first">Where to begin, once the answers are there.</param>
    public void Begin(Func<Control?> first)
    {
        changedIn = World.Clock.Frame;
        if (usesKeys) this.first = first;
    }

    public void Answered()
    {
        (first, changedIn) = (null, World.Clock.Frame);
        if (usesKeys) Focus.Select(Next, isShown: true);
    }

    protected override void OnFrame()
    {
        foreach (InputEvent input in World.Input.Events)
        {
            if (input.Kind == InputKind.PointerDown) usesKeys = false;
            // The others also move the camera, which a hand at the mouse may do.
            else if (input is { Kind: InputKind.KeyDown, Key: Key.Tab or Key.Enter or Key.Space }) usesKeys = true;
        }

        usesKeys |= World.Input.UsesController;
        GoBack();
        if (first?.Invoke() is { IsRunning: true } answer && !Focus.HasModal)
        {
            first = null;
            Focus.Select(answer, isShown: true);
        }

        // The press that submitted does not also lead on.
        if (World.Input.WasPressed(Key.Enter) && changedIn < World.Clock.Frame && !Focus.Takes(Key.Enter) && !Focus.HasModal
            && Next is { IsRunning: true, IsUsable: true }) Next.Click();
    }

    /// <summary>Escape takes the focus away before it asks whether to leave the quiz: who stays goes on where they were.</summary>
    void GoBack()
    {
        bool returns = isCovered && !Focus.HasModal;
        isCovered = Focus.HasModal;
        if (returns && usesKeys && Focus.Selected == null && last.Live() is { IsRunning: true, IsUsable: true }) Focus.Select(last, isShown: true);
        if (!isCovered && Focus is { IsShown: true, Selected: { } selected }) last = selected;
    }
}
