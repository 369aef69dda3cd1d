using System.Numerics;

namespace Engine;

/// <summary>
/// A named place in a scene with components and children. An object is built in no scene; until it is
/// instantiated or added to one, nothing of it is called.
/// </summary>
public sealed class SceneObject : IMortal
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool isActiveSelf = true;
    Scene? scene;

    public SceneObject(string name, params ReadOnlySpan<Component> components)
    {
        Name = name;
        Transform = new Transform(this);
        foreach (Component component in components) Add(component);
    }

    public string Name { get; set; }

    /// <summary>0 to 31; cameras, pointers and ray casts choose layers by bit masks.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;
    public Scene? Scene => scene;
    public bool IsDestroyed { get; private set; }

    /// <summary>The object's own switch, whatever its parents' say.</summary>
    public bool IsActiveSelf => isActiveSelf;

    /// <summary>In a scene, and switched on together with everything above it.</summary>
    public bool IsActive { get; private set; }

    public SceneObject Root => Parent?.Root ?? this;

    public void SetActive(bool active)
    {
        if (isActiveSelf == active || IsDestroyed) return;
        isActiveSelf = active;
        Activation.Update(this);
    }

    /// <summary>Switches the object off and on again, so that its components begin anew.</summary>
    public void ToggleActive()
    {
        SetActive(false);
        SetActive(true);
    }

    /// <summary>Adds a component; on a live object its callbacks run before this returns.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        components.Add(component);
        if (IsActive) Activation.Start(component);
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Appends a child, keeping the child's local placement.</summary>
    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this, keepWorld: false);
        return this;
    }

    public SceneObject Add(params ReadOnlySpan<SceneObject> more)
    {
        foreach (SceneObject child in more) Add(child);
        return this;
    }

    /// <summary>Moves the object to the end of another object's children, or among the roots of its scene.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (IsDestroyed) return;
        for (SceneObject? above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{Name} cannot be put below itself.");

        Vector3 position = default, scale = default;
        Quaternion rotation = default;
        if (keepWorld) (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);

        Scene? home = parent?.Scene ?? (parent == null ? scene : null);
        Detach();
        Parent = parent;
        if (parent != null) parent.children.Add(this);
        else home?.AddRoot(this);
        EnterScene(home);
        Transform.Invalidate();

        if (keepWorld)
        {
            Vector3 above = parent?.Transform.Scale ?? Vector3.One;
            Transform.LocalScale = new Vector3(Part(scale.X, above.X), Part(scale.Y, above.Y), Part(scale.Z, above.Z));
            Transform.Rotation = rotation;
            Transform.Position = position;
        }

        Activation.Update(this);

        static float Part(float whole, float above) => above == 0 ? 0 : whole / above;
    }

    /// <summary>Changes the place among the siblings, and with it what is drawn over what.</summary>
    public void SetSiblingIndex(int index)
    {
        if (Parent == null) return;
        Parent.children.Remove(this);
        Parent.children.Insert(Math.Clamp(index, 0, Parent.children.Count), this);
        HierarchyChanged();
    }

    /// <summary>Gone for every reader from now on; its components hear of it at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        World? world = scene?.World;
        Remove();
        if (world != null) world.Frames.AtEndOfFrame(TellDestroyed);
        else TellDestroyed();
    }

    /// <summary>Like <see cref="Destroy"/>, with the callbacks done before this returns.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Remove();
        TellDestroyed();
    }

    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first match on the object or below it, depth first.</summary>
    public T? GetBelow<T>(bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !isActiveSelf) return null;
        if (Get<T>() is { } own) return own;
        foreach (SceneObject child in children)
            if (child.GetBelow<T>(alsoInactive) is { } found) return found;
        return null;
    }

    /// <summary>All matches on the object and below it, depth first, parents before children.</summary>
    public IEnumerable<T> GetAllBelow<T>(bool alsoInactive = false) where T : class
    {
        foreach (SceneObject each in Walk(alsoInactive))
            for (int i = 0; i < each.components.Count; i++)
                if (each.components[i] is T found) yield return found;
    }

    /// <summary>The nearest match on the object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Whether it is this object or lies somewhere below it.</summary>
    public bool IsWithin(SceneObject top)
    {
        for (SceneObject? each = this; each != null; each = each.Parent)
            if (each == top) return true;
        return false;
    }

    /// <summary>The object and everything below it, depth first, parents before children.</summary>
    public IEnumerable<SceneObject> Walk(bool alsoInactive = true)
    {
        if (!alsoInactive && !isActiveSelf) yield break;
        yield return this;
        for (int i = 0; i < children.Count; i++)
            foreach (SceneObject below in children[i].Walk(alsoInactive)) yield return below;
    }

    /// <summary>The first object with this name, itself included, whether active or not.</summary>
    public SceneObject? Find(string name) => Walk().FirstOrDefault(each => each.Name == name);

    public override string ToString() => Name;

    /// <summary>Whoever keeps a list that was gathered from the hierarchy has to gather it anew.</summary>
    void HierarchyChanged() => scene?.World.Scenes.NoteChange();

    internal void EnterScene(Scene? next)
    {
        if (scene == next) { HierarchyChanged(); return; }
        HierarchyChanged();
        scene = next;
        HierarchyChanged();
        foreach (SceneObject child in children) child.EnterScene(next);
    }

    internal void SetIsActive(bool active) => IsActive = active;

    internal void Remove(Component component) => components.Remove(component);

    void Detach()
    {
        if (Parent != null) Parent.children.Remove(this);
        else scene?.RemoveRoot(this);
        Parent = null;
    }

    void Remove()
    {
        HierarchyChanged();
        Detach();
        foreach (SceneObject each in Walk())
        {
            each.IsDestroyed = true;
            foreach (Component component in each.components) component.LeaveFrames();
        }
    }

    void TellDestroyed()
    {
        foreach (SceneObject each in Walk().ToArray())
        {
            each.IsActive = false;
            foreach (Component component in each.components.ToArray()) Activation.End(component);
        }
    }
}
