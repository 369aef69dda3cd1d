using Engine;

namespace Orvane;

public static class Answer
{
    public enum ANSWER_STATE
    {
        SELECTED,
        /// <summary>Also a wrong choice that the user left alone, once the answer is shown.</summary>
        UNSELECTED,
        INCORRECT,
        CORRECT_SELECTED,
        /// <summary>Right, and missed.</summary>
        CORRECT_UNSELECTED,
    }
}

/// <summary>Something that can be the answer to a question, in the colours of what is known about it.</summary>
public abstract class Answer<TProps> : OrvaneComponent<TProps> where TProps : struct
{
    /// <summary>Takes the look of a state.</summary>
    protected abstract bool setState(Answer.ANSWER_STATE state);

    protected abstract void changeColor(Color color);

    protected static Answer.ANSWER_STATE deriveAnswerState(bool ChoiceIsCorrect, bool QuestionIsAnswered, bool AnswerIsSelected) =>
        (QuestionIsAnswered, ChoiceIsCorrect, AnswerIsSelected) switch
        {
            (false, _, true) => Answer.ANSWER_STATE.SELECTED,
            (true, true, true) => Answer.ANSWER_STATE.CORRECT_SELECTED,
            (true, true, false) => Answer.ANSWER_STATE.CORRECT_UNSELECTED,
            (true, false, true) => Answer.ANSWER_STATE.INCORRECT,
            _ => Answer.ANSWER_STATE.UNSELECTED,
        };
}
