using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Decides which balls there are: the play's own, and in practice the user's beside the play's as a ghost.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class BallContainer : OrvaneComponent<BallContainer.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public BallTimeBasedState BallState;
        public PracticeModeState PracticeState;
        public ControlledInstantsState ControlledInstants;
    }

    sealed class PlaysBall
    {
        public Ref<Ball> Ref { get; } = new();
    }

    static Ref<Ball> autonomousBall => World.Current.Get<PlaysBall>().Ref;

    /// <summary>The play's ball, in practice its ghost; none while there is no ball or its template is on the way.</summary>
    public static Ball? GetAutonomousBall() => autonomousBall.Current;

    protected override IReadOnlyList<Element> Render()
    {
        ACTIVE_MODES mode = props.ActiveModeState.ActiveMode;
        if (props.BallState.CurBallInstant() is not { } first || mode == ACTIVE_MODES.ERROR) return NoChildren;
        bool isPractice = mode == ACTIVE_MODES.PRACTICE_MODE;
        Element playsBall = renderBall(first, BallType.Autonomous, ghost: isPractice).Ref(autonomousBall);
        return isPractice
            ? [renderBall(props.ControlledInstants.CurBallInstant ?? first, BallType.Controllable, ghost: false), playsBall]
            : [playsBall];
    }

    static BallElement renderBall(BallInstantData ballInstant, BallType type, bool ghost) =>
        Ball.Element.Key(ghost ? "ghost" : type.ToString()).Instant(ballInstant).Type(type).IsGhost(ghost);
}
