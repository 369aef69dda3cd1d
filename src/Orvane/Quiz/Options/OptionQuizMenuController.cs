/*
 * Builds and fills the dialog in which the user picks options of the active play and starts a quiz
 * about them. Build makes the fixed parts once: a title with a switch for all, a scrolling list,
 * and the two buttons. Render then derives everything that varies from the props: a row for each
 * option that has questions, the state of the switch for all, the list's height, and whether the
 * quiz can start. The choice itself is not kept here; the rows and buttons dispatch actions, and
 * the chosen set comes back through PlaybookUIState.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Asks which options of the play the quiz is to be about.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class OptionQuizMenuController : OrvaneComponent<OptionQuizMenuController.Props>
{
    const float Width = 510, Gap = 12;

    /// <summary>With more of them the rows scroll.</summary>
    const int MostRows = 5;

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public PlaybookUIState PlaybookUIState;
    }

    public required SceneObject optionsContainer { get; init; }
    public required LayoutElement optionsRoom { get; init; }
    public required UIToggleHandler selectAllToggle { get; init; }
    public required Button optionQuizButton { get; init; }

    static string TemplatePath(Props props) => "OptionQuizMenu";
    static int MaxPoolSize(Props props) => 1;

    [Template("OptionQuizMenu")]
    public static SceneObject Build()
    {
        SceneObject all = Toggle().Named("AllOptionsToggle").With(new UIToggleHandler { MyButtonActionType = ACTIONS.OPTION_QUIZ_TOGGLE_ALL_OPTIONS })
            .Out(out UIToggleHandler selectAll);
        SceneObject title = Row(12, default, Text("Which options?", Theme.Heading).Stretched(), Text("All", Theme.Control), all).Sized(height: 44)
            .Set<HorizontalLayout>(row => row.FillsAcross = false);
        SceneObject options = Column(Gap).Named("Options").Fitted();
        // The height is only a start; Render sets it through the layout element that is handed out
        // here.
        SceneObject room = Scrolling(options).Sized(height: 0).Out(out LayoutElement height);
        SceneObject buttons = Row(12, default,
            Button("Cancel", ButtonLook.Secondary).Named("CancelButton").Sends(ACTIONS.OPTION_QUIZ_CLOSE_MENU).Sized(140, 56),
            Button("Start Quiz", ButtonLook.Primary, "quiz").Named("StartQuizButton").Sends(ACTIONS.LEARN_PANEL_OPTION_QUIZ).PressedByEnter().Stretched()
                .Sized(height: 56).Out(out Button start));
        SceneObject panel = Panel().Pin(Side.Center, 0, 0, Width, 300)
            .With(new VerticalLayout { Padding = new Padding(24, 16, 24, 24), Spacing = 12 }).Fitted()
            .Holding(title, room, Box().Sized(height: 0), buttons);
        return new SceneObject("OptionQuizMenu", new Canvas { Order = ScreenOrder.Dialogs }, new Modal(), new OptionQuizMenuController
        {
            optionsContainer = options,
            optionsRoom = height,
            selectAllToggle = selectAll,
            optionQuizButton = start,
        }).Holding(Plate(Theme.Veil).Fill(), panel);
    }

    /// <summary>
    /// Cancelling the modal dispatches the same action as the Cancel button, so both ways of
    /// closing run through one path.
    /// </summary>
    protected override void DidAwake() => Object.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.OPTION_QUIZ_CLOSE_MENU));

    protected override IReadOnlyList<Element> Render()
    {
        // Without an active play there are no rows, and the height, the switch and the start
        // button keep their last values.
        if (props.ActivePlayState.ActivePlay is not { } play) return NoChildren;
        int[] listed = [.. play.OptionsWithQuestions()];
        HashSet<int> chosen = props.PlaybookUIState.OptionQuizOptions;
        optionQuizButton.IsInteractable = chosen.Count > 0;
        // On only if every listed option is chosen: with 0, 1 and 2 listed and 0 and 2 chosen it
        // is off. Chosen numbers that are not listed make no difference.
        selectAllToggle.ManuallySetValue(Array.TrueForAll(listed, chosen.Contains));
        // Each row brings a gap, and the last one is taken off again: three rows need 3 * (56 +
        // 12) - 12 = 192, and five or more stop at 328. The minimum is set along with the
        // preferred height, so that the layout does not squeeze the list.
        optionsRoom.MinHeight = optionsRoom.PreferredHeight = Math.Min(listed.Length, MostRows) * (QuizOptionToggle.Height + Gap) - Gap;
        // The key is the place in the list, not the option's number, so a row may be given another
        // option on a later render. The number therefore travels as a prop of its own; it is also
        // the index into PlayOptions.
        return
        [
            .. listed.Select((option, place) => QuizOptionToggle.Element.Key($"{place}").Parent(optionsContainer)
                .PlayTiming(play.PlayOptions[option]).OptionNumber(option).IsActive(chosen.Contains(option))),
        ];
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
