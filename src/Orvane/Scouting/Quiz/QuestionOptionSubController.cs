/*
 * Shows one answer of a choice question as a button with a face, a name and an outline, and lets a
 * press report the option's place on its slide. Build makes the parts and hands them to the
 * controller; DidAwake uses Index once to place the button and to set what a press sends; Render
 * then brings name, face, outline and grade in line with the props. Nothing is graded here, as
 * IsRight comes in ready from the modal.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using GameColors = Orvane.Globals.Colors;

namespace Orvane;

/// <summary>A player to choose as an answer: face and name, and around them what is known about the choice. It serves all slides.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuestionOptionSubController : OrvaneComponent<QuestionOptionSubController.Props>
{
    const float Gap = 16, NameHeight = 74;

    public struct Props
    {
        public QuestionOption Option;

        /// <summary>Null for an answer that is nobody in the report.</summary>
        public ScoutingReportPlayer? Player;

        /// <summary>Among the slide's options.</summary>
        public int Index;
        public bool IsRight;
        public bool IsChosen;
        public bool IsRevealed;
    }

    public required WebPicture playerPicture { get; init; }
    public required Label label { get; init; }
    public required UIButtonHandler buttonHandler { get; init; }
    public required RoundedImage image { get; init; }

    static string TemplatePath(Props props) => "SingleCategoryQuestionOption";

    [Template("SingleCategoryQuestionOption")]
    public static SceneObject Build()
    {
        var style = new TextStyle(19, 700, Theme.Text1) { LineHeight = 23, Wraps = true, MaxLines = 2, Align = TextAlign.Center };
        SceneObject picture = PlayerFace.Build(out WebPicture face, PlayerFace.RoundAbove(Theme.ControlRadius));
        SceneObject name = Text("", style).Fill(12).Out(out Label label)
            .Set<UiRect>(rect => (rect.AnchorMax, rect.OffsetMax) = (Vector2.UnitX, new Vector2(-12, NameHeight - 6)));
        // Lies 3 outside the button on each side, so its radius is 3 larger, too. It stays clear
        // until Render colours it.
        SceneObject highlight = Outline(Color.Clear, 6, Theme.ControlRadius + 3).Fill(-3).Out(out RoundedImage edge);
        return Pressable(ButtonLook.Secondary).Named("QuestionOption").SendsWhatIsSet(ACTIONS.SCOUTING_REPORT_QUIZ_SELECT_ANSWER)
            .Out(out UIButtonHandler handler).Holding(picture.Fill(new Padding(0, 0, 0, NameHeight)), name, highlight)
            .With(new QuestionOptionSubController { playerPicture = face, label = label, buttonHandler = handler, image = edge });
    }

    protected override void DidAwake()
    {
        // A slide has one right option and two wrong ones, so Index runs from 0 to 2. Being a
        // float, this keeps the division below from rounding down to 0. With a gap of 16, the
        // middle option goes from 1/3 + 5.33 to 2/3 - 5.33, and the first ends at 1/3 - 10.67,
        // which leaves 16 between them.
        const float options = 3;
        int before = props.Index, after = 2 - before;
        UiRect rect = Object.Get<UiRect>()!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(before / options, 0), new Vector2((before + 1) / options, 1));
        // The gaps come off all three alike.
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(Gap * before / options, 0), new Vector2(-Gap * after / options, 0));
        // The place comes back as the answer, and ScoutingQuiz.Grade uses it as an index into the
        // slide.
        buttonHandler.SetData(before);
    }

    protected override IReadOnlyList<Element> Render()
    {
        label.Text = props.Option.Label ?? "";
        playerPicture.Show(props.Player);
        Object.Get<Button>()!.IsInteractable = !props.IsRevealed;
        Object.Get<Button>()!.TakesEnter = !props.IsChosen;
        // The order counts: once revealed, the right option turns to the correct colour whether
        // chosen or not, so only a wrong choice reaches the second case.
        image.Color = props switch
        {
            { IsRevealed: true, IsRight: true } => GameColors.CorrectDark,
            { IsRevealed: true, IsChosen: true } => GameColors.IncorrectDark,
            { IsChosen: true } => GameColors.Brand,
            _ => Color.Clear,
        };
        return props.IsRevealed && (props.IsRight || props.IsChosen) ? [GradeWidget.Element.IsCorrect(props.IsRight)] : NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
