using Engine;

namespace Kelvo;

/// <summary>The ways in which elements bring their components into the scene. A parent that has gone meanwhile gets nothing.</summary>
public static class Mounters
{
    const string BuiltIn = "Resources/";

    public static Task<T?> AddAsBehaviour<T>(object? parent) where T : Component, new() =>
        Task.FromResult(getTransformFromAnonObject(parent)?.Object.Add<T>());

    public static Task<T?> EnableBehaviour<T>(object? parent) where T : Component, new()
    {
        if (getTransformFromAnonObject(parent)?.Object is not { } target) return Task.FromResult<T?>(null);
        T component = target.Get<T>() ?? throw new InvalidOperationException($"{target.Name} has no {typeof(T).Name} to switch on.");
        component.IsEnabled = true;
        return Task.FromResult<T?>(component);
    }

    public static Task<T?> AddAsEmptyChild<T>(object? parent, string name) where T : Component, new()
    {
        if (getTransformFromAnonObject(parent)?.Object is not { } target) return Task.FromResult<T?>(null);
        var child = new SceneObject(name);
        child.SetParent(target, keepWorld: true);
        return Task.FromResult<T?>(child.Add<T>());
    }

    public static async Task<T?> AddAsTemplateChild<T, TProps>(object? parent, TProps props, Func<TProps, string> pathGetter)
        where T : Component =>
        await LoadObjectFromTemplate(parent, pathGetter(props)) is { } instance ? ComponentOf<T>(instance) : null;

    public static async Task<T?> AddAsPooledTemplateChild<T, TProps>(
        object? parent, TProps props, Func<TProps, string> pathGetter, bool isGlobal, Func<TProps, int> maxPoolSize)
        where T : Component
    {
        string address = pathGetter(props);
        Transform home = getTransformFromAnonObject(parent)
            ?? throw new InvalidOperationException($"\"{address}\" has no parent to be mounted under.");
        Task<SceneObject?> Make() => LoadObjectFromTemplate(parent, address);

        SceneObject? instance = isGlobal
            ? await GlobalPoolManager.Instance.Get(Make, address, maxPoolSize(props))
            : await LocalPoolManager.Instance.Get(Make, address, home.Object, maxPoolSize(props));
        if (instance == null) return null;
        if (instance.Parent != home.Object) instance.SetParent(home.Object, keepWorld: false);
        instance.SetActive(true);
        return ComponentOf<T>(instance);
    }

    /// <summary>A new instance of the template at an address; the built-in ones are there at once, others may have to be loaded.</summary>
    public static async Task<SceneObject?> LoadObjectFromTemplate(object? parent, string address)
    {
        World world = World.Current;
        Template? template = address.StartsWith(BuiltIn, StringComparison.Ordinal)
            ? world.Templates.Find(address[BuiltIn.Length..])
            : world.Templates.Find(address) ?? await world.Templates.Load(address);
        if (template == null)
        {
            world.Log.Warning($"Failed to load the template at {address}");
            return null;
        }

        // Only now: the parent may have gone while the template was loading.
        return getTransformFromAnonObject(parent) is { } home ? template.Instantiate(home.Object) : null;
    }

    /// <summary>The place in the scene that an element names as its parent; nothing when that has been destroyed.</summary>
    public static Transform? getTransformFromAnonObject(object? parent) => parent switch
    {
        null => null,
        Transform transform => transform.Live(),
        Component component => component.Live()?.Transform,
        SceneObject sceneObject => sceneObject.Live()?.Transform,
        _ => throw new CantFindTransformException(),
    };

    /// <summary>Most templates carry their component with all that it refers to; one that needs nothing may be left out.</summary>
    static T ComponentOf<T>(SceneObject instance) where T : Component =>
        instance.Get<T>() ?? instance.Add(Activator.CreateInstance<T>());
}

public sealed class CantFindTransformException() : Exception(
    "It looks like you passed a custom Parent in to a Component, but that Parent object doesn't seem to be attached to a Transform that we can find. "
    + "You may need to pass in a different Parent type, or use a custom Mount method for the child.");
