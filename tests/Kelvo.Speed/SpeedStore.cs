/*
 * Provides the application that the speed measurement dispatches into: a store with 20 middlewares
 * that pass each action on, and a state of 39 slices plus Watched. The reducer replaces a single
 * slice for "change" and carries the others over as the same instances. Bystander selects Watched
 * alone, so a dispatch gives it no reason to render, and its static counter shows whether it did.
 */
using Engine;

namespace Kelvo.Speed;

sealed class SpeedStore() : Store<SpeedState, string>(Reduce, [.. Enumerable.Range(0, 20).Select(_ => new Passing())])
{
    protected override void Error(Exception exception) => throw exception;

    static SpeedState Reduce(SpeedState state, string action)
    {
        // With false the slices are not created, since the initializer fills in both fields; the
        // array is new because the old state must keep its own.
        var next = new SpeedState(false) { Slices = new Slice[state.Slices.Length], Watched = state.Watched };
        for (int i = 0; i < next.Slices.Length; i++) next.Slices[i] = Reduce(state.Slices[i], action, isMeant: i == 7);
        return next;
    }

    static Slice Reduce(Slice slice, string action, bool isMeant)
    {
        // A slice that is not meant comes back as the same instance; only index 7 is cloned before
        // its value goes up.
        if (!isMeant || action != "change") return slice;
        slice = slice.Clone();
        slice.Value++;
        return slice;
    }

    sealed class Passing : Middleware<SpeedState, string>
    {
        public override string? HandleAction(SpeedState state, Action<string> dispatch, string action) => action;
    }
}

sealed class SpeedState(bool initStateContainers) : BaseStateContainer(initStateContainers)
{
    public Slice[] Slices = null!;
    public Slice Watched = null!;

    public SpeedState() : this(true) { }

    protected override void initializeStateContainers() => (Slices, Watched) = ([.. Enumerable.Range(0, 39).Select(_ => new Slice())], new());

    protected override IReadOnlyList<BaseStateContainer> getChildBaseStateContainers() => [.. Slices, Watched];
}

sealed class Slice : BaseStateContainer
{
    public int Value;
}

/// <summary>A component that looks at a slice which never changes.</summary>
sealed class Bystander : Component<SpeedState, string, Bystander.Props>
{
    public struct Props
    {
        public Slice First, Second, Third;
    }

    public static int Renders { get; private set; }

    protected override Store<SpeedState, string> GetStore() => World.Current.Find<SpeedStore>()!;

    protected override Props SelectStateContainers(SpeedState state, Props props)
    {
        props.First = props.Second = props.Third = state.Watched;
        return props;
    }

    protected override bool anyPropsDirty(Props props) => props.First.Dirty || props.Second.Dirty || props.Third.Dirty;
    protected override bool waitForParentOnAwake() => false;

    protected override IReadOnlyList<Element> Render()
    {
        Renders++;
        return NoChildren;
    }
}
