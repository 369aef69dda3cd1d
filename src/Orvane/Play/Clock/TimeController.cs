using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Lets the play clock run with the frames, and says once when the option is over.</summary>
[AutoGenerateComponentMethods]
public sealed partial class TimeController : OrvaneComponent<TimeController.Props>
{
    /// <summary>Speeds up to this one count as standing still.</summary>
    const float SlowestSpeed = 0.001f;

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public CurrentSpeedState CurrentSpeedState;
        public PracticeModeState PracticeModeState;
        public TimeState TimeState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Play Clock", new TimeController());

    protected override void OnFrame()
    {
        if (!props.ActivePlayState.IsPlayActive() || props.PracticeModeState.IsCovered || props.CurrentSpeedState.GameSpeed <= SlowestSpeed) return;
        float step = World.Clock.FrameTime * props.CurrentSpeedState.GameSpeed;
        Dispatch(ACTIONS.TIME_UPDATE, step);

        // The props are those after the step by now. The clock runs on past the end.
        if (props.ActivePlayState.ActivePlay is not { } play || props.TimeState.PlayComplete) return;
        if (props.TimeState.AnimationTime + step > play.PlayTiming.PlayDuration) Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
    }
}
