namespace Engine;

/// <summary>A named set of root objects that is loaded and unloaded as a whole.</summary>
public sealed class Scene
{
    readonly List<SceneObject> roots = [];

    internal Scene(World world, string name) => (World, Name) = (world, name);

    public World World { get; }
    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => roots;
    public bool IsLoaded { get; internal set; }

    /// <summary>While a scene is being filled its objects wait, so that all of them are there when the first is called.</summary>
    internal bool IsOpen { get; set; }

    /// <summary>Puts an object that is in no scene among the roots; its creation callbacks run before this returns.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.Parent != null) throw new InvalidOperationException($"{root.Name} has a parent.");
        root.Scene?.RemoveRoot(root);
        AddRoot(root);
        root.EnterScene(this);
        Activation.Update(root);
        return root;
    }

    internal void Open()
    {
        IsOpen = true;
        // By index: a creation callback may add roots.
        for (int i = 0; i < roots.Count; i++) Activation.Update(roots[i]);
    }

    internal void Clear()
    {
        foreach (SceneObject root in roots.ToArray()) root.DestroyNow();
        IsOpen = IsLoaded = false;
    }

    internal void AddRoot(SceneObject root) => roots.Add(root);

    internal void RemoveRoot(SceneObject root) => roots.Remove(root);
}
