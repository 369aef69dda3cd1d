namespace Engine;

/// <summary>The scenes of a world: those that can be loaded, by name, and those that are, in the order of loading.</summary>
public sealed class SceneSet
{
    readonly World world;
    readonly List<Scene> loaded = [];
    readonly Dictionary<string, List<(int Order, Func<SceneObject> Build)>> contents = [];
    Scene? active;

    internal SceneSet(World world)
    {
        this.world = world;
        Permanent = new Scene(world, "Permanent") { IsOpen = true, IsLoaded = true };
    }

    /// <summary>Holds what outlives every scene switch.</summary>
    public Scene Permanent { get; }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Gets the root objects that are made without a parent.</summary>
    public Scene Active
    {
        get => active ?? Permanent;
        set => active = value;
    }

    /// <summary>Rises whenever objects are added, moved or removed.</summary>
    public int Changes { get; private set; }

    public event Action<Scene>? WasUnloaded;

    /// <summary>Adds a root object to what a scene holds when it is loaded; lower orders come first.</summary>
    public void Define(string name, Func<SceneObject> root, int order = 0)
    {
        if (!contents.TryGetValue(name, out var roots)) contents.Add(name, roots = []);
        int place = roots.FindLastIndex(each => each.Order <= order) + 1;
        roots.Insert(place, (order, root));
    }

    /// <summary>Makes sure that a scene of this name can be loaded, even if nothing is in it.</summary>
    public void Define(string name) => contents.TryAdd(name, []);

    public bool IsDefined(string name) => contents.ContainsKey(name);

    public Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>Loads a scene in a later frame; when the task ends, all its creation callbacks have run.</summary>
    public async Task<Scene> Load(string name, bool replaceOthers = false)
    {
        if (!contents.ContainsKey(name)) throw new ArgumentException($"There is no scene called {name}.", nameof(name));
        await world.Jobs.NextFrame();
        return LoadNow(name, replaceOthers);
    }

    public Scene LoadNow(string name, bool replaceOthers = false)
    {
        if (!contents.TryGetValue(name, out var roots)) throw new ArgumentException($"There is no scene called {name}.", nameof(name));
        if (replaceOthers)
            foreach (Scene other in loaded.ToArray()) Unload(other);

        var scene = new Scene(world, name);
        foreach ((_, Func<SceneObject> build) in roots) scene.Add(build());
        loaded.Add(scene);
        active ??= scene;
        scene.Open();
        scene.IsLoaded = true;
        return scene;
    }

    public void Unload(Scene scene)
    {
        if (!loaded.Remove(scene)) return;
        if (active == scene) active = loaded.FirstOrDefault();
        scene.Clear();
        WasUnloaded?.Invoke(scene);
    }

    /// <summary>All objects of all scenes: scenes in the order of loading, roots in order, depth first, parents before children.</summary>
    public IEnumerable<SceneObject> Objects(bool alsoInactive = true)
    {
        foreach (Scene scene in loaded.Append(Permanent).ToArray())
            foreach (SceneObject root in scene.Roots.ToArray())
                foreach (SceneObject each in root.Walk(alsoInactive)) yield return each;
    }

    internal void NoteChange() => Changes++;

    internal void Clear()
    {
        foreach (Scene scene in loaded.ToArray()) Unload(scene);
        Permanent.Clear();
    }
}
