using Engine;

namespace Kelvo;

/// <summary>
/// The description of one child that a render asks for. A child whose key is still there in the next render stays and gets the new
/// description; the others go.
/// </summary>
public abstract class Element(string key)
{
    /// <summary>What tells the child from its siblings, from render to render.</summary>
    public string key { get; protected set; } = key;

    /// <summary>A scene object, transform or component to mount under; none means the component that renders.</summary>
    public object? parent { get; protected set; }

    public IRef? componentRef { get; protected set; }

    /// <summary>Set when the key went while the child was still on its way.</summary>
    internal bool needsEarlyUnmount { get; set; }

    /// <summary>Makes the component, or nothing when the parent has gone meanwhile.</summary>
    public abstract Task<IComponent?> Mount(object parent);

    public abstract object GetProps();

    /// <summary>Empties the reference. A component that goes does so by itself.</summary>
    public void Unmount() => componentRef?.SetCurrent(null);
}

/// <summary>An element whose props a component can take as they are: every render hands them on, and boxes would be garbage.</summary>
public abstract class Element<TProps>(string key) : Element(key)
    where TProps : struct
{
    protected internal TProps props;

    public sealed override object GetProps() => props;
}

/// <summary>Base of the classes that are generated beside components.</summary>
public abstract class Element<TComponent, TProps>(string key) : Element<TProps>(key)
    where TComponent : Component, IComponent
    where TProps : struct
{
    public sealed override async Task<IComponent?> Mount(object parent) => await mount(parent);

    protected abstract Task<TComponent?> mount(object parent);
}
