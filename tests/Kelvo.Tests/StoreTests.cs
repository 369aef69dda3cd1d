/*
 * Checks what the store guarantees around a dispatch: the order in which middlewares, reducer and
 * subscribers act, when slices are dirty, and what errors do to later actions. Small middlewares
 * at the end of the class answer, record, forward, swallow or fail, and a test builds its
 * TestStore from those it needs. The resulting text shows which actions were reduced and in which
 * order.
 */
using Engine;

namespace Kelvo.Tests;

public sealed class StoreTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;

    public StoreTests() => scope = world.Enter();

    public void Dispose() => scope.Dispose();

    /// <summary>
    /// The answers are dispatched while the middleware still handles "own", so "own" is appended
    /// last. The single update has "abc" as its old text, the state just before the last reduction
    /// and not the one before the dispatch.
    /// </summary>
    [Fact]
    public void NestedActionsAreReducedFirstAndToldOnce()
    {
        var store = new TestStore(new Answering("own", "a", "b", "c"));
        var heard = new List<(string Old, string New, int Id)>();
        store.OnStoreUpdate += (old, now, id) => heard.Add((old.Words.Text, now.Words.Text, id));

        store.Dispatch("own");

        Assert.Equal(("abc", "abcown", 1), Assert.Single(heard));
    }

    [Fact]
    public void SlicesAreDirtyUntilEveryoneWasTold()
    {
        var store = new TestStore(new Answering("#", "a"));
        store.Dispatch("#");
        store.OnStoreUpdate += (_, now, _) => Assert.True(now.Words.Dirty && !now.Numbers.Dirty);
        NumberState untouched = store.appState.Numbers;

        store.Dispatch("#");

        // A failed assertion in the subscriber would not reach the test runner, as the store
        // catches it; it shows up here.
        Assert.Null(store.Failure);
        Assert.False(store.appState.Dirty || store.appState.Words.Dirty);
        Assert.Same(untouched, store.appState.Numbers);
        Assert.Equal("aa", store.appState.Words.Text);
    }

    /// <summary>
    /// Forwarding hands "forward" to the middlewares behind it and then dispatches "then" from the
    /// start of the chain, so both recorders see both. Its null keeps "forward" from being reduced
    /// again. "x" passes the recorders and ends at the last middleware.
    /// </summary>
    [Fact]
    public void ASwallowedActionIsNotReducedAndAForwardedOneOnlyOnce()
    {
        var before = new Recording();
        var after = new Recording();
        var store = new TestStore(before, new Forwarding(), after, new Swallowing("x"));
        int told = 0;
        store.OnStoreUpdate += (_, _, _) => told++;

        store.Dispatch("forward");
        store.Dispatch("x");

        Assert.Equal(["forward", "then", "x"], before.Seen);
        Assert.Equal(["forward", "then", "x"], after.Seen);
        Assert.Equal("forwardthen", store.appState.Words.Text);
        Assert.Equal(2, told);
    }

    /// <summary>
    /// Update 2 runs to its end within the first subscriber's turn for update 1, so the second
    /// subscriber hears 2 before 1. The check for id 1 ends the recursion.
    /// </summary>
    [Fact]
    public void ActionsOfSubscribersAreToldInsideTheRunningUpdate()
    {
        var store = new TestStore();
        var ids = new List<int>();
        store.OnStoreUpdate += (_, _, id) => { if (id == 1) store.Dispatch("b"); };
        store.OnStoreUpdate += (_, _, id) => ids.Add(id);

        store.Dispatch("a");

        Assert.Equal([2, 1], ids);
    }

    [Fact]
    public void AFailingSubscriberKeepsNobodyFromHearing()
    {
        var store = new TestStore();
        int told = 0;
        store.OnStoreUpdate += (_, _, _) => throw new InvalidOperationException("mine");
        store.OnStoreUpdate += (_, _, _) => told++;

        store.Dispatch("a");

        Assert.Equal(1, told);
        Assert.Equal("mine", store.Failure?.Message);
        Assert.False(store.appState.Words.Dirty);
    }

    /// <summary>
    /// "a" is dropped while the store is stopped and not kept for later; "resume" is itself
    /// reduced, which gives "resumea".
    /// </summary>
    [Fact]
    public void AStoppedStoreWaitsForTheActionThatResumesIt()
    {
        var store = new TestStore(new Failing("bad"));
        store.StopsOnError = true;

        store.Dispatch("bad");
        store.Dispatch("a");
        Assert.Equal("", store.appState.Words.Text);

        store.Dispatch("resume");
        store.Dispatch("a");
        Assert.Equal("resumea", store.appState.Words.Text);
    }

    /// <summary>
    /// The failure costs "bad" alone: "own" is still reduced and told, and "b" works as usual,
    /// because StopsOnError is false.
    /// </summary>
    [Fact]
    public void AnErrorInANestedActionLeavesTheOuterOneToItsEnd()
    {
        var store = new TestStore(new Answering("own", "bad"), new Failing("bad"));
        int told = 0;
        store.OnStoreUpdate += (_, _, _) => told++;

        store.Dispatch("own");
        store.Dispatch("b");

        Assert.Equal("ownb", store.appState.Words.Text);
        Assert.Equal(2, told);
    }

    /// <summary>
    /// "a" was reduced before "bad" stopped the store, and "own" is then not reduced although it
    /// was dispatched first.
    /// </summary>
    [Fact]
    public void AnErrorThatStopsTheStoreIsNotOverwrittenByTheActionAroundIt()
    {
        var store = new TestStore(new Answering("own", "a", "bad"), new Failing("bad")) { StopsOnError = true };
        store.Dispatch("own");
        Assert.Equal("a", store.appState.Words.Text);
    }

    /// <summary>
    /// Each update causes the next, nested in it, so the store has to break the chain itself; its
    /// message contains the action.
    /// </summary>
    [Fact]
    public void WhoeverAnswersEachUpdateWithAnActionIsStoppedAndNamed()
    {
        var store = new TestStore { StopsOnError = true };
        store.OnStoreUpdate += (_, _, _) => store.Dispatch("again");
        store.Dispatch("a");
        Assert.Contains("again", store.Failure?.Message);
    }

    /// <summary>
    /// With false, Numbers stays null, and asking for the children is what finds it.
    /// </summary>
    [Fact]
    public void ASliceThatNoReducerFillsInIsNamed() => Assert.Contains(
        "TestState.Numbers", Assert.Throws<InvalidOperationException>(() => new TestState(initStateContainers: false) { Words = new() }.ImmediateChildren).Message);

    [Fact]
    public void AStateIsPrintedAsATreeOfItsSlices() => Assert.Equal(
        "TestState:\n  WordState\n  Fields:\n    System.String Text = \n\n  NumberState\n  Fields:\n    Int32 Number = 7\n",
        new TestStore().appState.ToString());

    [Fact]
    public void AStateListsWhatIsBelowItUnlessATypeComesTwice()
    {
        TestState state = new TestStore().appState;
        Assert.Equal([state.Words, state.Numbers], state.GetAllDescendants().Values);
        Assert.Contains("recursive type", Assert.Throws<InvalidOperationException>(new Twins().GetAllDescendants).Message);
    }

    sealed class Twins : BaseStateContainer
    {
        public WordState First = new(), Second = new();
    }

    /// <summary>
    /// "#" is swallowed whatever the middleware answers to, which lets a test reduce the answers
    /// alone.
    /// </summary>
    sealed class Answering(string to, params string[] with) : TestMiddleware
    {
        public override string? HandleAction(TestState state, Action<string> dispatch, string action)
        {
            if (action == to) foreach (string answer in with) dispatch(answer);
            return action == "#" ? null : action;
        }
    }

    sealed class Recording : TestMiddleware
    {
        public List<string> Seen { get; } = [];

        public override string? HandleAction(TestState state, Action<string> dispatch, string action)
        {
            Seen.Add(action);
            return action;
        }
    }

    sealed class Forwarding : TestMiddleware
    {
        public override string? HandleAction(TestState state, Action<string> dispatch, string action)
        {
            if (action != "forward") return action;
            DispatchForward(action);
            dispatch("then");
            return null;
        }
    }

    sealed class Swallowing(string what) : TestMiddleware
    {
        public override string? HandleAction(TestState state, Action<string> dispatch, string action) => action == what ? null : action;
    }

    sealed class Failing(string at) : TestMiddleware
    {
        public override string? HandleAction(TestState state, Action<string> dispatch, string action) =>
            action == at ? throw new InvalidOperationException(at) : action;
    }
}
