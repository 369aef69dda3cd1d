using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>One of two answers: its outline, and what else marks it, are bright when it is chosen.</summary>
public sealed class FormOption : Component
{
    /// <summary>Words in the colour of an outline would look switched off.</summary>
    public static readonly Color Active = Theme.Text1, Inactive = Theme.Outline, InactiveWords = Theme.Text2;

    public required IReadOnlyList<Graphic> Marks { get; init; }

    public void Show(bool isChosen)
    {
        foreach (Graphic mark in Marks) mark.Color = isChosen ? Active : mark is Label ? InactiveWords : Inactive;
    }
}
