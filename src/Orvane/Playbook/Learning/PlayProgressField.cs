using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A button of the learn panel that says whether there is something left to do behind it.</summary>
public sealed class PlayProgressField : Component
{
    static readonly ButtonLook Done =
        new(new StateColors(Theme.Ink1, Theme.Ink3, Theme.Ink2, Theme.Ink2), new StateColors(Color.White, Theme.TextOff)) { Rim = new Rim(2, Color.White) };

    public required ProgressMarker progressMark { get; init; }

    public void SetProgress(bool isDone)
    {
        Highlight(!isDone);
        (progressMark as BoolProgressMarker)?.SetProgress(isDone);
    }

    public void SetProgress(int? score)
    {
        Highlight(!(score >= PercentageProgressMarker.Reached));
        (progressMark as PercentageProgressMarker)?.SetProgress(score);
    }

    void Highlight(bool isToDo) => (isToDo ? ButtonLook.Primary : Done).Dress(Object);
}
