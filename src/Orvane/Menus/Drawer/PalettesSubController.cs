using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>The pen beside the field: drawing or moving the view, and the colour.</summary>
public sealed class PalettesSubController : Component
{
    public required SceneObject SetDrawTransform { get; init; }
    public required SceneObject SetPanTransform { get; init; }
    public required SceneObject DrawStateIndicator { get; init; }
    public required IReadOnlyList<SceneObject> ColorButtons { get; init; }

    /// <summary>What takes the colour on each of the buttons.</summary>
    public required IReadOnlyList<Image> ColorImages { get; init; }
    public required SceneObject SelectedColorIndicator { get; init; }

    /// <summary>From left to right and from top to bottom, where two stand side by side.</summary>
    public required IReadOnlyList<SceneObject> Buttons { get; init; }

    /// <summary>In a low window the left stick begins where a high palette ends. A whiteboard has no sticks, and no view to move.</summary>
    public void Arrange(bool isWhiteboard)
    {
        const float Button = 56, Step = 64, Edge = 8;
        int columns = !isWhiteboard && NarrowWindow.IsLow(Object) ? 4 : 2;
        for (int i = 0; i < Buttons.Count; i++) Buttons[i].At(Edge + Step * (i % columns), Edge + Step * (i / columns), Button, Button);
        Object.At(20, 100, Edge + Step * columns, Edge + Step * (Buttons.Count / columns));
        SetPanTransform.Get<Button>()!.IsInteractable = !isWhiteboard;
        SetPanTransform.Get<Tooltip>()!.Text = isWhiteboard ? "A whiteboard stands still" : "Move the View";
    }

    protected override void OnFrame()
    {
        if (!World.Get<Focus>().IsTyping && World.Input.Events.Any(IsUndo)) OrvaneStore.Instance.Dispatch(ACTIONS.PLAY_DRAWER_DRAW_UNDO);
    }

    static bool IsUndo(InputEvent input) => input is { Kind: InputKind.KeyDown, Key: Key.Z }
        && (input.Modifiers & (KeyModifiers.Control | KeyModifiers.Command)) != 0;

    public void InitializeColorPalette(IReadOnlyList<Color> colors)
    {
        if (ColorButtons.Count != colors.Count) Logger.Error("Color palette could not be initialized. Arrays of unequal length provided");
        for (int i = 0; i < Math.Min(ColorButtons.Count, colors.Count); i++)
        {
            ColorImages[i].Color = colors[i];
            ColorButtons[i].Get<UIButtonHandler>()?.SetData(i);
        }
    }

    public void SetActiveColor(int index) => SelectedColorIndicator.SetParent(ColorButtons[index], keepWorld: false);

    public void UpdatePaletteIndicator(DRAW_STATE state) =>
        DrawStateIndicator.SetParent(state == DRAW_STATE.DRAW ? SetDrawTransform : SetPanTransform, keepWorld: false);
}
