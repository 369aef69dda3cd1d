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

    bool usesKeys;
    Func<Control?>? first;

    Focus Focus => World.Get<Focus>();

    /// <param name="first">Where to begin, once the answers are there.</param>
    public void Begin(Func<Control?> first)
    {
        if (usesKeys || Focus.IsShown) this.first = first;
    }

    public void Answered()
    {
        first = null;
        if (Focus.IsShown) Focus.Select(Next, isShown: true);
    }

    /// <summary>The focus goes away with the panel, but the next question is to find it.</summary>
    public void End() => (usesKeys, first) = (Focus.IsShown, null);

    protected override void OnFrame()
    {
        if (first?.Invoke() is { IsRunning: true } answer && !Focus.HasModal)
        {
            first = null;
            Focus.Select(answer, isShown: true);
        }

        if (World.Input.WasPressed(Key.Enter) && !Focus.Takes(Key.Enter) && !Focus.HasModal && Next is { IsRunning: true, IsUsable: true }) Next.Click();
    }
}
