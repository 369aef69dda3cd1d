using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>While quizzing is on, a button for a quiz stands in place of what would give the answers away.</summary>
public sealed class QuizOffer
{
    readonly FadeGroup answers = new();
    readonly UIButtonHandler startQuiz;

    public QuizOffer(SceneObject answers)
    {
        answers.With(this.answers);
        StartQuizButton = Button("Start Quiz", ButtonLook.Secondary, "quiz").Named("StartQuizButton")
            .SendsWhatIsSet(ACTIONS.SELECT_PLAY_MENU_START_QUIZ).Out(out startQuiz)
            .With(new LayoutElement { IsIgnored = true }).Pin(Side.Center, 0, 20, 180, 56).Off();
    }

    public SceneObject StartQuizButton { get; }

    public void SetQuizData(QUESTION_SUBJECT subject, string id) => startQuiz.SetData((subject, id));

    public void SetQuizVisibility(bool visible)
    {
        StartQuizButton.SetActive(visible);
        // Even a twentieth of the answers can be read.
        (answers.Opacity, answers.IsInteractable) = (visible ? 0 : 1, !visible);
    }
}
