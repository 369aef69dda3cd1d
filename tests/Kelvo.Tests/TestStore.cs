/*
 * Defines the store, state and middleware base that the tests dispatch strings into. An action
 * runs through the middlewares and then Reduce, which builds a new TestState from the two slices
 * that Append and Count return. One of them is always the old instance, so each reduced action
 * changes a single slice.
 */
namespace Kelvo.Tests;

/// <summary>A small application: every action is a text that is appended to a slice.</summary>
sealed class TestStore(params TestMiddleware[] middlewares) : Store<TestState, string>(Reduce, middlewares)
{
    public Exception? Failure { get; private set; }
    public bool StopsOnError { get; set; }

    /// <summary>
    /// Clears the failure, so that a test which expects one can pass a later check for none.
    /// </summary>
    public Exception? TakeFailure()
    {
        Exception? failure = Failure;
        Failure = null;
        return failure;
    }

    /// <summary>
    /// Replaces an earlier failure, so a test sees the latest.
    /// </summary>
    protected override void Error(Exception exception) => (Failure, stopProcessing) = (exception, StopsOnError);

    protected override bool ShouldResumeProcessing(string action) => action == "resume";

    static TestState Reduce(TestState state, string action) => new(false)
    {
        Words = Append(state.Words, action),
        Numbers = Count(state.Numbers, action),
    };

    /// <summary>"=" in front of a text replaces what is there; "+" raises the number instead.</summary>
    static WordState Append(WordState words, string action)
    {
        if (action == "+") return words;
        words = words.Clone();
        // With "ab" in place, "=c" gives "c" and "c" gives "abc"; "=" alone empties the text.
        words.Text = action.StartsWith('=') ? action[1..] : words.Text + action;
        return words;
    }

    static NumberState Count(NumberState numbers, string action)
    {
        if (action != "+") return numbers;
        numbers = numbers.Clone();
        numbers.Number++;
        return numbers;
    }
}

abstract class TestMiddleware : Middleware<TestState, string>;

[AutoGenerateStateContainers]
public sealed partial class TestState : BaseStateContainer
{
    public WordState Words;
    public NumberState Numbers;
}

public sealed class WordState : BaseStateContainer
{
    public string Text = "";
}

public sealed class NumberState : BaseStateContainer
{
    public int Number = 7;
}
