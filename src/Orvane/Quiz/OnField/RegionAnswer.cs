/*
 * Draws one region of a question as a see-through shape with an edge on the field, and turns a
 * click on it into a choice. The template path picks a circle or a square, both built one metre
 * across; on waking the component moves to the region's middle and stretches the shape to its
 * size. A click only dispatches the region's id. The look follows from the props: Render derives
 * an answer state from them, and that state picks the tint.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;
using GameColors = Orvane.Globals.Colors;

namespace Orvane;

/// <summary>An area on the ground that can be the answer. A tap chooses it.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class RegionAnswer : Answer<RegionAnswer.Props>, IPointerHandler
{
    const float Opacity = 0.45f, EdgeWidth = 0.12f;

    public struct Props
    {
        public RegionChoice RegionChoice;

        /// <summary>The area is to be shown as right.</summary>
        public bool SubmissionIsCorrect;
        public bool QuestionIsAnswered;
        public bool AnswerIsSelected;
    }

    public required MeshVisual mesh { get; init; }

    /// <summary>One metre wide and long, until it takes the area's size.</summary>
    public required SceneObject regionObject { get; init; }

    static string TemplatePath(Props props) => props.RegionChoice.Data.RegionShape == REGION_TYPE.ELLIPSE ? "CircleRegion" : "RectangleRegion";

    [Template("CircleRegion")]
    public static SceneObject BuildCircle() => Build(FlatShape.Circle(0.5f, corners: 64));

    [Template("RectangleRegion")]
    public static SceneObject BuildRectangle() => Build([new(-0.5f, -0.5f), new(0.5f, -0.5f), new(0.5f, 0.5f), new(-0.5f, 0.5f)]);

    /// <summary>
    /// The same outline makes the fill and the edge, so the two match. The region hangs below a
    /// root object of its own: the root is moved to its place, and only the child is scaled.
    /// </summary>
    static SceneObject Build(ReadOnlySpan<Vector2> outline)
    {
        Mesh shape = new FlatShape().Fill(outline).ToMesh("region");
        SceneObject region = Marks.Filled("Region", shape, Color.White.WithAlpha(Opacity), Marks.Order.Lane);
        region.Layer = SceneLayers.Regions;
        region.Add(new BoxCollider { Size = new Vector3(1, 0.02f, 1) });
        // The first point is repeated at the end to close the line: the rectangle's four corners
        // give five points.
        region.Add(Marks.Line("edge", EdgeWidth, Color.White, Marks.Order.Item, [.. outline, outline[0]]));
        return new SceneObject("RegionAnswer", new RegionAnswer { mesh = region.Get<MeshVisual>()!, regionObject = region }).Add(region);
    }

    public bool Handles(PointerKind kind) => kind == PointerKind.Click;

    public void OnPointer(in PointerEvent happened) => Dispatch(ACTIONS.QUESTION_ANSWER_SELECT, props.RegionChoice.Data.RegionId);

    protected override void DidAwake()
    {
        RegionData area = props.RegionChoice.Data;
        Transform.Position = area.Position;
        // The template measures one metre, so the scale equals the size in metres. An area with
        // width 10 and height 4 gets X = 10 and Z = 4, which makes an ellipse of the circle.
        // Height goes to Z because it lies along the field; Y stays as built.
        regionObject.Transform.LocalScale = regionObject.Transform.LocalScale with { X = area.Width, Z = area.Height };
    }

    protected override IReadOnlyList<Element> Render()
    {
        setState(deriveAnswerState(props.SubmissionIsCorrect, props.QuestionIsAnswered, props.AnswerIsSelected));
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// A correct answer looks the same whether or not the user chose it. A state without a case
    /// here leaves the colour as it was.
    /// </summary>
    protected override bool setState(Answer.ANSWER_STATE state)
    {
        switch (state)
        {
            case Answer.ANSWER_STATE.SELECTED: changeColor(GameColors.SelectedAlt); break;
            case Answer.ANSWER_STATE.UNSELECTED: changeColor(GameColors.Unselected); break;
            case Answer.ANSWER_STATE.INCORRECT: changeColor(GameColors.IncorrectLight); break;
            case Answer.ANSWER_STATE.CORRECT_SELECTED or Answer.ANSWER_STATE.CORRECT_UNSELECTED: changeColor(GameColors.CorrectLight); break;
        }

        return true;
    }

    /// <summary>
    /// The opacity is set anew with each colour, so that the ground stays visible through the area.
    /// </summary>
    protected override void changeColor(Color color) => Marks.Tint(mesh, color.WithAlpha(Opacity));
}
