using Kelvo;

namespace Orvane;

/// <summary>Mounts the screens of the current route, or those of a quiz while one is on.</summary>
[AutoGenerateComponentMethods]
public sealed partial class RoutePresenter : OrvaneComponent<RoutePresenter.Props>
{
    public struct Props
    {
        public ActivePlayState PlayState;
        public RouteState RouteState;
        public QuestionsUIState QuizState;
        public VRState VrState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        // With the old props the quiz stays for the one render in which its questions went away.
        bool isQuiz = props.PlayState.ShowQuestions
            || oldProps.PlayState.ShowQuestions
            || props.QuizState.Stage == QuestionsUIState.QUESTION_STAGE.RESULTS;
        Route route = !isQuiz ? props.RouteState.CurrentRoute : props.VrState.UsingVR ? Routes.QuizVr : Routes.Quiz;
        return route.Render();
    }
}
