using Engine;

namespace Kelvo;

/// <summary>
/// The children of a component by key. Mounting may take a while: until a child is there, the newest element of its key counts,
/// and a key that goes meanwhile has its child taken away as soon as it arrives.
/// </summary>
sealed class ChildSet(Component owner, Action afterRender)
{
    readonly Dictionary<string, IComponent> children = [];
    readonly Dictionary<string, Element> loadingChildren = [];
    readonly Dictionary<string, Task> mountTasks = [];
    readonly Dictionary<string, Element> newElements = [];
    readonly List<string> keysToRemove = [];
    readonly List<Element> toAdd = [];
    readonly List<Element> unchanged = [];
    int updateId;

    /// <summary>From a render of the owner until it is unmounted.</summary>
    bool isOpen;

    /// <summary>Brings the children in line with what a render returned: first who goes, then who comes, then who stays.</summary>
    public void Update(IReadOnlyList<Element> elements, int updateId)
    {
        this.updateId = updateId;
        isOpen = true;
        if (elements.Count == 0 && children.Count == 0 && loadingChildren.Count == 0) return;

        Compare(elements);
        foreach (string key in keysToRemove)
            if (children.Remove(key, out IComponent? child)) child._unmount();
        foreach (Element element in toAdd) StartMount(element);
        foreach (Element element in unchanged)
            if (children.TryGetValue(element.key, out IComponent? child)) child.UpdateFromParent(element, updateId);
        Watch(AwaitMountsThenCallAfterRender());
    }

    public void UnmountAll()
    {
        isOpen = false;
        IComponent[] leaving = [.. children.Values];
        children.Clear();
        foreach (IComponent child in leaving) child._unmount();
        foreach (Element element in loadingChildren.Values) element.needsEarlyUnmount = true;
    }

    void Compare(IReadOnlyList<Element> elements)
    {
        newElements.Clear();
        toAdd.Clear();
        unchanged.Clear();
        keysToRemove.Clear();

        for (int i = 0; i < elements.Count; i++)
        {
            Element element = elements[i];
            if (!newElements.TryAdd(element.key, element))
                throw new InvalidOperationException($"{owner.GetType().Name} renders two children with the key '{element.key}'.");
            (children.ContainsKey(element.key) ? unchanged : toAdd).Add(element);
        }

        foreach (string key in children.Keys)
            if (!newElements.ContainsKey(key)) keysToRemove.Add(key);
        foreach ((string key, Element element) in loadingChildren)
            if (!newElements.ContainsKey(key)) element.needsEarlyUnmount = true;
    }

    void StartMount(Element element)
    {
        // A child that was mounted just now may have led to the owner's end.
        if (!isOpen) return;
        Task mount = Mount(element);
        if (!mount.IsCompleted) mountTasks.TryAdd(element.key, mount);
        Watch(mount);
    }

    async Task Mount(Element element)
    {
        string key = element.key;
        bool isOnItsWay = loadingChildren.ContainsKey(key);
        loadingChildren[key] = element;
        if (isOnItsWay) return;

        try
        {
            if (await element.Mount(element.parent ?? owner) is not { } child) return;
            child.DidMountFromParent(loadingChildren[key].GetProps());
            Element newest = loadingChildren[key];
            if (newest.needsEarlyUnmount)
            {
                child._unmount();
                return;
            }

            children[key] = child;
            child.UpdateFromParent(newest, updateId);
        }
        finally
        {
            loadingChildren.Remove(key);
            mountTasks.Remove(key);
        }
    }

    async Task AwaitMountsThenCallAfterRender()
    {
        if (mountTasks.Count > 0)
        {
            // Each mount reports its own failure; here it only means that the render never was complete.
            Task mounts = Task.WhenAll(mountTasks.Values);
            await mounts.Ended();
            if (!mounts.IsCompletedSuccessfully) return;
        }

        if (isOpen && !owner.IsDestroyed) afterRender();
    }

    void Watch(Task task)
    {
        if (!task.IsCompletedSuccessfully) owner.World.Jobs.Forget(task, $"children of {owner.GetType().Name}");
    }
}
