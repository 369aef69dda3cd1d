using Engine;

namespace Kelvo;

/// <summary>A reference that an element keeps pointed at its component.</summary>
public interface IRef
{
    IComponent? GetCurrent();
    void SetCurrent(IComponent? component);
}

/// <summary>Lets a parent reach one of its children: it is kept by the parent and given with every render.</summary>
public sealed class Ref<T> : IRef where T : class, IComponent, IMortal
{
    T? current;

    /// <summary>The child while it is mounted.</summary>
    public T? Current => current.Live();

    public IComponent? GetCurrent() => current;

    public void SetCurrent(IComponent? component) => current = component as T;
}
