/*
 * Draws a developer overlay that lists recent actions, and can blank the menus for a while. Screen
 * builds the object tree once and hands its parts to the controller. Each Render then copies
 * DevToolsUIState onto those parts and returns no children of its own. When the state asks for
 * hidden menus, Render starts a timed routine that fades them out and back in.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows the latest actions over the screen and hides the menus for a clean picture.</summary>
[AutoGenerateComponentMethods]
public sealed partial class DevToolsUIController : OrvaneComponent<DevToolsUIController.Props>
{
    const float Width = 560, LineHeight = 22, Margin = 12;

    /// <summary>
    /// The running HideMenus routine, or null before the first one.
    /// </summary>
    IDisposable? hiding;

    public required SceneObject Canvas { get; init; }
    public required SceneObject ActionsList { get; init; }
    public required IReadOnlyList<Label> ActionTexts { get; init; }

    public struct Props
    {
        public DevToolsUIState DevToolsState;
        public SettingsState SettingsState;
    }

    protected override void DidAwake() => Canvas.SetActive(false);

    protected override IReadOnlyList<Element> Render()
    {
        DevToolsUIState state = props.DevToolsState;
        Canvas.SetActive(state.ShowDevTools);
        ActionsList.SetActive(state.ShowActions);
        IReadOnlyList<string> actions = state.GetActions();
        // Every label is written each time, so rows past the end of the list go blank instead of
        // keeping old text. The state puts the latest action last, so it stands in the lowest
        // filled row.
        for (int i = 0; i < ActionTexts.Count; i++) ActionTexts[i].Text = state.ShowActions && i < actions.Count ? actions[i] : "";

        if (state.HideUI)
        {
            // An earlier routine has to end first, or its Show(true) would bring the menus back
            // too soon: asked at 0 and again at 4 seconds with a duration of 10, they return at
            // 14, not at 10.
            hiding?.Dispose();
            hiding = World.Routines.Start(this, HideMenus(state.HideUIDuration));
        }

        return NoChildren;
    }

    IEnumerator<Wait> HideMenus(float seconds)
    {
        Show(false);
        yield return Wait.Seconds(seconds);
        Show(true);
    }

    /// <summary>Menus come and go with the scenes, so they are looked for when they are hidden.</summary>
    void Show(bool areShown)
    {
        // GetOrAdd may add a component to the objects being walked, so the canvases are copied
        // into an array first.
        foreach (Engine.Ui.Canvas menu in World.Scenes.Objects().SelectMany(each => each.Components).OfType<Engine.Ui.Canvas>().ToArray())
        {
            if (menu.Object == Canvas || menu.IsNested || menu.Space != CanvasSpace.Window) continue;
            FadeGroup group = menu.Object.GetOrAdd<FadeGroup>();
            (group.Opacity, group.IsInteractable) = (areShown ? 1 : 0, areShown);
        }
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen()
    {
        var texts = new Label[DevToolsUIState.ActionsListLimit];
        // Five rows of 22 and two margins of 12 make the plate 134 high.
        SceneObject list = Plate(Theme.Ink0.WithAlpha(0.8f), Theme.ControlRadius).Named("Actions")
            .At(20, 20, Width, texts.Length * LineHeight + 2 * Margin);
        for (int i = 0; i < texts.Length; i++)
        {
            list.Add(Text("", Theme.Caption with { Weight = 400, MaxLines = 1 }).At(Margin, Margin + i * LineHeight, Width - 2 * Margin, LineHeight)
                .Out(out texts[i]));
        }

        SceneObject canvas = new SceneObject("DeveloperOverlay", new Engine.Ui.Canvas { Order = ScreenOrder.Developer }).Holding(list);
        return new SceneObject("DeveloperTools", new DevToolsUIController { Canvas = canvas, ActionsList = list, ActionTexts = texts }).Holding(canvas);
    }
}
