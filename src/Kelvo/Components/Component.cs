using Engine;

namespace Kelvo;

/// <summary>
/// A component that shows part of the state: it takes its props from the store, renders when one of the slices among them changed,
/// and says with each render which children it has.
/// </summary>
public abstract class Component<TState, TAction, TProps> : Behaviour<TState, TAction>, IComponent
    where TState : BaseStateContainer, new()
    where TAction : class
    where TProps : struct
{
    protected static IReadOnlyList<Element> NoChildren => [];

    /// <summary>A component whose every render changes the state again has no end.</summary>
    const int MostRendersInARow = 100;

    readonly ChildSet children;
    Store<TState, TAction>? subscribedTo;
    IRef? parentRefToMe;
    TProps? queuedRender;
    int storeUpdateId, rendersInARow;
    bool isRendering;
    bool hasAwoken;

    protected Component() => children = new ChildSet(this, AfterRender);

    protected TProps props { get; private set; }

    /// <summary>The props of the render before; equal to <see cref="props"/> in the first one.</summary>
    protected TProps oldProps { get; private set; }

    /// <summary>True from each mount until a render is complete.</summary>
    protected bool IsFirstRender { get; private set; } = true;

    protected bool mounted => subscribedTo != null;

    /// <summary>Fills in the slices among the props from the state; the rest stays as the parent gave it.</summary>
    protected virtual TProps SelectStateContainers(TState state, TProps props) => throw NotGenerated(nameof(SelectStateContainers));

    protected virtual bool anyPropsDirty(TProps props) => throw NotGenerated(nameof(anyPropsDirty));

    /// <summary>False for a component that sits in a scene and mounts itself at its first frame.</summary>
    protected virtual bool waitForParentOnAwake() => throw NotGenerated(nameof(waitForParentOnAwake));

    /// <summary>Once, before the first render, with the props there: the place to find objects and bind controls.</summary>
    protected virtual void DidAwake() { }

    protected virtual bool ShouldComponentUpdate(TProps newProps) => true;

    /// <summary>Shows <see cref="props"/> on the component's own objects and returns its children.</summary>
    protected virtual IReadOnlyList<Element> Render() => NoChildren;

    /// <summary>When all children that a render asked for are there.</summary>
    protected virtual void AfterRender() { }

    /// <summary>Puts away what the component stands on: destroys its object, or gives it back to its pool.</summary>
    protected virtual void Unmount() => throw new NotImplementedException(
        $"Unmount was called on a Component '{GetType().Name}' which hasn't overridden Unmount. If this component doesn't need to do anything, "
        + "you can override with an empty implementation. But it's more likely that the Unmount function needs to Destroy something.");

    /// <summary>Renders with the same props, for changes that do not come from the store.</summary>
    protected void RunRender() => renderAndDiffChildren(props);

    protected override void OnFirstFrame()
    {
        if (waitForParentOnAwake()) return;
        didMount();
        renderAndDiffChildren(props);
    }

    void IComponent.DidMountFromParent(object props)
    {
        this.props = (TProps)props;
        didMount();
    }

    void IComponent.UpdateFromParent(Element element, int updateId)
    {
        if (element.componentRef != parentRefToMe) LetGoOfRef();
        parentRefToMe = element.componentRef;
        parentRefToMe?.SetCurrent(this);
        storeUpdateId = updateId;
        renderAndDiffChildren(((Element<TProps>)element).props);
    }

    void IComponent._unmount()
    {
        Unsubscribe();
        children.UnmountAll();
        LetGoOfRef();
        Unmount();
    }

    void LetGoOfRef()
    {
        if (parentRefToMe?.GetCurrent() == this) parentRefToMe.SetCurrent(null);
        parentRefToMe = null;
    }

    void didMount()
    {
        IsFirstRender = true;
        Unsubscribe();
        subscribedTo = GetStore();
        subscribedTo.OnStoreUpdate += storeDidUpdate;
        props = oldProps = SelectStateContainers(subscribedTo.appState, props);
        if (hasAwoken) return;

        hasAwoken = true;
        try
        {
            DidAwake();
        }
        catch (Exception exception)
        {
            World.Log.Exception($"Caught exception in {GetType().Name}.DidAwake()\n{exception}");
        }
    }

    void Unsubscribe()
    {
        if (subscribedTo == null) return;
        subscribedTo.OnStoreUpdate -= storeDidUpdate;
        subscribedTo = null;
    }

    void storeDidUpdate(TState oldState, TState newState, int updateId)
    {
        if (IsDestroyed) Unsubscribe();
        // A parent that rendered for this update has handed its id on already.
        if (updateId == storeUpdateId || !mounted) return;
        storeUpdateId = updateId;
        TProps newProps = SelectStateContainers(newState, props);
        if (anyPropsDirty(newProps)) renderAndDiffChildren(newProps);
    }

    void renderAndDiffChildren(TProps given)
    {
        if (IsDestroyed || subscribedTo == null) return;
        if (isRendering)
        {
            queuedRender = given;
            return;
        }

        // The plain props are the given ones, but slices always come from the state as it is now.
        TProps newProps = SelectStateContainers(subscribedTo.appState, given);
        if (!ShouldComponentUpdate(newProps)) return;
        (oldProps, props) = (props, newProps);

        TProps? queued;
        isRendering = true;
        try
        {
            IReadOnlyList<Element> elements = Render();
            if (mounted) children.Update(elements, storeUpdateId);
            IsFirstRender = false;
        }
        finally
        {
            isRendering = false;
            (queued, queuedRender) = (queuedRender, null);
        }

        if (queued is not { } next) rendersInARow = 0;
        else if (++rendersInARow < MostRendersInARow) renderAndDiffChildren(next);
        else
        {
            rendersInARow = 0;
            throw new InvalidOperationException($"{GetType().Name} changes in every render what it renders.");
        }
    }

    NotImplementedException NotGenerated(string method) => new(
        $"{method} not implemented for Component '{GetType().Name}'. "
        + "Put the [AutoGenerateComponentMethods] attribute on it or write the methods by hand.");
}
