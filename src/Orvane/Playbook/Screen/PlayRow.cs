/*
 * Builds a pressable row with a play's name and, if there is room, its number of options. Build
 * makes the parts once and Show fills them, setting each one anew so that the row can serve
 * another play later. A press runs the action given to the latest Show.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>One play in the playbook.</summary>
sealed class PlayRow : Component, IRecycle
{
    public static readonly Vector2 Size = new(288, 88);

    Action? choose;

    required public Label Name { get; init; }
    required public Label Options { get; init; }
    required public SceneObject SelectedOutline { get; init; }

    public static SceneObject Build()
    {
        SceneObject name = Text("", Theme.Control with { MaxLines = 1 }).Out(out Label nameText);
        SceneObject options = Text("", Theme.Caption with { MaxLines = 1 }, Theme.Text2).Pin(Side.BottomLeft, 16, 18, 250, 18).Out(out Label optionsText);
        SceneObject outline = Outline(Color.White, 3, Theme.ControlRadius).Fill(-3);
        return Pressable(ButtonLook.Secondary).With(new PlayRow { Name = nameText, Options = optionsText, SelectedOutline = outline })
            .Holding(name, options, outline);
    }

    public SceneObject GetSceneObject() => Object;
    public UiRect GetUiRect() => Object.Get<UiRect>()!;

    /// <param name="hasRoom">For a second line, which says how many options the play has.</param>
    public void Show(PlayData play, bool isSelected, bool hasRoom, Action onChosen)
    {
        (Name.Text, Name.Weight) = (play.Name, isSelected ? 700 : 500);
        // With a second line the name gives up the lowest 28 units, in which the options are
        // pinned.
        Name.Object.Fill(new Padding(16, 0, 16, hasRoom ? 28 : 0));
        Options.Text = play.PlayOptions.Length == 1 ? "1 option" : $"{play.PlayOptions.Length} options";
        Options.Object.SetActive(hasRoom);
        SelectedOutline.SetActive(isSelected);
        choose = onChosen;
    }

    /// <summary>
    /// The handler is added once and reads the field at the press, so Show can replace the action
    /// without adding handlers. Before the first Show a press does nothing.
    /// </summary>
    protected override void OnCreated() => Object.Get<Button>()!.Clicked.AddLasting(() => choose?.Invoke());
}
