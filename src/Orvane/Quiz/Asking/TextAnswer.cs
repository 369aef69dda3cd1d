/*
 * Shows one text answer as a button whose colours tell whether it is chosen, right or wrong. Build
 * puts the parts together, DidAwake fills in the text and the id once, and Render derives the
 * state from the props, passes it to setState for the colours and adds a badge when the answer is
 * graded. The layout asks WishHeight for the height, which counts with the same side paddings that
 * Build gives the label, so both must use the same constants.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using GameColors = Orvane.Globals.Colors;

namespace Orvane;

/// <summary>A text to choose as an answer. To show another one it is made anew.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class TextAnswer : Answer<TextAnswer.Props>, IMeasured
{
    public const float Gap = 12;

    /// <summary>Of an answer of one or two lines. One with more is higher.</summary>
    const float Height = 56;

    /// <summary>Between the text and the edge. On the right a badge says later whether the answer is right.</summary>
    const float Side = 12, BadgeSide = 24, Air = 8;

    /// <summary>From so many letters on they are smaller.</summary>
    const int LongText = 66;

    static readonly TextStyle style = new(19, 700, Theme.Text1) { LineHeight = 23, Wraps = true };

    public struct Props
    {
        public TextChoice Choice;
        public bool QuestionIsAnswered;
        public bool AnswerIsSelected;
    }

    public required UIButtonHandler buttonHandler { get; init; }
    public required RoundedImage background { get; init; }
    public required Label text { get; init; }
    public required RoundedImage outline { get; init; }

    static string TemplatePath(Props props) => "TextAnswer";

    [Template("TextAnswer")]
    public static SceneObject Build()
    {
        SceneObject outline = Outline(Theme.Outline, 2, Theme.ControlRadius).Fill().Out(out RoundedImage edge);
        SceneObject label = Text("", style).Fill(new Padding(Side, 0, BadgeSide, 0)).Out(out Label text);
        // The handler gets only its action here, as the choice is not known before DidAwake, which
        // sets the id as data.
        SceneObject button = Pressable(ButtonLook.Secondary).Named("TextAnswer").Holding(outline, label)
            .SendsWhatIsSet(ACTIONS.QUESTION_ANSWER_SELECT).Out(out UIButtonHandler handler).Out(out RoundedImage background);
        return button.With(new TextAnswer { buttonHandler = handler, background = background, text = text, outline = edge });
    }

    public Wish WishWidth() => default;

    public Wish WishHeight(float width)
    {
        // The text has the width less 12 and 24 to wrap in, and 8 of air above and below. One line
        // of 23 needs 39 and gets the minimum of 56; two lines of 20 need just 56, and two of 23
        // need 62.
        float height = MathF.Max(Height, text.WishHeight(width - Side - BadgeSide).Preferred + 2 * Air);
        return new Wish(height, height);
    }

    protected override void DidAwake()
    {
        text.Text = props.Choice.Text;
        // A text of 66 letters keeps size 19, one of 67 gets 16. The copy made by with leaves the
        // shared style as it is for the other answers.
        if (text.Text.Length > LongText) text.Style = style with { Size = 16, LineHeight = 20 };
        buttonHandler.SetData(props.Choice.Id);
    }

    protected override IReadOnlyList<Element> Render()
    {
        Answer.ANSWER_STATE state = deriveAnswerState(props.Choice.IsCorrect, props.QuestionIsAnswered, props.AnswerIsSelected);
        setState(state);
        // An answer already chosen gives up Enter, so that the key submits instead of choosing it
        // again.
        Object.Get<Button>()!.TakesEnter = !props.AnswerIsSelected;
        // If A is right and the user chose B, B gets a badge for wrong and A one for right, while
        // C stays without.
        bool isGraded = props.QuestionIsAnswered && (props.AnswerIsSelected || state == Answer.ANSWER_STATE.CORRECT_UNSELECTED);
        return isGraded ? [GradeWidget.Element.IsCorrect(props.Choice.IsCorrect)] : NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    protected override bool setState(Answer.ANSWER_STATE state)
    {
        switch (state)
        {
            case Answer.ANSWER_STATE.SELECTED: changeColor(GameColors.Selected, GameColors.Selected, GameColors.TextDark); break;
            case Answer.ANSWER_STATE.UNSELECTED: changeColor(GameColors.Unselected, GameColors.MenuMedium, GameColors.TextLight); break;
            case Answer.ANSWER_STATE.INCORRECT: changeColor(GameColors.IncorrectLight, GameColors.IncorrectLight, GameColors.TextLight); break;
            case Answer.ANSWER_STATE.CORRECT_SELECTED: changeColor(GameColors.CorrectLight, GameColors.CorrectLight, GameColors.TextDark); break;
            // A right answer that was missed gets only the outline in the colour for right, so
            // that it differs from a chosen one, which is filled.
            case Answer.ANSWER_STATE.CORRECT_UNSELECTED: changeColor(GameColors.CorrectLight, GameColors.MenuMedium, GameColors.TextLight); break;
        }

        return true;
    }

    protected override void changeColor(Color color) => text.Color = outline.Color = color;

    void changeColor(Color outline, Color background, Color text)
    {
        (this.outline.Color, this.text.Color) = (outline, text);
        // An answer that can no longer be chosen gets the same colour for its states, so it does
        // not seem to react to the pointer. This reads the props, so setState has to run after
        // they are updated.
        bool canChoose = !props.QuestionIsAnswered && !props.AnswerIsSelected;
        // The parameter background goes to the StateTint, not to the image field of the same name.
        Object.Get<StateTint>()!.Colors = canChoose ? new StateColors(background, Theme.Ink4, Theme.Ink2, background) : new StateColors(background, background);
    }
}
