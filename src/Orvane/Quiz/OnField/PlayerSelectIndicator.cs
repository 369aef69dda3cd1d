/*
 * Marks a chosen player in the scene with a disc, a rim and an arrow overhead. DidAwake ties it to
 * the player, OnAfterFrame keeps it under the feet, and Render turns the props into an answer
 * state whose colour setState passes on to changeColor. The indicator only shows the choice and
 * takes no input.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;
using GameColors = Orvane.Globals.Colors;

namespace Orvane;

/// <summary>Marks a player as chosen, and later as right or wrong: a disc under the feet and a pointer over the label.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PlayerSelectIndicator : Answer<PlayerSelectIndicator.Props>
{
    /// <summary>
    /// The ring is made with 0.98 + 0.055 = 1.035, the middle of its band, so that it begins where
    /// the disc ends and reaches to 1.09.
    /// </summary>
    const float Radius = 0.98f, Rim = 0.11f;

    public struct Props
    {
        public PlayerCharacter Player;
        public bool QuestionIsAnswered;
        public bool AnswerIsSelected;
        public bool ChoiceIsCorrect;
    }

    public required SceneObject circleMesh { get; init; }
    public required Visual indicator { get; init; }
    public required OverheadArrow overheadArrow { get; init; }

    Transform? follow;

    static string TemplatePath(Props props) => "PlayerSelection";

    [Template("PlayerSelection")]
    public static SceneObject Build()
    {
        SceneObject circle = Marks.Disc("disc", Radius, Color.White.WithAlpha(0.5f), Marks.Order.Item);
        SceneObject arrow = OverheadArrow.Build();
        return new SceneObject("PlayerSelection", new PlayerSelectIndicator
        {
            circleMesh = circle,
            indicator = arrow.Get<OverheadArrow>()!.Colored,
            overheadArrow = arrow.Get<OverheadArrow>()!,
        }).Add(circle, Marks.Ring("rim", Radius + Rim / 2, Rim, Color.White, Marks.Order.Fill), arrow);
    }

    protected override void DidAwake()
    {
        follow = props.Player.Transform;
        // Sets the place at once, so that the mark does not show elsewhere before the first
        // OnAfterFrame.
        Transform.Position = follow.Position;
        overheadArrow.Player = props.Player;
    }

    protected override IReadOnlyList<Element> Render()
    {
        setState(deriveAnswerState(props.ChoiceIsCorrect, props.QuestionIsAnswered, props.AnswerIsSelected));
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        // Runs after the frame's movement, so the disc does not trail behind. If the player is
        // gone, the mark stays where it last was.
        if (follow.Live() is { } player) Transform.Position = player.Position;
    }

    protected override void Unmount() => Object.Destroy();

    protected override bool setState(Answer.ANSWER_STATE state)
    {
        // Grading stops the arrow's bobbing, and nothing here starts it again.
        if (state is not (Answer.ANSWER_STATE.SELECTED or Answer.ANSWER_STATE.UNSELECTED)) overheadArrow.Bobs = false;
        // Both right states share a colour, so here a missed answer looks like one that was found.
        changeColor(state switch
        {
            Answer.ANSWER_STATE.SELECTED => GameColors.SelectedAlt,
            Answer.ANSWER_STATE.INCORRECT => GameColors.IncorrectLight,
            Answer.ANSWER_STATE.CORRECT_SELECTED or Answer.ANSWER_STATE.CORRECT_UNSELECTED => GameColors.CorrectLight,
            _ => Color.Clear,
        });
        return true;
    }

    protected override void changeColor(Color color)
    {
        Marks.Recolor(circleMesh, color);
        // The arrow is drawn at full alpha whatever the colour brings along. The rim is not
        // touched and stays white.
        Marks.Tint(indicator, color.WithAlpha(1));
    }
}
