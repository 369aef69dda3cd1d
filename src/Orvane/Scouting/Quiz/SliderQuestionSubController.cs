/*
 * Asks for a figure on a slider and, once the answer is revealed, marks the right one on the same
 * track. Build lays a large number, the track and a box for the mark over one another; the handler
 * is given the number's label and the action that carries the estimate. Render takes range,
 * estimate and grade from PlaybookUIState and sets them on these parts, without mounting children.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Lets the user estimate a figure of the opponent, and marks the right one on the same track.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class SliderQuestionSubController : OrvaneComponent<SliderQuestionSubController.Props>
{
    /// <summary>
    /// The limits at both sides are 50 wide, so a track that begins at 62 keeps 12 away from them.
    /// </summary>
    const float Ends = 62, Knob = 28;

    /// <summary>Brighter than around the choices: a thin line and a number have to be seen on the dark panel.</summary>
    static readonly Color Right = new(0, 1, 0), Wrong = new(1, 0, 0);

    public struct Props
    {
        public SliderQuestion Question;
        public PlaybookUIState PlaybookUIState;
    }

    public required UISliderHandler slider { get; init; }
    public required UiRect answerIndicator { get; init; }
    public required RoundedImage answerMark { get; init; }
    public required Label answerText { get; init; }
    public required Label highest { get; init; }

    static string TemplatePath(Props props) => "SliderQuestion";

    [Template("SliderQuestion")]
    public static SceneObject Build()
    {
        SceneObject value = Text("", new TextStyle(92, 900, Theme.Text1) { Align = TextAlign.Center })
            .Fill(new Padding(0, 10, 0, 158)).Out(out Label number);
        // The value has to be sent as a float: ScoutingQuiz.Grade unboxes it as one, and a boxed
        // int or double would throw there.
        var handler = new UISliderHandler
        {
            ActionType = ACTIONS.SCOUTING_REPORT_QUIZ_SELECT_ANSWER,
            SliderValueType = UISliderHandler.SLIDER_RETURN_TYPES.FLOAT,
            Text = number,
        };
        // Range and value are only a start, as Render sets both.
        SceneObject track = Slider(0, 100, 50, new SliderLook { Thickness = 8, Knob = Knob }).Named("Estimate").With(handler)
            .Set<Slider>(slider => slider.KeyStep = 0.5f)
            .Fill(new Padding(Ends, 144, Ends, 76));
        SceneObject mark = Pill(Color.White).Pin(Side.Center, 0, 0, 4, 56).Out(out RoundedImage line);
        SceneObject figure = Text("", Theme.Heading with { Align = TextAlign.Center })
            .Pin(Side.Center, 0, 46, 100, 28).Out(out Label right);
        SceneObject answer = Box(mark, figure).Named("Answer").Out(out UiRect indicator).Off();
        // Where the middle of the knob can go.
        SceneObject reach = Box(answer).Fill(new Padding(Ends + Knob / 2, 144, Ends + Knob / 2, 76));
        // The lower limit can be fixed because SlidesOf starts each slider at 0; the upper one
        // depends on the answer.
        SceneObject least = Limit("0", Side.BottomLeft, TextAlign.Left), most = Limit("", Side.BottomRight, TextAlign.Right).Out(out Label highest);
        return Box(value, track, reach, least, most).Named("SliderQuestion").Fill()
            .With(new SliderQuestionSubController
            {
                slider = handler,
                answerIndicator = indicator,
                answerMark = line,
                answerText = right,
                highest = highest,
            });
    }

    static SceneObject Limit(string text, Side side, TextAlign align) =>
        Text(text, Theme.Control with { Align = align }, Theme.Text2).Pin(side, 0, 88, 50, 24);

    protected override IReadOnlyList<Element> Render()
    {
        PlaybookUIState quiz = props.PlaybookUIState;
        // Only a first slide of exactly two floats fits. Missing slides or those of a choice leave
        // the parts as they are.
        if (quiz.QuestionSlides is not [[float least, float most], ..]) return NoChildren;
        Slider track = slider.Object.Get<Slider>()!;
        // The range comes before the value, which is meant for it: from 0 to 200, an unanswered
        // slider stands at 100. That middle is no answer yet, and the modal keeps Submit locked
        // while QuestionAnswer is null.
        track.SetRange(least, most);
        highest.Text = most.ToString(CultureInfo.InvariantCulture);
        track.IsInteractable = !quiz.QuestionIsRevealed;
        slider.ManuallySetValue(quiz.QuestionAnswer as float? ?? (least + most) / 2);

        answerIndicator.Object.SetActive(quiz.QuestionIsRevealed);
        if (quiz is not { QuestionIsRevealed: true, QuizAnswers: [{ } graded, ..] }) return NoChildren;
        // Equal anchors make a point at the answer's share of the range. An answer of 130 doubles
        // the upper limit from 100 to 200 and is marked at 0.65. As the limit is at least 100, the
        // division never meets zero.
        answerIndicator.AnchorMin = answerIndicator.AnchorMax = new Vector2((props.Question.Answer - least) / (most - least), 0.5f);
        answerMark.Color = answerText.Color = graded.IsRight ? Right : Wrong;
        answerText.Text = graded.Right;
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
